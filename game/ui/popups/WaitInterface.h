#pragma once

#include "engine/scene/Scene.h"

/// A turning wheel over a part of the screen, which takes no touches until the answer is there.
class WaitInterface : public engine::Layer {
public:
    /// A negative opacity leaves touches alone. The wheel shows itself after a delay in seconds. Null without a parent.
    static WaitInterface* show(engine::Node* parent, engine::Vec2 centre, engine::Size size, int maskOpacity, float delay = 0);
    void remove() { removeFromParent(); }
};
