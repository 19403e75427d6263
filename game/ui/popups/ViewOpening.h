#pragma once

class PopupBaseView;

/// What a player's tap opens. Where there is no view yet, a hint tells him so.
void openFullView(PopupBaseView* view, bool atTop = true);
void openPopup(PopupBaseView* view);

/// Whether a popup or a full view covers the scene.
bool isAnyViewOpen();

/// The hint for a place that nobody can enter yet.
void tellNotOpenYet();
