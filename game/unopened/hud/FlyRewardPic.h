#pragma once

#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"

#include <string>

/// A reward that springs up before the player and flies into the bag, while all else is dark.
class FlyRewardPic : public engine::Node {
public:
    /// Shows it over the HUD. All types of rewards look alike.
    static void addFlyRewardAnim(const std::string& type, engine::Vec2 position, const std::string& picture, float delay);

    static FlyRewardPic* create(const std::string& type, engine::Vec2 position, const std::string& picture, float delay) {
        return engine::make<FlyRewardPic>(type, position, picture, delay);
    }
    FlyRewardPic(const std::string& type, engine::Vec2 position, const std::string& picture, float delay);

private:
    void fly();
    void end();

    CCSafeObject<engine::Sprite> m_picture;
    float m_delay;
};
