#pragma once

#include "engine/scene/Actions.h"

/// Jolts a node about its place, by at most `strength` units each way, and puts it back.
class CCShake : public engine::TimedAction {
public:
    static CCShake* create(float duration, float strength) { return engine::make<CCShake>(duration, strength); }
    CCShake(float duration, float strength) : TimedAction(duration), m_strength(strength) {}

    void show(float progress) override;
    CCShake* clone() const override { return create(duration(), m_strength); }

private:
    float m_strength;
    engine::Vec2 m_offset;
};
