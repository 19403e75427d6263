#pragma once

class PopupBaseView;

/// Null opens nothing: a view that refuses to be made has said why.
void openFullView(PopupBaseView* view, bool atTop = true);
void openPopup(PopupBaseView* view);

/// Closes a view whose errand is done, wherever it lies by then. Was it in front, the one behind it comes back.
void leaveView(PopupBaseView* view);
/// Closes all views with one whose errand is done. When the player is busy with another by then, only that one goes: false.
bool leaveAllViews(PopupBaseView* view);

/// Whether a popup or a full view covers the scene.
bool isAnyViewOpen();
