#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/WorldCityInfo.h"

/// Tells of a welfare town.
class WelfareCityPopUp : public PopupBaseView {
public:
    static WelfareCityPopUp* create(WorldCityInfo&) { return notBuilt("tell of a welfare town"); }
};
