/*
 * Plays the reward screens as a player does: a story opens a view, taps texts, pictures or the
 * nodes the tutorial points at, and compares what is on the screen with the requests sent and the
 * state of the controllers. Late, refused or canned answers and jumps of the clock bring about the
 * hard moments, such as a second tap before the first answer or midnight with a view open. The
 * number of seconds between two taps is therefore often the point of a story, and changing it can
 * leave the story without its meaning.
 */
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteFrame.h"
#include "engine/system/KeyValueStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/events/signin/DailyCell.h"
#include "game/events/signin/NewPlayerQianDaoView.h"
#include "game/events/views/EmperorRoadView.h"
#include "game/hud/UIComponent.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/rewards/RewardListPopups.h"
#include "game/items/rewards/RewardTile.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/quests/AchievementController.h"
#include "game/quests/daily/DailyActiveBoxInfoView.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/daily/DailyActiveView.h"
#include "game/quests/daily/DailyPointBar.h"
#include "game/quests/honours/AchievementNewView.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/quests/TaskCollectionView.h"
#include "game/quests/views/AchievementDetailPopUpView.h"
#include "game/quests/views/QuestLook.h"
#include "game/texts/Hud.h"
#include "game/texts/items/GoldStore.h"
#include "game/texts/quests/Quests.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "host/java/SocialNetworks.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

struct RewardStory : Story {
    explicit RewardStory(std::string_view player = rowena) : Story(player) {}

    /// The server refuses such commands, in a banner or in a dialog that the player closes: he can claim again.
    void expectSecondTry(const char* command, const std::function<void()>& claim) {
        // The refusal holds for both tries. The counts begin at 1, so a caller must not have sent
        // this command before, or must clear the record first.
        refuse(command, Text::rewardNeedsNewVersion);
        for (int tries = 1; tries <= 2; ++tries) {
            claim();
            EXPECT_EQ(sent.count(command), tries);
            if (auto* dialog = front<YesNoDialog>()) dialog->closeSelf();
            // Gives a banner or a closing dialog time to leave before the next tap.
            hurry(1);
        }
    }
    void undoSignIn() {
        // Client and server each remember the sign-in. Both are set back, or they would disagree
        // about whether today's gift is still to be had.
        server.player()->dictionary("user")->set("signIn", 0);
        port().signedToday = 0;
    }
    void hunt(int monsters) {
        tellDeed(server, {Deed::MonsterBeaten, 1, monsters});
        pass(0.1f);
    }
};

struct NewcomerRewardStory : RewardStory {
    NewcomerRewardStory() : RewardStory(newcomer) {}
};

TEST_F(RewardStory, ClaimsTheRecommendedQuestAndSeesTheNext) {
    auto* first = quests().getRecommendQuest();
    ASSERT_TRUE(first->isFinished());
    auto* view = open(TaskCollectionView::create());
    tapAndWait(view->getGuideNode("AC_reward"));
    EXPECT_TRUE(sent.has("task.reward.get", fmt::format(R"({{"id": "{}"}})", first->id)));
    // Comparing addresses is enough to tell the quests apart; the claimed one is not looked into
    // again.
    ASSERT_NE(quests().getRecommendQuest(), first);
    EXPECT_THAT(screen(), Contains(quests().getRecommendQuest()->nameText));

    quests().getRecommendQuest()->state = QuestState::Open;
    posted.clear();
    // Asking for the node is what tells the tutorial that there is nothing to claim. Three
    // questions in a row may still bring only one piece of news.
    for (int asked = 0; asked < 3; ++asked) EXPECT_FALSE(view->getGuideNode("AC_reward"));
    pass(0.1f);
    EXPECT_EQ(posted.count(News::guidePointUsed), 1) << "with nothing to claim the tutorial goes on";
}

