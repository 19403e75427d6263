#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The table of a building's levels.
class BuildMoreInfoView : public PopupBaseView {
public:
    static BuildMoreInfoView* create(int buildingKey) { return notBuilt("show a building's levels"); }
};
