#pragma once

#include "game/ui/layout/CCAniNode.h"

#include <string>
#include <vector>

/// A heap of one resource rains down. It leaves when it is over.
class DropRdCCB : public CCAniNode {
public:
    enum Type : int { Wood = 0, Stone = 1, Iron = 2, Food = 3, Coins = 5 };

    static DropRdCCB* create(int type) { return engine::make<DropRdCCB>(type); }
    explicit DropRdCCB(int type);

    /// Where the pieces land: seven rows, the upper ones shorter, each piece a little out of line.
    static std::vector<engine::Vec2> getDropPoints();

protected:
    void onEnter() override;

private:
    void dropCell(engine::Vec2 place);
    void leave(float) { removeFromParent(); }

    std::string m_animation;
};
