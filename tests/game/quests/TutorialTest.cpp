/*
 * Plays the tutorial and the later lessons to their end, and checks that refusals, lost answers,
 * restarts, popups and hasty taps neither cost a lesson nor hold the player for ever. The tests
 * name steps by their ids and move on with doStep and playUntil; an empty id stands for no step at
 * all, so playUntil("") plays to the end. Trouble is made through hooks of the server: doorkeeper
 * decides on an order, carrier on the delivery of a message. What the log-in is to find must be
 * set before begin.
 */
#include "engine/scene/Director.h"
#include "engine/system/KeyValueStore.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/MainLayer.h"
#include "game/equipment/EquipmentController.h"
#include "game/hud/UIComponent.h"
#include "game/items/ItemId.h"
#include "game/items/mall/StoreView.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/login/LogoutCommand.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/lord/UserUpgradeView.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideTargets.h"
#include "game/quests/tutorial/GuideView.h"
#include "game/research/ScienceController.h"
#include "game/research/ScienceListView.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Login.h"
#include "game/texts/Network.h"
#include "game/texts/quests/Tutorial.h"
#include "game/texts/Scenes.h"
#include "game/troops/BuildingHospitalPopUpView.h"
#include "game/troops/campaign/CarbonPopView.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/TilePanels.h"
#include "game/world/popups/monsters/WildMonsterPopUp.h"
#include "game/world/villages/Village.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "host/server/Delivery.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/quests/Pupil.h"
#include "tests/game/storm/Agreement.h"

#include <set>

using namespace engine;
using testing::Contains;
using testing::IsEmpty;
using testing::Not;

namespace {

/// What a pupil does, sees or hears next. The tutorial leads through them from the top to the bottom.
namespace Step {

// The values are keys of rows in the data group "guide". They do not rise with the order of play:
// the story at 3010100 comes after the village at 3030870.
constexpr auto kingdom = "3030801", throne = "3030802", pauseAtThrone = "3030803", armies = "3030804";
constexpr auto freeLand = "3030830", menuOfLand = "3030840", orderVillage = "3030850", villageStands = "3030870";

constexpr auto story = "3010100", homecoming = "3070100", fathersFate = "3070300", promise = "3070600", afterStory = "3070700";

constexpr auto hall = "3070710", wall = "3070720", firstRoom = "3070721", buildInRoom = "3070722", orderWall = "3070724";
constexpr auto hurryWall = "3070727", claimForWall = "3070729";
constexpr auto castle = "3070740", orderCastle = "3070744", farm = "3070800";
constexpr auto barracks = "3070901", claimForBarracks = "3071404";

constexpr auto soldiers = "3071440", enterBarracks = "3071441", trainFirstKind = "3071410", leaveBarracks = "3071420";
constexpr auto claimForSoldiers = "3071430";

constexpr auto hunt = "3080100", wolf = "3030150", sendArmy = "3030800", armyHasLeft = "3030710", awaitVictory = "3030705",
               victory = "3076700";
constexpr auto farewell = "3077500";

// In later lessons
constexpr auto chest = "3100100", workshop = "3120100", forest = "3031200", lastTalents = "3031550";
constexpr auto battleReport = "3150700", endOfReplay = "3170157";

}  // namespace Step

struct TutorialTest : Pupil {
    // Plays on from wherever the test stands and checks what a full run leaves behind. The outcome
    // is the same after any disturbance: castle and wall at level 2, one village, eight claimed
    // quests and the gold untouched. A repeated or lost order would show in one of these numbers.
    void expectAllIsLearnt() {
        ASSERT_TRUE(playUntil(""));
        EXPECT_EQ(city().getMainCityLv(), 2);
        EXPECT_EQ(city().getMaxLvByType(BuildingType::Wall), 2);
        EXPECT_EQ(city().getVillageNum(), 1);
        EXPECT_EQ(quests().taskCompleteNum, 8);
        EXPECT_EQ(player().gold, 220) << "nothing has cost gold";
        EXPECT_FALSE(guide().getGView());
        // Two minutes let work that is still under way come to its end before the game is compared
        // with the server.
        skip(120);
        EXPECT_THAT(Agreement::differences(server), IsEmpty());
    }

    /// As one who has founded his village, and has come so far.
    void resumeAt(const char* stepId) {
        // The village goes into the server's record and the step into the device's store, both
        // before begin logs the player in. With the step alone he would be past the founding
        // without having founded anything.
        server.changePlayer(newcomer);
        server.player()
            ->array("building")
            ->add(recordOf({{"itemId", int(BuildingType::Village)},
                            {"uuid", "village_900"},
                            {"pos", 20},
                            {"level", 1},
                            {"worldPointId", 841338}}));
        // The key starts with the player, so the steps of different players on one device stay
        // apart.
        KeyValueStore::shared().set(std::string(newcomer) + "guideStep", std::string(stepId));
        begin();
    }
};

TEST_F(TutorialTest, ANewPlayerIsLedThroughAllOfItByThePointerAlone) {
    begin();
    ASSERT_TRUE(playUntil(Step::villageStands));
    // The step can come before the map shows the village, so the village itself is waited for.
    ASSERT_TRUE(passUntil([] { return !Village::all().empty(); }));
    EXPECT_EQ(world().findTile(Village::all().front().tile())->playerName, player().name) << "it stands where it was founded";
    ASSERT_TRUE(playUntil(Step::enterBarracks));
    EXPECT_TRUE(sent.has("build.create", R"({"guideStep": "3071200+58"})"));  // the step, and its number
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::newSoldiers)))) << "they would hide the barracks, which he is to tap";
    ASSERT_TRUE(playUntil(Step::farewell));
    EXPECT_EQ(posted.count(News::guideBattleEnded), 1);
    EXPECT_TRUE(sent.has("world.flush.monster"));
    EXPECT_TRUE(sent.has("army.cd", R"({"guideStep": "3071417+73"})"));
    EXPECT_TRUE(sent.has("world.march", R"({"guideStep": "3030800+104"})"));
    EXPECT_TRUE(sent.has("task.reward.get", R"({"guideStep": "3076900+110"})"));
    EXPECT_FALSE(isAnyViewOpen());
    expectAllIsLearnt();
    EXPECT_TRUE(front<UserUpgradeView>()) << "the news of his level has waited";

    // The later lessons do not follow by themselves. Each is brought about here by opening its
    // view or asking for its step, after the greetings that would be in its way are dismissed.
    dismissGreetings();
    openFullView(GeneralSkillListPopUpView::create(state().generals.begin()->first, ""));
    ASSERT_TRUE(playUntil(Step::lastTalents));
    ASSERT_TRUE(playUntil(""));

    dismissGreetings();
    openFullView(StoreView::create(StoreType::Bag));
    ASSERT_EQ(step(), Step::chest);
    ASSERT_TRUE(playUntil(""));
    // The chest holds 50 gold: 220 were left at the end of the tutorial, and now there are 270.
    EXPECT_EQ(player().gold, 270) << "the welcome chest is open";

    dismissGreetings();
    guide().willGuide(Step::battleReport);
    ASSERT_TRUE(playUntil(Step::endOfReplay)) << "the report of his hunt, and its replay";
    ASSERT_TRUE(playUntil(""));

    quitAndComeBack();
    EXPECT_FALSE(guide().isInTutorial());
}

