#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The wounded, and what it costs to heal them.
class BuildingHospitalPopUpView : public PopupBaseView {
public:
    static BuildingHospitalPopUpView* create(int buildingKey) { return notBuilt("heal soldiers"); }
};
