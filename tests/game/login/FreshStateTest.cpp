/*
 * Checks that game and server agree again after replies were lost, late, crossed, refused or
 * senseless, and that the game's clock follows the server's. `LateMessages` puts itself in place
 * of the server's carrier, keeps copies of the messages in `held` and delivers them in the order
 * that a test names. `heal` restores ordinary delivery and waits until the transport is at rest.
 * Tests hold messages before they act, since what has already been delivered cannot be called
 * back.
 */
#include "engine/scene/Director.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/items/rewards/Reward.h"
#include "game/items/ToolController.h"
#include "game/models/ServerClock.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/research/ScienceController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Login.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/world/WorldController.h"
#include "host/server/Delivery.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;
using BuildingKey::allianceHall, BuildingKey::wall;
using testing::Contains;
using testing::IsEmpty;

namespace {

constexpr int ploughs = 700100;
constexpr int woodItem = 200401, speedUpItem = 200201, chest = 200501;

/// The test decides which of the server's messages arrive, and when.
class LateMessages : public Story {
protected:
    // The carrier captures `this` and must not outlive the fixture. `ServerTime::lead` is shared
    // by all tests, so a shift left in it would reach the next one.
    ~LateMessages() override {
        server.carrier = nullptr;
        ServerTime::lead = 0;
    }

    // Nothing reaches the game from here on. The entries are copies, kept by name: a later message
    // replaces an earlier one of the same name.
    void holdMessages() {
        server.carrier = [this](const std::string& name, Dictionary* params, bool) {
            held[name] = static_cast<Dictionary*>(params->clone());
        };
    }
    // The short wait lets the replies reach the carrier first. Delivery follows the order of
    // `names`. A message stays in `held` afterwards, so its presence does not prove that it is
    // new.
    void letThrough(std::initializer_list<const char*> names) {
        pass(0.1f);
        for (auto* name : names) {
            ASSERT_TRUE(held.contains(name)) << name;
            ::deliver(name, held[name]);
        }
    }
    // Messages still held stay undelivered. The game has to find out by itself that something is
    // missing, and gets twelve seconds for it.
    void heal() {
        server.carrier = nullptr;
        ASSERT_TRUE(passUntil([] { return transport().isAtRest(); }, 12));
    }
    // After the clock's jump the director takes six steps of a second each, in which the game can
    // notice the overdue replies and act on them.
    void timeOut() {
        Clock::shared().step(61);
        for (int second = 0; second < 6; ++second) Director::shared().step(1);
    }

    /// He reads there why.
    void expectToBeLedToTheGate(std::string_view refusal, std::string_view reason) {
        // The refusal has to be in place before the line is cut, because the game logs in again by
        // itself.
        refuse("login", refusal);
        server.loseConnection();
        EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::Loading; }, 20));
        pass(0.1f);
        EXPECT_THAT(screen(), Contains(textFor(reason)));
    }

    std::map<std::string, Ref<Dictionary>> held;
};

using FreshStateTest = Agreeing<LateMessages>;

TEST_F(FreshStateTest, ALostReplyIsMadeUpForOnceInWhicheverWayTheStateComes) {
    // A queue with an end time can be rented for longer. The result is read at once, so the
    // player's record must hold such a queue.
    auto rented = std::ranges::find_if(state().allQueuesInfo, [](auto& entry) { return entry.second.endTime != 0; })->first;
    size_t contents = tools().findToolRewards(chest)->size();
    // Both messages in either order, then each one alone, as if the other had been lost as well.
    const std::initializer_list<const char*> ways[] = {{"login.init", "init"}, {"init", "login.init"}, {"init"}, {"login.init"}};
    for (auto way : ways) {
        SCOPED_TRACE(testing::PrintToString(std::vector(way)));
        holdMessages();
        queues().rentQueue(rented, 1, false);
        pass(0.1f);
        timeOut();
        // Shows that the lost reply has left a difference in gold. Without this the agreement
        // further down would prove nothing.
        EXPECT_THAT(Agreement::differences(server), Contains(testing::StartsWith("gold")));
        posted.clear();
        // Ordinary delivery returns before the held messages are let through, so that what the
        // game sends in answer to them gets its replies.
        server.carrier = nullptr;
        letThrough(way);
        heal();
        EXPECT_THAT(Agreement::differences(server), IsEmpty());
        EXPECT_EQ(posted.count(News::buildingsRead), 1) << "posted each time that the buildings are read";
        // Reading the state again must replace the chest's contents and not append them a second
        // time.
        EXPECT_EQ(tools().findToolRewards(chest)->size(), contents);
    }
}

