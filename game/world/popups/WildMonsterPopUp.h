/*
 * Declares a popup whose create ignores its tile and returns what notBuilt gives it.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/WorldCityInfo.h"

/// Tells of a monster.
class WildMonsterPopUp : public PopupBaseView {
public:
    static WildMonsterPopUp* create(WorldCityInfo&) { return notBuilt("tell of a monster"); }
};
