/*
 * Orders are given while the server's own news of the change arrives before the reply, and
 * afterwards client and server must agree. A client that added the reply to what the news had
 * already told would count soldiers, equipment or items twice. One test does this for five orders
 * in a row, the other by replacing the server's carrier.
 */
#include "game/equipment/EquipmentController.h"
#include "game/items/ToolCommands.h"
#include "game/net/CommandBase.h"
#include "game/troops/TrainingCommands.h"
#include "host/server/Delivery.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;

namespace {

/// What the server tells of a change comes ahead of the reply to the order that has made it.
struct EarlyNews : Agreeing<RunningGame> {
    EarlyNews() { logInWithoutScene(); }

    void carryOut(const std::string& order, const std::function<void()>& give) {
        hearNewsFirst(server, give);
        // Without this, an order that never went out would pass, as nothing would have changed on
        // either side.
        EXPECT_EQ(sent.count(order), 1);
        EXPECT_THAT(Agreement::differences(server), testing::IsEmpty()) << order;
    }
};

TEST_F(EarlyNews, WhatHasBeenToldIsNotCountedAgain) {
    carryOut("army.cd", [] { (new TrainSoldierWithCommand("107001", 10, true))->sendAndRelease(); });
    carryOut("army.promote", [] { (new TrainSoldierAdvanceCommand(true, "107001", "107003", 10))->sendAndRelease(); });
    carryOut("equip.takeOff", [] { equipment().startTakeOffEquipment("equip_1"); });
    carryOut("equip.putOn", [] { equipment().startPutOnEquipment("equip_1"); });
    carryOut("item.compose", [] { (new ItemComposeCommand(200511))->sendAndRelease(); });
}

TEST_F(EarlyNews, SoldiersWhoAreToldWithoutTheirPowerHaveItAllTheSame) {
    server.carrier = [](const std::string& name, Dictionary* params, bool) {
        // The news that is dropped here must not be what the client relies on for the power.
        if (name == "player.info") return;
        if (name == "army.cd") {
            // The soldiers are told ahead of the reply with their id and free count alone.
            auto* soldiers = recordOf({{"id", "107001"}, {"free", params->integer("free")}});
            ::deliver("army.info", recordOf({{"soldiers", listOf({soldiers})}}));
        }
        ::deliver(name, params);
    };
    (new TrainSoldierWithCommand("107001", 10, true))->sendAndRelease();
    pass(2);
}

}  // namespace
