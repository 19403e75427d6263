#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <map>
#include <string>
#include <vector>

/// What a status in force changes.
struct stateEffect {
    int value = 0;         // "effVal"
    int effectNumber = 0;  // "effNum"
    int stateId = 0;
};

/// Everything that grants the player bonuses, by the number of the effect.
struct BonusState {
    std::map<int, float> scienceEffect;                     // "effect": research
    std::map<std::string, int> prayScienceEffect;           // output and wishing pool
    std::map<int, double> statusEndTime;                    // "effectState": end of each status, game clock
    std::map<int, std::vector<stateEffect>> statusEffects;  // "status"

    std::map<int, int> vipEffect;
    std::map<int, CCSafeObject<engine::Dictionary>> vipItems;  // the data table's rows by VIP level
    std::map<int, int> lordLevelEffect;
    std::map<int, CCSafeObject<engine::Dictionary>> lordLevelItems;  // the data table's rows by level
};
