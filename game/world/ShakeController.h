#pragma once

#include "engine/base/Values.h"

/// Finds monsters for players who shake their device over the world map.
class ShakeController : public engine::Object {
public:
    static ShakeController* getInstance();

    void resetShakeMonsterData(const engine::Dictionary* monsters);
};
