/*
 * Runs work on buildings from the order to its end, with a practice server on the other side. A
 * test gives an order through the city or the queues, waits briefly for the answer, moves the
 * clock past the end of the work and then compares the game's state with the server's records. The
 * game often changes its state before the answer comes, so a check right after an order sees what
 * it expects, and one after a pause sees what was granted. The server has to catch up before the
 * outcome of work that is over can be read from it.
 */
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "game/base/LocalController.h"
#include "game/buildings/BuildingStep.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/BuildQueueCell.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueRent.h"
#include "game/buildings/status/CityFire.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/events/PortActController.h"
#include "game/items/ToolController.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/Dialogs.h"
#include "game/ui/hints/FlyHint.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/WorldController.h"
#include "host/answers/marches/March.h"
#include "host/java/Class.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/world/Places.h"

using namespace BuildingKey;
using engine::Dictionary;
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

// The wall occupies the first of these from the start, so new work goes to the rented one.
constexpr int firstQueue = 1101, rentedQueue = 1102;
constexpr int minuteItem = 200201, hourItem = 200204;

/// A player who has been here a while: his wall is being upgraded by the first of two queues.
struct WorksTest : RunningGame {
    WorksTest() { logIn(); }

    // Gives access to the server's live records, so a value set through it also shapes later
    // answers.
    ServerCity theirs{server};

    FunBuildInfo& building(int key) { return city().getFunbuildById(key); }
    // The two sides know a building by different names: the game by its key, the server by its
    // uuid. The building must exist on both.
    int levelThere(int key) { return theirs.building(building(key).uuid)->integer("level"); }
    /// What the game and the server think the player has.
    void expectSamePurse() {
        // Compare only once the answer has arrived, since the game may pay before the server has
        // booked the price.
        auto* there = theirs.resources();
        EXPECT_EQ(state().resourceInfo.wood, there->integer64("wood"));
        EXPECT_EQ(state().resourceInfo.food, there->integer64("food"));
        EXPECT_EQ(player().gold, theirs.gold());
    }
};

TEST_F(WorksTest, AnUpgradeIsPaidRunsAndEndsOnce) {
    // Read before the order, because the end of the work replaces this price with the one for the
    // next level.
    auto wood = state().resourceInfo.wood, price = building(storehouse).wood;
    int level = building(storehouse).level;
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    EXPECT_EQ(building(storehouse).state, BuildingState::Upgrading);
    EXPECT_FALSE(city().startUpFunBuild(storehouse, 0, false, 0)) << "while it is being upgraded";
    pass(0.1f);
    EXPECT_EQ(state().resourceInfo.wood, wood - price);
    expectSamePurse();
    EXPECT_EQ(queues().getQueueQidByKey(std::to_string(storehouse)), rentedQueue);
    EXPECT_EQ(building(storehouse).level, level);

    // Both sides count in seconds but round on their own, so they may differ by one.
    auto left = building(storehouse).workEndTime - gameTime();
    EXPECT_NEAR(left, double(theirs.secondsLeft(*theirs.queueAt(*theirs.building(building(storehouse).uuid)))), 1);
    // Skipping moves the clock beyond the end, and the pause lets the game report it and receive
    // the answer. That report may be sent only once.
    skip(left + 1);
    pass(3);
    EXPECT_EQ(building(storehouse).level, level + 1);
    EXPECT_EQ(building(storehouse).state, BuildingState::Idle);
    EXPECT_EQ(sent.count("queue.finish"), 1);
    // Lets the server finish what is due by its own clock; until then its record may still show
    // the old level.
    server.catchUp();
    EXPECT_EQ(levelThere(storehouse), level + 1);
    EXPECT_EQ(building(storehouse).wood, theirs.building(building(storehouse).uuid)->integer64("wood")) << "the next price";
}