TEST_F(RewardStory, ASideQuestLeadsToWhereItIsDone) {
    // Only one open side quest is left, so that the "Go" tapped below can belong to no other.
    for (auto* quest : quests().getSideQuests()) quest->state = QuestState::Claimed;
    auto* quest = quests().findQuest("2102101");  // research
    quest->state = QuestState::Open;
    quest->num = 0;
    // This quest is made into a side quest by hand, and the list is replaced, so that the view has
    // just this row to offer.
    quest->type = QuestType::Side;
    quest->order2 = 1;
    quests().currentQuests = {{quest->id, quest}};
    open(TaskCollectionView::create(TaskCollectionView::Quests));
    tapAndWait("Go");
    EXPECT_FALSE(front<PopupBaseView>()) << "he stands before the academy";
}

TEST_F(RewardStory, AChestSaysWhenItOpens) {
    // The monsters and the soldiers together bring at least 70 points. That chest is thus earned
    // but stands behind an unopened one, while the one for 340 is still out of reach; the two
    // notes must differ.
    hunt(9);
    tellDeed(server, {Deed::SoldiersTrained, 107001, 120});
    pass(0.1f);
    ASSERT_GE(dailyTasks().getActivePoints(), 70);
    for (auto [points, note] :
         {std::pair{70, "Open the chest before this one first."}, {340, "Opens when you have 340 points."}}) {
        openAsPopup(DailyActiveBoxInfoView::create(points));
        EXPECT_THAT(screen(), Contains(note));
        front<DailyActiveBoxInfoView>()->closeSelf();
        pass(0.5f);
    }
}

TEST_F(RewardStory, APieceOfEquipmentLiesInFrontOfItsFrame) {
    auto* holder = Node::create();
    showFramedReward(holder, Reward::allPromised(rewardsOf("14,1000001,1")).at(0), 100);
    auto& drawn = holder->getChildren();
    // The child with the highest z is drawn last. If it were as wide as the frame of 100, it would
    // cover the frame.
    auto* front = std::ranges::max(drawn, {}, [](auto& node) { return node->getLocalZ(); }).get();
    EXPECT_LT(front->getBoundingBox().size.width, 100);
}

TEST_F(RewardStory, ATileShowsAPieceOfEquipmentAsTheServerListsIt) {
    auto* tile = make<RewardTile>();
    // The tile gets the entry as it stands in the list, not a Reward made from it, so its own
    // reading of the type and id is put to the test.
    tile->setData(rewardsOf("14,1000001,1")->dictionary(0));
    EXPECT_THAT(textsOn(tile), Contains("1"));
    tile->onTapped();
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(rewardKeeper().getNameByType(RewardType::Equipment, 1000001)));
}

TEST_F(RewardStory, ARefusedQuestCanBeClaimedAgain) {
    auto* view = open(TaskCollectionView::create());
    expectSecondTry("task.reward.get", [&] { tapAndWait(view->getGuideNode("AC_reward")); });
}

TEST_F(NewcomerRewardStory, ClaimsHisFirstGiftAsTheTutorialShows) {
    auto* view = open(NewPlayerQianDaoView::create());
    // Tapping a later day only shows what it will bring. That window has to be closed before the
    // gift of the first day can be claimed.
    tapText("Day 2");
    EXPECT_TRUE(front<RewardShowInfoView>());
    tapAndWait(view->getGuideNode("AC_back"));

    tapAndWait(view->getGuideNode("NEW_reward"));
    EXPECT_TRUE(sent.has("fresh.signIn", R"({"guideStep": "3130400"})"));
    EXPECT_THAT(screen(), Contains("Gifts claimed: 1 of 7"));
    EXPECT_FALSE(view->getGuideNode("NEW_reward"));
}

TEST_F(NewcomerRewardStory, ClaimsOneGiftEachDayWithoutAnotherLogInUntilAllAreTaken) {
    open(NewPlayerQianDaoView::create());
    // There are seven gifts, and the eighth round finds nothing to claim. The view stays open
    // throughout, so each new day must reach it without a log-in.
    for (int day = 1; day <= 8; ++day) {
        if (day <= 7) tapText("Claim");
        hurry(3);
        // A tap on a gift already taken must send nothing, which is why the count stays at one
        // request a day.
        tapText("Claimed");
        hurry(3);
        EXPECT_EQ(port().newPlayerDay, std::min(day, 7));
        EXPECT_EQ(sent.count("fresh.signIn"), std::min(day, 7));
        skip(86400);
    }
}

