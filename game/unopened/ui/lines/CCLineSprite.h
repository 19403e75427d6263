#pragma once

#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Node.h"

/// A line like `CCLineBatchedSprite`, but of a frame that holds two footprints in a row.
class CCLineSprite : public engine::Node {
public:
    /// Without a thickness it is as thick as the frame. A long line may fade away towards its middle. Null without a frame.
    static CCLineSprite* create(engine::SpriteFrame* frame, engine::Vec2 start, engine::Vec2 end, float thickness, float speed,
                                bool fades) {
        return engine::makeInitialised<CCLineSprite>(frame, start, end, thickness, speed, fades);
    }
    bool init(engine::SpriteFrame* frame, engine::Vec2 start, engine::Vec2 end, float thickness, float speed, bool fades);

    void changeUpdatingSpeed(float speed);
    void update(float seconds) override;

protected:
    void draw(engine::Canvas& canvas, const engine::Transform& world) override;

private:
    /// How bright the line is, from 0 to 1, by the way from its start.
    float brightnessAt(float distance) const;

    engine::Ref<engine::SpriteFrame> m_frame;
    float m_length = 0;
    float m_speed = 0;
    float m_phase = 0;
    bool m_fades = false;
};
