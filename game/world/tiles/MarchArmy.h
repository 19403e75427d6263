#pragma once

#include "engine/base/Object.h"
#include "game/world/MarchInfo.h"

/// The soldiers that walk behind a march's sprite.
class MarchArmy : public engine::Object {
public:
    static int getStartIndex(const MarchInfo& march) { return march.getStartIndex(); }
    static int getEndIndex(const MarchInfo& march) { return march.getEndIndex(); }
};
