#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// What a building is and brings.
class FunBuildView : public PopupBaseView {
public:
    static FunBuildView* create(int buildingKey) { return notBuilt("tell about a building"); }
};
