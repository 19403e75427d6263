#pragma once

#include "game/base/NotBuilt.h"
#include "game/city/RoomBase.h"

/// The player's army at a glance.
class RoomArmyMain : public RoomBase {
public:
    static RoomArmyMain* create(int buildingKey) { return notBuilt("show the army"); }
};