TEST_F(RewardStory, ClaimsASideQuestFromItsRowAndOneFromItsDetails) {
    hunt(60);
    auto side = quests().getSideQuests();
    ASSERT_TRUE(side[0]->isFinished());
    open(TaskCollectionView::create());
    tapPicture("green_yes.png");
    hurry(6);
    ASSERT_EQ(sent.count("task.reward.get"), 1);
    // The request tells which quest the tapped row belonged to, so the story need not know which
    // button was found first.
    auto* claimed = quests().findQuest(static_cast<Dictionary*>(sent.last("task.reward.get"))->text("id"));
    EXPECT_THAT(screen(), Not(Contains(claimed->nameText)));

    // The first claim may have used up the only finished side quest, so more deeds are told before
    // the details of another are opened.
    tellDeed(server, {Deed::SoldiersTrained, 107001, 5000});
    hunt(60);
    auto* next = quests().getSideQuests()[0];
    ASSERT_TRUE(next->isFinished());
    tapText(next->nameText);
    tapText("Claim");
    EXPECT_FALSE(quests().currentQuests.contains(next->id));
    EXPECT_TRUE(front<TaskCollectionView>());
}

TEST_F(RewardStory, ClaimsOneQuestRightAfterAnother) {
    hunt(60);
    tellDeed(server, {Deed::SoldiersTrained, 107001, 5000});
    open(TaskCollectionView::create());
    // Taken before the first tap, because claims change the list. The recommended quest is added
    // by hand, as it is not among the side quests.
    auto finished = quests().getSideQuests();
    finished.push_back(quests().getRecommendQuest());
    std::erase_if(finished, std::not_fn(&QuestInfo::isFinished));
    ASSERT_GE(finished.size(), 3);

    // Answers take 2 seconds and taps follow every 0.65, so the third tap, at 1.3 seconds, comes
    // before the first answer. A claim must not block the next one.
    server.delay = 2;
    auto texts = allShown<Label>();
    std::erase_if(texts, [](Label* text) { return text->getString() != textFor(Text::claimReward); });
    for (auto* text : texts) {
        tap(text);
        pass(0.65f);
    }
    hurry(3);
    for (auto* quest : finished) EXPECT_FALSE(quests().currentQuests.contains(quest->id)) << quest->nameText;
    EXPECT_FALSE(shown<WaitInterface>());
}

TEST_F(RewardStory, ClaimsOnWhileRewardsFly) {
    hunt(60);
    tellDeed(server, {Deed::SoldiersTrained, 107001, 5000});
    open(TaskCollectionView::create());
    for (int claims = 1; claims <= 3; ++claims) {
        tapText(textFor(Text::claimReward));
        // Shorter than the flight of the rewards, so the second and third taps are made while
        // those of an earlier claim are still on the screen.
        pass(0.6f);
        EXPECT_EQ(sent.count("task.reward.get"), claims);
    }
}

TEST_F(RewardStory, ATaskOfTheRoadIsClaimedOnceThoughTheAnswerDoesNotTellOfIt) {
    open(EmperorRoadView::create(QuestType::FirstRoad));
    // This answer names the reward but not the task, so the client itself has to remember that the
    // task is claimed.
    answerWith("task.reward.get", R"({"reward": [{"type": 5, "value": 5}]})");
    auto texts = allShown<Label>();
    // The place is worked out once, before the first tap. The second tap then lands on the same
    // spot, whatever the button says by then.
    auto button = middleOf(*std::ranges::find(texts, textFor(Text::claimReward), &Label::getString));
    for (int taps = 0; taps < 2; ++taps) {
        tap(button);
        pass(0.5f);
    }
    EXPECT_EQ(sent.count("task.reward.get"), 1);
}

