#pragma once

#include "game/buildings/queues/QueueController.h"
#include "game/models/State.h"
#include "host/server/Levels.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/storm/Agreement.h"

/// The fixture of stories without screens, at whose end game and server see everything alike.
struct Agreeing : RunningGame {
    void TearDown() override { EXPECT_THAT(Agreement::differences(server), testing::IsEmpty()); }

    static QueueInfo& queueOf(int type) { return *queues().findOfType(type); }
    static int secondsLeft(int queueType) { return int(queueOf(queueType).updateTime - queueOf(queueType).getTime()); }
    /// Until the answers are there.
    static void wait() { pass(0.2f); }

    /// Gives the player a building, or another level of it, before he logs in.
    void own(int type, int pos, int level) {
        auto* building = ServerCity(server).bestBuilding(type);
        if (!building) server.player()->array("building")->add(building = recordOf({{"itemId", type}, {"pos", pos}}));
        building->set("level", level);
        describeBuilding(*building);
    }
    void stock(int64_t amount) {
        update(*server.player()->dictionary("resource"),
               *recordOf({{"wood", amount}, {"food", amount}, {"iron", amount}, {"stone", amount}}));
    }
};
