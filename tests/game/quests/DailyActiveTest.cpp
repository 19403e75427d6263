/*
 * Tests the daily tasks: deeds bring points, points make chests ready one after the other, and a
 * new day starts the count again. A test logs in with begin or beginAlone, tells the server of
 * deeds, lets time pass and reads the shared controller behind dailyTasks(). Several tests refuse
 * or withhold the server's answers to see that a chest or a list is not lost by it. The figures
 * rest on Rowena's 20 points at log-in and the 70 that earnSeventyPoints adds.
 */
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/daily/DailyActiveItemInfoView.h"
#include "game/quests/daily/DailyActiveView.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/answers/city/Harvest.h"
#include "host/server/player/Deeds.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/quests/Pupil.h"

using namespace engine;
using testing::ElementsAre;

namespace {

constexpr auto logInTask = "2860001", buildTask = "2860002", itemTask = "2860005", giftTask = "2860007", huntTask = "2860008",
               forgeTask = "2860018";
// Plain ints, because firstChests returns the states as ints to be compared in one go.
constexpr int closed = DailyActiveBoxInfo::Closed, ready = DailyActiveBoxInfo::Ready, opened = DailyActiveBoxInfo::Opened;

struct DailyActiveTest : RunningGame {
    // Not part of the constructor, because some tests change the server's records first. A failed
    // ASSERT leaves only this function, not the test that called it.
    void begin(std::string_view player = rowena) {
        logInWithoutScene(player);
        ASSERT_TRUE(passUntil([] { return dailyTasks().getHasInit(); }));
    }
    /// With no work that ends by itself and counts.
    void beginAlone() {
        // All this has to go before the log-in, which hands the records to the game. Work that
        // ended during the test would add points and upset the exact sums.
        stopDeliveries(server);
        server.player()->array("queue")->clear();
        server.player()->dictionary("world")->array("m")->clear();
        begin();
    }
    static std::vector<int> firstChests() {
        // The subscript adds a default entry for a chest that is missing, so a list that never
        // came shows as wrong states and not as a crash.
        return {dailyTasks().boxInfoMap[30].state, dailyTasks().boxInfoMap[70].state, dailyTasks().boxInfoMap[120].state};
    }
    static std::map<int, DailyActiveBoxInfo>& boxes() { return dailyTasks().boxInfoMap; }
    void act(const Deed& deed) {
        tellDeed(server, deed);
        pass(0.1f);
    }
    /// Rowena has twenty already: she has logged in, and claimed her daily gift.
    void earnSeventyPoints() {
        act({Deed::MonsterBeaten, 1, 9});
        act({Deed::SoldiersTrained, 107001, 120});
    }
};

TEST_F(DailyActiveTest, PointsOpenTheChestsInTurnUntilTheDayEnds) {
    beginAlone();
    earnSeventyPoints();
    EXPECT_EQ(dailyTasks().getActivePoints(), 90);
    // 90 points are enough for the chests at 30 and 70, yet the second stays closed until the
    // first has been opened.
    EXPECT_THAT(firstChests(), ElementsAre(ready, closed, closed));

    auto wood = state().resourceInfo.wood;
    // The 70 is asked for before its turn, then the 30 twice, then the 70 again while the answer
    // is still out. Only the first request for 30 may be sent, and updateBoxInfo in between must
    // not make that chest ready again.
    for (int chest : {70, 30, 30, 70}) {
        dailyTasks().getBoxReward(chest);
        dailyTasks().updateBoxInfo();
    }
    pass(0.1f);
    EXPECT_EQ(sent.count("daily.quest.reward"), 1);
    EXPECT_EQ(state().resourceInfo.wood, wood + 2000);
    EXPECT_THAT(firstChests(), ElementsAre(opened, ready, closed));

    skip(3 * 86400);
    hurry(2);
    EXPECT_EQ(dailyTasks().getActivePoints(), 10) << "for logging in";
    EXPECT_FALSE(dailyTasks().itemInfoMap[huntTask].hasCom);
    EXPECT_THAT(firstChests(), ElementsAre(closed, closed, closed));
    EXPECT_GT(dailyTasks().getTomorrowTime(), unixTime());
    // 10 points for the log-in and 70 more make 80, so again only the first of two chests within
    // reach is ready.
    earnSeventyPoints();
    hurry(2);
    EXPECT_THAT(firstChests(), ElementsAre(ready, closed, closed));
}

TEST_F(DailyActiveTest, WhatADayHasEarnedAndNobodyHasTakenComesByMail) {
    beginAlone();
    earnSeventyPoints();
    dailyTasks().getBoxReward(30);
    pass(0.1f);
    server.kept("online").set("online", 400);  // seconds: enough for the first gift
    // Collects the rewards of all mails with this title, so that a mail sent twice would show as
    // two entries.
    auto attached = [&](const char* title) {
        std::vector<std::string> found;
        for (auto& mail : recordsIn(*server.player()->array("mails")))
            if (mail->text("title") == textFor(title)) found.push_back(mail->text("rewardId"));
        return found;
    };
    // Goes on by exactly the seconds that are left of the day. The chest at 30 was taken, so the
    // mail holds only what the one at 70 had left.
    skip(double(dailyTasks().getTomorrowTime() - unixTime()));
    // The second round looks a day later: each mail must still be there once and not have been
    // sent again.
    for (int days = 0; days < 2; ++days) {
        EXPECT_THAT(attached("daily_chests_left"), ElementsAre("food,0,5000|goods,200202,2"));
        EXPECT_THAT(attached("time_gifts_left"), ElementsAre(testing::HasSubstr("goods,200201,1")));
        skip(86400);
    }
}

TEST_F(DailyActiveTest, AChestThatWasNotOpenedIsReadyAgain) {
    begin();
    earnSeventyPoints();
    refuse("daily.quest.reward", Refusal::NotYet);
    dailyTasks().getBoxReward(30);
    // While the request is under way the chest is not on offer; the refusal gives it back.
    EXPECT_FALSE(dailyTasks().canGetReward());
    pass(0.1f);
    EXPECT_TRUE(dailyTasks().canGetReward());

    // Now no answer comes at all. The chest has to become ready again once the game has waited
    // long enough.
    server.on("daily.quest.reward", [](const Dictionary&, Reply& reply) { reply.withhold(); });
    dailyTasks().getBoxReward(30);
    pass(0.1f);
    skip(70);
    EXPECT_TRUE(passUntil([] { return dailyTasks().canGetReward(); }));
}

TEST_F(DailyActiveTest, AChestStaysReadyWhenTheListIsRefusedAfterALostReply) {
    begin();
    earnSeventyPoints();
    refuse("daily.quest.ls", Refusal::NotYet);
    // Forgets the request made at log-in, which would otherwise end the wait below at once.
    sent.clear();
    transport().doubtState();
    // Waiting for the request alone would be too early: the refusal has to have arrived before the
    // chest is looked at.
    ASSERT_TRUE(passUntil([this] { return sent.count("daily.quest.ls") > 0 && transport().isAtRest(); }));
    EXPECT_TRUE(dailyTasks().canGetReward());
    EXPECT_EQ(dailyTasks().getActivePoints(), 90);
}

TEST_F(DailyActiveTest, AListThatWasRefusedIsAskedForWhenTheTasksAreOpened) {
    beginAlone();
    auto openTasks = [] {
        openFullView(DailyActiveView::create());
        pass(0.3f);
    };
    openTasks();
    popups().removeAllPopupView();
    boxes().emplace(999, DailyActiveBoxInfo()).first->second.point = 999;  // of a list that is over
    auto line = PoorLine::refusing(server, "daily.quest.ls", Refusal::NotYet);
    loseAnswerTo(server, [this] { earnSeventyPoints(); });
    // Both the news of the deeds and the new list were lost, so the game still knows only the
    // first 20 points.
    EXPECT_EQ(dailyTasks().getActivePoints(), 20);
    line.heal();
    openTasks();
    EXPECT_EQ(dailyTasks().getActivePoints(), 90);
    // The chest put in by hand must be gone, which shows that a new list replaces the old one and
    // is not merged into it.
    EXPECT_FALSE(boxes().contains(999));
}

TEST_F(DailyActiveTest, TasksStandByWhatIsNewAndHowFarTheyAre) {
    begin();
    act({Deed::ItemUsed, 200204, 1});
    act({Deed::BuildingRaised, BuildingType::Wall, 3});
    dailyTasks().setHasUnlockItem(true);
    auto order = dailyTasks().getSortItemArr();
    // The new forge task leads once; the next call already puts the building task first. Finished
    // tasks stand at the end.
    EXPECT_THAT(std::vector(order.begin(), order.begin() + 3), ElementsAre(forgeTask, buildTask, itemTask));
    EXPECT_THAT(std::vector(order.end() - 2, order.end()), ElementsAre(logInTask, giftTask));
    EXPECT_EQ(dailyTasks().getSortItemArr().front(), buildTask) << "a new task leads once";

    act({Deed::MonsterBeaten, 1, 5});
    dailyTasks().setHasUnlockItem(true);
    order = dailyTasks().getSortItemArr();
    EXPECT_THAT(std::vector(order.begin(), order.begin() + 2), ElementsAre(huntTask, buildTask));
}

TEST_F(DailyActiveTest, AFinishedTaskLeadsNowhere) {
    begin();
    auto* task = DailyActiveItemInfoView::create(huntTask);
    openPopup(task);
    EXPECT_TRUE(task->getGuideNode("")->isVisible());
    act({Deed::MonsterBeaten, 1, 9});
    // The view was open all the time, so it has to hide its button by itself when the ninth
    // monster is beaten.
    EXPECT_FALSE(task->getGuideNode("")->isVisible());
}

// A fixture of its own, as lessons need a scene and the tutorial switched on, which Pupil
// provides.
struct DailyLessonTest : Pupil {};

TEST_F(DailyLessonTest, EndsWithWhicheverTaskIsTapped) {
    begin(rowena);
    dismissGreetings();
    for (auto* id : {logInTask, giftTask}) {
        open(DailyActiveView::create());
        guide().setGuide("3150816");
        tapAndWait(dailyTasks().itemInfoMap[id].name);
        EXPECT_TRUE(doStep()) << id;
        EXPECT_FALSE(guide().isInTutorial()) << id;
    }
}

TEST_F(DailyActiveTest, TasksOfALargerCastleComeLastAndDoNotCount) {
    begin(newcomer);
    act({Deed::MonsterBeaten, 1, 5});
    // Only the 10 points for the log-in: the monsters do not count, since the hunting task is
    // still locked.
    EXPECT_EQ(dailyTasks().getActivePoints(), 10);
    EXPECT_EQ(dailyTasks().getSortItemArr().back(), forgeTask);
    EXPECT_TRUE(dailyTasks().itemInfoMap[huntTask].isLocked);
}

TEST_F(DailyActiveTest, NothingHappensWhileTheServerOffersNone) {
    begin();
    // With this value the game neither asks for the list nor counts the deeds, so the 20 points
    // stay as they are.
    dailyTasks().setDailyActiveOpenFlag(2);
    sent.clear();
    dailyTasks().getDataFormServer();
    earnSeventyPoints();
    EXPECT_EQ(sent.count("daily.quest.ls"), 0);
    EXPECT_EQ(dailyTasks().getActivePoints(), 20);
    EXPECT_FALSE(dailyTasks().needShow());
}

}  // namespace
