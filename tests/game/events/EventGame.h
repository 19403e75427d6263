#pragma once

#include "game/events/ActivityController.h"
#include "game/events/LotteryController.h"
#include "game/events/PortActController.h"
#include "game/models/State.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/RunningGame.h"

/// Rowena has logged in.
class EventGame : public RunningGame {
protected:
    static constexpr double hour = 3600, day = 24 * hour;
    static constexpr auto exchangeId = "57005";  // the event at which tokens are exchanged

    EventGame() { logInWithoutScene(); }

    /// A moment so many seconds from now, as the server writes it.
    static int64_t in(int64_t seconds) { return (unixTime() + seconds) * 1000; }

    void giveItems(int itemId, int count) {
        server.push("push.item.add", copyOf(ServerCity(server).addItem(itemId, count)));
        pass(0.1f);
    }
};
