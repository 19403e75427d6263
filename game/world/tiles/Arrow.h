#pragma once

#include "engine/scene/Node.h"

/// An arrow that flies in an arc.
class Arrow : public engine::Object {
public:
    /// `parent` is what it flies over.
    static Arrow* create(engine::Node* parent);
    void attack(engine::Vec2 from, engine::Vec2 to, float seconds);
};
