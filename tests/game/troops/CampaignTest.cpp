/*
 * Plays the campaign against the practice server: stages are fought, their chests opened, and won
 * stages swept for rewards. The fixture's steps build on each other: openAfter sets the progress
 * and opens the map, fight leads from a stage's name to its replay, fightAndWatch waits until that
 * replay is over, and sweep runs one round from the price to the claim. The tests then compare the
 * texts on the screen with the client's state, the server's and the commands that were sent.
 */
#include "game/base/LocalController.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/troops/campaign/BattleCellInfo.h"
#include "game/troops/campaign/Campaign.h"
#include "game/troops/campaign/CarbonPopInfoView.h"
#include "game/troops/campaign/CarbonPopView.h"
#include "game/troops/campaign/SweepCommands.h"
#include "game/troops/march/BattleView.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/WorldController.h"
#include "host/answers/quests/Quests.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/battle/Reports.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/troops/Clearing.h"

using namespace engine;
using namespace testing;

namespace {

class CampaignTest : public Agreeing<Story> {
protected:
    // The player is already logged in here, so a change on the server alone would not reach the
    // client. The quest of the first stage is taken out by hand and the server's tasks are read in
    // anew, before the map is created from them.
    void openAfter(int stages) {
        clearStages(server, stages);
        quests().currentQuests.erase("2601001");
        quests().updateTask(questsOf(server, "task"));
        openMap();
    }
    static void openMap() { open(CarbonPopView::create()); }
    // Old hints go first, so that a hint read afterwards comes from this tap. The name is looked
    // up in the front view alone, so a popup above the map has to be closed before the map's
    // buttons can be tapped.
    static void tapButton(std::string_view name) {
        popups().removeAllFlyHints();
        tap(front()->findNode(name));
        pass(0.5f);
    }
    static void collect() {
        tapText("Claim");
        hurry(4);  // the rewards fly
    }
    // A failed ASSERT leaves only this function, so callers wrap it in ASSERT_NO_FATAL_FAILURE to
    // stop as well. It ends with the replay on the screen and still running.
    static void fight(std::string_view stage) {
        tapText(stage);
        tapText("Fight");
        auto* deployment = front<BattleView>();
        ASSERT_TRUE(deployment);
        EXPECT_THAT(screen(), Not(Contains("00:00:00"))) << "there is no way to go";
        tap(deployment->getGuideNode("attack"));
        pass(0.5f);
        ASSERT_TRUE(Reports::shownReplay());
    }
    static void fightAndWatch(std::string_view stage) {
        ASSERT_NO_FATAL_FAILURE(fight(stage));
        // Waits for the replay's own end, for at most 20 seconds, instead of a fixed time.
        ASSERT_TRUE(passUntil([] { return Reports::shownReplay()->isOver(); }, 20));
        hurry(0.6f);
    }
    // Needs the map in front and twelve stages cleared: a sweep takes a minute for each stage, so
    // 12 * 60 seconds bring it exactly to its end, and the second tap on Sweep finds the rewards
    // ready.
    void sweep(std::string_view price) {
        tapText("Sweep");
        tapText(price);
        skip(12 * 60);
        tapText("Sweep");
        collect();
    }
};

TEST_F(CampaignTest, AStageIsWonByTheStrongerAndOnlyInItsTurn) {
    // The state is that of quest 2601001 after the attempt, also in the row that tries stage
    // 2601002.
    struct Case {
        int stage, footmen;
        int result;  // 0 for a victory, 1 for a defeat, -1 for a refusal
        int state;
    };
    // The rows share one game, so their order matters: four attempts leave the quest open, the
    // fifth wins it, and the sixth repeats the same army only to be refused because the stage is
    // already won.
    for (auto [stage, footmen, result, state] : {
             Case{2601002, 100, -1, QuestState::Open},
             {2601001, 1'000'000, -1, QuestState::Open},
             {2601001, 0, -1, QuestState::Open},
             {2601001, 4, 1, QuestState::Open},
             {2601001, 100, 0, QuestState::Finished},
             {2601001, 100, -1, QuestState::Finished},
         }) {
        // A refusal carries no result, so the -1 set here stays as it is.
        int told = -1;
        ask(new CarbonCommand(stage, recordOf({{"107001", footmen}})))->getParams()->readIfPresent("result", told);
        EXPECT_EQ(told, result) << stage << ' ' << footmen;
        EXPECT_EQ(quests().findQuest("2601001")->state, state) << stage << ' ' << footmen;
    }
}

TEST_F(CampaignTest, AStageIsFoughtAndWatchedAndItsChestOpensTheNext) {
    auto& config = *RoleConfig::shareConfig();
    openMap();
    ASSERT_NO_FATAL_FAILURE(fightAndWatch("The Toll Gate"));
    EXPECT_THAT(screen(), IsSupersetOf({"You have taken\nThe Toll Gate!", "The enemy"}));

    tapText("Campaign");
    hurry(1.5f);
    EXPECT_THAT(screen(), IsSupersetOf({"The Green Marches", "Chapter 1"}));
    EXPECT_EQ(config.copyId, 0);
    tapText("The Old Ford");
    EXPECT_THAT(screen(), Contains("First open the chest of the stage that you have won."));

    popups().removeAllFlyHints();
    // Read after the fight and just before the chest, so that the gain can only come from the
    // chest.
    int64_t wood = state().resourceInfo.wood;
    tapText("The Toll Gate");
    tapText(textFor(Text::openChest));
    hurry(4);  // the rewards fly
    EXPECT_GT(state().resourceInfo.wood, wood);
    // Only the map is left: the stage's popup has closed along with its chest.
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    ASSERT_NO_FATAL_FAILURE(fightAndWatch("The Old Ford"));
    EXPECT_THAT(screen(), Contains("You have taken\nThe Old Ford!"));
}

TEST_F(CampaignTest, TheBackKeyLeadsFromAFightToTheCampaign) {
    openMap();
    ASSERT_NO_FATAL_FAILURE(fightAndWatch("The Toll Gate"));
    press(Key::Back);
    hurry(1.5f);
    EXPECT_THAT(screen(), Contains("The Green Marches"));
}

TEST_F(CampaignTest, NoSweepIsOfferedBeforeAStageIsWon) {
    openMap();
    tapText("Sweep");
    EXPECT_THAT(screen(), Contains("Win a stage first."));
    // The server tells of a victory without a claimed chest, which is the state between winning a
    // stage and being allowed to sweep.
    tellDeed(server, {Deed::CampaignWon, 2601001});
    settle();
    popups().removeAllFlyHints();
    tapText("Sweep");
    EXPECT_THAT(screen(), Contains("First open the chest of the stage that you have won."));
    // The refusal is a mere hint; no sweep popup has opened above the map.
    EXPECT_EQ(popups().getCurrViewCount(), 1);
}

TEST_F(CampaignTest, AnItemAmongAStagesRewardsExplainsItselfWhileAFingerIsOnIt) {
    auto& gift = toolOf(200401);
    openAsPopup(CarbonPopInfoView::create(2601001, true));
    auto* reward = BattleCellInfo::create(recordOf({{"type", int(Resource::Item)}, {"value", recordOf({{"id", gift.itemId}})}}));
    front()->addChild(reward);
    reward->setPosition(300, 300);
    // The finger stays down until touchUp, so the description can be checked both during the touch
    // and after it.
    EventDispatcher::shared().touchDown(0, middleOf(reward));
    pass(0.1f);
    EXPECT_THAT(screen(), Contains(gift.getDescription()));
    EventDispatcher::shared().touchUp(0, middleOf(reward));
    pass(0.1f);
    EXPECT_THAT(screen(), Not(Contains(gift.getDescription())));
    // The touch belongs to the reward and doesn't close the popup underneath.
    EXPECT_TRUE(front<CarbonPopInfoView>());
}

TEST_F(CampaignTest, AFightThatTheEndOfTheGameHasCutOffOpensNothingInTheNext) {
    openMap();
    ASSERT_NO_FATAL_FAILURE(fight("The Toll Gate"));
    // Stops in the middle of the replay, so that its end is still outstanding when the game
    // restarts.
    pass(6);
    restartApp(*this, 60);
    logIn(newcomer);
    EXPECT_THAT(screen(), Not(Contains("The Toll Gate")));
}

TEST_F(CampaignTest, LeadsNoFurtherThanThePlayerHasCome) {
    // Ten stages are the whole first chapter, so the map opens at the second, which has no victory
    // yet.
    openAfter(10);
    EXPECT_THAT(screen(), Contains("The Dry Hills"));
    tapButton("Button_2");
    EXPECT_THAT(screen(), IsSupersetOf({"The Dry Hills", "Win this chapter first."}));
    popups().removeAllFlyHints();
    tapText("Goat Hill");
    tapText("Locked");
    EXPECT_THAT(screen(), Contains("Win the stages before this one first."));
    tapButton("But1");

    // The first tap goes back to chapter 1, the second finds nothing before it and only brings the
    // hint.
    tapButton("Button_1");
    tapButton("Button_1");
    EXPECT_THAT(screen(), IsSupersetOf({"The Green Marches", "This is the first chapter."}));
    popups().removeAllFlyHints();
    tapText("The Old Ford");
    EXPECT_THAT(screen(), Contains("Fight"));
}

TEST_F(CampaignTest, ASweepIsPaidWaitedForAndCollected) {
    // One sweep item pays for the second round below, the first being free.
    server.push("push.item.add", copyOf(ServerCity(server).addItem(ItemId::Sweep, 1)));
    openAfter(12);
    int64_t before = player().gold;
    tapText("Sweep");
    EXPECT_THAT(screen(), IsSupersetOf({"Stages to sweep: 12", "00:12:00"}));
    tapText("Free");
    EXPECT_EQ(world().sweepAccount, 1);
    EXPECT_THAT(screen(), Contains(AnyOf(StartsWith("00:11:5"), "00:12:00")));
    popups().removeAllPopupView();
    skip(12 * 60);
    int64_t wood = state().resourceInfo.wood;
    // A finished sweep offers its rewards as soon as the map opens, without a tap on Sweep.
    openMap();
    collect();
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    EXPECT_GT(state().resourceInfo.wood, wood);
    EXPECT_THAT(screen(), Contains("Today: 1 of 5"));

    // Paid with the item, so the item is gone and the gold is untouched.
    sweep("1");
    EXPECT_EQ(tools().findTool(ItemId::Sweep)->getCNT(), 0);
    EXPECT_EQ(player().gold, before);
    // Rounds three to five cost 40 + 60 + 80 = 180 gold and use up the five of the day.
    for (auto* price : {"40", "60", "80"}) sweep(price);
    EXPECT_EQ(player().gold, before - 180);
    popups().removeAllFlyHints();
    tapText("Sweep");
    EXPECT_THAT(screen(), Contains("No sweeps are left for today."));
}

TEST_F(CampaignTest, WhoseOrderIsUsedUpElsewhereReadsWhatASweepCosts) {
    giveItem(server, ItemId::Sweep);
    openAfter(12);
    sweep("Free");
    tapText("Sweep");
    ASSERT_THAT(screen(), Not(Contains("20")));

    // The item is spent on the server while the popup is open, so its price turns into 20 gold
    // under the player's finger.
    pushItem(server, *ServerCity(server).spendItem(ItemId::Sweep));
    pass(0.1f);
    ASSERT_THAT(screen(), Contains("20"));
    tapText("20");
    EXPECT_EQ(sent.count("sweep.start"), 1) << "he has had no time to read it";
    // A tap right after the change is ignored; a second later the same tap counts.
    pass(1);
    tapText("20");
    EXPECT_EQ(sent.count("sweep.start"), 2);
}

TEST_F(CampaignTest, ASweepWhoseBeginningWasNotHeardOfIsNotOfferedAgain) {
    openAfter(12);
    tapText("Sweep");
    // The sweep begins on the server, but the client has to learn of it by another way than the
    // answer.
    loseAnswerTo(server, [] { (new SweepStartCommand)->sendAndRelease(); });
    EXPECT_THAT(screen(), AllOf(Contains("Back"), Not(Contains("Free"))));
}

TEST_F(CampaignTest, ASweepThatWasCollectedElsewhereGivesWayToTheNext) {
    openAfter(12);
    (new SweepStartCommand)->sendAndRelease();
    pass(0.5f);
    tapText("Sweep");
    skip(12 * 60);
    ASSERT_THAT(screen(), Contains("Claim"));
    // Claims the finished sweep by its queue's id. With the answer lost, the open popup still has
    // to drop Claim and offer the next round.
    loseAnswerTo(server, [] { equipment().startFinishCrtEquip(Campaign::sweepQueue()->uuid); });
    hurry(1);
    EXPECT_THAT(screen(), AllOf(Contains("Stages to sweep: 12"), Not(Contains("Claim"))));
}

}  // namespace
