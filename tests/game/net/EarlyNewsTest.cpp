#include "game/equipment/EquipmentController.h"
#include "game/items/ToolCommands.h"
#include "game/net/CommandBase.h"
#include "game/troops/TrainingCommands.h"
#include "host/server/Delivery.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;

namespace {

/// What the server tells of a change comes ahead of the reply to the order that has made it.
struct EarlyNews : Agreeing<RunningGame> {
    EarlyNews() {
        logInWithoutScene();
        server.carrier = [this](const std::string& name, Dictionary* params, bool isReply) {
            if (isReply && name == m_order) m_reply = params;
            else ::deliver(name, params);
        };
    }

    void carryOut(const std::string& order, const std::function<void()>& give) {
        m_order = order;
        give();
        pass(0.2f);
        ASSERT_TRUE(m_reply) << order;
        ::deliver(order, std::exchange(m_reply, nullptr));
        pass(0.1f);
        EXPECT_THAT(Agreement::differences(server), testing::IsEmpty()) << order;
    }

private:
    std::string m_order;
    Ref<Dictionary> m_reply;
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
        if (name == "player.info") return;
        if (name == "army.cd") {
            auto* soldiers = recordOf({{"id", "107001"}, {"free", params->integer("free")}});
            ::deliver("army.info", recordOf({{"soldiers", listOf({soldiers})}}));
        }
        ::deliver(name, params);
    };
    (new TrainSoldierWithCommand("107001", 10, true))->sendAndRelease();
    pass(2);
}

}  // namespace
