#pragma once

#include "host/server/Levels.h"
#include "host/server/Records.h"
#include "tests/game/app/PlayedGame.h"

constexpr int dragonNest = 450000000, dragonFarm = 452000017;

/// Gives the player a small dragon village and builders for it. Before the log-in.
inline void settleDragons(PlayedGame& game) {
    auto& player = *game.server.player();
    for (auto [key, level] : {std::pair{dragonNest, 1}, {451000001, 1}, {dragonFarm, 2}}) {
        auto* building = recordOf({{"itemId", key / 1000}, {"pos", key % 1000}, {"level", level}});
        describeBuilding(*building);
        listAt(player, "dragonBuilding").add(building);
    }
    listAt(player, "queue").add(recordOf({{"type", 13}, {"qid", 1}, {"uuid", "queue_dragons"}}));
}
