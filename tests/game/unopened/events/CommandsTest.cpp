/*
 * Tests the commands of the dragon battle, the wishes and the trial without their views. Most
 * answers are set by hand with answerWith, and the state and the posted news are compared
 * afterwards. One test shows that refusals change nothing, one follows a trial from its start to
 * its reward, and the last plays wishes with the Agreeing fixture.
 */
#include "game/events/ActivityController.h"
#include "game/models/State.h"
#include "game/unopened/events/commands/DragonBattleCommands.h"
#include "game/unopened/events/commands/TrialCommands.h"
#include "game/unopened/events/commands/WishCommands.h"
#include "tests/game/events/EventGame.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;

namespace {

struct UnopenedEvents : EventGame {
    // The cast is unchecked, so the news must have been posted with a Value.
    int postedNumber(const char* news) { return static_cast<Value*>(posted.last(news))->integer(); }
};

TEST_F(UnopenedEvents, ARefusalIsAFailureAndChangesNothing) {
    const std::pair<CommandBase*, const char*> cases[] = {
        {new DragonBattleAlliancePlayCommand("7", true), R"({"uid": "7", "state": 1})"},
        {new SacrificeBuyCommand(3, 10, 500), R"({"resource": 3, "gold": 10, "num": 500})"},
        {new TrialAtkCmd(json(R"({"gold": true, "ids": "3|7"})")), R"({"gold": true, "ids": "3|7"})"},
    };
    auto gold = player().gold;
    // Both flags start as the opposite of what the end expects, so the last checks show that the
    // refusals reset them.
    events().trialAttacking = true;
    state().sacrificeInfo.isReady = false;
    for (auto [command, request] : cases) {
        // The name is fetched before the command is handed over, and the command is not touched
        // again afterwards.
        auto name = command->getCommand();
        answerWith(name, R"({"errorCode": "refusal_not_yet", "gold": 1})");
        EXPECT_FALSE(ask(command)->isSuccess()) << name;
        EXPECT_TRUE(sent.has(name, request));
    }
    EXPECT_EQ(player().gold, gold);
    EXPECT_FALSE(events().trialAttacking);
    EXPECT_TRUE(state().sacrificeInfo.isReady);
}

TEST_F(UnopenedEvents, TrialRepliesTellTheDamageAndTakeTheTicket) {
    giveItems(TrialState::trialTicket, 2);
    // Counted after the gift, so the one missing later is the ticket that the start took.
    int tickets = countOf(TrialState::trialTicket);
    answerWith("trial.start", R"({"trialField": {"monster": "1", "blood": 100, "screen": "1|2"}})");
    deliver(new TrialStartCmd(TrialStart::WithTicket));
    EXPECT_EQ(countOf(TrialState::trialTicket), tickets - 1);

    // The monster begins with 100 blood. A reply of 70 means a damage of 30, and a reply without a
    // field means none. The third brings a new monster with 200, so the old one has lost its last
    // 70.
    for (auto [reply, damage] : {std::pair{R"({"trialField": {"blood": 70}})", 30},
                                 {R"({"gold": 5})", 0},
                                 {R"({"trialField": {"monster": "2", "blood": 200, "rewardMonster": "1"}})", 70}}) {
        answerWith("trial.atk", reply);
        deliver(new TrialAtkCmd(json("{}")));
        EXPECT_EQ(postedNumber("msg.get.atk.data"), damage);
    }
    // The gold in a reply is the new amount and not an addition, so it is 5 whatever the player
    // had before.
    EXPECT_EQ(player().gold, 5);
    answerWith("trial.buy", R"({"times": 4})");
    deliver(new TrialBuyCmd);
    answerWith("trial.reward", R"({"reward": []})");
    deliver(new TrialRwdCmd);
    // Neither the purchase nor the reward ends the trial.
    EXPECT_EQ(events().getMyTrialState(), TrialState::Fighting);
}

using UnopenedEventStory = Agreeing<EventGame>;

TEST_F(UnopenedEventStory, WishesAreFreeAtFirst) {
    auto gold = player().gold, stone = state().resourceInfo.stone;
    EXPECT_TRUE(ask(new SacrificeBuyCommand(Resource::Stone, 0, 900))->isSuccess());
    EXPECT_TRUE(posted.has("user.pray", R"({"resource": "1"})"));
    EXPECT_GE(state().resourceInfo.stone, stone + 900);
    // Only the first wish may go without gold; asking for the same again fails.
    EXPECT_FALSE(ask(new SacrificeBuyCommand(Resource::Stone, 0, 900))->isSuccess());
    deliver(new SacrificeBuyCommand(Resource::Stone, 20, 900));
    EXPECT_EQ(player().gold, gold - 20);
}

}  // namespace
