#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player choose a place for a banner.
class TerritoryBannerPopupView : public PopupBaseView {
public:
    static TerritoryBannerPopupView* create(int index, const std::string& flag) {
        return notBuilt("choose a place for a banner");
    }
};
