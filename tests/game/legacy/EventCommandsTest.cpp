/*
 * Sends event commands to a server with prepared replies and checks what they change in the
 * player, the events and the posted news. One test covers refusals. The other follows a trial from
 * its start to its reward, and its replies must keep their order, because each attack is measured
 * against the blood that the reply before it left.
 */
#include "game/events/ActivityController.h"
#include "game/legacy/dragon_battle/DragonBattleCommands.h"
#include "game/legacy/trial/TrialCommands.h"
#include "game/models/State.h"
#include "tests/game/events/EventGame.h"

using namespace engine;

namespace {

struct OldEvents : EventGame {
    int postedNumber(const char* news) { return static_cast<Value*>(posted.last(news))->integer(); }
};

TEST_F(OldEvents, ARefusalIsAFailureAndChangesNothing) {
    const std::pair<CommandBase*, const char*> cases[] = {
        {new DragonBattleAlliancePlayCommand("7", true), R"({"uid": "7", "state": 1})"},
        {new TrialAtkCmd(json(R"({"gold": true, "ids": "3|7"})")), R"({"gold": true, "ids": "3|7"})"},
    };
    auto gold = player().gold;
    // Set by hand, so that the false expected at the end can be put down to the refused attack.
    events().trialAttacking = true;
    for (auto [command, request] : cases) {
        auto name = command->getCommand();
        // The refusal also carries gold 1, which must not reach the player.
        answerWith(name, R"({"errorCode": "refusal_not_yet", "gold": 1})");
        EXPECT_FALSE(ask(command)->isSuccess()) << name;
        EXPECT_TRUE(sent.has(name, request));
    }
    EXPECT_EQ(player().gold, gold);
    EXPECT_FALSE(events().trialAttacking);
}

TEST_F(OldEvents, TrialRepliesTellTheDamageAndTakeTheTicket) {
    giveItems(TrialState::trialTicket, 2);
    int tickets = countOf(TrialState::trialTicket);
    answerWith("trial.start", R"({"trialField": {"monster": "1", "blood": 100, "screen": "1|2"}})");
    deliver(new TrialStartCmd(TrialStart::WithTicket));
    EXPECT_EQ(countOf(TrialState::trialTicket), tickets - 1);

    // Damage is the blood lost since the last known state: 100 - 70 = 30, then 0 for a reply
    // without trialField. When the next monster appears, the 70 that the old one had left is the
    // damage, and the new one's 200 does not count.
    for (auto [reply, damage] : {std::pair{R"({"trialField": {"blood": 70}})", 30},
                                 {R"({"gold": 5})", 0},
                                 {R"({"trialField": {"monster": "2", "blood": 200, "rewardMonster": "1"}})", 70}}) {
        answerWith("trial.atk", reply);
        deliver(new TrialAtkCmd(json("{}")));
        EXPECT_EQ(postedNumber("msg.get.atk.data"), damage);
    }
    EXPECT_EQ(player().gold, 5);
    answerWith("trial.buy", R"({"times": 4})");
    deliver(new TrialBuyCmd);
    answerWith("trial.reward", R"({"reward": []})");
    deliver(new TrialRwdCmd);
    EXPECT_EQ(events().getMyTrialState(), TrialState::Fighting);
}

}  // namespace
