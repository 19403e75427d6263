#pragma once

#include "engine/draw/Sprite.h"

/// Of its picture only a narrow band can be seen, which runs across it again and again: laid over the same picture, it glints.
class SaoGuangEffectSprite : public engine::Sprite {
public:
    /// Null without a frame.
    static SaoGuangEffectSprite* create(engine::SpriteFrame* frame);
};
