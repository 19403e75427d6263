#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Sends resources to the warehouse, or fetches them.
class TerritoryWarehouseView : public PopupBaseView {
public:
    static TerritoryWarehouseView* create(int tile, bool stores) { return notBuilt("store or fetch resources"); }
};
