/*
 * Opens no screen: `create` ignores its building key and returns what `notBuilt` yields.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Trains soldiers.
class ProductionSoldiersView : public PopupBaseView {
public:
    static ProductionSoldiersView* create(int buildingKey) { return notBuilt("train soldiers"); }
};
