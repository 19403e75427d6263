#pragma once

#include "engine/scene/Node.h"
#include "game/base/NotBuilt.h"

/// Names the kingdom that the map has come to.
class ChangeServerCover : public engine::Node {
public:
    static ChangeServerCover* create(int kingdom) { return notBuilt("name the kingdom that the map has come to"); }
};
