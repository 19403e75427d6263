#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

struct WorldCityInfo;

/// What the members keep in the alliance's warehouse.
class TerritoryWarehouseDetailView : public PopupBaseView {
public:
    static TerritoryWarehouseDetailView* create(const WorldCityInfo& tile) { return notBuilt("show a warehouse"); }
};
