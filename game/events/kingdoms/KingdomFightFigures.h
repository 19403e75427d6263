#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

class NetResult;

/// The scores and ranks of the player and his kingdom: those last heard of, until the server has told the new ones.
class KingdomFightFigures : public CCAniNode {
public:
    KingdomFightFigures();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForScores();
    void takeScores(NetResult* result);
    void showFigures();

    CCSafeObject<engine::Label> m_userScore, m_userRank, m_kingdomScore, m_kingdomRank;
};
