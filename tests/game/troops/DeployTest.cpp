/*
 * Chooses soldiers for marches, rallies and formations and sends them out against the practice
 * server. A test opens a view, changes the choice through onCountChosen or taps, and presses the
 * attack button; the server is then asked with world.march.check, and world.march follows once the
 * warnings are confirmed. The counts live in the shown choice, in the troops controller, which
 * saveBattle brings up to date, and in the stored formations, and the tests check that these
 * agree. Others change the bonus, the army or the connection while a view is open, to see that the
 * choice follows.
 */
#include "engine/system/KeyValueStore.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/Slider.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Bonuses.h"
#include "game/items/use/UseResToolView.h"
#include "game/net/NetController.h"
#include "game/store/GoldPacks.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileMenus.h"
#include "game/troops/ArmyController.h"
#include "game/troops/march/BattleView.h"
#include "game/troops/march/Formation.h"
#include "game/troops/march/MarchFormationView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/News.h"
#include "game/world/tiles/menus/TileActions.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using testing::Pair;

namespace {

struct DeployTest : MapGame {
    static SoldierChoiceView* shownChoice() { return front<SoldierChoiceView>(); }
    // Needs a march or formation view in front: without one, shownChoice gives null and this would
    // dereference it.
    static int chosen(const char* id) { return shownChoice()->choice().countOf(id); }
    /// The soldiers chosen, whom `saveBattle` counts.
    static int total() {
        troops().saveBattle();
        return troops().m_battleTotal;
    }
    // Formations are stored under the player's name followed by a word, so each player has his
    // own.
    static std::string keyOf(const char* word) { return rowena + std::string(word); }

    // Removes the popups first, so that front finds the new view. This name hides the inherited
    // open, which is why formation views are opened with Story::open.
    static void open(const MarchOrder& order = {.point = wood, .ownerFlag = 0}) {
        popups().removeAllPopupView();
        world().openMarchDeploy(order);
        pass(0.1f);
    }
    // Raises or lowers the bonus by what is missing to the wanted size: with room for 400 and 600
    // wanted, 200 is added to the bonus in force. This relies on the maximum moving one for one
    // with the bonus.
    static void limitMarches(int soldiers) {
        float bonus = CCCommonUtils::getEffectValueByNum(Effect::MarchSize);
        setBonus(Effect::MarchSize, bonus + float(soldiers - troops().getMaxSoilder()));
    }
    static void pressMarch() {
        tap(front<BattleView>()->getGuideNode("attack"));
        pass(0.5f);
    }
};

TEST_F(DeployTest, TheBestAreChosenAsFarAsThereIsRoom) {
    open({.point = wood, .type = MethodReinforce, .maxSoldiers = 400});
    // The higher types of all three kinds come before the lower ones; the choice is filled in this
    // order, here 380 + 20 = 400.
    EXPECT_THAT(shownChoice()->choice().types(), ElementsAre("107002", "107102", "107202", "107001", "107101", "107201"));
    EXPECT_EQ(chosen("107002"), 380);
    EXPECT_EQ(chosen("107102"), 20);
    EXPECT_EQ(shownChoice()->onCountChosen("107202", 50), 0) << "it is full";
    // 350 + 20 leaves room for 30, so a wish for 50 is cut to 30, and onCountChosen returns what
    // was granted.
    shownChoice()->onCountChosen("107002", 350);
    EXPECT_EQ(shownChoice()->onCountChosen("107202", 50), 30);
    EXPECT_THAT(screen(), Contains("400/"));

    tapText("Clear");
    EXPECT_THAT(screen(), testing::IsSupersetOf({"0/", "Quick choice"}));
    pressMarch();
    EXPECT_THAT(screen(), Contains("Choose some soldiers first."));
    EXPECT_EQ(sent.count("world.march"), 0);
}

TEST_F(DeployTest, WhoBuysGoldForHisStaminaGoesOnWithTheSoldiersThatHeHasChosen) {
    open({.point = wolf, .type = MethodMonster});
    // Differs from the 380 chosen at first, so a choice that was filled anew on the way back would
    // be noticed.
    shownChoice()->onCountChosen("107002", 350);
    openFullView(UseResToolView::create(ResourceItem::Stamina));
    YesNoDialog::gotoPayTips();
    settle();
    tapAndWait(textFor(Text::buyGold));
    tapText(GoldPacks::priceOf(*GoldPacks::find("9001")));
    pass(2);
    EXPECT_THAT(screen(), Contains("Congratulations!"));
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(front<UseResToolView>());
    popups().goBackPopupView();
    settle();
    ASSERT_TRUE(front<BattleView>());
    EXPECT_EQ(chosen("107002"), 350);
}

TEST_F(DeployTest, WhoJoinsARallyReadsWhatHeCanCarryHoweverFarItsLeaderLives) {
    constexpr int farAway = 1000;
    world().openMarchDeploy({.point = farAway,
                             .type = MethodRallyJoin,
                             .team = "team",
                             .maxSoldiers = 400,
                             .rallyTargetType = WorldCityType::WildMonster});
    pass(0.1f);
    // The expected text is made from the controller's own load, so it holds for whichever soldiers
    // were chosen.
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(int64_t(troops().m_loadNum))));
}

