#pragma once

#include "engine/input/Touch.h"
#include "game/legacy/streets/MapDecor.h"

/// An animal outside the old city. When it is tapped, an archer on the wall shoots at it.
class Animal : public MapDecor {
public:
    static Animal* create() { return engine::make<Animal>(); }
    Animal();

    void setNamePos(int x, int y, engine::Node* layer, engine::Node* batch, int z);
    void onShowParticle() { addLeaves({170, 210}); }

    bool onTouchBegan(const engine::Touch* touch) const;
    void onTouchEnded(const engine::Touch*);

    // Nothing in the game calls these.
    void onAnimalDelete() { onBuildDelete(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override { layout.members(BY_NAME(m_touchNode)); }
    void shoot();

    CCSafeObject<engine::Node> m_touchNode;
    engine::Weak<engine::Node> m_batch;
};