TEST_F(TutorialTest, ItGoesOnWhenTheGameIsEndedAtEachStep) {
    begin();
    std::set<std::string> left;
    // The bound of 2000 ends the test if the steps should lead in a circle.
    for (int steps = 0; steps < 2000 && guide().isInTutorial(); ++steps) {
        auto at = step();
        // insert tells whether the step is new. If so, the game is ended there once; if not, the
        // step is played. A return may lead to an earlier step, which is then in the set already
        // and is simply played again.
        if (left.insert(at).second) quitAndComeBack();
        else ASSERT_TRUE(doStep()) << at;
    }
    EXPECT_TRUE(left.contains(Step::farewell));
    expectAllIsLearnt();
}

TEST_F(TutorialTest, WhoComesBackHearsNothingOfWhatIsLongDone) {
    // Each pair names the step at which the game is ended and the one at which it goes on. Whoever
    // leaves at 3071420, with his soldiers trained, returns to 3071430 and is not taught to train
    // again.
    constexpr std::pair<const char*, const char*> returns[] = {
        {Step::leaveBarracks, Step::claimForSoldiers},  // all three kinds of soldiers stand
        {Step::armyHasLeft, Step::awaitVictory},
        {Step::victory, Step::victory},
    };
    begin();
    for (auto& [leaving, coming] : returns) {
        ASSERT_TRUE(playUntil(leaving));
        quitAndComeBack();
        EXPECT_EQ(step(), coming);
    }
    expectAllIsLearnt();
}

TEST_F(TutorialTest, WhoWasToldToClaimTheRewardForBarracksThatNeverCameBuildsThem) {
    // resumeAt adds a village but no barracks, so the saved step asks for a reward that cannot
    // have been earned. The guide has to go back to the step that builds them.
    resumeAt(Step::claimForBarracks);
    EXPECT_EQ(step(), Step::barracks);
}

TEST_F(TutorialTest, OnlyTheHoleTakesTapsAndADialogOverItIsNotCovered) {
    resumeAt(Step::wall);
    ASSERT_TRUE(playUntil(Step::orderWall));
    hurry(0.5f);
    // Neither this button nor the back key lies in the hole. If one of them closed the view, the
    // order that the step asks for could not be given.
    tap(hud().getNodeByIndex("SO_back"));
    press(Key::Back);
    EXPECT_EQ(popups().getCurrViewCount(), 1);

    YesNoDialog::showYesDialog("News");
    hurry(0.5f);
    // This tap is beside the dialog and outside the hole. It is meant for the dialog, so the view
    // below must stay open and the step unchanged.
    tap(Vec2{20, 900});
    hurry(0.5f);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    EXPECT_EQ(step(), Step::orderWall);
    EXPECT_TRUE(playUntil(Step::castle));
}

