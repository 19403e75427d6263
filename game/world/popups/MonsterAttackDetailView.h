#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What has befallen the player's march in the ruins on a tile.
class MonsterAttackDetailView : public PopupBaseView {
public:
    static MonsterAttackDetailView* create(int index) { return notBuilt("report on an exploration"); }
    int getIndex() const { return notBuilt("know which ruins are reported on"); }
};