// The wall holds one queue and the storehouse takes the other, so the sawmill must be turned down
// before anything is paid.
TEST_F(WorksTest, TwoQueuesWorkSideBySide) {
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    pass(0.1f);
    EXPECT_EQ(queues().getQueueNumByType(QueueType::Building), 2);
    auto wood = state().resourceInfo.wood;
    EXPECT_FALSE(city().startUpFunBuild(sawmill, 0, false, 0)) << "all builders are busy";
    EXPECT_EQ(state().resourceInfo.wood, wood);
    EXPECT_EQ(building(sawmill).state, BuildingState::Idle);

    int wall = engine::intOf(queues().findQueue(firstQueue)->key), level = building(wall).level;
    double storehouseEnd = building(storehouse).workEndTime;
    // Three items leave the wall with 22 minutes to go. The storehouse's end must not move,
    // although both are work of the same type.
    ASSERT_TRUE(city().costCD(wall, std::to_string(minuteItem), 0, 3));
    pass(0.1f);
    EXPECT_NEAR(building(wall).workEndTime, double(gameTime()) + 22 * 60, 2);
    EXPECT_EQ(building(storehouse).workEndTime, storehouseEnd) << "only the one that was sped up";
    skip(22 * 60 + 2);
    EXPECT_EQ(building(wall).level, level + 1);
}

// Finds a sprite without width anywhere in the tree, which is one whose picture is not there. Null
// counts as lacking too, so a search that has found no node fails the check instead of passing it.
bool lacksPicture(const engine::Node* node) {
    auto* picture = dynamic_cast<const engine::Sprite*>(node);
    return !node || (picture && picture->getContentSize().width == 0) || std::ranges::any_of(node->getChildren(), lacksPicture);
}

TEST_F(WorksTest, ACancelledUpgradeGivesHalfBack) {
    auto wood = state().resourceInfo.wood, price = building(storehouse).wood;
    int level = building(storehouse).level;
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    pass(0.1f);
    queues().startCancelQueue(rentedQueue);
    pass(0.1f);
    EXPECT_FALSE(lacksPicture(firstOf<FlyHintCell>(engine::Director::shared().getRunningScene())));
    // The full price goes first and half of it returns: with 1,000 wood and a price of 300, 850
    // are left.
    EXPECT_EQ(state().resourceInfo.wood, wood - price + price / 2);
    expectSamePurse();
    EXPECT_EQ(building(storehouse).state, BuildingState::Idle);
    EXPECT_EQ(building(storehouse).level, level);
    EXPECT_TRUE(queues().findQueue(rentedQueue)->key.empty());
    EXPECT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0)) << "it can begin anew";
}

TEST_F(WorksTest, GoldEndsWorkAtOnce) {
    pass(1);
    ASSERT_GT(state().freeSpdT, city().settings.freeSpeedUpSeconds) << "a VIP has more minutes for free";
    // An hour is set on both sides, since each works out its price from its own record. It has to
    // be longer than the time the player may skip for free, or there would be no gold to pay.
    theirs.building(building(storehouse).uuid)->set("time", building(storehouse).time = 3600);
    int price = BuildingStep(building(storehouse)).instantGold;
    int level = building(storehouse).level;
    auto gold = player().gold;
    ASSERT_TRUE(city().startUpFunBuild(storehouse, price, true, 0));
    pass(0.2f);
    // Whether or not the work has been completed by now, this call must leave the level exactly
    // one higher.
    city().completeUpOrCreate(storehouse, false);
    EXPECT_EQ(building(storehouse).level, level + 1);
    EXPECT_EQ(levelThere(storehouse), level + 1);
    EXPECT_GT(price, 0);
    EXPECT_EQ(player().gold, gold - price);
    expectSamePurse();

    int wall = engine::intOf(queues().findQueue(firstQueue)->key), wallLevel = building(wall).level;
    // An empty item means that gold pays for the speed-up.
    ASSERT_TRUE(city().costCD(wall, "", 1000, 0));
    pass(2);
    EXPECT_EQ(building(wall).level, wallLevel + 1);
    // Four ways to ask for the wall's defence have to agree once the wall has grown, the server's
    // among them.
    EXPECT_THAT((std::array{CityFire::defence(), CityFire::defenceOfWall(), CityFire::fullDefence(), mostDefence(server)}),
                testing::Each(2200));
    // Two works have ended, but what was bought to be done at once needs no report.
    EXPECT_EQ(sent.count("queue.finish"), 1);
    expectSamePurse();
}

