#pragma once

#include "engine/base/Weak.h"
#include "engine/input/Touch.h"
#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"

#include <string>

/// A fire in a bowl. A tap lets it flare up, or blows it out for a moment.
class ParticleFireAni : public engine::Node {
public:
    static ParticleFireAni* create() { return engine::make<ParticleFireAni>(); }
    ParticleFireAni();

    // Nothing in the game calls these. Whoever has the fire hands it touches, and says where they count.
    void setTouchArea(engine::Node* area) { m_touchArea = area; }
    /// False for taps that follow each other too quickly.
    bool onTouchBegan(engine::Touch* touch);
    void onTouchEnded(engine::Touch* touch);

private:
    void light(float scale);

    CCSafeObject<engine::Node> m_fire = engine::Node::create();
    CCSafeObject<engine::Node> m_effects = engine::Node::create();
    engine::Weak<engine::Node> m_touchArea;
    int64_t m_lastTouch = 0;
    bool m_first = true;
};
