/*
 * Plays the barracks, the trap workshop, the hospital and the speed-up view through their screens,
 * by tapping on texts and pictures and reading what is shown. The stories start from a player with
 * a batch in training, a healing, an upgrade and a research under way. What the screen says is
 * checked together with the requests recorded in sent and the counts in the game's state. Many
 * stories disturb a view while it is open, with late or lost answers, refusals, pushes and fresh
 * data, because a view that keeps old numbers or a locked button shows only then.
 */
#include "engine/draw/SpriteFrame.h"
#include "engine/widgets/EditBox.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/TimeTexts.h"
#include "game/battle/BattleRole.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseResToolView.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/City.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Network.h"
#include "game/troops/ArmyController.h"
#include "game/troops/BuildingHospitalPopUpView.h"
#include "game/troops/HospitalCommands.h"
#include "game/troops/MilitiaCall.h"
#include "game/troops/soldiers/FireSoldierView.h"
#include "game/troops/soldiers/SoldierInfoView.h"
#include "game/troops/soldiers/SoldierRestrain.h"
#include "game/troops/training/AdvanceSoliderInfoView.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/troops/training/TrainingCosts.h"
#include "game/ui/lists/ListView.h"
#include "game/world/WorldController.h"
#include "host/java/Class.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/buildings/Queues.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using namespace BuildingKey;
using testing::Contains;
using testing::Not;
using testing::StartsWith;

namespace {

// Stories that need idle barracks begin by skipping runningBatch; the others rely on the 46 of
// 107002 still being in training.
struct BarracksStory : Story {
    static constexpr int barracksRoom = 2, minuteItem = 200201;
    static constexpr double runningBatch = 21 * 60;  // until then the barracks are busy