TEST_F(FreshStateTest, AfterAReconnectionTheOpenPopupShowsWhatTheServerDid) {
    tapRoom(1);
    tapText("Upgrade");
    holdMessages();
    city().startUpFunBuild(allianceHall, 1, true, 0);
    pass(0.1f);
    // The reply is still held, so the popup shows the old level although the server has already
    // built.
    EXPECT_THAT(screen(), Contains("Level 7"));
    server.carrier = nullptr;
    server.loseConnection();
    pass(0.2f);
    heal();
    EXPECT_THAT(screen(), Contains("Level 8"));
}

/// Once more is enough, also when the server's clock has been set back since the log-in.
TEST_F(FreshStateTest, DataThatALaterCommandHasOutdatedAreFetchedAgain) {
    ServerTime::lead -= 10 * ServerTime::second;
    holdMessages();
    transport().doubtState();
    hurry(12);
    city().startUpFunBuild(allianceHall, 0, false, 0);
    auto food = state().resourceInfo.food;
    // These data were put together before the upgrade was sent. They must neither end the upgrade
    // on the screen nor give back the food paid for it.
    letThrough({"login.init", "init"});
    EXPECT_EQ(state().imperialInfo[allianceHall].state, BuildingState::Upgrading);
    EXPECT_EQ(state().resourceInfo.food, food);
    letThrough({"build.upgrade"});
    heal();
    // The first answer was older than the command, so one more question is needed, and no third.
    EXPECT_EQ(sent.count("login.init"), 2);
}

TEST_F(FreshStateTest, WhatIsDoubtedWhileDataAreOnTheirWayIsAskedOnceMore) {
    holdMessages();
    transport().doubtState();
    pass(0.1f);
    // The answer on its way may have been written before this second doubt, so it cannot settle
    // it.
    transport().doubtState();
    letThrough({"login.init", "init"});
    heal();
    EXPECT_EQ(sent.count("login.init"), 2);
}

TEST_F(FreshStateTest, ARefusalThatWasMeantForAnotherCommandIsMadeUpFor) {
    std::vector<Ref<Dictionary>> replies;
    server.carrier = [&](const std::string& name, Dictionary* params, bool) {
        if (name == "item.use") replies.push_back(static_cast<Dictionary*>(params->clone()));
    };
    tools().useTool(woodItem);
    pass(0.1f);
    // Set after the first command has been answered, so it meets the second one, for the chest.
    refuse("item.use", Text::connectionWasLost);
    tools().useTool(chest);
    pass(0.1f);
    server.carrier = nullptr;
    ASSERT_EQ(replies.size(), 2u);
    // In reverse order the chest's refusal comes first, while the wood item is the command that
    // has waited longest. The game may pair the two wrongly, but has to end up with what the
    // server did.
    for (auto& reply : replies | std::views::reverse) ::deliver("item.use", reply);
    heal();
}

TEST_F(FreshStateTest, AReplyThatComesAfterItsTimeIsNotTakenForTheNextOne) {
    auto line = PoorLine::holding(server, "item.use");
    tools().useTool(woodItem);
    pass(0.1f);
    timeOut();
    tools().useTool(chest);
    pass(0.1f);
    // The second command must be out while the first reply is still held. Otherwise there would be
    // nothing to confuse.
    ASSERT_EQ(sent.count("item.use"), 2);
    line.heal();
    heal();
}

