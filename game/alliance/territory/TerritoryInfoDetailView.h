#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

struct WorldCityInfo;

/// An alliance's building and the troops at it.
class TerritoryInfoDetailView : public PopupBaseView {
public:
    static TerritoryInfoDetailView* create(const WorldCityInfo& tile) { return notBuilt("show an alliance's building"); }
};