TEST_F(DeployTest, AFormationIsSetUpFromTheMarchScreenAndThenUsed) {
    open();
    int atFirst = total();
    tapText("Formation 1");
    tapText("Confirm");
    ASSERT_TRUE(front<MarchFormationView>());
    tapText("Save");
    EXPECT_FALSE(Formation(1).isSaved()) << "nothing has changed yet";
    EXPECT_EQ(shownChoice()->onCountChosen("107201", 1000), 1000) << "those on the march count";
    tapText("Save");
    // Each type is written as id and count, also those with 0; the total is kept under a key of
    // its own.
    EXPECT_EQ(KeyValueStore::shared().text(keyOf("forMethod1")), "107001,0|107002,0|107101,0|107102,0|107201,1000|107202,0");
    EXPECT_EQ(KeyValueStore::shared().integer(keyOf("forNum1")), 1000);

    tapText("Back");
    EXPECT_EQ(total(), atFirst);
    EXPECT_EQ(troops().m_tmpBattleInfos["107002"], 380) << "the march screen has its own choice again";
    tapText("Formation 1");
    // Of the 1000 saved, only the 800 at home can be chosen, and the screen says why.
    EXPECT_EQ(total(), 800);
    EXPECT_THAT(screen(), Contains(textFor(Text::formationSoldiersAway)));
}

TEST_F(DeployTest, AFormationOfNobodyIsNone) {
    // An entry with a count of 0 is stored, yet the formation counts as not set up: the choice
    // stays, and the player is led to the formation view.
    Formation(1).save({{"107001", 0}});
    open();
    int before = total();
    tapText("Formation 1");
    EXPECT_EQ(total(), before);
    tapText("Confirm");
    EXPECT_TRUE(front<MarchFormationView>());
}

TEST_F(DeployTest, FormationsThatDoNotFit) {
    Formation(1).save({{"107001", 500}});
    open({.point = wood, .type = MethodRallyJoin, .maxSoldiers = 300});
    tapText("Formation 1");
    EXPECT_EQ(total(), 300);
    EXPECT_EQ(Formation(1).total(), 500) << "a small rally erases nothing";

    open();
    // The second entry has no count. Reading stops there, so the 5 before it are taken and the 7
    // after it are not.
    KeyValueStore::shared().set(keyOf("forMethod1"), "107002,5|107001|107101,7");
    tapText("Formation 1");
    EXPECT_EQ(total(), 5);
    EXPECT_THAT(screen(), Contains("This formation can't be read. Set it up anew."));
}

