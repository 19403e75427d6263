#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// Trains soldiers.
class ProductionSoldiersView : public PopupBaseView {
public:
    static ProductionSoldiersView* create(int buildingKey) { return notBuilt("train soldiers"); }
};
