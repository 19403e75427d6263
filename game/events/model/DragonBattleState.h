#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/city/DragonInfo.h"

#include <map>
#include <string>

/// Where an alliance stands with the dragon battle.
namespace DragonStage {
enum : int { SigningUp = 1, Matched = 2 };
}

/// The battle of two alliances for the dragon.
class DragonBattleState {
public:
    void parssDragonData(const engine::Dictionary* data);

    int dragonState = 0;                                      // a DragonStage
    int dragonTeamApplyState = 0;                             // 1 once the alliance has signed up
    double dragonFightBeginTime = 0, dragonApplyEndTime = 0;  // game clock
    CCSafeObject<engine::Dictionary> dragonEnemy;
    std::map<std::string, CCSafeObject<DragonRankInfo>> dragonRankTable;  // by rank and level: "2_1"

protected:
    void initCatalog();
};