TEST_F(RewardStory, WhatHasBeenClaimedIsOfferedNoMore) {
    hunt(60);
    auto* quest = quests().getSideQuests()[0];
    open(TaskCollectionView::create());
    // The details are opened while the claim from the row is still on its way. They show a quest
    // that is gone by the time "Claim" is tapped, and that tap must send nothing.
    answerLate(
        server, [] { tapPicture("green_yes.png"); }, [&] { tapText(quest->nameText); });
    EXPECT_FALSE(quests().currentQuests.contains(quest->id));
    pass(3);  // the rewards fly by
    int claims = sent.count("task.reward.get");
    tapText("Claim");
    EXPECT_EQ(sent.count("task.reward.get"), claims);
}

TEST_F(RewardStory, AQuestIsClaimedOnceHoweverLongTheAnswerTakes) {
    // Both taps on the target, at 0 and 6 seconds, come long before the answer, and so does the
    // claim from the details. Only the first may send a request.
    server.delay = 30;
    for (int taps = 0; taps < 2; ++taps) {
        tap(hud().getNodeByIndex("UI_target"));
        EXPECT_THAT(screen(), Not(Contains(textFor(Text::questRewardWaits))));
        hurry(6);
    }
    ASSERT_GE(sent.count("task.reward.get"), 1);
    auto* quest = quests().findQuest(static_cast<Dictionary*>(sent.last("task.reward.get"))->text("id"));
    open(AchievementDetailPopUpView::create(quest));
    tapAndWait(textFor(Text::claimReward));
    popups().removeAllPopupView();
    EXPECT_EQ(sent.count("task.reward.get"), 1);
    // More than 30 seconds have now passed since the claim, so its answer has come. The popups
    // were closed before, so a dialog found here could only tell of a refusal.
    hurry(30);
    EXPECT_FALSE(quests().currentQuests.contains(quest->id));
    EXPECT_FALSE(front()) << "nothing is refused";
}

TEST_F(RewardStory, TheStageChestIsShownAndOpensWhenItIsFull) {
    auto chest = quests().taskCompleteId;
    auto numberAtQuests = [] { return textsOn(hud().getNodeByIndex("UI_achievement")->getParent()).back(); };
    // Finds the badge by its picture, since it has no name to ask for; a tab without one yields no
    // number.
    auto numberAtTab = [] {
        auto pictures = allShown<Sprite>();
        auto badge = std::ranges::find(pictures, FrameCache::shared().getFrame("hud_badge.png"), &Sprite::getFrame);
        return badge == pictures.end() ? "" : textsOn(*badge).front();
    };
    ASSERT_EQ(numberAtQuests(), "2");
    open(TaskCollectionView::create());
    // The chest is not full yet, so the tap only shows what is in it, and "Confirm" must not send
    // a claim.
    tapPicture("quest_baoxiang.png");
    tapText("Confirm");
    EXPECT_EQ(sent.count("quest.stage.rd"), 0);

    // Filled on both sides: the client offers the claim by its own count, and the server grants it
    // by the player's record. The news is posted by hand, as setting the fields tells nobody.
    quests().taskCompleteNum = rowFor(chest)->integer("para1");
    server.player()->set("taskCompleteNum", quests().taskCompleteNum);
    post(News::questsChanged);
    // The full chest counts as one more thing to claim: 2 becomes 3, and falls back to 2 once it
    // is opened.
    EXPECT_EQ(numberAtTab(), "3");
    press(Key::Back);
    hurry(1.5f);
    EXPECT_EQ(numberAtQuests(), "3");

    open(TaskCollectionView::create());
    tapPicture("quest_baoxiang.png");
    tapText("Claim");
    EXPECT_EQ(sent.count("get.rd.info"), 1);
    EXPECT_NE(quests().taskCompleteId, chest);
    EXPECT_EQ(numberAtTab(), "2");
}

TEST_F(RewardStory, TheDailyTabAnswersAlsoWhenItIsChosenAndIsRemembered) {
    auto* view = open(TaskCollectionView::create());
    EXPECT_FALSE(view->getGuideNode("title"));
    // The second tap falls on a tab that is already chosen. It changes nothing on the screen, but
    // the tutorial waits for it and must still hear of it.
    for (int taps = 1; taps <= 2; ++taps) {
        posted.clear();
        tapAndWait(view->getGuideNode("wine"));
        EXPECT_TRUE(posted.has(News::guidePointUsed, R"("DA_wine")")) << taps;
    }
    popups().removeAllPopupView();
    // Forgetting the progress of quests must not forget the tab, which the view takes up again
    // when it is next opened.
    quests().forgetProgress();
    EXPECT_TRUE(open(TaskCollectionView::create())->getGuideNode("title"));
}

