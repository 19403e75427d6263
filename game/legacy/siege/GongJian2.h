#pragma once

#include "engine/base/Weak.h"
#include "engine/draw/Sprite.h"

/// Something that a figure does once, and that tells when it is over.
class BaseSkill : public engine::Node {
public:
    void remove();

    // Nothing in the game calls these.
    void setCallback(std::function<void()> done) { m_done = std::move(done); }

private:
    std::function<void()> m_done;
};

/// An arrow or a stone that flies once, in a shallow arc. Its picture keeps it alive until then.
class GongJian2 : public BaseSkill {
public:
    static GongJian2* create(engine::Node* batch, engine::Vec2 start, engine::Vec2 target, std::string_view picture) {
        return engine::make<GongJian2>(batch, start, target, picture);
    }
    GongJian2(engine::Node* batch, engine::Vec2 start, engine::Vec2 target, std::string_view picture);

    void removeJian();

private:
    /// Turns the picture as it sets out, and returns how it will be turned in the end.
    float aim(engine::Vec2 start, engine::Vec2 target);

    engine::Weak<engine::Sprite> m_jian;
};
