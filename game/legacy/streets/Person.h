#pragma once

#include "engine/scene/Node.h"
#include "game/base/NotBuilt.h"

/// A soldier who walks his round in the old city.
class Person : public engine::Node {
public:
    /// The place counts in the batch; the path is made of steps.
    static Person* create(int x, int y, engine::Node* batch, int z, const std::vector<engine::Vec2>& path, float legSeconds,
                          int mode) {
        return notBuilt("let somebody walk around a building");
    }
    void onSetType(int type) { notBuilt("let a walker talk"); }
    void onPersonDelete() { notBuilt("take a walker away"); }
};