    static ArmyInfo& soldiers(const char* id) { return *ArmyController::findSoldiers(id); }
    static void openTraining() {
        tapRoom(barracksRoom);
        tapAndWait("Train");
    }
    // The view is opened without its room. Kind, building and queue type have to belong together,
    // as the queue's id is looked up here from the type alone.
    static void openSpeedUp(int kind, int buildingKey, int queueType) {
        PropSpeedupView::show(kind, buildingKey, queueOf(queueType).qid);
        hurry(0.3f);
    }
};

// Ten riders join at once while the batch of 46 goes on, for small orders do not wait for the
// queue.
TEST_F(BarracksStory, ABatchIsSpedUpAndCollectedAndMoreAreTrainedMeanwhile) {
    auto power = player().armyPower;
    openTraining();
    tapAndWait("Cavalry");
    tapAndWait("Outrider");
    tapAndWait("Train");
    EXPECT_EQ(soldiers("107101").free, 900 + 10);
    press(engine::Key::Back);
    settle();
    // Between 15 and 20 minutes are left. The item of 15 fits, one of an hour would be mostly
    // wasted, and less than five minutes remain afterwards.
    openSpeedUp(SpeedUp::Training, city().getItemIdByType(BuildingType::Barracks), QueueType::Training);
    tapAndWait("Use");
    EXPECT_TRUE(sent.has("queue.ccd", R"({"itemUUID": "item_200203", "itemCount": 1})")) << "the largest that wastes nothing";
    EXPECT_THAT(screen(), Contains("Used Speed-up: 15 minutes ×1"));
    EXPECT_LT(secondsLeft(QueueType::Training), 5 * 60);
    tapPicture("red_no.png");

    // The batch is over by now, and opening the room collects it: 380 + 46.
    skip(5 * 60);
    openTraining();
    EXPECT_EQ(soldiers("107002").free, 380 + 46);
    tapAndWait("Cavalry");
    tapAndWait("Outrider");
    // The number starts at ten, so one more makes eleven: 910 + 11 is the 921 on the screen.
    tapPicture("icon_plus.png");
    tapAndWait("Train");
    EXPECT_EQ(soldiers("107101").free, 910 + 11);
    EXPECT_THAT(screen(), Contains("921"));
    EXPECT_GT(player().armyPower, power);
}

TEST_F(BarracksStory, WhatGrownBarracksOpenIsTrainedWithoutComingBack) {
    own(server, BuildingType::Barracks, barracksRoom, 9);
    ServerCity city(server);
    // The queue gets a copy of level 10, so the barracks themselves stay at 9, and the lock stays
    // shown, until the minute is over.
    auto* grown = copyOf(*city.bestBuilding(BuildingType::Barracks));
    grown->set("level", 10);
    describeBuilding(*grown);
    city.start(*city.idleQueue(QueueType::Building, 60), grown, 60);
    // The game is already logged in and learns of the server's changes only by fetching them.
    fetchState();
    openTraining();
    tapAndWait(soldiers("107004").getName());
    auto lock = textFor(Text::upgradeBuildingToLevel, "Barracks", "10");
    EXPECT_THAT(screen(), Contains(lock));
    // The view stays open here. It has to notice the finished upgrade by itself.
    skip(61);
    EXPECT_THAT(screen(), Not(Contains(lock)));
}

TEST_F(BarracksStory, WhoIsChosenKeepsHisOwnColours) {
    openTraining();
    tapAndWait("Levy");
    auto* figure = firstOf<BattleRole>(front());
    ASSERT_TRUE(figure);
    // The frame is compared with the one cached for this very type, so a figure borrowed from
    // another type fails.
    EXPECT_EQ(firstOf<Sprite>(figure)->getFrame(), FrameCache::shared().getFrame("army_107001.png"));
}

TEST_F(BarracksStory, TheHelpIsThereAgainOnceAnotherViewHasClosed) {
    openTraining();
    open(UseResToolView::create(Resource::Food));
    press(engine::Key::Back);
    settle();
    // The help is hit by its place, so this point has to move along if the head of the view is
    // laid out anew.
    tap(engine::Vec2{426, windowSize().height - 64});  // beside the gold
    settle();
    EXPECT_TRUE(front<SoldierRestrain>());
}

// The first order reaches the server although its answer is lost, so both batches of ten count in
// the end. The other view lies on top while the connection is renewed, and the button beneath must
// still be released.
TEST_F(BarracksStory, WhoseOrderWasLostCanTrainAgainAlsoIfHeHasLookedAtSomethingElse) {
    skip(runningBatch);
    openTraining();
    loseAnswerTo(server, [] {
        tapAndWait("Train");
        open(UseResToolView::create(Resource::Food));
    });
    press(engine::Key::Back);
    settle();
    tapAndWait("Train");
    EXPECT_EQ(soldiers("107003").free, 20);
}

TEST_F(BarracksStory, AnOrderThatIsRefusedForTheFirstIsStillUnderWayLeavesTheButtonAlive) {
    skip(runningBatch);
    openTraining();
    // The order is held back on the line, so it stays open until heal.
    auto line = PoorLine::holding(server, "army.cd");
    tapText("Train");
    hurry(22);
    // The second round reopens the view, since the open order must be remembered outside it: a new
    // view with a fresh button may not send it again.
    for (bool comesBack : {false, true}) {
        if (comesBack) {
            press(engine::Key::Back);
            settle();
            openTraining();
        }
        tapAndWait("Train");
        EXPECT_EQ(sent.count("army.cd"), 1);
        EXPECT_THAT(screen(), Contains(textFor(Text::namedOrderUnderWay, "Train")));
        // Otherwise the second round would find the hint of the first.
        popups().removeAllFlyHints();
    }
    line.heal();
    settle();
    tapAndWait("Train");
    EXPECT_EQ(sent.count("army.cd"), 2);
}

TEST_F(BarracksStory, GoldBuysMissingMilitiaAtThePriceShownAndARefusalBlocksNothing) {
    skip(runningBatch);
    openTraining();
    // Only the server knows of the 7, so the game orders ten without gold and is refused. The next
    // tap must work all the same.
    server.player()->dictionary("world")->set("militia_man", 7);
    tapAndWait("Train");
    EXPECT_EQ(soldiers("107003").free, 0);

    // Now the game knows too: three of ten are missing, at one gold each.
    world().militiaMan = 7;
    // With 2 gold the price of 3 cannot be paid, so the offer to buy gold comes. The purse is put
    // back before the real purchase, or the last check would compare with the wrong sum.
    auto gold = std::exchange(player().gold, 2);
    tapAndWait("Train");
    tapAndWait("3");  // the price
    EXPECT_THAT(screen(), Contains(textFor(Text::buyGold)));
    popups().removeLastPopupView();
    player().gold = gold;
    tapAndWait("Train");
    tapAndWait("3");
    EXPECT_EQ(soldiers("107003").free, 10);
    EXPECT_EQ(player().gold, gold - 3);
}

TEST_F(BarracksStory, SoldiersArePromotedAsFarAsTheBarracksAllow) {
    tapRoom(barracksRoom);
    tapAndWait("Promote");
    tapAndWait("Levy");
    // Two taps lead from 107001 to 107003. The third has no effect, because the barracks allow no
    // higher rank.
    for (int i = 0; i < 3; ++i) tap(front()->find<Node>("Button_you"));  // to a higher rank
    tapAndWait("Promote");
    EXPECT_TRUE(sent.has("army.promote", R"({"oldArmyId": "107001", "newArmyId": "107003", "num": 1240, "useGold": false})"));
    EXPECT_THAT(screen(), testing::AllOf(Contains("Spearman"), testing::Not(Contains("Levy"))));
}

TEST_F(BarracksStory, ALineWithoutANextRankPromotesNobody) {
    // The type is removed before the view is made, so the levies have no next rank to look up.
    state().armyList.erase("107002");
    openPopup(AdvanceSoliderInfoView::create("107001"));
    EXPECT_FALSE(front()->find<ControlButton>("Button_003")->isEnabled());
}

// Gear is given as item and number per soldier. A piece of the old is worth 30 / 10 = 3 new ones,
// so four soldiers need 4 * 5 - 4 * 3 = 8. Three are in store, and five at 10 gold make 50.
TEST_F(BarracksStory, OldGearCountsTowardsTheNew) {
    constexpr int oldGear = 200201, newGear = 200202;
    ArmyInfo source, target;
    source.free = 500;
    source.itemId = "200201;1";
    target.itemId = "200202;5;later";
    target.wood = 100;
    toolOf(oldGear).priceHot = 30;
    toolOf(newGear).priceHot = 10;
    toolOf(newGear).setCNT(3);
    state().resourceInfo.wood = 20'000;
    EXPECT_EQ(PromotionCost(source, target, 4).gear.needed, 8);
    EXPECT_EQ(PromotionCost(source, target, 4).gold(), 50);
    // While the target's building is 0 gear sets no limit, and wood alone decides: 20000 / 100.
    // With 6 gear counts as well: each takes two pieces, and three are enough for one soldier.
    EXPECT_EQ(affordablePromotions(source, target), 200);
    target.building = 6;
    EXPECT_EQ(affordablePromotions(source, target), 1);
    // Old gear is now worth 30 / 7 new pieces. The sum is rounded up for the whole group, not for
    // each soldier: four need 2.9, so three, while five would need 3.6, so four.
    toolOf(newGear).priceHot = 7;
    EXPECT_EQ(affordablePromotions(source, target), 4) << "each takes five sevenths of a piece: four take three";
    // Without a price there is no rate of exchange. Old gear then counts for nothing, and the full
    // 4 * 5 are needed.
    toolOf(newGear).priceHot = 0;
    EXPECT_EQ(PromotionCost(source, target, 4).gear.needed, 20);
}

TEST_F(BarracksStory, SoldiersAndWoundedAreDismissedAfterAQuestion) {
    openPopup(SoldierInfoView::create(&soldiers("107001"), castle));
    tapAndWait("Dismiss");
    // The number to dismiss starts at 0, so two taps take 1,240 down to 1,238; below, one tap
    // takes 22 down to 21.
    for (int i = 0; i < 2; ++i) tapPicture("icon_plus.png");
    tapAndWait("Dismiss");
    tapAndWait("Confirm");
    EXPECT_THAT(screen(), Contains("1,238"));
    popups().removeAllPopupView();

    openPopup(FireSoldierView::create(ArmyController::findWounded("107101")));
    tapPicture("icon_plus.png");
    tapAndWait("Dismiss");
    tapAndWait("Confirm");
    EXPECT_EQ(ArmyController::findWounded("107101")->dead, 21);
}

TEST_F(BarracksStory, WhoBelievesHisTapLostDismissesNobodyTwice) {
    openPopup(SoldierInfoView::create(&soldiers("107001"), castle));
    // The answer comes so late that the player tries again before it is there.
    server.delay = 9;
    for (int tries = 0; tries < 2; ++tries) {
        tapAndWait("Dismiss");
        // Without a slider the second try has not got as far as choosing a number, which is a good
        // end too.
        if (allShown<CountSlider>().empty()) break;
        tapPicture("icon_plus.png");
        tapAndWait("Dismiss");
        tapAndWait("Confirm");
    }
    EXPECT_EQ(sent.count("army.fire"), 1);
}

TEST_F(BarracksStory, StrengtheningGoesOnUntilTheStoneIsGone) {
    open(ProductionSoldiersView::create(barracks, ProductionSoldiersView::Mode::Strengthening));
    tapAndWait("Spearman");
    for (int i = 0; i < 5; ++i) tapAndWait("Strengthen");
    EXPECT_EQ(soldiers("107003").level, 4);
    // Each of the five taps has sent its order, so the button was free again after every answer.
    EXPECT_EQ(sent.count("army.add"), 5);
}

TEST_F(BarracksStory, NoMoreItemsAreSpentThanTheTimeLeftNeeds) {
    // With 140 seconds left two items of a minute are offered, as a third would be partly wasted.
    skip(secondsLeft(QueueType::Training) - 140);
    openSpeedUp(SpeedUp::Training, barracks, QueueType::Training);
    EXPECT_THAT(screen(), Contains("Saves 00:02:00"));
    // Now 50 seconds are left and one item covers them. The number is worked out anew when it is
    // spent, and not taken from the moment of opening.
    skip(90);
    tapAndWait("Use");
    tapAndWait("Confirm");
    EXPECT_EQ(countOf(minuteItem), 33);
    EXPECT_EQ(soldiers("107002").free, 380 + 46);
    EXPECT_FALSE(isAnyViewOpen());
}

// The news arrives between the question and its answer and makes the view look at its queue again.
// The order must still name the item that the question was about, not the one that the view would
// propose.
TEST_F(BarracksStory, TheItemAskedAboutIsSpentThoughHelpComesMeanwhile) {
    constexpr int hourItem = 200204;
    openSpeedUp(SpeedUp::Training, barracks, QueueType::Training);
    tapAndWait(toolOf(hourItem).getName());
    tapAndWait("Use");
    post(News::workTimeChanged);
    tapAndWait("Confirm");
    EXPECT_TRUE(sent.has("queue.ccd", R"({"itemUUID": "item_200204", "itemCount": 1})"));
}

TEST_F(BarracksStory, DigitsAreNotForTheItemThatHelpBringsForward) {
    constexpr int hourItem = 200204;
    openSpeedUp(SpeedUp::Building, wall, QueueType::Building);
    tapAndWait(toolOf(hourItem).getName());
    auto* box = shown<EditBox>();
    tap(box);
    // With twenty minutes left the hour no longer fits and the view turns to another item. The box
    // has to stop editing, or the digits typed next would count for that one.
    queues().moveEnd(queueOf(QueueType::Building), gameTime() + 20 * 60);
    pass(0.1f);
    EXPECT_FALSE(box->isEditing());
}

TEST_F(BarracksStory, ARefusedSpeedUpGivesItsItemsBackAndCanBeTriedAgain) {
    refuse("queue.ccd", Text::notEnoughGold);
    openSpeedUp(SpeedUp::Training, barracks, QueueType::Training);
    tapAndWait("Use");
    // The game takes items away as soon as it orders, so a refusal has to give them back, and
    // without marking them as newly won.
    EXPECT_EQ(countOf(200203), 12);
    EXPECT_THAT(tools().m_newGoods, Not(Contains(200203)));
    EXPECT_THAT(screen(), Not(Contains(StartsWith("Used"))));
    // The refusal may have opened a popup of its own over the view, which would catch the next
    // tap.
    if (popups().getCurrViewCount() > 1) popups().removeLastPopupView();
    tapAndWait("Use");
    EXPECT_EQ(sent.count("queue.ccd"), 2);
}

TEST_F(BarracksStory, GoldEndsAnUpgradeAndTheLastMinutesOfResearchAreFree) {
    openSpeedUp(SpeedUp::Building, wall, QueueType::Building);
    tapAndWait("Speed up");
    // The second tap answers the question that the first has brought up.
    tapAndWait("Speed up");
    EXPECT_EQ(state().imperialInfo[wall].level, 8);
    popups().removeAllPopupView();

    // A minute is short enough to be free. The order then says that no gold is used, and the purse
    // must stay as it is.
    skip(secondsLeft(QueueType::Research) - 60);
    auto gold = player().gold;
    openSpeedUp(SpeedUp::Research, academy, QueueType::Research);
    tapAndWait("Free");
    EXPECT_TRUE(sent.has("queue.ccd", R"({"qUUID": "queue_research", "isGold": 0})"));
    EXPECT_FALSE(queues().findBusy(QueueType::Research));
    EXPECT_EQ(player().gold, gold);
}

TEST_F(BarracksStory, TheTrapWorkshopHasARoomAndItsTrapsAreFetchedThere) {
    constexpr int workshop = 7;
    tapRoom(workshop);
    tapAndWait("Build");
    // The first tap is on the room's button, the second on that of the view which it opens.
    tapAndWait("Build");
    ASSERT_EQ(sent.count("fort.build"), 1);
    press(Key::Back);
    hurry(1);
    EXPECT_THAT(screen(), Contains("Building traps"));

    tapRoom(workshop);
    tapAndWait(textFor(Text::roomUseItems));
    shown<ListView>()->scrollToStart();
    hurry(0.2f);
    EXPECT_THAT(screen(), Contains("Trap speed-up: 1 hour"));

    // Finished traps wait in the workshop: the total does not change at the end of the queue, but
    // when the room is tapped.
    auto had = army().getTotalFortNum();
    skip(secondsLeft(QueueType::Fort) + 1);
    hurry(2);
    EXPECT_FALSE(isAnyViewOpen()) << "there is nothing to speed up any more";
    EXPECT_EQ(army().getTotalFortNum(), had);
    tapRoom(workshop);
    hurry(1);
    EXPECT_EQ(army().getTotalFortNum(), had + 10);
}

TEST_F(BarracksStory, OpenScreensFollowTheLossesOfABattle) {
    open(ProductionSoldiersView::create(trapWorkshop));
    // The push names one type, and the others keep their numbers: 87 and 30 others make 117.
    deliverPush("army.info", R"({"fort": [{"id": "107411", "free": 87}]})");
    EXPECT_THAT(screen(), Contains("On the wall: 117/160"));
    popups().removeAllPopupView();

    open(BuildingHospitalPopUpView::create(city().getItemIdByType(BuildingType::Hospital)));
    deliverPush("hospital.receive", R"({"hospital": [{"id": "107101", "dead": 4321}]})");
    EXPECT_THAT(screen(), Contains("/4,321"));
}

TEST_F(BarracksStory, TheHospitalStaysOpenWhenThoseOfTheLastHealingGetUp) {
    open(BuildingHospitalPopUpView::create(city().getItemIdByType(BuildingType::Hospital)));
    answerWith("hospital.cure.done", "{}");
    // Ending the healing empties the queue that the open view is showing, and the view must
    // outlast that.
    deliver(new TreatEndCommand("queue_hospital"));
    hurry(0.5f);
    EXPECT_TRUE(front<BuildingHospitalPopUpView>());
}

TEST_F(BarracksStory, WhoBecomesWellWhileTheLineIsAwayIsBackWithoutARefusal) {
    auto free = soldiers("107001").free;
    cutLine(server);
    // The healing ends while no request can get through, so it is collected after the line has
    // come back.
    skip(secondsLeft(QueueType::Healing) + 1);
    hurry(2);
    server.isOpen = true;
    bool isRefusalRead = false;
    // The screen is read at each step of the waiting, as a hint may have gone again by the end.
    auto isAtRest = [&] {
        isRefusalRead |= std::ranges::count(screen(), textFor("queue_idle")) > 0;
        return transport().isAtRest();
    };
    EXPECT_TRUE(PlayedGame::passUntil(isAtRest, 60));
    EXPECT_GT(soldiers("107001").free, free);
    EXPECT_FALSE(isRefusalRead) << "he has ordered nothing";
}

TEST_F(BarracksStory, TheChosenNumberOfFortsOutlastsFreshData) {
    open(ProductionSoldiersView::create(trapWorkshop));
    tapPicture("icon_minus.png");
    ASSERT_EQ(shown<EditBox>()->getText(), "9");
    // Nothing is ordered here; the loss just makes the game connect again and load its data anew
    // under the open view.
    loseAnswerTo(server, [] {});
    EXPECT_EQ(shown<EditBox>()->getText(), "9");
}

TEST_F(BarracksStory, ATapOnATrapChoosesItAndNoMoreAreOfferedThanTheWallHolds) {
    auto* view = open(ProductionSoldiersView::create(trapWorkshop));
    // Logs come twice, so that the choice is tried in both directions along the list.
    for (auto* name : {"Logs", "Rocks II", "Logs"}) {
        tapAndWait(name);
        EXPECT_EQ(view->getCurArmy()->getName(), name);
    }
    // 126 and the 30 others make 156 of 160. Of the 90 typed below just four can be ordered.
    deliverPush("army.info", R"({"fort": [{"id": "107411", "free": 126}]})");
    pass(0.2f);
    EXPECT_THAT(screen(), Contains("On the wall: 156/160"));
    tap(shown<EditBox>());
    type("90");
    tapAndWait("Build");
    EXPECT_TRUE(sent.has("fort.build", R"({"id": "107421", "num": 4})"));
}

using FortWorkshop = Agreeing<RunningGame>;

TEST_F(FortWorkshop, AnOrderRunsInItsQueueAndIsCollectedAtItsEnd) {
    own(server, BuildingType::Forts, 18, 3);
    own(server, BuildingType::Wall, 3, 12);
    logIn();
    auto* view = ProductionSoldiersView::create(trapWorkshop);
    openFullView(view);
    hurry(1);
    auto& forts = *view->getCurArmy();
    auto before = forts.free;
    // The time is read before the order, because the view shows something else once the queue
    // runs.
    auto read = textsOn(view);
    tap(view->getGuideNode("SO_train"));
    settle();
    ASSERT_TRUE(sent.has("fort.build", R"({"num": 10, "gold": false})"));
    auto& queue = *queues().findBusy(QueueType::Fort);
    EXPECT_THAT(read, Contains(CC_SECTOA(int64_t(queue.updateTime - queue.startTime))));

    // The last seconds pass at normal pace with the view open, which then has to collect the traps
    // itself. The requests are cleared first, so that the login at the start is not counted.
    skip(secondsLeft(QueueType::Fort) - 3);
    sent.clear();
    pass(5);
    EXPECT_EQ(forts.free, before + 10);
    EXPECT_EQ(front(), view) << "more can be ordered at once";
    EXPECT_EQ(sent.count("login.init"), 0) << "no collection was refused";
}

TEST_F(BarracksStory, WhoLacksMilitiaReadsWhenTheyCome) {
    skip(runningBatch);
    world().militiaMan = 0;
    openTraining();
    // Each call needs the training view open and no militia at hand; the advice depends on the
    // castle's level and on whether there is an iron mine.
    auto lacksMilitia = [](std::string_view advice) {
        tapAndWait("Train");
        EXPECT_THAT(screen(), Contains(testing::HasSubstr(advice)));
    };
    auto& castle = state().imperialInfo[FunBuildController::getBuildKey(BuildingType::Main, 0)];
    castle.level = 6;
    lacksMilitia("which you can build when your castle has level 7");
    press(engine::Key::Back);
    settle();
    castle.level = 7;
    lacksMilitia("which you can build now");
    press(engine::Key::Back);
    settle();
    own(server, BuildingType::Iron, 18, 1);
    fetchState();
    // Fetching has brought the server's number back, so it is emptied once more.
    world().militiaMan = 0;
    lacksMilitia("from your iron mine at 8:00, 20:00 each day");
}

TEST_F(BarracksStory, TheDeviceTellsWhenMilitiaCanBeCalled) {
    own(server, BuildingType::Iron, 18, 1);
    fetchState();
    constexpr int notice = 1000414;
    int wait = 0;
    // This stands in for the device's own class and has to be there before announce is called.
    // Other notices are let through unnoted.
    java::Class device("org/jor/Qo/Jni");
    device.method("pushNotification", [&](int id, int seconds, std::string, std::string, std::string) {
        if (id == notice) wait = seconds;
    });
    MilitiaCall::announce();
    ASSERT_GT(wait, 2);
    // The two skips enclose the promised moment: two seconds before it nothing can be called, one
    // second after it the militia are ready.
    skip(wait - 2);
    EXPECT_FALSE(state().isCanGetMilitiaMan());
    skip(3);
    EXPECT_TRUE(state().isCanGetMilitiaMan());
}

}  // namespace
