#pragma once

#include "engine/base/Object.h"

/// Keeper of the battle that is being replayed.
class BattleManager : public engine::Object {
public:
    static BattleManager* shared();

    bool isBattleRunning = false;
};