TEST_F(FreshStateTest, WhatIsRefusedEachTimeIsAskedLessAndLessOften) {
    academy().startResearchScience(ploughs, 0);
    pass(0.2f);
    refuse("science.upgrade", Text::connectionWasLost);
    skip(100'000);
    hurry(60);
    // At least two shows that the game keeps asking. At most eight in a minute shows that the
    // pauses grow.
    EXPECT_THAT(sent.count("login.init"), testing::AllOf(testing::Ge(2), testing::Le(8)));
}

TEST_F(FreshStateTest, DataThatWereLongOnTheirWayDoNotSetTheClockBack) {
    holdMessages();
    transport().doubtState();
    pass(0.1f);
    // Kept apart, because a new question after the time-out may put a newer message under the same
    // name in `held`.
    auto late = held["init"];
    timeOut();
    auto now = unixTime();
    ::deliver("init", late);
    EXPECT_GE(unixTime(), now);
    // The late data do not count as an answer to the question now open.
    EXPECT_FALSE(transport().isAtRest());
    heal();
}

TEST_F(FreshStateTest, WhoIsGoneAgainBeforeHisDataHaveComeKeepsARightClock) {
    auto line = PoorLine::holding(server);
    // He goes away twice with two seconds between, while the line holds back the data that would
    // set the clock right.
    for (int seconds : {369, 367}) {
        lookAway(*this, seconds);
        hurry(2);
    }
    line.heal();
    hurry(12);
    EXPECT_NEAR(double(unixTime()), double(ServerTime::now()) / ServerTime::second, 2);
}

TEST_F(FreshStateTest, DataThatComeJustAfterTheDevicesClockWasSetLeaveTheGamesRight) {
    holdMessages();
    transport().doubtState();
    pass(0.1f);
    Clock::shared().setWallTime(Clock::shared().wallTime() - ServerTime::hour);
    // The device's clock goes back an hour and the lead grows by an hour, so the server's own time
    // stays where it was. The game's must do so, too.
    ServerTime::lead += ServerTime::hour;
    ::deliver("init", held["init"]);
    server.carrier = nullptr;
    hurry(3);
    EXPECT_NEAR(double(unixTime()), double(ServerTime::now()) / ServerTime::second, 2);
}

/// One answer may have been late. When the next one says the same, the clock follows, and nothing more is asked.
TEST_F(FreshStateTest, AClockThatTwoAnswersHoldToBeAheadIsSetBack) {
    // The server is now an hour behind the game. The first answer says so, the second confirms it,
    // and that makes the two questions counted below.
    ServerTime::lead -= ServerTime::hour;
    transport().doubtState();
    hurry(40);
    EXPECT_EQ(sent.count("login.init"), 2);
    EXPECT_NEAR(double(unixTime()), double(ServerTime::now()) / ServerTime::second, 2);
}

TEST_F(FreshStateTest, AnAmountThatCrossesAnAdvancePaymentLeavesItTaken) {
    holdMessages();
    tools().useTool(woodItem);
    city().startUpFunBuild(allianceHall, 0, false, 0);
    // The refresh states an amount from before the server saw the upgrade, while the game has
    // already taken the price. Taking that amount as it stands would give the price back.
    letThrough({"item.use", "push.city.refresh", "build.upgrade"});
}

TEST_F(FreshStateTest, ACrossedPaymentComesBackOnlyOnce) {
    holdMessages();
    // The refusal returns the advance payment, but it is held until the stock has been changed in
    // between.
    refuse("queue.ccd", Text::notEnoughGold);
    int owned = countOf(speedUpItem);
    city().costCD(wall, std::to_string(speedUpItem), 0, 2);
    tools().addTool(speedUpItem, owned);
    letThrough({"queue.ccd"});
}

TEST_F(LateMessages, TheWheelGoesWhenTheUpgradeAndTheQuestionAfterItAreRefused) {
    // The upgrade, the question about the building and the question for the whole state are all
    // refused, so no reply is left that could end the waiting in a regular way.
    for (auto* command : {"build.upgrade", "build.info"}) refuse(command, Text::notEnoughGold);
    refuse("login.init", Text::notEnoughGold);
    state().freeSpdT = 0;
    tapRoom(1);
    tapText("Upgrade");
    for (int attempt = 1; attempt <= 2; ++attempt) {
        tapText("Upgrade now");
        tapText("Upgrade now");  // yes, for that price
        tapText("Confirm");
        // The second round can send its command only if nothing from the first still covers the
        // buttons.
        EXPECT_EQ(sent.count("build.upgrade"), attempt);
    }
}

TEST_F(LateMessages, WhoIsRefusedAfterALostConnectionIsLedToTheGate) {
    expectToBeLedToTheGate(Text::serversCannotBeReached, Text::serversCannotBeReached);
}

TEST_F(LateMessages, WhoseAccountIsGoneAfterALostConnectionIsLedToTheGate) {
    expectToBeLedToTheGate("E001", Text::accountIsUnknown);
}

TEST_F(FreshStateTest, ResearchWhoseEndTheServerRefusesIsNotHeldToBeDone) {
    academy().startResearchScience(ploughs, 0);
    pass(0.2f);
    auto* queue = queues().findBusy(QueueType::Research);
    ASSERT_TRUE(queue);
    // The end is refused, so the research must not be left as done, although the game has asked
    // for it with gold.
    refuse("queue.finish", Text::connectionWasLost);
    queues().startCCDQueue(queue->qid, {.gold = 5000});
    pass(0.2f);
    EXPECT_GE(sent.count("queue.finish"), 1);
    heal();
    pass(3);
}

TEST_F(FreshStateTest, NumbersThatMakeNoSenseOverflowNothing) {
    // Puts one number in place of each value that begins with a digit, through nested lists and
    // records. The lambda takes itself as a parameter because it has no name to call. A null
    // object fails both casts, which ends the recursion.
    auto spoil = [](auto& self, Object* object, const char* number) -> void {
        if (auto* list = dynamic_cast<Array*>(object))
            for (auto& element : *list) self(self, element, number);
        auto* record = dynamic_cast<Dictionary*>(object);
        // The conditional yields a vector of its own, so changing the record inside the loop does
        // not disturb it.
        for (auto& key : record ? record->keys() : std::vector<std::string>()) {
            bool isNumber = record->text(key).find_first_of("0123456789") == 0;
            bool leadsElsewhere = key == "serverId";  // the game follows the city into another kingdom
            if (isNumber && key != "itemId" && key != "pos" && !leadsElsewhere) record->set(key, number);
            else self(self, record->object(key), number);
        }
    };
    tapRoom(1);
    tapText("Upgrade");
    // The bounds of 32 and 64 bits, a number that overflows after adding another 648, and one that
    // fits no integer type.
    for (auto* number : {"2147483647", "-2147483648", "2147483000", "9223372036854775807", "-9223372036854775808", "1e300"}) {
        holdMessages();
        // Requests from the previous round are dropped, so that the doubt leads to a fresh
        // question whose answer can be spoiled.
        transport().clearAllRequest();
        transport().doubtState();
        pass(0.1f);
        for (auto* part : {"user", "playerInfo", "resource", "vip", "army", "queue", "building", "items"})
            spoil(spoil, held["init"]->object(part), number);
        letThrough({"init"});
        // A little more than a second, so that what the game does each second meets the spoilt
        // numbers at least once.
        pass(1.1f);
    }
    // The last question gets an unspoilt answer, from which the game has to recover.
    transport().clearAllRequest();
    transport().doubtState();
    heal();
}

TEST_F(FreshStateTest, ABookmarkWhoseReplyIsLostIsFetched) {
    Bookmarks::addFavorite("Mill", 5000, 0);
    pass(0.2f);
    holdMessages();
    Bookmarks::addFavorite("Ford", 5001, 0);
    pass(0.1f);
    // The held reply is dropped for good. The second bookmark can come back only by being fetched.
    server.carrier = nullptr;
    timeOut();
    heal();
    EXPECT_EQ(world().favorites.size(), 2u);
}

using EarlyPushTest = RunningGame;

TEST_F(EarlyPushTest, WhatComesWhileTheLogInDataAreReadIsNotLostAndWhatCameBeforeThemIs) {
    int inits = 0;
    server.carrier = [&](const std::string& name, Dictionary* params, bool) {
        // Iron is pushed just before the first log-in data, which then overwrite it. Wood is
        // pushed right after them, while they are still being read, and has to last.
        if (name == "init" && ++inits == 1) ::deliver("push.city.refresh", recordOf({{"iron", 7}}));
        ::deliver(name, params);
        if (name == "init") ::deliver("push.city.refresh", recordOf({{"wood", 7}}));
    };
    logInWithoutScene();
    server.carrier = nullptr;
    EXPECT_EQ(state().resourceInfo.wood, 7);
    EXPECT_NE(state().resourceInfo.iron, 7);
}

TEST_F(LateMessages, ARewardsTotalThatCrossesAPaymentDoesNotUndoIt) {
    holdMessages();
    int64_t before = state().resourceInfo.wood;
    ASSERT_TRUE(city().startUpFunBuild(allianceHall, 0, false, 0));
    int64_t left = state().resourceInfo.wood;
    Reward::setTotal(Resource::Wood, before + 500);
    // The total was reckoned without the payment. With 1000 wood and a price of 300, 700 are left;
    // the total of 1500 must then lead to 1200.
    EXPECT_EQ(state().resourceInfo.wood, left + 500);
}

}  // namespace
