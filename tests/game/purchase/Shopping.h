#pragma once

#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "game/login/LogoutCommand.h"
#include "game/models/State.h"
#include "game/purchase/PayController.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/RunningGame.h"

/// A device on which several lords pay with money.
class Shopping : public RunningGame {
protected:
    // Packs of 500, 300 and 1500 gold; a handful brings twice as much the first time. The newcomer begins with 200.
    static constexpr auto handful = "9001", monthCard = "9010", offer = "9020";

    Shopping() { logInWithoutScene(); }

    static GoldExchangeItem* pack(const std::string& id) { return state().goldExchangeList.at(id); }
    static engine::KeyValueStore& values() { return engine::KeyValueStore::shared(); }

    void publishOn(const std::string& channel) { state().analyticID = stores.channel = channel; }
    static void buy(const std::string& id) {
        payments().callPayment(pack(id));
        pass(0.2f);
    }
    static void buyAtChannel(const std::string& id) {
        payments().payAndroid(id, pack(id)->dollar, pack(id)->gold_doller, player().uid);
        pass(0.2f);
    }
    static void buyAt(std::string_view channel, const std::string& id) {
        if (channel == "market_global") buy(id);
        else buyAtChannel(id);
    }
    static void goToGate() {
        LogoutCommand::logOutHere();
        pass(0.2f);
    }
    /// Starts the game anew for a lord, on a good line. Nothing is left but what is on disk and in the stores.
    void restartAs(std::string_view lord) {
        line.heal();
        goToGate();
        PayController::purge();
        values().open(engine::Files::shared().getWritablePath() + "store.json");
        logInWithoutScene(lord);
        payments().checkPurchaseAgain();
        hurry(6);
    }
    void loseRequests() { line = PoorLine::unanswered(server); }
    /// Buys a month card at each channel's store, and gold at Google's. The server learns nothing of it.
    void buyUnheard(std::initializer_list<const char*> channels) {
        loseRequests();
        for (auto* channel : channels) {
            publishOn(channel);
            buyAtChannel(monthCard);
        }
        buy(handful);
    }

    PoorLine line;
};
