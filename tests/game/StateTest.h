#pragma once

#include "game/base/PlayerObjects.h"
#include "game/models/State.h"
#include "tests/game/app/Buildings.h"

#include <gmock/gmock.h>

/// The fixture of what needs no running game, but something of its state. Afterwards nothing is left of the player.
class StateTest : public testing::Test {
protected:
    void TearDown() override {
        PlayerObjects::purge();
        GlobalData::purgeData();
    }

    /// Work that goes on for so many seconds; an idle queue for 0.
    static void addQueue(int id, int type, int seconds, int buildingKey = BuildingKey::wall) {
        auto& queue = state().allQueuesInfo[id] = QueueInfo();
        queue.qid = id;
        queue.type = type;
        if (seconds == 0) return;
        queue.key = std::to_string(buildingKey);
        queue.updateTime = double(gameTime() + seconds);
    }
};
