#pragma once

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteBatch.h"
#include "engine/draw/TextureCache.h"

/// A piece of a line: its texture's footprints, repeated and walking towards the line's end.
class CCLineBatchedSpriteCell : public engine::Sprite {
public:
    /// The rectangle is in the texture, which repeats beyond its edges.
    static CCLineBatchedSpriteCell* create(float speed, float halfWidth, const engine::Rect& rect) {
        return engine::make<CCLineBatchedSpriteCell>(speed, halfWidth, rect);
    }
    CCLineBatchedSpriteCell(float speed, float halfWidth, const engine::Rect& rect);

    void setSpeed(float speed) { m_speed = speed; }
    void update(float seconds) override;

private:
    engine::Rect m_rect;
    float m_phase = 0;
    float m_speed;
    float m_halfWidth;
};

/// A line of footprints from one point to another, for a `CCLineBatchedLayer`.
class CCLineBatchedSprite : public engine::Sprite {
public:
    /// Without a thickness (0, or the smallest of numbers) it is as thick as the footprints. They move by twice the speed, in
    /// pixels of their texture a second. Null when there are none.
    static CCLineBatchedSprite* create(engine::Vec2 start, engine::Vec2 end, float thickness, float speed);
    bool init(engine::Texture* texture, engine::Vec2 start, engine::Vec2 end, float thickness, float speed);

    void setColor(engine::Color3 color) override;

    // Nothing in the game calls these.
    void changeUpdatingSpeed(float speed);

private:
    float m_speed = 0;
};

/// Draws all lines of footprints together.
class CCLineBatchedLayer : public engine::SpriteBatch {
public:
    static constexpr auto footprints = "footprintsingle.png";

    static CCLineBatchedLayer* create() { return engine::make<CCLineBatchedLayer>(); }
    CCLineBatchedLayer() : SpriteBatch(engine::TextureCache::shared().get(footprints)) {}
};

/// How far a node is turned that lies along a line from one point to another, from 0 to 360.
float rotationAlong(engine::Vec2 start, engine::Vec2 end);
