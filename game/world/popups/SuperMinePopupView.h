#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/WorldCityInfo.h"

/// Lets the player choose a place for a super mine.
class SuperMinePopupView : public PopupBaseView {
public:
    static SuperMinePopupView* create(WorldResourceTypeLord resource, int index) {
        return notBuilt("choose a place for a super mine");
    }
};
