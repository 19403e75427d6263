#pragma once

#include "game/base/NotBuilt.h"

class PopupBaseView;

/// The hint for a place that nobody can enter yet.
void tellNotOpenYet();

/// Null opens nothing: a view that refuses to be made has said why.
void openFullView(PopupBaseView* view, bool atTop = true);
void openPopup(PopupBaseView* view);

/// What a player's tap opens. Where the view is not built yet, a hint tells him so.
template <class View>
void openFullView(View* view, bool atTop = true) {
    if (!view && wasNotBuilt<View*>) tellNotOpenYet();
    openFullView(static_cast<PopupBaseView*>(view), atTop);
}
template <class View>
void openPopup(View* view) {
    if (!view && wasNotBuilt<View*>) tellNotOpenYet();
    openPopup(static_cast<PopupBaseView*>(view));
}

/// Whether a popup or a full view covers the scene.
bool isAnyViewOpen();
