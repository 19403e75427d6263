#pragma once

#include "engine/scene/Scene.h"
#include "game/base/Refills.h"

#include <optional>

/// A turning wheel over a part of the screen, which takes no touches until the answer is there.
class WaitInterface : public engine::Layer {
public:
    static constexpr int usualOpacity = 64;
    /// The seconds after which the player gets the screen back, answer or not.
    static constexpr float longestOverScreen = 20;

    /// A negative opacity leaves touches alone. The wheel shows itself after a delay in seconds. Null without a parent.
    static WaitInterface* show(engine::Node* parent, engine::Vec2 centre, engine::Size size, int maskOpacity, float delay = 0);
    static WaitInterface* showOver(engine::Node* node, int maskOpacity = usualOpacity);
    /// Takes the back key as well as touches: that key would close the view which waits for the answer.
    static WaitInterface* showOverScreen();
    void remove() { removeFromParent(); }

private:
    void onEnter() override;
    void onExit() override;

    std::optional<RefillPause> m_pause;
    double m_began = 0;
};
