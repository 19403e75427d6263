#pragma once

#include "engine/base/Object.h"
#include "game/world/MarchInfo.h"

/// The soldiers that walk behind a march's sprite.
class MarchArmy : public engine::Object {
public:
    enum MarchState : int { Outbound = 0, AtTarget = 1, Returning = 2 };

    /// The tile at which the present leg begins.
    static int getStartIndex(const MarchInfo& march) { return march.stateType == AtTarget ? march.targetIndex : march.startIndex; }
};