TEST_F(DeployTest, TheServerIsAskedAboutTheTargetFirst) {
    refuse("world.march.check", Text::targetIsGone);
    open();
    pressMarch();
    // A refused check closes the view, since the target no longer exists.
    EXPECT_FALSE(shownChoice());

    answerWith("world.march.check", R"({"needBreakShield": true})");
    open();
    pressMarch();
    // The check's answer only leads to a question; the march is sent after the player has agreed.
    EXPECT_EQ(sent.count("world.march"), 0);
    tapText("Confirm");
    EXPECT_TRUE(sent.has("world.march", R"({"point": 768003, "type": 0, "ownerFlag": 0})"));
    EXPECT_EQ(ArmyController::findSoldiers("107002")->march, 380);
    EXPECT_FALSE(shownChoice());
}

TEST_F(DeployTest, WhatATilesMenuWantsIsForgottenByTheNextMarch) {
    // Leaves a wish to fight behind. The next march is opened without the menu, so its check has
    // to carry -1 again.
    TileActions::marchAgainstHolder(wood);
    open({.point = wood, .type = MethodReinforce, .maxSoldiers = 400});
    pressMarch();
    EXPECT_TRUE(sent.has("world.march.check", R"({"wantToFight": -1})"));
}

TEST_F(DeployTest, TheWarningAboutTheWallCanBeSwitchedOff) {
    // One soldier of this type guards the wall, and the march takes all 380 by default, so the
    // guard would leave with them.
    troops().m_defenceInfos["107002"] = 1;
    open();
    pressMarch();
    EXPECT_EQ(sent.count("world.march"), 0);
    tapText("Confirm");  // the box is ticked at first
    EXPECT_EQ(sent.count("world.march"), 1);
    EXPECT_FALSE(troops().m_defenceNotice);
}

TEST_F(DeployTest, WhoSendsHisGuardsIsStillAskedAboutHisProtection) {
    troops().m_defenceInfos["107002"] = 1;
    // Both warnings apply here. They come one after the other, first the guard, then the
    // protection, and agreeing to the first must not send the march.
    answerWith("world.march.check", R"({"needBreakShield": true})");
    open();
    pressMarch();
    tapText("Confirm");
    ASSERT_THAT(screen(), Contains(textFor(Text::askToEndProtection)));
    EXPECT_EQ(sent.count("world.march"), 0);
    tapText("Confirm");
    EXPECT_EQ(sent.count("world.march"), 1);
}

TEST_F(DeployTest, ARefusedRallyCanBeTriedAgain) {
    open({.point = giant, .type = MethodRallyStart, .wtIndex = 2});
    int stamina = world().stamina;
    // Changes the server's store alone. The client still believes in its old stamina, so the
    // refusal comes from the server, and neither stamina nor soldiers may be lost by it.
    server.player()->dictionary("world")->set("stamina", 0);
    pressMarch();
    tapText("Confirm");
    ASSERT_TRUE(shownChoice());
    EXPECT_EQ(world().stamina, stamina);
    EXPECT_EQ(ArmyController::findSoldiers("107002")->free, 380);

    server.player()->dictionary("world")->set("stamina", 50);
    pressMarch();
    EXPECT_TRUE(sent.has("world.march", R"({"type": 4, "wtIndex": 2, "ownerFlag": 1})"));
    EXPECT_FALSE(shownChoice());
    EXPECT_EQ(ArmyController::findSoldiers("107002")->free, 0);
    // After the accepted rally the client's stamina is again the same as the server's.
    EXPECT_EQ(world().stamina, server.player()->dictionary("world")->integer("stamina"));
}

TEST_F(DeployTest, AHuntIsPaidOnceAlsoWhenTheLineIsLost) {
    auto* footmen = ArmyController::findSoldiers("107002");
    int stamina = world().stamina;
    int64_t free = footmen->free;
    open({.point = wolf, .ownerFlag = 0});
    server.loseConnection();
    pass(0.1f);
    ASSERT_FALSE(transport().isConnected());
    tap(front<BattleView>()->getGuideNode("attack"));
    // The march is held back while there is no connection and goes out once when the line returns.
    ASSERT_TRUE(passUntil([&] { return sent.count("world.march") == 1; })) << "it has waited for the line";
    // The cost is taken off when the march is sent, before an answer has come.
    EXPECT_EQ(world().stamina, stamina - WorldController::getMonsterUsePower(wolf));

    // The line breaks again with the march unanswered, so the client has to give back both the
    // stamina and the soldiers.
    server.loseConnection();
    EXPECT_TRUE(passUntil([&] { return world().stamina == stamina; }, 20)) << "it has never set out";
    EXPECT_EQ(footmen->free, free);
}

