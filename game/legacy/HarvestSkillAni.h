// Nothing in the game leads here.
#pragma once

#include "game/ui/layout/CCAniNode.h"

/// A building's yield bursts out of it. It leaves when it is over.
class HarvestSkillAni : public CCAniNode {
public:
    enum Type : int { Wood = 0, Stone = 1, Iron = 2, Food = 3, Coins = 5 };

    static HarvestSkillAni* create(int type) { return engine::make<HarvestSkillAni>(type); }
    explicit HarvestSkillAni(int type);

private:
    void play(float);
    void leave() { removeFromParent(); }
    void leaveLater(float) { leave(); }
};