TEST_F(WorksTest, TheDeviceKnowsOfTheHelpThatCameWhileThePlayerWasAway) {
    // Takes the place of the device and remembers the latest plan for each notice. A notice that
    // was never planned reads as 0 and fails the comparison below.
    std::map<int, int> planned;  // seconds by notice
    java::Class device("org/jor/Qo/Jni");
    device.method("pushNotification", [&](int id, int seconds, std::string, std::string, std::string) { planned[id] = seconds; });
    device.method("cancelNotification", [&](int id) { planned.erase(id); });
    // Help shortens the work by ten minutes on the server alone. The game learns of it at the next
    // log-in and has to plan its notice anew, or it would come ten minutes late.
    auto& work = *theirs.queue(state().allQueuesInfo.at(firstQueue).uuid);
    work.set("updateTime", work.integer64("updateTime") - 10 * ServerTime::minute);
    restartApp(*this, 60);
    logIn();
    EXPECT_NEAR(planned[firstQueue], theirs.secondsLeft(work), 1);
}

TEST_F(WorksTest, TheDeviceKeepsQuietOfWhatThePlayerIsAboutToSee) {
    std::set<int> cancelled;
    java::Class device("org/jor/Qo/Jni");
    device.method("cancelNotification", [&](int id) { cancelled.insert(id); });
    // The cargo is due in one second, so its notice is still ahead. It has to be cancelled all the
    // same, since the player is in the game to see it.
    port().cargoTime = unixTime() + 1;  // a slow frame has swallowed the second before
    queues().cancelLateNotices();
    EXPECT_THAT(cancelled, testing::Contains(PortActController::noticeId));
}

TEST_F(WorksTest, AnArmyThatGathersKeepsItsQueueThroughTheLogIn) {
    // Looking by type and looking by march must lead to the same queue, or the army would have
    // lost its own.
    EXPECT_EQ(queues().getQidByType(QueueType::Gathering), queues().getMarchQueueQid("march_1"));
    // Both ends are in milliseconds, so they may lie up to one second apart.
    EXPECT_NEAR(world().findMarch("march_1")->getDigEndTime(), (*March::find(server, "march_1"))->number("due"), 1000)
        << "else it would gather on with no time left";
}

TEST_F(WorksTest, ARefusalChangesNothing) {
    for (auto* command : {"build.upgrade", "queue.ccd", "queue.rent"}) refuse(command, Text::notEnoughGold);
    auto wood = state().resourceInfo.wood, gold = player().gold;
    // True only means that the order was sent; the refusal comes with the answer. Whatever the
    // game changed in between has to be taken back.
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    pass(0.3f);
    EXPECT_EQ(state().resourceInfo.wood, wood);
    EXPECT_EQ(building(storehouse).state, BuildingState::Idle);
    EXPECT_EQ(building(storehouse).pendingUpdate, 0);

    // A copy, because the speed-up changes the queue itself and the old key and end are needed for
    // the comparison.
    auto work = *queues().findQueue(firstQueue);
    int wall = engine::intOf(work.key), level = building(wall).level;
    auto defence = state().cityDefValue;
    auto& item = toolOf(hourItem);
    int items = item.getCNT();
    ASSERT_TRUE(city().costCD(wall, std::to_string(hourItem), 0, 1));
    // The item ends the work at once in the game. The refusal then has to restore the level, the
    // state, the defence, the queue and the item that was used.
    EXPECT_EQ(building(wall).level, level + 1) << "the player need not wait for the answer";
    pass(0.1f);
    EXPECT_EQ(building(wall).level, level);
    EXPECT_EQ(building(wall).state, BuildingState::Upgrading);
    EXPECT_EQ(state().cityDefValue, defence);
    EXPECT_EQ(queues().findQueue(firstQueue)->key, work.key);
    EXPECT_EQ(queues().findQueue(firstQueue)->updateTime, work.updateTime);
    EXPECT_EQ(item.getCNT(), items);

    double rentEnd = queues().findQueue(rentedQueue)->endTime;
    queues().rentQueue(rentedQueue, 3600, true);
    pass(0.1f);
    EXPECT_EQ(queues().findQueue(rentedQueue)->endTime, rentEnd);
    EXPECT_EQ(player().gold, gold);
    // Work whose speed-up was refused has not ended, so nothing may be reported as finished.
    EXPECT_EQ(sent.count("queue.finish"), 0);
}

