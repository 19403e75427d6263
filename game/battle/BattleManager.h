#pragma once

#include "engine/base/Object.h"
#include "game/base/NotBuilt.h"

/// Keeper of the battle that is being replayed.
class BattleManager : public engine::Object {
public:
    static BattleManager* shared();

    /// Asks the server for a battle to replay.
    void requestBattleInfo(int, int, int) { notBuilt("fetch a battle"); }

    bool isBattleRunning = false;
};