TEST_F(DeployTest, SoldiersOfAMarchThatWaitsForALineAreNotOfferedAgain) {
    open({.point = wolf, .ownerFlag = 0});
    cutLine(server);
    pass(0.1f);
    tap(front<BattleView>()->getGuideNode("attack"));
    // Opened while the first march still waits. Its soldiers already count as taken, although the
    // server knows nothing of them.
    open();
    EXPECT_THAT(shownChoice()->choice().types(), Not(Contains("107002")));
    // Long enough for the waiting march to be given up, which frees its soldiers.
    hurry(22);
    open();
    EXPECT_EQ(chosen("107002"), 380) << "they stay at home";
}

TEST_F(DeployTest, AStageOfTheCampaignIsNoMarchEvenOnTheMap) {
    // Handed over as the order's point, this number is taken for a stage and not for a tile, so
    // the fight is sent as task.battle.monster.
    constexpr int stage = 2601001;
    refuse("task.battle.monster", Text::targetIsGone);
    openFullView(BattleView::create({.point = stage}));
    pressMarch();
    EXPECT_TRUE(sent.has("task.battle.monster", R"({"taskid": "2601001"})"));
    EXPECT_EQ(sent.count("world.march"), 0);
    EXPECT_TRUE(shownChoice());
    EXPECT_EQ(scenes().currentSceneId, SceneController::World) << "a refusal has nothing to replay";
}

TEST_F(DeployTest, AFormationThatWasSavedWithABonusOutlastsIt) {
    limitMarches(600);
    Formation(1).save({{"107001", 300}, {"107002", 300}});
    // Saved with room for 600 and used with room for 400: the 300 of the better type go in whole,
    // and 100 of the other fill the rest.
    limitMarches(400);
    open();
    tapText("Formation 1");
    EXPECT_EQ(total(), 400);
    EXPECT_EQ(chosen("107002"), 300) << "the best come first";
    EXPECT_THAT(screen(), Contains(textFor(Text::formationIsTooLarge)));

    Story::open(MarchFormationView::create(1));
    EXPECT_EQ(total(), 400);
    limitMarches(600);
    // The open view fills itself anew on this news, from the saved 300 + 300 and not from the 400
    // it showed.
    post(News::troopsCameHome);
    pass(0.1f);
    EXPECT_EQ(total(), 600) << "the next bonus makes room for all";
    EXPECT_EQ(Formation(1).total(), 600);
}

TEST_F(DeployTest, AFormationKeepsThoseWhoAreAwayOrWoundedWhenItIsChanged) {
    Formation(1).save({{"107001", 300}, {"107002", 200}, {"107102", 50}});
    // Of the first type all are on the march, of the second there are none at all; neither can be
    // chosen now, but their saved counts must outlast a change to the third.
    deliverPush("army.info",
                R"({"soldiers": [{"id": "107001", "free": 0, "march": 300}, {"id": "107002", "free": 0, "march": 0}]})");
    Story::open(MarchFormationView::create(1));
    shownChoice()->onCountChosen("107102", 60);
    tapText("Save");
    // A map sorts by id, so the comparison doesn't depend on the order of the entries; types saved
    // with 0 are left out.
    std::map<std::string, int> saved;
    for (auto& entry : Formation(1).entries())
        if (entry.count > 0) saved[entry.soldierId] = entry.count;
    EXPECT_THAT(saved, ElementsAre(Pair("107001", 300), Pair("107002", 200), Pair("107102", 60)));
}

