#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

struct WorldCityInfo;

/// Explains an alliance's building.
class TerritoryTowerTipsView : public PopupBaseView {
public:
    static TerritoryTowerTipsView* create(const WorldCityInfo& tile, bool isAtHome) {
        return notBuilt("explain an alliance's building");
    }
};
