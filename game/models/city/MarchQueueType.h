#pragma once

#include "game/models/city/QueueInfo.h"

/// What the queue of a march stands for while it is not just on its way.
namespace QueueType {
enum : int {
    Gathering = 22,
    Exploring = 23,
    Stationed = 24,
    Rallying = 25,
    Supporting = 26,  // in an ally's city or village, or in a rally that has set out
    BuildingTerritory = 27,
    RepairingTerritory = 28,
    GuardingTerritory = 29,
    RazingTerritory = 30,
    AtSuperMine = 31,
    LeavingVillage = CrossMarch,
    AtVillage = 33,
    Fishing = 34,
};

inline bool isMarch(int type) { return type == March || (type >= Gathering && type <= Fishing); }

}  // namespace QueueType
