#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The places that the player has marked on the world map.
class FavoriteList : public PopupBaseView {
public:
    static FavoriteList* create() { return notBuilt("list the bookmarks"); }
};
