#pragma once

#include "engine/input/Touch.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// A tile of the trial's board. It tells of the finger on it, and hears from the board what has become of the chain.
class TrainingCell : public CCAniNode {
public:
    static TrainingCell* create(int tile) { return engine::makeInitialised<TrainingCell>(tile); }
    bool init(int tile);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void followFinger();
    void followBoard();
    /// Shrinks under a finger, and says so with this news.
    void feel(const engine::Touch* touch, NewsName news);
    void setCellState(bool enabled);
    void setPlace(int place);
    void setStrong(bool isStrong);
    void showChainEffect();
    void onAttack(int chainLength);
    void burst();

    int m_idx = 0;
    int m_pos = 0;  // in the chain, from 1; 0 outside of it
    bool m_enabled = true, m_strongShown = false;
    CCSafeObject<engine::Sprite> m_frame, m_picture;
    CCSafeObject<engine::Node> m_particleNode, m_touchNode;
};