TEST_F(WorksTest, OnlyWhatThereMayBeSeveralOfCanBeDemolished) {
    constexpr int barnPos = 203;
    // There is only one storehouse, so the order is turned down before it reaches the server.
    EXPECT_FALSE(city().startDestroyBuild(storehouse));
    ASSERT_TRUE(city().startDestroyBuild(villageBarn));
    pass(0.1f);
    EXPECT_EQ(building(villageBarn).state, BuildingState::Demolishing);
    // The barn stands on the server until the demolition is over, and goes only when the server
    // has caught up.
    EXPECT_TRUE(theirs.hasBuildingAt(barnPos));
    skip(double(building(villageBarn).destroyTime) + 1);
    pass(1);
    EXPECT_FALSE(state().imperialInfo.contains(villageBarn));
    server.catchUp();
    EXPECT_FALSE(theirs.hasBuildingAt(barnPos));
}

TEST_F(WorksTest, ABuildingWhoseDemolitionIsNotHastenedStandsUntilItsTime) {
    refuse("queue.ccd", Text::notEnoughGold);
    ASSERT_TRUE(city().startDestroyBuild(villageBarn));
    pass(0.1f);
    // Accepted when it is given and refused by the answer. The barn may not vanish in the
    // meantime, as the game could not bring it back as it was.
    ASSERT_TRUE(city().costCD(villageBarn, "", 1, 0));
    pass(0.3f);
    ASSERT_TRUE(state().imperialInfo.contains(villageBarn));
    EXPECT_EQ(building(villageBarn).state, BuildingState::Demolishing);
    // The refusal leaves the demolition running, so the barn goes at its regular time.
    skip(double(building(villageBarn).destroyTime) + 1);
    pass(1);
    EXPECT_FALSE(state().imperialInfo.contains(villageBarn));
}

TEST_F(WorksTest, WorkEndsAlsoWhileThePlayerLooksAtTheMap) {
    // Leaves the castle, so the work has to end without the castle's view to drive it.
    scenes().gotoScene(SceneController::World);
    pass(3);
    ASSERT_TRUE(city().startDestroyBuild(villageBarn));
    pass(0.1f);
    skip(double(building(villageBarn).destroyTime) + 1);
    pass(0.5f);
    EXPECT_FALSE(state().imperialInfo.contains(villageBarn));
    // A demolished building must not be announced as ready.
    EXPECT_THAT(textsOn(scenes().getRootScene()), testing::Not(testing::Contains(testing::HasSubstr("is ready"))));
    EXPECT_EQ(sent.count("queue.finish"), 1);

    // An hour on both sides, so that the work cannot simply run out during the short wait: only
    // the gold can have ended it.
    theirs.building(building(storehouse).uuid)->set("time", building(storehouse).time = 3600);
    int level = building(storehouse).level;
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 100, true, 0));
    pass(0.5f);
    EXPECT_EQ(building(storehouse).level, level + 1) << "paid for";
}

TEST_F(WorksTest, AServerWhoseClockIsASecondBehindIsNotAskedTooEarly) {
    int asked = 0, tooEarly = 0;
    // Counts the requests and, among them, those that come while the server still sees time left.
    server.on("queue.finish", [&](const Dictionary& request, Reply&) {
        ++asked;
        tooEarly += theirs.secondsLeft(*theirs.queue(request.text("uuid"))) > 0;
    });
    // An earlier sync makes the game believe that one more second has passed, which puts it a
    // second ahead of the server. Asking right at its own end would therefore be too early.
    state().localTimeAtSync -= 1;
    // Stops two seconds short, so that the end is reached in ordinary steps and not in one leap.
    skip(building(wall).workEndTime - gameTime() - 2);
    pass(5);
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(tooEarly, 0);
}