TEST_F(RewardStory, AFinishedTaskFillsTheBarAndItsChestOpensAlsoFromTheTavern) {
    open(DailyActiveView::create());
    hunt(9);
    // Leaves time for the celebration. Until it is over the bar holds the earlier points;
    // afterwards both numbers are the same.
    hurry(6);
    EXPECT_EQ(dailyTasks().getPreActPoint(), dailyTasks().getActivePoints());
    EXPECT_FALSE(dailyTasks().itemInfoMap["2860008"].newlyCompleted);

    auto* bar = front<DailyActiveView>()->getGuideNode("title");
    // The place is given in the bar's own measure and turned into one on the screen. It hits the
    // chest for 30 points, as the next check confirms.
    tap(bar->toWorld({100, 100}));
    pass(0.5f);
    tapText("Open");
    EXPECT_EQ(dailyTasks().curReward, 30);

    hurry(6);
    tapText("Drill");
    EXPECT_THAT(screen(), Contains("Train 200 soldiers: every 50 bring points"));
    tapText("Go");
    EXPECT_TRUE(posted.has(News::guidePointUsed, R"("MC_401000")")) << "she is led to the barracks";
}

TEST_F(RewardStory, TheFirstLookAtTheDaysTasksShowsWhatHasJustBeenFinished) {
    hunt(9);
    int before = dailyTasks().getPreActPoint();
    // The answer comes after 0.5 seconds, so the look at once shows the list already known, and
    // the one at 0.7 seconds catches the stamp in mid-fall.
    server.delay = 0.5f;
    open(DailyActiveView::create());
    EXPECT_THAT(screen(), Contains("Drill")) << "what is known is shown at once";
    pass(0.7f);
    EXPECT_TRUE(dailyTasks().itemInfoMap["2860008"].newlyCompleted) << "its stamp is still falling";
    EXPECT_EQ(dailyTasks().getPreActPoint(), before) << "the bar waits for that";
    hurry(6);
    EXPECT_EQ(dailyTasks().getPreActPoint(), dailyTasks().getActivePoints());
}

TEST_F(RewardStory, TheBarRunsEvenlyFromChestToChest) {
    // The chest for 420 points is the end of the bar: 999 points get the same width of 786.
    for (auto [points, width] : {std::pair{0, 0}, {15, 79}, {30, 114}, {50, 170}, {420, 786}, {999, 786}})
        EXPECT_EQ(DailyPointBar::getGoWidth(points), width) << points;
    // With no chests there are no stretches to measure, and the width has to be 0 for any number
    // of points.
    dailyTasks().boxInfoMap.clear();
    EXPECT_EQ(DailyPointBar::getGoWidth(40), 0);
}

TEST_F(RewardStory, ClaimsAnAchievementAndWearsAMedal) {
    hunt(60);
    // A reference, so its size below is the one after the claim.
    auto& claimed = achievements().completedAchievements;
    size_t before = claimed.size();
    open(AchievementNewView::create(AchievementNewView::Achievements));
    tapText("Claim");
    EXPECT_EQ(claimed.size(), before + 1);
    hurry(6);
    // The claim just made used the same command, and expectSecondTry counts from the first.
    sent.clear();
    expectSecondTry("achieve.reward", [] { tapText("Claim"); });

    state().medalId = "";
    tapText("Medals");
    // Two medals are tapped but one is saved, because the second has not been earned.
    tapPicture("medal_builder.png");
    tapPicture("medal_scholar.png");  // not earned
    EXPECT_EQ(sent.count("medal.save"), 1) << "the phone may end the game at any time";
    EXPECT_TRUE(sent.has("medal.save", R"({"medal": "9201"})"));
}

