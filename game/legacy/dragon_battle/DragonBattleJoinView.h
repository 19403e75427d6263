#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class DragonBattleJoinView : public PopupBaseView {
public:
    static DragonBattleJoinView* create() { return notBuilt("show the dragon battle"); }
};
