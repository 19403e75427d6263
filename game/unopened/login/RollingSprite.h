#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"

#include <string_view>

/// A picture repeated over the width of the screen, which passes to the left without end.
class RollingSprite : public engine::Node {
public:
    /// The speed is in units a second. Null without such a picture.
    static RollingSprite* create(std::string_view picture, float speed) {
        return engine::makeInitialised<RollingSprite>(picture, speed);
    }
    bool init(std::string_view picture, float speed);

    void update(float seconds) override;

private:
    CCSafeObject<engine::Node> m_strip;
    float m_pictureWidth = 0;
    float m_speed = 0;
};
