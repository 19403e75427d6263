/*
 * Orders that wait for a line or an answer are followed until they are carried out, given up or
 * doubted, with a check of what the player reads meanwhile. While an order is open, the same order
 * again is turned away, whereas questions may be repeated. Purchases are judged by the gold the
 * server holds, so a wrong display at the client cannot hide a double payment. Usually a test cuts
 * or slows the line, gives its orders, moves time on and then calls heal(), which also compares
 * the gold on both sides.
 */
#include "game/alliance/commands/SearchCommands.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseCDToolView.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/Network.h"
#include "game/world/WorldController.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

namespace {

constexpr int woodItem = 200401;

/// He buys something for gold on a bad line.
struct OpenOrdersTest : Story {
    void buy() {
        Waiting waiting;
        tools().buyTool(woodItem, 1, {.quiet = true});
        pass(0.1f);
    }
    // This is counted from the server's gold, so it shows what was really carried out.
    int64_t spent() { return goldBefore - ServerCity(server).gold(); }

    void loseLine() {
        cutLine(server);
        pass(0.1f);
    }
    /// Back on a good line, he sees how things are.
    void heal() {
        server.isOpen = true;
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 30));
        pass(0.2f);
        EXPECT_EQ(player().gold, ServerCity(server).gold());
    }
    static auto reads(const char* text) { return testing::Contains(textFor(text)); }
    /// One banner follows another.
    static bool willRead(const std::string& text, float mostSeconds = 8) {
        // The text may be part of a longer one, unlike with reads(), and the screen is watched
        // until it appears or the time is up.
        return passUntil(
            [=] { return std::ranges::any_of(screen(), [&](auto& shown) { return shown.find(text) != text.npos; }); },
            mostSeconds);
    }

    int64_t goldBefore = player().gold;
    int64_t price = tools().getToolInfoById(woodItem).price;
};

TEST_F(OpenOrdersTest, ALostAnswerIsToldOfWhenThePlayerCanSeeHowThingsStand) {
    auto line = PoorLine::losing(server);
    buy();
    // The order itself arrived; only its answer was lost.
    EXPECT_EQ(spent(), price);
    line.heal();
    loseLine();
    // Without a line the client cannot fetch the truth, so it must not yet say that the order went
    // unanswered.
    hurry(12);
    EXPECT_THAT(screen(), testing::Not(reads(Text::orderNotAnswered)));
    buy();
    EXPECT_THAT(screen(), reads(Text::orderUnderWay));
    heal();
    EXPECT_TRUE(willRead(textFor(Text::orderNotAnswered)));
    EXPECT_EQ(spent(), price);
    buy();
    heal();
    EXPECT_EQ(spent(), 2 * price) << "he may buy another one now";
}

TEST_F(OpenOrdersTest, WhatFindsNoLineIsGivenUpAndNotCarriedOutLater) {
    loseLine();
    buy();
    // The order is given up after about 20 seconds without a line: at 18 nothing is said, after 2
    // more he reads it.
    hurry(18);
    EXPECT_THAT(screen(), testing::Not(reads(Text::orderNotSent)));
    hurry(2);
    EXPECT_TRUE(willRead(textFor(Text::orderNotSent)));
    heal();
    EXPECT_EQ(spent(), 0);
}

/// The builder whom it needs is not offered for the next, and who looks into the room again reads that he has ordered it.
TEST_F(OpenOrdersTest, AnUpgradeThatWaitsForALineIsOneUpgrade) {
    constexpr int storehouse = 11;
    // The building is looked up afresh at each call, so the state is the current one.
    auto state = [] { return city().getFunbuildById(city().getBuildIdByPos(storehouse)).state; };
    auto upgrade = [] {
        open(RoomBuild::create(storehouse));
        tapAndWait("Upgrade");
    };
    loseLine();
    ASSERT_TRUE(queues().findFree(QueueType::Building, 1));
    upgrade();
    // The room shows the upgrade before the order could leave, and the builder is taken with it.
    EXPECT_EQ(state(), BuildingState::Upgrading);
    EXPECT_FALSE(queues().findFree(QueueType::Building, 1));
    upgrade();
    EXPECT_TRUE(willRead(textFor(Text::orderUnderWay)));
    popups().removeAllPopupView();
    hurry(14);
    EXPECT_TRUE(willRead(textFor(Text::namedOrderNotSent, "Upgrade")));
    heal();
    // Giving up the order has to put the room back as it was.
    EXPECT_EQ(state(), BuildingState::Idle);
}

/// The same for a room that is to be built.
struct FirstRoomTest : Story {
    FirstRoomTest() : Story(newcomer) {}
};

TEST_F(FirstRoomTest, KeepsItsBuilderWhileItWaitsForALine) {
    constexpr int place = 2;
    ASSERT_TRUE(queues().findFree(QueueType::Building, 1));
    cutLine(server);
    open(RoomBuild::create(place));
    tapAndWait("Build");
    EXPECT_FALSE(queues().findFree(QueueType::Building, 1));
    // No view is made for a place whose room is already on order.
    EXPECT_FALSE(RoomBuild::create(place));
    pass(0.1f);
    EXPECT_THAT(screen(), testing::Contains(textFor(Text::orderUnderWay)));

    // Longer than the 20 seconds after which an order without a line is given up.
    hurry(21);
    server.isOpen = true;
    EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 30));
    pass(0.5f);
    EXPECT_TRUE(RoomBuild::create(place)) << "he may order it again";
}

