#pragma once

#include "engine/input/Touch.h"
#include "game/legacy/streets/MapDecor.h"

/// The wall around the old city. It looks as its building's level says, and burns while its defence is not whole.
class WallBuild : public MapDecor {
public:
    static constexpr int buildingKey = 419000001;  // the alliance's hall, in its gate

    static WallBuild* create() { return engine::make<WallBuild>(); }
    WallBuild();

    void setNamePos(int x, int y, engine::Node* layer, engine::Node* backBatch, engine::Node* frontBatch);
    /// Whether a tap lies on the wall. One on its fire opens the city's defence.
    bool onTouchBegan(const engine::Touch* touch);

    // Nothing in the game calls these.
    /// Lets it look pressed for a moment.
    void onTouchEnded();
    void onPlayUnlock() { playUnlock(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showFire();

    Sprites m_backPieces, m_frontPieces;
    std::vector<CCSafeObject<engine::Node>> m_touchAreas;
    CCSafeObject<engine::Node> m_fTouchNode;
    bool m_fireShown = false;
};