TEST_F(WorksTest, WorkEndsThoughItsQueueIsTakenAtOnce) {
    int level = building(wall).level;
    double end = building(wall).workEndTime;
    skip(end - gameTime() - 3);
    // Stops in the very second in which the wall's time is up but before its end has been dealt
    // with. The queue already counts as free, so the storehouse takes it, and the wall must still
    // get its level.
    ASSERT_TRUE(passUntil([&] { return double(gameTime()) == end; }));
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    pass(3);
    EXPECT_EQ(queues().getQueueQidByKey(std::to_string(storehouse)), firstQueue);
    EXPECT_EQ(building(wall).level, level + 1);
    EXPECT_EQ(building(wall).state, BuildingState::Idle);
}

TEST_F(WorksTest, AVillageWithAnArtifactIsIdleAfterARefusal) {
    auto& there = *theirs.building(building(village).uuid);
    // The artifact began an hour ago and lasts another hour. After the refusal these times must
    // not be mistaken for work on the village itself.
    there.set("goodsId", 200671);
    there.set("updateTime", ServerTime::now() - ServerTime::hour);
    there.set("effectTime", ServerTime::now() + ServerTime::hour);
    refuse("build.upgrade", Text::notEnoughGold);
    ASSERT_TRUE(city().startUpFunBuild(village, 1, false, 0));
    pass(0.5f);
    EXPECT_EQ(building(village).pendingUpdate, 0);
    EXPECT_EQ(building(village).state, BuildingState::Idle);
}

TEST_F(WorksTest, AVillageIsFoundedWithAllItsParts) {
    constexpr int pos = 21, site = 772900;
    // The key follows from type and position, so it is known before the village exists.
    int secondVillage = city().getBuildKey(BuildingType::Village, pos);
    // The order goes out, but the answer turns it down. No trace of the village may remain.
    ASSERT_TRUE(city().startOpenFunBuild(BuildingType::Village, pos, 0, site, false));
    pass(0.3f);
    EXPECT_FALSE(state().imperialInfo.contains(secondVillage)) << "the castle is too small";

    // The castle is raised on both sides, so that the game and the server judge by the same level.
    building(castle).level = 12;
    theirs.bestBuilding(BuildingType::Main)->set("level", 12);
    ASSERT_TRUE(city().startOpenFunBuild(BuildingType::Village, pos, 0, site, false));
    pass(3);
    server.catchUp();
    EXPECT_EQ(building(secondVillage).level, 1);
    EXPECT_EQ(levelThere(secondVillage), 1);
    // Compares addresses: looking by place and looking by key must find the same object, not two
    // copies.
    ASSERT_EQ(city().getVillageByWorldPoint(site), &building(secondVillage));
    // The barn was not ordered; it comes with the village.
    EXPECT_EQ(city().getVillageBuild(site, BuildingType::VillageBarn)->level, 1);
    EXPECT_TRUE(city().startUpFunBuild(secondVillage, 0, false, 0)) << "it has builders of its own";
    pass(0.1f);
    expectSamePurse();
}

TEST_F(WorksTest, APartOfAVillageHasItsPictureWhileNoVillageIsOpen) {
    auto* barn = city().getVillageBuild(Tiles::ownVillage, BuildingType::VillageBarn);
    // A missing barn stops the condition before it is used to work out a key.
    ASSERT_TRUE(barn && city().startUpFunBuild(city().getBuildKey(barn->type, barn->pos), 0, false, 0));
    pass(1);
    EXPECT_FALSE(lacksPicture(BuildQueueCell::create(BuildQueueCell::villageQueue)));
    queues().startCancelQueue(BuildQueueCell::villageQueue);
    pass(0.1f);
    EXPECT_FALSE(lacksPicture(firstOf<FlyHintCell>(engine::Director::shared().getRunningScene())));
}

TEST_F(WorksTest, RentCountsWholeUnits) {
    auto gold = player().gold;
    double end = queues().findQueue(rentedQueue)->endTime;
    // One second more than a unit costs two units. They are added to the former end and not to the
    // present time, so rent that is left is not lost.
    queues().rentQueue(rentedQueue, city().settings.rentSeconds + 1, true);
    pass(0.1f);
    EXPECT_EQ(player().gold, gold - 2 * city().settings.rentGold);
    EXPECT_EQ(queues().findQueue(rentedQueue)->endTime, end + 2 * city().settings.rentSeconds);
    expectSamePurse();
}