/// Each tap uses one item and shows what that has done, or does nothing.
TEST_F(OpenOrdersTest, WhoTapsFasterThanTheServerAnswersIsNotToldThatAllIsOnItsWay) {
    constexpr int spurs = 200211;
    // Server and client get the same 20 items, so that using them runs out on neither side during
    // the 20 taps.
    ServerCity(server).addItem(spurs, 20);
    tools().addTool(spurs, 20);
    int had = countOf(spurs);
    answerWith("world.march.spd", "{}");
    server.delay = 1;
    auto now = double(gameTime());
    auto* view = open(UseCDToolView::create("march", UseCDToolView::March, UseCDToolView::Times{now - 600, now + 18000}));
    auto* button = firstOf<engine::ControlButton>(view);
    sent.clear();
    for (int time = 0; time < 20; ++time) {
        tap(middleOf(button));
        // Nothing is found, so each call takes its whole 0.4 seconds. That makes two or three taps
        // for each answer, which takes 1 second, and about 8 seconds in all, enough for at least 5
        // uses.
        EXPECT_FALSE(willRead("is on its way", 0.4f));
    }
    hurry(2);
    EXPECT_GE(sent.count("world.march.spd"), 5);
    EXPECT_EQ(countOf(spurs), had - sent.count("world.march.spd"));
    EXPECT_EQ(sent.count("login.init"), 0);
}

/// The answer says nothing of the march. Its new end comes as news of its own.
TEST_F(OpenOrdersTest, WhoSpeedsUpAMarchUsesNoFurtherItemBeforeHeSeesWhatTheLastHasDone) {
    constexpr int spurs = 200211;
    ServerCity(server).addItem(spurs, 20);
    tools().addTool(spurs, 20);
    // The march is a reference into the client's own data, so changing its end below stands for
    // the server's news.
    auto& [uuid, march] = *world().marches.begin();
    march.stateType = MarchState::Returning;
    march.endTime = mapTime() + 18'000'000;
    answerWith("world.march.spd", "{}");
    auto* view = open(UseCDToolView::create(uuid, UseCDToolView::March));
    auto place = middleOf(firstOf<engine::ControlButton>(view));
    sent.clear();
    auto tapFor = [&](int times) {
        for (int time = 0; time < times; ++time) {
            tap(place);
            hurry(0.5f);
        }
        return sent.count("world.march.spd");
    };
    // Four taps in 2 seconds use one item, as the end of the march has not moved.
    EXPECT_EQ(tapFor(4), 1);
    march.endTime -= 900'000;
    hurry(0.5f);
    EXPECT_EQ(tapFor(1), 2);
    // Together with the 0.5 seconds inside tapFor, 4 seconds have gone by since the last use
    // without news, and the next tap counts again.
    hurry(3.5f);
    EXPECT_EQ(tapFor(1), 3) << "the news may have been lost";
}

TEST_F(OpenOrdersTest, APackOfTenIsAnotherPurchaseThanOneOfOne) {
    server.delay = 2;
    // The second pack of one equals the first, which is still open, and is turned away. The pack
    // of ten differs, so 1 + 10 = 11 are paid for and not 12.
    for (int pack : {1, 10, 1}) tools().buyTool(woodItem, pack, {.quiet = true});
    hurry(3);
    EXPECT_EQ(spent(), 11 * price);
}

TEST_F(OpenOrdersTest, WhoHasLookedAtAnotherAppReadsWhatIsNotCarriedOut) {
    loseLine();
    buy();
    game.applicationDidEnterBackground();
    // Ten seconds away are enough here, though in the foreground the order would have waited for
    // about 20.
    skip(10);
    game.applicationWillEnterForeground();
    EXPECT_TRUE(willRead("was not carried out"));
    heal();
    EXPECT_EQ(spent(), 0);
}

TEST_F(OpenOrdersTest, AnAnswerAfterMoreThanAMinuteStillCounts) {
    server.delay = 70;
    buy();
    // After 66 seconds the answer is still out. The pushes show that the line lives, so the client
    // does not take it for dead.
    for (int time = 0; time < 11; ++time) {
        hurry(6);
        server.push("push.daily.quest");  // the line lives
    }
    buy();
    EXPECT_THAT(screen(), reads(Text::orderUnderWay));
    // This takes the time past 70 seconds, when the answer arrives and settles the first order.
    hurry(5);
    server.delay = 0;
    EXPECT_EQ(player().gold, goldBefore - price);
    EXPECT_THAT(screen(), testing::Not(reads(Text::orderNotAnswered)));
    EXPECT_EQ(spent(), price);
    buy();
    EXPECT_EQ(spent(), 2 * price) << "the answer has ended the order";
}

TEST_F(OpenOrdersTest, WhoOnlyAsksMayAskAgain) {
    server.delay = 2;
    int answers = 0;
    // The same question is asked twice while the first is still open, and both get their answer,
    // as an identical order would not.
    for (int time = 0; time < 2; ++time) {
        auto* command = new SearchUserAllianceCommand("Sam", "en", 1);
        command->setSuccessCallback(engine::Callback::create(nullptr, [&](auto*) { ++answers; }));
        sendAndWait(command);
    }
    hurry(3);
    EXPECT_EQ(answers, 2);
}

TEST_F(OpenOrdersTest, NobodyWaitsForeverForFreshData) {
    auto line = PoorLine::unanswered(server);
    buy();
    hurry(300);
    line.heal();
    EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 75));
    buy();
    // Only the second purchase counts; the first was never carried out and must not be made up for
    // later.
    EXPECT_EQ(spent(), price);
}

}  // namespace
