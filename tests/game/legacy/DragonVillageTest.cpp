/*
 * Plays the dragon village against the test server and compares the client's data, the server's
 * records and the nodes on the screen. The fixture settles a small village, fetches it to the
 * client and enters the Dragon scene before each test. Many tests then start work through
 * dragonBuildings() and let time pass with hurry or skip, so the length of a wait is part of the
 * test. Delayed or replaced replies reach the states between a request and its answer.
 */
#include "game/base/LocalController.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/MaterialWorkshop.h"
#include "game/legacy/dragons/DragonBuildBtnsView.h"
#include "game/legacy/dragons/DragonGround.h"
#include "game/legacy/dragons/DragonVillage.h"
#include "game/legacy/DragonScene.h"
#include "game/models/State.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/castle/Requirements.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Story.h"
#include "tests/game/legacy/DragonVillager.h"
#include "tests/game/ui/Finding.h"

using namespace engine;

namespace {

constexpr int lair = 453000005;

class DragonVillageStory : public Story {
protected:
    // The village is written into the server's records after Story's constructor has run, so
    // fetchState must bring it to the client before the scene is entered.
    DragonVillageStory() : Story(rowena, SceneController::City) {
        settleDragons(*this);
        fetchState();
        scenes().gotoScene(SceneController::Dragon, false, true, -1, 0);
        hurry(2);
        dismissGreetings();
    }

