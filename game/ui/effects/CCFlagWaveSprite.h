#pragma once

#include "engine/draw/Sprite.h"

/// A picture that waves like a flag: still at its left edge, where the pole is, and livelier towards the right.
class CCFlagWaveSprite : public engine::Sprite {
public:
    /// Null without a frame.
    static CCFlagWaveSprite* create(engine::SpriteFrame* frame);
    CCFlagWaveSprite() { scheduleUpdate(); }

    void update(float seconds) override;

protected:
    void draw(engine::Canvas& canvas, const engine::Transform& world) override;

private:
    float m_phase = 0;
};
