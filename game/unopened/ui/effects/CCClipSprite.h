#pragma once

#include "engine/draw/Sprite.h"

enum class ClipProgressDirection : int { None = 0 };

/// A picture that remembers how far something has come. It shows all of itself, whatever that is.
class CCClipSprite : public engine::Sprite {
public:
    /// Null without a frame.
    static CCClipSprite* createWithSpriteFrame(engine::SpriteFrame* frame) {
        if (!frame) return nullptr;
        auto* sprite = engine::make<CCClipSprite>();
        sprite->setFrame(frame);
        return sprite;
    }

    virtual ClipProgressDirection getProgressDirection() const { return m_direction; }
    virtual void setProgressDirection(ClipProgressDirection direction) { m_direction = direction; }
    virtual float getProgressX() const { return m_progress.x; }
    virtual void setProgressX(float progress) { m_progress.x = progress; }
    virtual float getProgressY() const { return m_progress.y; }
    virtual void setProgressY(float progress) { m_progress.y = progress; }

private:
    ClipProgressDirection m_direction = ClipProgressDirection::None;
    engine::Vec2 m_progress;
};