    static DragonVillage& village() { return DragonScene::instance()->village(); }
    static const FunBuildInfo& building(int key) { return dragonGround().building(key); }
    // Looks the building up by its place alone, the last three digits of the key: 453000005 is
    // type 453000 at place 5. Returns -1 when there is no record, which is how a test sees that a
    // building is gone.
    int levelOnServer(int key) {
        auto* known = findRecord(*server.player()->array("dragonBuilding"), "pos", key % 1000);
        return known ? known->integer("level") : -1;
    }
    static void tapPlace(int place) {
        auto* scene = DragonScene::instance();
        // Moves the camera to the place first, because the point to tap is worked out from where
        // the camera then stands.
        scene->onMoveToPos(village().at(place)->centre(), MapCamera::Centre, 0, 1, true);
        tap(scene->onGetSceenPt(village().at(place)->centre()));
        hurry(1.5f);
    }
};

TEST_F(DragonVillageStory, ALairIsBuiltAndTornDownAgain) {
    tapPlace(5);
    tapAndWait("Build");
    tapAndWait("Build");
    ASSERT_EQ(building(lair).state, BuildingState::Constructing);
    skip(1000);
    EXPECT_EQ(building(lair).level, 1);
    EXPECT_EQ(levelOnServer(lair), 1);
    ASSERT_TRUE(village().find(lair));

    tapPlace(5);
    tapPicture("build_details_icon.png");
    hurry(1);
    tapAndWait("Tear down");
    tapAndWait("Confirm");
    skip(1000);
    EXPECT_TRUE(village().at(5)->isTile());
    EXPECT_EQ(levelOnServer(lair), -1);
}

TEST_F(DragonVillageStory, FoodIsMadeOnTheFarmAndTheVillageIsLeftWithoutATrace) {
    tapPlace(17);
    tapPicture("alliances_trade.png");
    hurry(1);
    Size window = Director::shared().getWinSize();
    Vec2 ring{window.width / 2, window.height / 2 - 40};
    touch(ring + Vec2{-58, 286}, ring + Vec2{0, 106});
    pass(0.5f);
    ASSERT_TRUE(MaterialWorkshop::runningQueue());
    // One second more than is left carries the clock past the end of the queue.
    skip(MaterialWorkshop::secondsLeft(*MaterialWorkshop::runningQueue()) + 1);
    hurry(1);
    EXPECT_FALSE(MaterialWorkshop::runningQueue());

    popups().removeAllPopupView();
    hurry(1);
    dismissGreetings();
    village().playWatchGlow();
    village().flyOutPut(dragonFarm, MapEffects::Coin, 3);
    village().find(dragonFarm)->showForgeFire();
    pass(0.2f);
    // A weak pointer does not keep the scene alive. If it is empty after leaving, the scene was
    // destroyed, so none of the effects started above still holds it.
    Weak<Node> scene = DragonScene::instance();
    press(Key::Back);
    hurry(4);
    EXPECT_FALSE(scene);
    EXPECT_FALSE(DragonScene::instance());
}

TEST_F(DragonVillageStory, WorkThatIsRefusedOrCalledOffLeavesAllAsItWas) {
    auto& dragons = dragonBuildings();
    ASSERT_TRUE(dragons.startUpFunBuild(dragonNest, 0, GoldMode::None));
    hurry(1.2f);
    auto* work = queues().findWorkOn(dragonNest);
    ASSERT_TRUE(work);
    queues().startCancelQueue(work->qid);
    hurry(1.2f);
    EXPECT_EQ(building(dragonNest).state, BuildingState::Idle);

    // Noted after the cancelled upgrade, so the comparison at the end covers the two refused
    // orders alone.
    auto wood = state().resourceInfo.wood;
    for (auto* command : {"d.build.create", "d.build.upgrade"}) refuse(command, Text::allWorkersAreBusy);
    // Starting returns true before the refusal arrives; after the wait neither the lair nor its
    // cost may remain.
    ASSERT_TRUE(dragons.startOpenFunBuild(lair / 1000, 5, 0, GoldMode::None));
    hurry(1.2f);
    ASSERT_TRUE(dragons.startUpFunBuild(dragonFarm, 0, GoldMode::None));
    hurry(1.2f);
    EXPECT_FALSE(dragonGround().find(lair));
    EXPECT_EQ(building(dragonFarm).state, BuildingState::Idle);
    EXPECT_EQ(building(dragonFarm).level, 2);
    EXPECT_EQ(state().resourceInfo.wood, wood);
}

TEST_F(DragonVillageStory, ALevelIsReachedAlsoWhenTheServerAgreesOnlyAfterItsTime) {
    auto& nest = dragonBuildings().getFunbuildById(dragonNest);
    // One chained assignment cuts the work time to 2 on both the client and the server. With a
    // delay of 4 the nest's time is up before the server agrees, and the level must still go from
    // 1 to 2.
    findRecord(*server.player()->array("dragonBuilding"), "pos", 0)->set("time", nest.time = 2);
    server.delay = 4;
    ASSERT_TRUE(dragonBuildings().startUpFunBuild(dragonNest, 0, GoldMode::None));
    hurry(12);
    EXPECT_EQ(levelOnServer(dragonNest), 2);
    EXPECT_EQ(nest.level, 2);
    EXPECT_EQ(nest.pendingUpdate, 0);
}

TEST_F(DragonVillageStory, ABuildingWhoseDemolitionIsNotHastenedIsShownAgain) {
    auto& dragons = dragonBuildings();
    ASSERT_TRUE(dragons.startDestroyBuild(dragonFarm));
    hurry(1.2f);
    refuse("queue.ccd", Text::allWorkersAreBusy);
    // The refusal takes 2 seconds: at 1.5 the farm is already hidden, and at 3.5 it must stand
    // there again, still being demolished.
    server.delay = 2;
    ASSERT_TRUE(dragons.costCD(dragonFarm, "", 1));
    hurry(1.5f);
    ASSERT_FALSE(village().find(dragonFarm));
    hurry(2);
    EXPECT_EQ(building(dragonFarm).state, BuildingState::Demolishing);
    EXPECT_TRUE(village().find(dragonFarm));
}

TEST_F(DragonVillageStory, ADemolitionEndsAlsoWhenTheServerTellsOnlyOfItsQueue) {
    // The reply describes a queue that ends 5000 milliseconds ahead, and no building. After 3
    // seconds the farm is still there, after 8 it must be gone. The doubled braces are fmt's way
    // to write single ones.
    answerWith("build.destroy",
               fmt::format(R"({{"type": 13, "qid": 1, "uuid": "queue_dragons", "updateTime": {}}})", ServerTime::now() + 5000));
    ASSERT_TRUE(dragonBuildings().startDestroyBuild(dragonFarm));
    hurry(3);
    ASSERT_TRUE(dragonGround().find(dragonFarm));
    hurry(5);
    EXPECT_FALSE(dragonGround().find(dragonFarm));
}

TEST_F(DragonVillageStory, WorkThatWasCalledOffElsewhereDoesNotCountAsAgreedTo) {
    ASSERT_TRUE(dragonBuildings().startUpFunBuild(dragonNest, 0, GoldMode::None));
    hurry(1.2f);
    auto* queue = ServerCity(server).queue("queue_dragons");
    queue->set("itemObj", Dictionary::create());
    queue->set("updateTime", 0);
    fetchState();
    server.delay = 3;
    ASSERT_TRUE(dragonBuildings().startUpFunBuild(dragonNest, 0, GoldMode::None));
    // The reply to the second order is still 3 seconds away, so hastening must fail; the server's
    // agreement to the first order must not count for this one.
    EXPECT_FALSE(dragonBuildings().costCD(dragonNest, "", 1));
}

TEST_F(DragonVillageStory, BuildersOfTheCityAreNotRentedForTheDragons) {
    constexpr int secondBuilder = 1102;
    auto* builder = queues().findQueue(secondBuilder);
    // Leaves the second city builder without work and with its end time just past. The nest's
    // upgrade then occupies the dragons' own queue, so the order for a lair must find nobody.
    builder->key.clear();
    builder->endTime = gameTime() - 1;
    ASSERT_TRUE(dragonBuildings().startUpFunBuild(dragonNest, 0, GoldMode::None));
    tapPlace(5);
    tapAndWait("Build");
    tapText("Build");
    pass(0.3f);
    EXPECT_THAT(screen(), testing::Contains(textFor(Text::allBuildersAreBusy)));
}

TEST_F(DragonVillageStory, AFingerThatComesDownInThePauseAfterATapTouchesNothing) {
    constexpr Vec2 besideTheHatchery{320, 820};
    tapPlace(1);
    ASSERT_TRUE(firstOf<DragonBuildBtnsView>(&village()));
    tap(DragonScene::instance()->onGetSceenPt(village().at(1)->centre()));
    // The finger goes down with no wait after the tap and lifts a second later. The buttons must
    // be gone at the end, so this touch may not have opened them again.
    EventDispatcher::shared().touchDown(0, besideTheHatchery);
    hurry(1);
    EventDispatcher::shared().touchUp(0, besideTheHatchery);
    hurry(1.5f);
    EXPECT_FALSE(firstOf<DragonBuildBtnsView>(&village()));
}

TEST_F(DragonVillageStory, WorkIsSpedUpWithAllTheItemsThatThePlayerHasChosen) {
    constexpr int minuteItem = 200201, fiveMinutesItem = 200202;
    player().vipEndTime = 0;  // else the last minutes are free
    toolOf(fiveMinutesItem).setCNT(0);
    ASSERT_TRUE(dragonBuildings().startUpFunBuild(dragonNest, 0, GoldMode::None));
    hurry(1.2f);
    auto* work = queues().findWorkOn(dragonNest);
    ASSERT_TRUE(work);
    int held = countOf(minuteItem);
    double end = work->updateTime;
    PropSpeedupView::show(SpeedUp::Building, dragonNest, work->qid);
    hurry(0.3f);
    tapAndWait("Use");
    int used = held - countOf(minuteItem);
    // Seven items of one minute each take 7 * 60 = 420 seconds off the end of the queue, and the
    // building's own end time must follow.
    EXPECT_EQ(used, 7);
    EXPECT_EQ(work->updateTime, end - 60 * used);
    EXPECT_EQ(building(dragonNest).workEndTime, work->updateTime);
}

TEST_F(DragonVillageStory, TheNestLimitsAllLairsTogetherUntilItGrows) {
    auto& dragons = dragonBuildings();
    for (auto [type, place] : {std::pair{453000, 5}, {454000, 6}})
        ASSERT_TRUE(dragons.startOpenFunBuild(type, place, 0, GoldMode::All));
    hurry(1.2f);
    EXPECT_EQ(dragons.orderBuild("459000;453000;452000"), "452000;453000;459000");
    // The search starts at the wanted place and goes upwards. Settled buildings hold 0 and 1, so 0
    // gives 2; 3 is free itself; the farm holds 17, so the answer is 18; from 59 on nothing is
    // found, which gives -1.
    for (auto [wanted, free] : {std::pair{0, 2}, {3, 3}, {17, 18}, {59, -1}}) EXPECT_EQ(village().findCanBuildTile(wanted), free);
    // Asks the server's own check whether the requirements in the hatchery's "building" text are
    // met, once before the nest grows and once after.
    auto hatcheryMayGrow = [this] {
        return ServerCity(server).hasBuildings(ServerCity(server).bestBuilding(DragonBuilding::Hatchery)->text("building"));
    };
    EXPECT_FALSE(hatcheryMayGrow());

    ASSERT_TRUE(dragons.startUpFunBuild(dragonNest, 0, GoldMode::None));
    hurry(1.2f);
    ASSERT_TRUE(dragons.costCD(dragonNest, "", 100));
    hurry(1.2f);
    EXPECT_EQ(levelOnServer(dragonNest), 2);
    EXPECT_FALSE(dragons.bReachLimit(453000));
    EXPECT_TRUE(hatcheryMayGrow());
}

TEST_F(DragonVillageStory, AttentionZoomsInOnWorkElseOnWhatLagsBehindTheNest) {
    auto* scene = DragonScene::instance();
    auto expectAttentionOn = [&](int key) {
        scene->showAttention();
        pass(2.5f);
        // The scene must be zoomed in and the building centred from left to right, within 10; its
        // height is not checked.
        EXPECT_GT(scene->onGetTouchLayerScale(), 1.35f);
        EXPECT_NEAR(scene->onGetSceenPt(village().find(key)->centre()).x, Director::shared().getWinSize().width / 2, 10);
    };
    ASSERT_TRUE(dragonBuildings().startUpFunBuild(dragonNest, 0, GoldMode::None));
    expectAttentionOn(dragonNest);
    // The skip lets the nest reach level 2, so the building at place 1, still at level 1, now lags
    // behind it and draws the attention.
    skip(10000);
    expectAttentionOn(451000001);
}

}  // namespace