TEST_F(WorksTest, NothingIsOrderedWhileTheRentOfItsBuildersIsUnderWay) {
    CCSafeObject<RoomBuild> screen = RoomBuild::create(building(storehouse).pos);
    openFullView(screen);
    pass(0.5f);
    // The answer takes two seconds. The first tap comes after one and must send nothing; the
    // second comes after three and goes through.
    server.delay = 2;
    queues().rentQueue(rentedQueue, 3600, true);
    pass(1);
    tap(screen->getGuideNode("build"));
    EXPECT_EQ(sent.count("build.upgrade"), 0);
    pass(2);
    tap(screen->getGuideNode("build"));
    EXPECT_EQ(sent.count("build.upgrade"), 1);
}

TEST_F(WorksTest, WhatIsBuiltAtOnceNeedsNoBuilderWhileItsAnswerIsUnderWay) {
    constexpr int freeRoom = 18, nextRoom = 19;
    auto buildAtOnce = [](int room, int gold) {
        ASSERT_TRUE(city().startOpenFunBuild(BuildingType::MaterialWorkshop, room, gold, 0, true));
        pass(1);
    };
    // The answer takes three seconds and the checks come one and two seconds after the first
    // order, so both orders are still unanswered.
    server.delay = 3;
    // Paid for to be done at once, so it leaves the second builder free. The same order without
    // gold takes that builder, although it also asks to be done at once.
    buildAtOnce(freeRoom, 100);
    EXPECT_TRUE(queues().findFreeBuilder(building(sawmill).pos, 1));
    EXPECT_TRUE(BuildingStep(building(sawmill)).canStart);
    buildAtOnce(nextRoom, 0);
    EXPECT_FALSE(queues().findFreeBuilder(building(sawmill).pos, 1)) << "what is free begins like other work";
}

TEST_F(WorksTest, ABusyBuilderIsNamedBeforeTheServerHasNamedHimAndHastenedOnlyThen) {
    // Leaves the player one builder, and the storehouse takes him. The sawmill's room then has to
    // tell what keeps him busy.
    queues().removeQueue(firstQueue);
    building(wall).state = BuildingState::Idle;
    building(storehouse).time = 3600;
    server.delay = 3;
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    openFullView(RoomBuild::create(building(sawmill).pos));
    auto namesWork = Contains(HasSubstr(textFor(Text::improvingBuilding, textFor(building(storehouse).name))));
    // Before the answer the work can be named but not hastened, since there is no queue from the
    // server yet to speed up. By the second check the answer has been there for a while.
    pass(1.5f);
    EXPECT_THAT(textsOn(front()), AllOf(namesWork, Not(Contains("Speed up"))));
    pass(4);
    EXPECT_THAT(textsOn(front()), AllOf(namesWork, Contains("Speed up")));
}

TEST_F(WorksTest, WorkNeedsItsGoldAndItsCastle) {
    player().gold = 0;
    EXPECT_FALSE(city().startUpFunBuild(storehouse, 500, false, 0)) << "without the gold for what is missing";
    // No gold is offered this time, so the empty purse cannot be the reason for the refusal; only
    // the castle can.
    building(hospital).building = "400000;30";
    EXPECT_FALSE(city().startUpFunBuild(hospital, 0, false, 0)) << "without a great castle";
    EXPECT_EQ(building(hospital).state, BuildingState::Idle);
}

TEST(QueueRentTest, AQueueIsRentedUntilTheWorkIsOver) {
    // A unit that has been begun counts in full: with units of 48 hours, 30 and 48 hours take one
    // and 50 take two.
    for (auto [hours, units] : {std::pair{30, 1}, {48, 1}, {50, 2}}) EXPECT_EQ(rentsFor(hours * 3600, 2 * 86400), units);
    EXPECT_EQ(rentsFor(7000, 3600), 2);
    // A unit of no length gives no rents instead of a division by zero.
    EXPECT_EQ(rentsFor(7000, 0), 0);
}

}  // namespace
