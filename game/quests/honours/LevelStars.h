#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// How far a series of achievements has come, around its own origin.
class LevelStars : public CCAniNode {
public:
    static constexpr int most = 5;

    /// Makes one in a node of a layout.
    static LevelStars* create(engine::Node* place);
    LevelStars();

    /// Shows five stars, of which the last lit one may call for attention.
    void initNormalStarNode(int lit, bool lastBlinks = false);
    /// Shows one star with a count, for more than five.
    void initSpeStarNode(int count);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_starNode, m_glowNode, m_speStarNode;
    CCSafeObject<engine::Label> m_speStarTTF;
};
