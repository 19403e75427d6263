/*
 * Declares a popup for a tile of the world; create makes no view itself but returns what notBuilt
 * gives.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

struct WorldCityInfo;

/// Explains a fishing ground.
class FishInformationView : public PopupBaseView {
public:
    static FishInformationView* create(const WorldCityInfo& tile) { return notBuilt("explain fishing"); }
};
