#pragma once

#include "game/models/city/BuildingInfo.h"
#include "host/server/Levels.h"
#include "host/server/Records.h"
#include "host/server/ServerCity.h"
#include "host/server/ServerTime.h"
#include "tests/game/app/PlayedGame.h"

// What the server knows of a player before he logs in.

/// A building, or another level of the one that he has.
inline void own(PlayedGame& game, int type, int pos, int level) {
    auto* building = ServerCity(game.server).bestBuilding(type);
    if (!building) game.server.player()->array("building")->add(building = recordOf({{"itemId", type}, {"pos", pos}}));
    building->set("level", level);
    describeBuilding(*building);
}

/// So much of each resource.
inline void stock(PlayedGame& game, int64_t amount) {
    update(*game.server.player()->dictionary("resource"),
           *recordOf({{"wood", amount}, {"food", amount}, {"iron", amount}, {"stone", amount}}));
}

inline void setCityOnFire(PlayedGame& game) {
    update(recordAt(*game.server.player(), "world"),
           *recordOf({{"cityDefValue", 1500}, {"lastCityDefTime", 0}, {"ft", ServerTime::now() + 90 * ServerTime::minute}}));
}

/// With two places to wait in.
inline void addWorkshop(PlayedGame& game) {
    own(game, BuildingType::MaterialWorkshop, 18, 1);
    recordAt(*game.server.player(), "mixedInfo").set("materialBackup", 3);
}

inline void landCargo(PlayedGame& game) {
    update(recordAt(*game.server.player(), "cargo"),
           *recordOf({{"rewardTime", ServerTime::now() - ServerTime::minute}, {"rewardInfo", "goods,200201,3"}}));
}
