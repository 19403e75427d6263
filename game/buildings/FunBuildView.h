#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What a building is and brings.
class FunBuildView : public PopupBaseView {
public:
    static FunBuildView* create(int buildingKey) { return notBuilt("tell about a building"); }
};