TEST_F(RewardStory, AClaimedAchievementSaysWhatItsNextStarWaitsFor) {
    open(AchievementNewView::create(AchievementNewView::Achievements));
    shown<ListView>()->scrollTo(0);
    settle();
    EXPECT_THAT(screen(), Contains("Reward claimed\nThe next star waits for a castle of level 10."));
}

TEST_F(RewardStory, ATaskThatIsBeingReadFollowsWhatIsDoneAndBeginsAnewAtMidnight) {
    open(DailyActiveView::create());
    tapText(dailyTasks().itemInfoMap["2860008"].name);
    auto done = [](int times) { return fmt::format("Done: {}/5", times); };
    EXPECT_THAT(screen(), Contains(done(0)));
    // Nine monsters are beaten, but the task counts no further than 5.
    hunt(9);
    EXPECT_THAT(screen(), Contains(done(5)));
    // Jumps to five seconds past midnight: an hour before it, the jump is 3605 seconds.
    skip(double(state().getTomorrowTime() - unixTime() + 5));
    hurry(3);
    EXPECT_THAT(screen(), Contains(done(0)));
}

// Says how many midnights pass and whether the view stays open meanwhile; otherwise it is closed
// before them and opened anew afterwards.
struct DayChange {
    const char* name;
    int days;
    bool whileOpen;
};

struct DayChangeStory : RewardStory, testing::WithParamInterface<DayChange> {
    /// Lets the days pass with a screen open, or opens it afterwards.
    template <class View>
    void liveThrough() {
        if (!GetParam().whileOpen) popups().removeAllPopupView();
        // The first day ends at the next midnight and the others add 86400 seconds each. Three
        // days thus pass in a single jump, and the client sees only one change of day.
        if (int days = GetParam().days) skip(double(state().getTomorrowTime() - unixTime() + (days - 1) * 86400 + 5));
        hurry(3);
        if (!GetParam().whileOpen) open(View::create());
    }
};

TEST_P(DayChangeStory, EachNewDayAllowsOneMoreSignIn) {
    undoSignIn();
    open(PortActView::create());
    tapText("Claim");
    EXPECT_EQ(port().signInDay, 4);
    hurry(6);
    liveThrough<PortActView>();
    // One more sign-in whether one day has passed or three: days that were missed cannot be made
    // up.
    int moreSignIns = GetParam().days > 0;
    if (moreSignIns) tapText("Claim");
    hurry(6);
    // The gift is taken by now, so this tap must leave the number of requests as it is.
    tapText("Claimed");
    hurry(6);
    EXPECT_EQ(port().signInDay, 4 + moreSignIns);
    EXPECT_EQ(sent.count("signIn.reward"), 1 + moreSignIns);
    EXPECT_LE(sent.count("signIn.info"), 1 + 2 * moreSignIns) << "an answer from around midnight may tell of yesterday";
}

TEST_P(DayChangeStory, TheTasksBeginAnewOnce) {
    hunt(9);
    open(DailyActiveView::create());
    hurry(8);  // after the celebration the first opening asks for the tasks of the castle's level
    sent.clear();
    liveThrough<DailyActiveView>();
    hurry(3);
    EXPECT_EQ(bool(dailyTasks().itemInfoMap["2860008"].hasCom), GetParam().days == 0);
    int freshData = sent.count("login.init");  // asked for when midnight finds a request under way; they bring the list along
    // Without a new day nothing is asked for. With one, a single request is right, unless fresh
    // data was fetched more than once, as each fetch brings its own.
    EXPECT_EQ(sent.count("daily.quest.ls"), GetParam().days > 0 ? std::max(1, freshData) : 0);
    EXPECT_THAT(screen(), Contains(std::to_string(dailyTasks().getActivePoints())));
    // About eleven seconds have passed since midnight, five from the jump and six from hurrying,
    // so the clock still stands within the first minute.
    if (GetParam().days > 0) EXPECT_THAT(screen(), Contains(testing::StartsWith("New tasks in 23:59:")));
}

