#pragma once

class PopupBaseView;

/// Null opens nothing: a view that refuses to be made has said why.
void openFullView(PopupBaseView* view, bool atTop = true);
void openPopup(PopupBaseView* view);

/// Whether a popup or a full view covers the scene.
bool isAnyViewOpen();