TEST_F(DeployTest, WhenABonusHasRunOutTheArmyIsToldToBeTooLargeAndShrinks) {
    limitMarches(300);
    open();
    // The room shrinks under an open view that has already chosen 300. The first press only warns,
    // Confirm cuts the choice to 200, and the second press sends it.
    limitMarches(200);
    pressMarch();
    EXPECT_EQ(sent.count("world.march"), 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::marchRoomLeft, "200")));
    tapText("Confirm");
    EXPECT_THAT(screen(), Contains("200/"));
    pressMarch();
    EXPECT_EQ(sent.count("world.march"), 1);
}

TEST_F(DeployTest, ALookAtTheOtherFormationTakesNothingBack) {
    Story::open(MarchFormationView::create(1));
    shownChoice()->onCountChosen("107002", 30);
    // Each formation keeps its unsaved choice while the other is shown.
    tapText("Formation 2");
    EXPECT_EQ(total(), 0);
    shownChoice()->onCountChosen("107102", 40);
    tapText("Formation 1");
    EXPECT_EQ(chosen("107002"), 30);
    tapText("Save");
    tapText("Formation 2");
    EXPECT_EQ(chosen("107102"), 40);
    // Save writes the formation in front and no other, so the 40 of formation 2 are still only a
    // draft.
    EXPECT_EQ(Formation(1).total(), 30);
    EXPECT_FALSE(Formation(2).isSaved());
}

TEST_F(DeployTest, TheBestStayFirstWhenAnArmyComesHome) {
    open();
    // Kept to compare with the order after the news, which makes the view build its list anew.
    auto types = shownChoice()->choice().types();
    post(News::troopsCameHome);
    pass(0.1f);
    EXPECT_EQ(shownChoice()->choice().types(), types);
}

TEST_F(DeployTest, AnAmountStaysWithTheSoldiersItWasMeantForWhenAnArmyComesHome) {
    // Sets how many of the best type are at home. With 0 the type is missing from the list, with
    // 380 it returns to the top and moves the other rows down. The doubled braces are how fmt
    // writes a single one.
    auto countBest = [this](int free) {
        deliverPush("army.info", fmt::format(R"({{"soldiers": [{{"id": "107002", "free": {}, "march": 0}}]}})", free));
        pass(0.1f);
    };
    // Starts each half with the best type away, so that 107102 is in the first row.
    auto openFormation = [&] {
        popups().removeAllPopupView();
        countBest(0);
        Story::open(MarchFormationView::create(1));
        ASSERT_EQ(shownChoice()->choice().types().front(), "107102");
    };
    openFormation();
    tap(allShown<EditBox>().at(0));
    type("12");
    // The best type takes the first row in the middle of typing. The next digit must still go to
    // 107102, making 123 out of 12 and 3.
    countBest(380);
    ASSERT_EQ(shownChoice()->choice().types().front(), "107002");
    type("3");
    EXPECT_EQ(chosen("107102"), 123);
    EXPECT_EQ(chosen("107002"), 0);

    openFormation();
    auto& input = EventDispatcher::shared();
    // The place is taken before the rows move, since the finger stays where it was put down.
    auto thumb = middleOf(allShown<Slider>().at(0));
    input.touchDown(0, thumb);
    pass(0.1f);
    int before = chosen("107102");
    countBest(380);
    // By now another type's slider is at this place, but the drag still belongs to the one that
    // was touched.
    input.touchMove(0, thumb + Vec2{60, 0});
    pass(0.1f);
    input.touchUp(0, thumb + Vec2{60, 0});
    pass(0.1f);
    EXPECT_GT(chosen("107102"), before);
    EXPECT_EQ(chosen("107002"), 0);
    EXPECT_EQ(shownChoice()->choice().types().front(), "107002");
}

TEST_F(DeployTest, WhoHasFallenInARaidIsNotOfferedAnyMore) {
    open();
    ASSERT_EQ(chosen("107002"), 380);
    // The free soldiers fall from 380 to 100 and none are on a march, so both the choice and its
    // upper limit have to come down to 100.
    deliverPush("army.info", R"({"soldiers": [{"id": "107002", "free": 100, "march": 0}]})");
    pass(0.1f);
    EXPECT_EQ(chosen("107002"), 100);
    EXPECT_EQ(shownChoice()->choice().mostOf("107002"), 100);
}

}  // namespace
