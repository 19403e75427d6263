#pragma once

#include "game/ui/layout/CCAniNode.h"

/// A building's yield bursts out of it. It leaves when it is over.
class HarvestSkillAni : public CCAniNode {
public:
    static HarvestSkillAni* create(int resource) { return engine::make<HarvestSkillAni>(resource); }
    explicit HarvestSkillAni(int resource);

private:
    void play(float);
    void leave() { removeFromParent(); }
    void leaveLater(float) { leave(); }
};