TEST_F(RewardStory, ABusyMidnightAsksForTheTasksOnce) {
    skip(double(state().getTomorrowTime() - unixTime() - 2));
    hurry(0.5f);
    server.delay = 4;
    // Sent 1.5 seconds before midnight with an answer that takes 4, so the day changes while this
    // request is under way. The record is cleared next, so only what midnight causes is counted.
    quests().startGetStageRd();
    sent.clear();
    hurry(8);
    server.delay = 0;
    // The requests caused by midnight were slowed down too; counting before the line is at rest
    // could miss a second one.
    ASSERT_TRUE(passUntil([] { return transport().isAtRest(); }));
    EXPECT_EQ(sent.count("login.init"), 1);
    EXPECT_EQ(sent.count("daily.quest.ls"), 1);
    EXPECT_TRUE(dailyTasks().getHasInit());
}

INSTANTIATE_TEST_SUITE_P(Days, DayChangeStory,
                         testing::Values(DayChange{"none", 0, false}, DayChange{"oneWhileOpen", 1, true},
                                         DayChange{"one", 1, false}, DayChange{"threeWhileOpen", 3, true}),
                         [](auto& info) { return info.param.name; });

TEST_F(RewardStory, ATapOnTheLitTabLeavesThePortOpen) {
    open(PortActView::create());
    // The port opens on the daily gifts, so the time gifts come first: in each pair of taps the
    // first changes the tab and the second falls on the lit one.
    for (auto* tab : {"Time gifts", "Daily gift"}) {
        for (int taps = 0; taps < 2; ++taps) {
            tapText(tab);
            hurry(1);
        }
        EXPECT_TRUE(front<PortActView>()) << tab;
    }
}

TEST_F(RewardStory, ACalendarThatHasNotComeIsAskedForAgainAndCannotBeSigned) {
    undoSignIn();
    // Neither the client nor the server's answer has a calendar now, so there is no gift that a
    // sign-in could be for.
    port().dailyRewards.clear();
    answerWith("signIn.info", "{}");
    open(PortActView::create());
    tapText("Claim");
    EXPECT_EQ(sent.count("signIn.reward"), 0);

    post(News::freshState);
    hurry(1.5f);
    // Once when the view was opened, and once more when fresh data arrived and the calendar was
    // still absent.
    EXPECT_EQ(sent.count("signIn.info"), 2);
}

TEST_F(RewardStory, AnArtifactOfTheCalendarSaysWhatItYields) {
    auto* reward = rewardsOf(fmt::format("{},201090,1", int(Resource::Item)));
    // Hands over a calendar with a single day, so the window for day 1 can only show this
    // artifact.
    port().endGetDailyRwdData(recordOf({{"loginReward", listOf({recordOf({{"day", 1}, {"reward", reward}})})}}));
    openPopup(DailyRwdPop::create(1));
    EXPECT_THAT(screen(), Contains(testing::HasSubstr("3,600")));
}

TEST_F(RewardStory, SignsInWithoutTheOfferToInviteFriendsWhomNothingReaches) {
    SocialNetworks networks;
    undoSignIn();
    FBUtilies::fbLogin();
    pass(0.1f);
    // The log-in leaves the id under a temporary key. Copying it makes the player count as
    // connected, so the missing offer is not due to a missing account.
    KeyValueStore::shared().set("facebookUserID", KeyValueStore::shared().text("tmpFaceBook_uid"));
    openAsPopup(PortActView::create());
    EXPECT_THAT(screen(), Not(Contains("Invite friends")));
    expectSecondTry("signIn.reward", [] { tapText("Claim"); });
    EXPECT_TRUE(sent.has("signIn.reward", R"({"num": 0, "newNum": 0, "oldNum": 0})"));
    for (auto* requestId : {"", "77"}) {
        KeyValueStore::shared().set("FB_RequestId", requestId);
        post(News::friendsInvited);
        pass(0.2f);
    }
    // Two tries while refused and one for each of the two posts make 4, though only one of those
    // posts is recorded as a feed.
    EXPECT_EQ(sent.count("signIn.reward"), 4);
    EXPECT_EQ(sent.count("feed.record"), 1);

    tap(Vec2{320, 1120});  // above the popup
    pass(0.2f);
    EXPECT_FALSE(isAnyViewOpen());
}

}  // namespace
