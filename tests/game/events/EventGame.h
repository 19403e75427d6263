#pragma once

#include "engine/system/Json.h"
#include "game/events/ActivityController.h"
#include "game/events/LotteryController.h"
#include "game/events/PortActController.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/storm/Agreement.h"

/// Rowena has logged in.
class EventGame : public RunningGame {
protected:
    static constexpr double hour = 3600, day = 24 * hour;

    EventGame() { logInWithoutScene(); }

    static engine::Dictionary* json(std::string_view text) { return engine::parseJsonDictionary(text); }
    /// A moment so many seconds from now, as the server writes it.
    static int64_t in(int64_t seconds) { return (state().getTimeStamp() + seconds) * 1000; }

    /// Sends a command, and answers what its sender hears.
    engine::Ref<NetResult> ask(CommandBase* command) {
        engine::Ref<NetResult> heard;
        command->setCallback(
            engine::Callback::create(nullptr, [&](engine::Object* result) { heard = static_cast<NetResult*>(result); }));
        deliver(command);
        return heard;
    }
    void giveItems(int itemId, int count) {
        server.push("push.item.add", copyOf(ServerCity(server).addItem(itemId, count)));
        pass(0.1f);
    }
    void expectAgreement() { EXPECT_THAT(Agreement::differences(server), testing::IsEmpty()); }
};
