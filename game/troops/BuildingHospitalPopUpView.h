#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// The wounded, and what it costs to heal them.
class BuildingHospitalPopUpView : public PopupBaseView {
public:
    static BuildingHospitalPopUpView* create(int buildingKey) { return notBuilt("heal soldiers"); }
};