TEST_F(TutorialTest, WhoIsSentBackMayUseTheBackKey) {
    resumeAt(Step::wall);
    ASSERT_TRUE(playUntil(Step::leaveBarracks));
    // A step can be set before its hole is open, and the key is to be tried in the state where the
    // player could act.
    ASSERT_TRUE(passUntil([] { return guide().getGView()->hasHole(); }));
    press(Key::Back);
    EXPECT_EQ(step(), Step::claimForSoldiers);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(TutorialTest, ARefusedOrderIsTaughtAgainOnceAndThenThePlayerIsLetGo) {
    resumeAt(Step::wall);
    refuse("build.create", Text::notEnoughGold);
    ASSERT_TRUE(playUntil(""));
    // The first refusal leads back to the lesson and the second ends it, which makes two orders.
    EXPECT_EQ(sent.count("build.create"), 2);
    EXPECT_FALSE(guide().getGView());
}

TEST_F(TutorialTest, NoArmyIsSentOffThatMayNotLeave) {
    resumeAt(Step::wall);
    refuse("world.march", Text::notEnoughGold);
    ASSERT_TRUE(playUntil(Step::sendArmy));
    // The order to march is given here and refused. The guide must not go on to the step that says
    // the army has left.
    ASSERT_TRUE(doStep());
    EXPECT_EQ(step(), Step::hunt) << "he may try again";
}

TEST_F(TutorialTest, WhoeverLeavesAMenuTooSoonIsShownTheWayAgain) {
    // Each pair is a step and a way to break it off by closing what the step points into. The
    // pairs stand in the order of play, since the loop goes from one to the next. The lambdas
    // capture nothing, which lets them become plain function pointers.
    constexpr std::pair<const char*, void (*)()> departures[] = {
        {Step::menuOfLand, [] { WorldMapView::instance()->panels().closeAll(); }},
        {Step::orderVillage, [] { popups().removeAllPopupView(); }},
        {Step::buildInRoom, [] { shownCity()->hideButtons(); }},
        {Step::orderCastle, [] { popups().removeAllPopupView(); }},
    };
    begin();
    for (auto& [at, leave] : departures) {
        ASSERT_TRUE(playUntil(at));
        ASSERT_TRUE(passUntil([] { return guide().getGView()->hasHole(); }));
        leave();
        // The guide must first be seen to leave the step. Without this the next line would also
        // pass if nothing had happened, as playUntil would find the step already reached.
        ASSERT_TRUE(passUntil([&] { return step() != at; })) << at;
        ASSERT_TRUE(playUntil(at)) << "from the step before";
    }
    ASSERT_TRUE(playUntil(Step::farm));
    // The ways walked twice must not have ordered anything twice.
    EXPECT_EQ(city().getVillageNum(), 1);
    EXPECT_EQ(city().getMainCityLv(), 2);
}

TEST_F(TutorialTest, TheWolfIsHuntedAlsoByATapOnItsEar) {
    resumeAt(Step::hunt);
    ASSERT_TRUE(playUntil(Step::wolf));
    ASSERT_TRUE(passUntil([] { return guide().getGView()->hasHole(); }));
    auto hole = guide().getGView()->getHole();
    // The tap falls two points inside the corner of the hole. The whole hole has to count as the
    // wolf, not just its middle.
    tap(Vec2{hole.maxX() - 2, hole.maxY() - 2});
    EXPECT_TRUE(passUntil([] { return front<WildMonsterPopUp>(); }));
}

TEST_F(TutorialTest, AMomentInTheBackgroundCostsNoLesson) {
    begin();
    ASSERT_TRUE(playUntil(Step::throne));
    ASSERT_TRUE(passUntil([] { return guide().getGView()->hasHole(); }));
    // After the absence the same step must still stand, and its hole must still take the tap. The
    // news posted at the end names the area that was used.
    lookAway(*this, 1);
    hurry(3);
    EXPECT_EQ(step(), Step::throne);
    EXPECT_TRUE(doStep());
    EXPECT_TRUE(posted.has(News::guidePointUsed, R"("MinMap_throne")"));
}

TEST_F(TutorialTest, ItDoesNotEndBeforeThereIsAVillage) {
    // Turns away the first three orders and lets the fourth through. Two would prove less, because
    // a player who has his village is let go after the second refusal; without one the lesson has
    // to go on.
    int refusals = 0;
    server.doorkeeper = [&](auto& command, Reply& reply) {
        if (command != "build.create" || refusals == 3) return true;
        ++refusals;
        reply.refuse(Text::notEnoughGold);
        return false;
    };
    begin();
    ASSERT_TRUE(playUntil(Step::wall));
    EXPECT_EQ(refusals, 3);
    EXPECT_EQ(GlobalData::getVillageCurrentNum(), 1);
}

/// As after damaged data, in which he had none.
TEST_F(TutorialTest, WhoTurnsOutToHaveAVillageIsNotToldToFoundOne) {
    begin();
    ASSERT_TRUE(playUntil(Step::wall));
    // The step is set back to the founding although the server knows a village. Once the state is
    // fetched anew, the guide has to notice this and return to the wall.
    guide().setGuide(Step::menuOfLand);
    fetchState();
    EXPECT_EQ(step(), Step::wall);
}

TEST_F(TutorialTest, WhoKnowsTheGameMayEarnTheVillagesPriceFirst) {
    server.changePlayer(newcomer);
    // The 50 experience set him apart from a wholly new player, who is kept at the founding
    // through three refusals. He is let go after one, and without a village.
    server.player()->dictionary("user")->set("exp", 50);
    refuse("build.create", Text::notEnoughGold);
    begin();
    EXPECT_TRUE(playUntil(""));
    EXPECT_EQ(sent.count("build.create"), 1);
    EXPECT_EQ(GlobalData::getVillageCurrentNum(), 0);
}

TEST_F(TutorialTest, AHoleThatLeadsNowhereDoesNotHoldThePlayer) {
    begin(rowena);
    dismissGreetings();
    guide().setGuide(Step::kingdom);  // in the city, where the map of the kingdom takes no taps
    ASSERT_TRUE(playUntil(""));
    EXPECT_FALSE(guide().getGView());
}

TEST_F(TutorialTest, ATileIsPointedAtAgainWhenTheMapIsDrawnAnew) {
    begin();
    ASSERT_TRUE(playUntil(Step::freeLand));
    // The map is emptied at two moments: when the guide has just come, and when its hole is open.
    // The plus signs turn both lambdas into function pointers of one type, which the braced list
    // needs.
    for (auto isReached : {+[] { return guide().hasGuide(); }, +[] { return guide().getGView()->hasHole(); }}) {
        ASSERT_TRUE(passUntil(isReached));
        WorldMapView::instance()->layers().m_underBaseNode->removeAllChildren();
        transport().doubtState();
        hurry(5);
        ASSERT_EQ(step(), Step::freeLand);
    }
    ASSERT_TRUE(doStep());
    EXPECT_EQ(step(), Step::menuOfLand);
    EXPECT_TRUE(posted.has(News::guidePointUsed, R"("WL_space")"));
}

TEST_F(TutorialTest, ASlowLineCostsAnImpatientPlayerNoLesson) {
    begin();
    server.delay = 3;
    EXPECT_TRUE(playUntil(Step::farewell));
}

TEST_F(TutorialTest, OnASlowLineTheMapWaitsAtTheCityForTheLandOfTheVillage) {
    begin();
    server.delay = 3;
    ASSERT_TRUE(playUntil(Step::freeLand));
    constexpr auto order = "This meadow will do. Tap it.";
    // An order that cannot be followed yet must not be shown. Its words are to come together with
    // the hole, once the land has arrived.
    EXPECT_THAT(screen(), Not(Contains(order)));
    EXPECT_TRUE(passUntil([] { return guide().getGView()->hasHole(); }, 7));
    EXPECT_THAT(screen(), Contains(order));
}

TEST_F(TutorialTest, DoubleTapsCostNoLesson) {
    begin();
    EXPECT_TRUE(playUntil(Step::farewell, 2));
    // Every tap is given twice here. A second world.flush.monster would mean that the extra tap
    // had started the hunt over again.
    EXPECT_EQ(sent.count("world.flush.monster"), 1) << "no chapter is taught twice";
    expectAllIsLearnt();
}

TEST_F(TutorialTest, WorkThatEndsByItselfIsNotHurried) {
    resumeAt(Step::wall);
    ASSERT_TRUE(playUntil(Step::hurryWall));
    // The wall is finished within this minute, before anybody taps to hurry it. The step has to
    // pass without the order queue.ccd.
    skip(60);
    EXPECT_TRUE(playUntil(Step::castle));
    EXPECT_EQ(sent.count("queue.ccd"), 0);
}

TEST_F(TutorialTest, TheStoryCanBeSkipped) {
    resumeAt(Step::story);
    ASSERT_TRUE(playUntil(Step::homecoming));
    tap(Vec2{460, 1006});  // "Skip the story"
    // The tap leads to the step behind the story, and that one goes on to the wall by itself.
    EXPECT_EQ(step(), Step::afterStory);
    hurry(3);
    EXPECT_EQ(step(), Step::wall);
}

TEST_F(TutorialTest, PopupsWaitForItsEndAndItWaitsForPopups) {
    begin(rowena);
    dismissGreetings();
    YesNoDialog::showYesDialog("First");
    // willGuide only asks for the lesson. While the dialog is open no step is set; half a second
    // after the popups are gone the lesson has begun.
    guide().willGuide(Step::workshop);
    hurry(0.5f);
    EXPECT_EQ(step(), "");
    popups().removeAllPopupView();
    hurry(0.5f);
    ASSERT_EQ(step(), Step::workshop);

    auto* queued = TipsView::create("Later");
    // Now the other way round: the popup is queued during a lesson, and even showPushPop must not
    // open it before the lesson is over.
    popups().pushPop(queued, true);
    popups().showPushPop();
    EXPECT_FALSE(isAnyViewOpen());
    ASSERT_TRUE(playUntil(""));
    hurry(0.5f);
    EXPECT_EQ(front(), queued);
}

TEST_F(TutorialTest, WhatWaitedForItsEndIsForgottenAtTheLogOut) {
    begin(rowena);
    dismissGreetings();
    guide().setGuide(Step::workshop);
    // Queued while a lesson runs, so it is still waiting when the player logs out. It must not
    // greet the next log-in.
    popups().pushPop(UserUpgradeView::create(), true);
    LogoutCommand::logOutHere();
    pass(1);

    begin(rowena);
    // Closing what is open gives the next popup in the queue its turn, so a view that waits behind
    // the greetings would come up within these rounds.
    for (int views = 0; views < 5; ++views) {
        hurry(1);
        EXPECT_FALSE(front<UserUpgradeView>());
        popups().removeAllPopupView();
    }
}

TEST_F(TutorialTest, TheNewsOfALevelThatComeWithTheLogInWaitForItsEnd) {
    resumeAt(Step::wall);
    server.player()->dictionary("user")->set("exp", 100);  // for a reward that he has claimed as he left
    quitAndComeBack();
    // The log-in finds experience enough for level 2. The view that tells of it must wait, or it
    // would lie over the step.
    hurry(1);
    EXPECT_EQ(player().level, 2);
    EXPECT_FALSE(isAnyViewOpen());
    EXPECT_TRUE(playUntil(Step::buildInRoom));
}

TEST_F(TutorialTest, TheNewsOfALevelComeBackAfterALessonAndCloseAtATap) {
    auto isTold = [] { return front<UserUpgradeView>(); };
    begin(rowena);
    dismissGreetings();
    // One view of a new level is open and another is queued behind it when the lesson comes.
    // Afterwards a single tap has to be enough to leave no view open.
    openPopup(UserUpgradeView::create());
    popups().pushPop(UserUpgradeView::create());  // of the next level
    hurry(0.3f);
    // The finished quest starts the lesson at once, and the open view gives way to it.
    deliverPush("push.task.complete", R"({"task": [{"id": "2102202", "state": 1, "num": 5}]})");
    ASSERT_EQ(step(), Step::battleReport);
    EXPECT_FALSE(isTold());

    guide().setGuide("");
    ASSERT_TRUE(passUntil(isTold));
    hurry(1);
    tap(Vec2{320, 1100});
    hurry(0.5f);
    EXPECT_FALSE(isAnyViewOpen()) << "and nothing behind them has taken the tap";
}

TEST_F(TutorialTest, EachStepLeadsOnAndHasItsWords) {
    for (auto& id : groupFor("guide")->keys()) {
        GuideStep row(id);
        // Both fields may be empty, but a step that they name must exist, or the tutorial would
        // lead nowhere.
        for (auto& other : {row.next, row.then}) EXPECT_TRUE(other.empty() || groupFor("guide")->has(other)) << id;
        // Each row needs something that carries the player on: a time to wait, lines to hear, an
        // area to tap, or the text of the next morning. With none of these he would be stuck at
        // it.
        EXPECT_FALSE(row.lag.empty() && row.plot.empty() && row.area.whole.empty() &&
                     row.explanation != Text::tutorialNextMorning)
            << id;
        EXPECT_TRUE(row.explanation.empty() || !textFor(row.explanation).empty()) << id;
        // A plot is a list of line ids with semicolons between them, and each id must exist on its
        // own.
        for (auto& line : CCCommonUtils::splitString(row.plot, ";")) EXPECT_TRUE(groupFor("plot")->has(line)) << id;
    }
}

TEST_F(TutorialTest, AStepCanPointAtTheNearestRuins) {
    begin(rowena);
    dismissGreetings();
    tapText("World");
    hurry(3);
    // The change is made in the shared table and taken back in the last line. The checks in
    // between use EXPECT, as a failed ASSERT would return before the row is restored.
    rowFor(Step::forest)->set("area", "WL_relic");
    guide().setGuide(Step::forest);
    EXPECT_TRUE(doStep());
    EXPECT_TRUE(posted.has(News::guidePointUsed, R"("WL_relic")"));
    rowFor(Step::forest)->set("area", "WL_wood");
}

/// Asks for two lists again and again, in turn.
struct Asker : Object {
    Asker() { everySecond(this, &Asker::ask); }
    void ask() {
        // For seconds 0 to 29 of each minute it is list.a, for 30 to 59 list.b.
        auto* name = m_seconds++ % 60 < 30 ? "list.a" : "list.b";
        // While a request is still open it is not sent again, so a new one goes out only when the
        // game has given up the old one.
        if (!transport().isOpen(name)) (new CommandBase(name))->sendAndRelease();
    }
    int m_seconds = 0;
};

/// Some orders meet with no answer.
struct SilentServerTest : TutorialTest {
    /// Leaves the first `count` orders whose names begin so without an answer; with -1 all of them.
    void ignore(std::string_view name, int count) {
        // The name is copied into a string because the hook outlives this call, and the text
        // behind a string_view might not. m_ignored starts at 0 and only grows, so it never equals
        // a count of -1 and nothing is let through.
        server.doorkeeper = [this, name = std::string(name), count](auto& command, Reply& reply) {
            if (!command.starts_with(name) || m_ignored == count) return true;
            ++m_ignored;
            reply.withhold();
            return false;
        };
    }

    int m_ignored = 0;
};

TEST_F(SilentServerTest, IsWaitedForInVainOnlyOnce) {
    resumeAt(Step::wall);
    ignore("build.create", -1);
    ASSERT_TRUE(playUntil(""));
    // Repeated orders are counted too, so this also limits how often the game may try before it
    // lets the player go.
    EXPECT_LE(m_ignored, 4);
}

TEST_F(SilentServerTest, HoldsNobodyByAListThatItNeverSends) {
    auto secondsUntil = [](auto* stepId) {
        auto began = Clock::shared().frameTime();
        // EXPECT is needed here: ASSERT returns without a value, which a lambda with a result
        // cannot do.
        EXPECT_TRUE(playUntil(stepId));
        return Clock::shared().frameTime() - began;
    };
    ignore("list.", -1);
    begin();
    Ref<Asker> asker = make<Asker>();
    // In 130 seconds the turn changes at 30, 60, 90 and 120, so both lists have been waited for in
    // vain before the time is measured.
    hurry(130);
    EXPECT_LT(secondsUntil(Step::wall), 100);
    ASSERT_TRUE(playUntil(Step::trainFirstKind));
    // The refusal sends the player back, and the way up to the step "soldiers" is measured while
    // the lists are still unanswered.
    refuse("army.cd", Text::notEnoughGold);
    EXPECT_LT(secondsUntil(Step::soldiers), 150) << "from the beginning of the chapter";
}

TEST_F(SilentServerTest, LosesTheOrderForTheFirstVillageWhichIsPraisedOnlyWhenItStands) {
    ignore("build.create", 1);
    begin();
    ASSERT_TRUE(playUntil(Step::villageStands));
    EXPECT_EQ(m_ignored, 1);
    // The first order was lost, so the step may only come from the village itself and not from the
    // sending of an order.
    EXPECT_FALSE(Village::all().empty());
    ASSERT_TRUE(playUntil(Step::wall));
    EXPECT_EQ(GlobalData::getVillageCurrentNum(), 1);
}

TEST_F(SilentServerTest, HasTrainedTheSoldiersThoughItDoesNotSaySo) {
    resumeAt(Step::wall);
    ASSERT_TRUE(playUntil(Step::trainFirstKind));
    // Counts the answers to training orders. The first is dropped, the second is dropped along
    // with the connection, and from the third on they are delivered. The orders themselves reach
    // the server, so the soldiers are trained although the game is not told. It must find this out
    // and not order the same kind again: three kinds, three orders.
    int lost = 0;
    server.carrier = [&](auto& name, Dictionary* params, bool isReply) {
        bool isTraining = isReply && name == "army.cd";
        if (!isTraining || ++lost > 2) return ::deliver(name, params);
        if (lost == 2) server.loseConnection();
    };
    ASSERT_TRUE(playUntil(Step::claimForSoldiers));
    EXPECT_EQ(sent.count("army.cd"), 3) << "each kind once";
    // The hook refers to the local variable lost, so it has to go before the test ends.
    server.carrier = nullptr;
}

TEST_F(TutorialTest, WhoIsLetGoAfterRefusalsGoesOnThereTheNextTime) {
    resumeAt(Step::wall);
    auto line = PoorLine::refusing(server, "build.create", Text::notEnoughGold);
    ASSERT_TRUE(playUntil(""));
    line.heal();
    // Another lesson is played in between. Its end must not wipe out the place at which the
    // tutorial was left, and the next log-in has to go on from there.
    guide().setGuide(Step::workshop);
    ASSERT_TRUE(playUntil(""));
    quitAndComeBack();
    EXPECT_EQ(step(), Step::wall);
    expectAllIsLearnt();
}

TEST_F(TutorialTest, QuickTapsAtTheEdgeOfTheHoleTakeOneStep) {
    resumeAt(Step::wall);
    ASSERT_TRUE(playUntil(Step::buildInRoom));
    ASSERT_TRUE(passUntil([] { return guide().getGView()->hasHole(); }));
    hurry(1);
    Rect hole = guide().getGView()->getHole();
    // Each round taps once five points outside the left edge and twice five points inside. Of
    // these thirty taps only one may take effect: they must neither skip a step nor give an order
    // in the view that opens under them.
    for (int tripleTaps = 0; tripleTaps < 10; ++tripleTaps) {
        for (float beside : {-5.f, 5.f, 5.f}) tap(Vec2{hole.minX() + beside, hole.midY()});
        pass(0.5f);
    }
    EXPECT_EQ(step(), Step::orderWall) << "the first tap in the hole is heard, also right after one that has missed it";
    EXPECT_EQ(sent.count("build.create"), 0);
}

TEST_F(TutorialTest, WhoLosesTheNetworkUnderANoticeIsAskedWhetherToTryAgain) {
    begin();
    for (auto* at : {Step::kingdom, Step::throne, Step::freeLand}) {
        ASSERT_TRUE(playUntil(at));
        YesNoDialog::showYesDialog("News");
        // The network goes before the connection does, so the game cannot connect again during the
        // next thirty seconds. Its question then has to appear although the notice is still open.
        server.hasNetwork = false;
        server.loseConnection();
        hurry(30);
        server.hasNetwork = true;
        tapText(textFor(Text::tryAgain));
        EXPECT_TRUE(passUntil([this] { return server.isConnected(); })) << at;
        // Two dialogs were open at once. The question is answered first, then the notice is
        // confirmed, and neither may be left behind.
        tapText(textFor(Text::confirm));
        EXPECT_FALSE(front<YesNoDialog>()) << at;
    }
    EXPECT_TRUE(playUntil(Step::wall));
}

TEST_F(TutorialTest, NewsAreReadInFrontOfItsCover) {
    resumeAt(Step::wall);
    ASSERT_TRUE(playUntil(Step::buildInRoom));
    CCCommonUtils::flyWarning("News");
    hurry(0.5f);
    // The last text of the screen is the foremost one, so the warning must not be drawn under the
    // tutorial's cover.
    EXPECT_EQ(screen().back(), "News");
}

TEST_F(TutorialTest, WhatIsToldByItselfWaitsWhileANoticeIsRead) {
    resumeAt(Step::story);
    ASSERT_TRUE(playUntil(Step::fathersFate));
    YesNoDialog::showYesDialog("News");
    // Without the notice the story would go on by itself in this time.
    hurry(10);
    EXPECT_EQ(step(), Step::fathersFate);
    tapText(textFor(Text::confirm));
    EXPECT_TRUE(playUntil(Step::promise));
}

TEST_F(TutorialTest, AServerThatIsDownForMinutesCostsNoLesson) {
    resumeAt(Step::wall);
    for (auto* at : {Step::orderWall, Step::claimForWall, Step::orderCastle}) {
        ASSERT_TRUE(playUntil(at));
        cutLine(server);
        // For three minutes the pupil goes on trying. The result of doStep is ignored on purpose,
        // since a step may well fail while nothing answers.
        auto until = Clock::shared().frameTime() + 180;
        while (Clock::shared().frameTime() < until) doStep();
        server.isOpen = true;
    }
    expectAllIsLearnt();
}

/// Wherever he is.
struct SentAwayTest : TutorialTest, testing::WithParamInterface<std::string_view> {};

TEST_P(SentAwayTest, ReadsWhyAndQuits) {
    begin();
    ASSERT_TRUE(playUntil(GetParam()));
    // Here the test waits until the cover swallows every tap, which is the hardest case for the
    // button of the notice.
    if (GetParam() == Step::freeLand) ASSERT_TRUE(passUntil([] { return guide().getGView()->swallowAll; }));
    deliverPush("user.same");
    pass(1);
    tap(Vec2{320, 429});  // the only button
    EXPECT_TRUE(Director::shared().hasEnded());
    // The director is shared by the tests, so it must run again for the next one.
    Director::shared().resume();
}

/// One order in each chapter meets with the same fate.
struct BadLineTest : TutorialTest, testing::WithParamInterface<std::string_view> {
    // The parameter chooses the trouble. A late answer needs only a delay; the other four share
    // the two hooks of spoilAnswers.
    BadLineTest() {
        if (GetParam() == "LateAnswer") answerLate();
        else spoilAnswers();
    }

private:
    void spoilAnswers() {
        // m_isStruck carries the decision from an order to its answer. With "Refusal" the order is
        // turned down and the player hears of it; with "LostOrder" it is not carried out and
        // nothing is said. With "LostAnswer" and "LostLine" it is carried out, and the second hook
        // loses the answer. The mark is set anew at each order, so one left over from a withheld
        // answer does not strike a later order.
        server.doorkeeper = [this](auto& command, Reply& reply) {
            m_isStruck = isItsTurn(command);
            if (m_isStruck && GetParam() == "Refusal") reply.refuse(Text::connectionWasLost);
            if (m_isStruck && GetParam() == "LostOrder") reply.withhold();
            return !reply.isRefusal() && !reply.isWithheld;
        };
        server.carrier = [this](auto& name, Dictionary* params, bool isReply) {
            // The order of the conditions counts. A message that is no answer leaves the mark
            // alone, while an answer clears it even if it is a refusal that will be delivered.
            bool isLost = isReply && std::exchange(m_isStruck, false) && GetParam() != "Refusal";
            // For "LostAnswer" neither branch does anything and the answer just vanishes;
            // "LostLine" breaks the connection as well.
            if (!isLost) ::deliver(name, params);
            else if (GetParam() == "LostLine") server.loseConnection();
        };
    }

    void answerLate() {
        // The listener that was there before is kept in the capture and called first, so it still
        // hears each order. The delay falls back to 0 at the next order whose turn it is not.
        server.wiretap = [this, listen = server.wiretap](auto& command, Dictionary* request) {
            listen(command, request);
            server.delay = isItsTurn(command) ? 20 : 0;
        };
    }

    bool isItsTurn(const std::string& command) {
        // Tells which order of each kind is struck, counted from the first: the fourth
        // build.create, the eighth task.reward.get. These numbers depend on the course of the
        // tutorial, so a new step that sends such an order may shift them to another lesson.
        static const std::map<std::string, int> turns{{"world.get", 1},  {"task.reward.get", 8}, {"build.upgrade", 1},
                                                      {"queue.ccd", 3},  {"build.create", 4},    {"army.cd", 2},
                                                      {"world.march", 1}};
        auto turn = turns.find(command);
        // Equal, not greater: only one order is struck, and when the game repeats it the
        // repetition goes through.
        return turn != turns.end() && ++m_orders[command] == turn->second;
    }

    std::map<std::string, int> m_orders;
    bool m_isStruck = false;
};

TEST_P(BadLineTest, CostsNoLesson) {
    begin();
    expectAllIsLearnt();
}

struct Refusing : TutorialTest, testing::WithParamInterface<std::string_view> {};

TEST_P(Refusing, HoldsNobodyForEver) {
    // This refusal stays for the whole test. So the player need not have learnt anything; he must
    // only reach the end.
    refuse(GetParam(), Text::notEnoughGold);
    resumeAt(Step::wall);
    EXPECT_TRUE(playUntil(""));
}

// A lesson with its name in the tests, the step at which it must start, and a function that brings
// about the moment for it. As begin is a plain function pointer, the lambdas below cannot capture
// anything.
struct Lesson {
    const char *name, *firstStep;
    void (*begin)();
};

// Changes the level only in the game and not on the server, then reports the castle as updated.
// That report is what starts the lessons tied to its level.
void reachCastleLevel(int level) {
    int castle = city().getMaxLvBuildByType(BuildingType::Main);
    city().getFunbuildById(castle).level = level;
    GuideController::share()->buildingUpdate(castle);
}

// The lessons start in different ways: some when a view opens, some at the report of a building,
// and some only when their step is set. The names are also keys by which other tests pick a
// lesson, so they must stay unique.
const Lesson lessons[] = {
    {"Hospital", "3160931",
     [] { openFullView(BuildingHospitalPopUpView::create(city().getMaxLvBuildByType(BuildingType::Hospital))); }},
    {"Village", "3160010", [] { reachCastleLevel(4); }},
    {"Gathering", "3031100", [] { reachCastleLevel(5); }},
    {"DailyTasks", "3150810", [] { GuideController::share()->setGuide("3150810"); }},
    {"Alliance", "3150800",
     [] {
         openFullView(AllianceInfoView::create(&ownAlliance()));
         PlayedGame::hurry(1);
     }},
    {"Forging", "3110100", [] { GuideController::share()->buildingUpdate(city().getMaxLvBuildByType(BuildingType::Forge)); }},
    {"Alchemy", "3171404",
     [] {
         PlayedGame::skip(600);
         city().getFunbuildById(city().getMaxLvBuildByType(BuildingType::Alchemist)).level = 1;
         GuideController::share()->buildingUpdate(city().getMaxLvBuildByType(BuildingType::Alchemist));
     }},
    {"Equipment", "3131500",
     [] {
         // The view is opened before the step is set, so that the step finds something to point
         // at.
         openFullView(GeneralsPopupView::create());
         GuideController::share()->setGuide("3131500");
     }},
    {"Campaign", "3170121", [] { openFullView(CarbonPopView::create()); }},
    {"Chest", "3100100",
     [] {
         // The bag needs a first chest in it, or the lesson would have no subject.
         toolOf(ItemId::FirstBox).setCNT(1);
         openFullView(StoreView::create(StoreType::Bag));
     }},
    {"Talents", "3031530",
     [] {
         openFullView(GeneralSkillListPopUpView::create(state().generals.begin()->first, ""));
         GuideController::share()->setGuide("3031530");
     }},
    {"Research", "3040100",
     [] {
         // Four hours let research that is under way come to its end, and the greetings of that
         // time are cleared away. The science is then put back to level 0, so that it is there to
         // be learnt.
         PlayedGame::skip(4 * 3600);
         PlayedGame::dismissGreetings();
         academy().findScience(700100)->level = 0;
         openFullView(ScienceListView::create(city().getMaxLvBuildByType(BuildingType::Research)));
     }},
    {"SpeedUp", "3160921",
     [] {
         PlayedGame::skip(3600);
         PlayedGame::dismissGreetings();
         // Speeding up needs work in progress, so the upgrade of the castle is begun before the
         // guide is called.
         city().startUpFunBuild(city().getMaxLvBuildByType(BuildingType::Main), 0, false, 0);
         GuideController::share()->guideUpRoomMain();
     }},
    {"Workshop", "3120100",
     [] {
         // At level 1 the workshop counts as new. At the level that Rowena's has by itself,
         // opening the same view starts no lesson.
         city().findHighest(BuildingType::MaterialWorkshop)->level = 1;
         openPopup(ToolCreateView::create());
     }},
};

struct LessonTest : Pupil, testing::WithParamInterface<Lesson> {
    /// Rowena, before she had come so far that she needs no lesson.
    void beginLesson() {
        // The mark has to be in the store before the log-in. Without it the game takes this for a
        // new phone of an old player and gives no first lessons, as VeteranTest shows.
        deviceStore().set(std::string(rowena) + "notesLessons", true);  // this phone has followed her all along
        begin(rowena);
        dismissGreetings();
        city().getFunbuildById(city().getMaxLvBuildByType(BuildingType::Main)).level = 7;
        GetParam().begin();
    }
};

TEST_P(LessonTest, IsPlayedToItsEndByThePointer) {
    beginLesson();
    ASSERT_EQ(step(), GetParam().firstStep);
    std::string last;
    // Thirty steps are the limit for a lesson. The current step is kept before it is played,
    // because step() is empty once the lesson is over.
    for (int steps = 0; steps < 30 && guide().isInTutorial(); ++steps) {
        last = step();
        ASSERT_TRUE(doStep()) << last;
    }
    // A lesson can also end by being given up. It has reached its true end only if the step played
    // last names no next one.
    EXPECT_EQ(GuideStep(last).next, "") << "given up at " << last;
    EXPECT_FALSE(guide().isInTutorial());
}

TEST_P(LessonTest, HoldsNobodyWhoHasEndedTheGameInTheMiddleOfIt) {
    beginLesson();
    // A lesson of one step would be over after it, so such a lesson is left at its first step
    // instead.
    if (!GuideStep(step()).next.empty()) ASSERT_TRUE(doStep());
    ASSERT_TRUE(guide().isInTutorial());
    restartApp(*this, 60);
    begin(rowena);
    dismissGreetings();
    // The views of the lesson are gone after the restart. If the lesson still covered the screen,
    // this tap would not lead to the map.
    tapText("World");
    EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
}

struct BrokenLessonTest : LessonTest {};

TEST_P(BrokenLessonTest, IsGivenOnceMore) {
    // Twice the lesson is broken off after its first step, and the second time it must have
    // started from the beginning again. The third attempt below finds no lesson any more.
    for (int time = 0; time < 2; ++time) {
        beginLesson();
        ASSERT_EQ(step(), GetParam().firstStep);
        ASSERT_TRUE(doStep());
        restartApp(*this, 60);
    }
    beginLesson();
    EXPECT_EQ(step(), "") << "he has fled from it twice";
}

TEST_P(BrokenLessonTest, IsOverAtItsEnd) {
    beginLesson();
    ASSERT_TRUE(playUntil(""));
    restartApp(*this, 60);
    // The same moment comes again, but a lesson that was played to its end gets no second turn,
    // unlike one that was broken off.
    beginLesson();
    EXPECT_EQ(step(), "");
}

struct VeteranTest : Pupil, testing::WithParamInterface<std::string_view> {};

TEST_P(VeteranTest, IsNotLedThroughFirstLessonsOnANewPhone) {
    begin(rowena);
    dismissGreetings();
    // The result of find is used unchecked, so each parameter must be a name from the table. The
    // store gets no mark of a followed player here, which is what makes the phone new.
    std::ranges::find(lessons, GetParam(), &Lesson::name)->begin();
    EXPECT_EQ(step(), "");
}

TEST_F(Pupil, NobodyIsTaughtWhatHeHasOnlyUndone) {
    begin(rowena);
    dismissGreetings();
    auto lord = state().generals.begin()->first;
    // Opens the two views in which the lessons on talents and equipment are given, and closes them
    // again. It is called once with everything in place, and once after the talents are reset and
    // the equipment is taken off. The second state resembles a beginner's, but must start nothing.
    auto look = [&] {
        openFullView(GeneralSkillListPopUpView::create(lord, ""));
        openFullView(GeneralsPopupView::create());
        popups().removeAllPopupView();
    };
    look();
    generals().endResetSkills(lord);
    equipment().m_wornEquipMap.clear();
    look();
    EXPECT_EQ(step(), "");
}

TEST_F(Pupil, TheWorkshopIsExplainedOnlyToWhoseWorkshopIsNew) {
    begin(rowena);
    dismissGreetings();
    openPopup(ToolCreateView::create());
    EXPECT_EQ(step(), "");
    popups().removeAllPopupView();
    std::ranges::find(lessons, std::string_view("Workshop"), &Lesson::name)->begin();
    EXPECT_EQ(step(), Step::workshop) << "however far the castle has come";
}

const auto nameOfText = [](auto& info) {
    std::string name(info.param);
    std::ranges::replace(name, '.', '_');
    return name;
};
INSTANTIATE_TEST_SUITE_P(, SentAwayTest,
                         testing::Values(Step::kingdom, Step::throne, Step::pauseAtThrone, Step::armies, Step::freeLand,
                                         Step::homecoming, Step::hall, Step::firstRoom),
                         nameOfText);
INSTANTIATE_TEST_SUITE_P(, BadLineTest, testing::Values("Refusal", "LostOrder", "LostAnswer", "LateAnswer", "LostLine"),
                         nameOfText);
INSTANTIATE_TEST_SUITE_P(, Refusing, testing::Values("build.upgrade", "queue.ccd", "task.reward.get", "army.cd", "world.march"),
                         nameOfText);
INSTANTIATE_TEST_SUITE_P(, VeteranTest, testing::Values("Hospital", "Alliance", "Campaign", "SpeedUp"),
                         [](auto& info) { return std::string(info.param); });
INSTANTIATE_TEST_SUITE_P(, LessonTest, testing::ValuesIn(lessons), [](auto& info) { return info.param.name; });
// One of these lessons starts at a level of the castle and the other when a view opens, so both
// kinds of start are tried after a restart.
INSTANTIATE_TEST_SUITE_P(, BrokenLessonTest,
                         testing::Values(*std::ranges::find(lessons, std::string_view("Village"), &Lesson::name),
                                         *std::ranges::find(lessons, std::string_view("Chest"), &Lesson::name)),
                         [](auto& info) { return info.param.name; });

}  // namespace
