/*
 * Plays the castle as a player would, against a server whose answers the tests choose. A test logs
 * in, changes the game's state or moves the clock, taps rooms and then looks at the goods they
 * show, the buttons that are open, the popups and the number of requests sent. What the server is
 * to hold is set before the log-in; changes to the local state come after it and need some time to
 * pass before the rooms show them. Much of it is about one tap having several meanings: fetching
 * goods, helping allies, opening a gift or opening the room's buttons.
 */
#include "engine/scene/Director.h"
#include "engine/system/KeyValueStore.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/MainLayer.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/models/State.h"
#include "game/store/RechargeACTVCell.h"
#include "game/texts/Dialogs.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/ui/Reading.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

class CastleLayerTest : public RunningGame {
protected:
    static MainLayer& layer() { return *MainLayer::getInstance(); }
    // The castle must have a room of this type, as the pointer is followed unchecked.
    static _CASTLE_ROOM& room(int buildingType) { return *layer().getRoomByType(buildingType); }
    static void tapRoom(int position) {
        // Waits until the view has come to rest, as the room's place on the screen is only right
        // after the move. So every tap also takes up some game time, which counts in tests with a
        // delayed server.
        pass(layer().onMoveToBuildAndPlayByPos(position, false) + 0.1f);
        tap(layer().getRoomScreenPosByTexture(layer().getBuildById(position)));
    }
    /// Militia can be collected at any minute of the day.
    void letMilitiaComeAllDay() { server.player()->dictionary("dataConfig")->dictionary("building_about")->set("k1", "0-1439"); }
    // The button exists only while the buttons of that room are shown, so the room is tapped
    // first.
    static void pressSpeedUp(int buildingType) { tap(layer().getBuildNameById(buildingType, "costCDBtn")); }
};

TEST_F(CastleLayerTest, ShowsWorkInTwoRoomsUntilEachIsDone) {
    logIn();
    auto &wall = room(BuildingType::Wall), &store = room(BuildingType::Storehouse);
    int wallLevel = wall.level, storeLevel = store.level;
    // The wall is already being worked on at the log-in, so the storehouse becomes the second
    // building site.
    EXPECT_TRUE(wall.isUnderConstruction());
    EXPECT_FALSE(store.isWorking());
    EXPECT_EQ(store.worker->getName(), "idle");

    ASSERT_TRUE(city().startUpFunBuild(store.buildingKey, 0, false, 0));
    pass(0.5f);
    EXPECT_TRUE(wall.isUnderConstruction());
    EXPECT_TRUE(store.isUnderConstruction());
    EXPECT_EQ(store.worker->getName(), "busy");
    EXPECT_NE(wall.remainingTime, store.remainingTime);

    // A day outlasts both works, so both end in the same step and each must send its own request.
    Clock::shared().step(24 * 3600);
    pass(3);
    EXPECT_EQ(wall.level, wallLevel + 1);
    EXPECT_EQ(store.level, storeLevel + 1);
    EXPECT_FALSE(wall.isWorking() || store.isWorking());
    EXPECT_EQ(store.worker->getName(), "idle");
    EXPECT_EQ(sent.count("queue.finish"), 2);
}

TEST_F(CastleLayerTest, InvitesToUpgradeOnlyWhatHasANextLevel) {
    logIn();
    auto& store = room(BuildingType::Storehouse);
    // First a level is left to reach, then the storehouse already has the highest one and the
    // invitation must go.
    for (int highest : {store.level + 1, store.level}) {
        state().playerMaxK3 = highest;
        pass(1.1f);
        auto* shown = store.panel->find<Sprite>("dikuang_roomLv")->getFrame();
        EXPECT_EQ(shown == FrameCache::shared().getFrame("dikuang_room_lvUp.png"), store.level < highest);
    }
}

TEST_F(CastleLayerTest, HandsOutWhatAWorkshopHasMadeOnce) {
    logIn();
    auto& workshop = room(BuildingType::Alchemist);
    auto& queue = *queues().findOfType(QueueType::Crafting2);
    auto now = double(gameTime());
    queue.itemId = 200201;
    // The queue is filled by hand with an item that takes ten seconds; its key has to fit the item
    // and the type of queue.
    queue.key = QueueController::getKey(queue.itemId, queue.type);
    queue.startTime = now;
    queue.updateTime = now + 10;
    refuse("equip.q.finish", Text::notEnoughGold);
    pass(0.1f);
    EXPECT_TRUE(workshop.goods && workshop.isWorking());
    tapRoom(workshop.position);
    EXPECT_EQ(sent.count("equip.q.finish"), 0) << "it is still being made";

    // Exactly the ten seconds the item takes, so the next tap is the first that may fetch it.
    Clock::shared().step(10);
    pass(1.1f);
    tapRoom(workshop.position);
    EXPECT_EQ(sent.count("equip.q.finish"), 1);
    EXPECT_TRUE(workshop.goods) << "the server has refused";
    EXPECT_TRUE(layer().isShowingButtons()) << "his work there goes on all the same";
    answerWith("equip.q.finish", "{}");
    // The answer takes a second, so the second tap meets a request still under way and must not
    // send another: the count goes from 1 to 2, not 3.
    server.delay = 1;
    for (int taps = 0; taps < 2; ++taps) {
        pass(0.4f);
        tapRoom(workshop.position);
    }
    EXPECT_EQ(sent.count("equip.q.finish"), 2);
    server.delay = 0;
    pass(1);
    tapRoom(workshop.position);
    EXPECT_EQ(sent.count("equip.q.finish"), 3) << "the answer has emptied no queue";

    // Zero times are how an emptied queue looks. The goods go without a fourth request, because a
    // tap has already fetched them.
    queue.startTime = queue.updateTime = 0;
    pass(0.1f);
    EXPECT_FALSE(workshop.goods);
    EXPECT_EQ(sent.count("equip.q.finish"), 3) << "the player has fetched it";
}

TEST_F(CastleLayerTest, FetchesWhatAnEmptiedQueueHasMade) {
    logIn();
    auto& forge = room(BuildingType::Forge);
    auto& queue = *queues().findOfType(QueueType::Crafting3);
    queue.itemId = 200201;
    // An end at 1 is long past, so the goods are ready at once. Here the queue is emptied without
    // any tap, and the room has to send the one request by itself.
    queue.startTime = queue.updateTime = 1;
    answerWith("equip.q.finish", "{}");
    pass(0.1f);
    EXPECT_TRUE(forge.goods);
    queue.startTime = queue.updateTime = 0;
    pass(0.5f);
    EXPECT_FALSE(forge.goods);
    EXPECT_EQ(sent.count("equip.q.finish"), 1);
}

TEST_F(CastleLayerTest, PutsWhatAWorkshopHasMadeIntoTheBag) {
    logIn();
    auto& alchemist = room(BuildingType::Alchemist);
    auto* queue = queues().findOfType(QueueType::Crafting2);
    // Read before the fetching, which clears the queue. The log-in already brings an item in the
    // making, and 600 seconds see it done.
    int made = queue->itemId;
    auto owned = [made] { return countOf(made); };
    int before = owned();
    Clock::shared().step(600);
    pass(1.1f);
    tapRoom(alchemist.position);
    pass(0.1f);
    EXPECT_EQ(owned(), before + 1);
    EXPECT_FALSE(alchemist.goods);
    EXPECT_TRUE(queue->key.empty());
}

TEST_F(CastleLayerTest, WhatCameWithALostAnswerIsNotMissedInItsRoom) {
    logIn();
    auto& alchemist = room(BuildingType::Alchemist);
    int made = queues().findOfType(QueueType::Crafting2)->itemId, before = countOf(made);
    skip(600);
    // The server acts on the request but its answer is lost; the item must still be counted, and
    // the room must not call its queue idle.
    loseAnswerTo(server, [&] { tapRoom(alchemist.position); });
    EXPECT_EQ(countOf(made), before + 1);
    EXPECT_THAT(textsOn(Director::shared().getRunningScene()), Not(Contains(textFor("queue_idle"))));
}

TEST_F(CastleLayerTest, WhatARoomHasMadeIsFetchedWhileItIsUpgraded) {
    // Two hours of upgrading outlast the 600 seconds of the item, so the goods are ready while the
    // building site is still there.
    ServerCity(server).bestBuilding(BuildingType::Alchemist)->set("time", 7200);
    logIn();
    auto& alchemist = room(BuildingType::Alchemist);
    int made = queues().findOfType(QueueType::Crafting2)->itemId, before = countOf(made);
    ASSERT_TRUE(city().startUpFunBuild(alchemist.buildingKey, 0, false, 0));
    pass(0.5f);
    EXPECT_TRUE(alchemist.isUnderConstruction()) << "though what it makes is done sooner";
    skip(600);
    pass(1.1f);
    ASSERT_TRUE(alchemist.isUnderConstruction());
    tapRoom(alchemist.position);
    pass(1);
    EXPECT_EQ(countOf(made), before + 1);
    hurry(4);  // the reward flies
    // With the goods gone, the same tap opens the room's buttons again.
    tapRoom(alchemist.position);
    EXPECT_TRUE(layer().isShowingButtons());
}

TEST_F(CastleLayerTest, HelpsAlliesByATapOnTheEmbassy) {
    logIn();
    pass(1.1f);
    auto& embassy = room(BuildingType::Embassy);
    ASSERT_TRUE(embassy.goods);
    server.delay = 0.5f;  // the second tap comes before the answer
    tapRoom(embassy.position);
    tapRoom(embassy.position);
    pass(1.1f);
    EXPECT_EQ(sent.count("al.helpall"), 1);
    EXPECT_FALSE(embassy.goods);
    // Nobody is left to help, so this tap falls through to the buttons and sends nothing.
    tapRoom(embassy.position);
    EXPECT_EQ(sent.count("al.helpall"), 1);
    EXPECT_TRUE(layer().isShowingButtons());
}

TEST_F(CastleLayerTest, AMineWhoseMilitiaDoNotComeOpensAllTheSame) {
    // The mine stands at place 18 with level 1, which is enough for militia to be called there.
    own(server, BuildingType::Iron, 18, 1);
    letMilitiaComeAllDay();
    logIn();
    pass(1.1f);
    ASSERT_TRUE(room(BuildingType::Iron).goods);
    // A refused collection must not use up the tap: the request is sent once and the buttons open
    // nevertheless.
    refuse("world.militiaMan.collect", Text::notEnoughGold);
    tapRoom(18);
    pass(0.5f);
    EXPECT_EQ(sent.count("world.militiaMan.collect"), 1);
    EXPECT_TRUE(layer().isShowingButtons());
}

TEST_F(CastleLayerTest, TheEmbassyOpensWhileNobodyCanBeHelped) {
    logIn();
    pass(1.1f);
    ASSERT_TRUE(room(BuildingType::Embassy).goods);
    // As with the militia, the refusal leads on to the room's own buttons.
    refuse("al.helpall", Refusal::NotYet);
    tapRoom(room(BuildingType::Embassy).position);
    pass(0.5f);
    EXPECT_TRUE(layer().isShowingButtons());
}

TEST_F(CastleLayerTest, NobodyCanBeCalledToAMineThatIsJustBeingBuilt) {
    // Level 0 is a mine whose first building is not done. Raising the level to 1 is all that
    // changes before the militia show.
    own(server, BuildingType::Iron, 18, 0);
    letMilitiaComeAllDay();
    logIn();
    pass(1.1f);
    EXPECT_FALSE(room(BuildingType::Iron).goods);
    state().imperialInfo.at(room(BuildingType::Iron).buildingKey).level = 1;
    pass(1.1f);
    EXPECT_TRUE(room(BuildingType::Iron).goods);
}

TEST_F(CastleLayerTest, TheButtonsOfTheRoomBeforeGoWhenTheTavernHasAGift) {
    logIn();
    state().facebookGiftK7 = 1;
    // Not having signed today makes the tavern open a view in place of its buttons, so the wall's
    // buttons have nothing to replace them and must be taken away.
    port().signedToday = 0;
    tapRoom(room(BuildingType::Wall).position);
    ASSERT_TRUE(layer().isShowingButtons());
    tapRoom(room(BuildingType::Tavern).position);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    popups().removeAllPopupView();
    pass(0.5f);
    EXPECT_FALSE(layer().isShowingButtons());
}

TEST_F(CastleLayerTest, WhatTheLordsLevelHasYetToOpenLeavesHimInTheRoom) {
    logIn();
    player().level = 1;
    // Having signed already, the lord gets no gift view from the tavern, and the tap opens its
    // buttons.
    port().signedToday = 1;
    for (int type : {BuildingType::Tavern, BuildingType::Main}) {
        tapRoom(room(type).position);
        pass(0.5f);
        tap(layer().getBuildNameById(type, "spareBtn"));
        EXPECT_FALSE(isAnyViewOpen());
        // A button that leads nowhere yet must not close the others, or the lord would have to tap
        // the room again.
        EXPECT_TRUE(layer().isShowingButtons()) << type;
    }
}

TEST_F(CastleLayerTest, KeepsTheButtonsWhileTheSpeedUpIsNotPaid) {
    logIn();
    auto& wall = room(BuildingType::Wall);
    tapRoom(wall.position);
    pass(0.5f);
    pressSpeedUp(BuildingType::Wall);
    EXPECT_EQ(popups().getCurrViewCount(), 1) << "it costs gold";
    EXPECT_TRUE(layer().isShowingButtons());
    // The offer is closed without paying, so the work goes on and its buttons stay.
    popups().removeAllPopupView();
    pass(0.5f);

    // Pressed without a wait in between, as buttons for work leave by themselves soon after it
    // ends.
    state().allQueuesInfo.clear();
    pressSpeedUp(BuildingType::Wall);
    EXPECT_EQ(popups().getCurrViewCount(), 0) << "there is nothing to speed up any more";
    EXPECT_TRUE(layer().isShowingButtons());
}

TEST_F(CastleLayerTest, TheButtonsForWorkLeaveWhenItHasEnded) {
    logIn();
    tapRoom(room(BuildingType::Research).position);
    pass(1.1f);
    ASSERT_TRUE(layer().isShowingButtons());
    // Three hours outlast the research that runs since the log-in; nobody taps, so the buttons
    // have to notice the end themselves.
    skip(3 * 3600);
    pass(1.1f);
    EXPECT_FALSE(layer().isShowingButtons());
}

TEST_F(CastleLayerTest, GoldThatWasAskedForAnUpgradeDoesNotHastenWhatTheRoomMakes) {
    logIn();
    auto& alchemist = room(BuildingType::Alchemist);
    auto now = double(gameTime());
    // One room, two queues: the upgrade ends after 7200 seconds and the brewing after 9000. While
    // both run, the speed-up is for the upgrade.
    auto &builders = *queues().findOfType(QueueType::Building), &brewing = *queues().findOfType(QueueType::Crafting2);
    brewing.updateTime = now + 9000;
    builders.key = std::to_string(alchemist.buildingKey);
    builders.updateTime = now + 7200;
    city().getFunbuildById(alchemist.buildingKey).state = BuildingState::Upgrading;
    tapRoom(alchemist.position);
    pass(0.5f);
    pressSpeedUp(BuildingType::Alchemist);
    ASSERT_TRUE(front<YesNoDialog>());

    answerWith("queue.finish", "{}");
    // The upgrade ends while the question about its price is open. The brewing goes on, so a yes
    // would now pay for the wrong work; the question has to go.
    queues().moveEnd(builders, now - 1);  // by the help of an ally
    pass(2);
    ASSERT_TRUE(alchemist.isWorking() && !alchemist.isUnderConstruction());
    EXPECT_FALSE(front<YesNoDialog>());
}

TEST_F(CastleLayerTest, OpensFloorsAsTheCastleGrows) {
    logIn(newcomer);
    dismissGreetings();
    constexpr int below = 1, above = 12;
    // A newcomer's castle is open at place 1 but not yet at place 12.
    tapRoom(above);
    EXPECT_FALSE(layer().isShowingButtons());
    tapRoom(below);
    EXPECT_TRUE(layer().isShowingButtons());

    // Marks the news of the upper floors as not yet told to this player.
    KeyValueStore::shared().set("name_100000900showUpCastle3", 0);
    for (int level : {3, 4}) {
        state().imperialInfo[room(BuildingType::Main).buildingKey].level = level;
        pass(1.1f);
        // The comparison counts as 1 at level 3 and 0 at level 4: one popup first, then none.
        EXPECT_EQ(popups().getCurrViewCount(), level == 3) << "the news is told once";
        popups().removeAllPopupView();
        pass(1);
    }
    tapRoom(above);
    EXPECT_TRUE(layer().isShowingButtons());
}

TEST_F(CastleLayerTest, ForgetsWorkThatWasCalledOff) {
    logIn();
    FunBuildInfo site;
    site.type = BuildingType::Iron;
    site.level = 0;
    site.state = BuildingState::ConstructionCancelled;
    // Two cancelled sites, so that taking one out of the map must not pass over the other.
    for (int pos : {18, 19}) {
        site.pos = pos;
        state().imperialInfo[FunBuildController::getBuildKey(site.type, pos)] = site;
    }
    auto& barracks = state().imperialInfo[room(BuildingType::Barracks).buildingKey];
    // An existing building whose upgrade is called off stays and turns idle, while a site of level
    // 0 vanishes altogether.
    barracks.state = BuildingState::Cancelled;
    pass(0.1f);
    EXPECT_EQ(city().getBuildNumByType(BuildingType::Iron), 0);
    EXPECT_EQ(barracks.state, BuildingState::Idle);
}

TEST_F(CastleLayerTest, LetsTwoRoomsChangePlaces) {
    logIn();
    layer().showMoveLayer();
    Node *first = layer().getBuildById(5), *second = layer().getBuildById(6);
    Vec2 home = first->getPosition(), other = second->getPosition();
    tapRoom(5);
    tapRoom(6);
    pass(0.4f);
    // After 0.4 seconds both nodes are between the two places, which needs place 5 to lie left of
    // place 6. In the end each node is back at its own place.
    for (auto* node : {first, second}) {
        EXPECT_GT(node->getPositionX(), home.x);
        EXPECT_LT(node->getPositionX(), other.x);
    }
    pass(1);
    EXPECT_EQ(first->getPosition(), home);
    EXPECT_EQ(second->getPosition(), other);
}

TEST_F(CastleLayerTest, LeavesGoodsWithTheirMakerWhenRoomsChangePlaces) {
    logIn();
    ASSERT_TRUE(room(BuildingType::Alchemist).goods);
    layer().showMoveLayer();
    tapRoom(room(BuildingType::Alchemist).position);
    tapRoom(room(BuildingType::MaterialWorkshop).position);
    // Looked at on the way and again after the change. The rooms are asked for by type each time,
    // so the check follows the building and not the place.
    for (float seconds : {0.4f, 1.f}) {
        pass(seconds);
        EXPECT_TRUE(room(BuildingType::Alchemist).goods);
        EXPECT_FALSE(room(BuildingType::MaterialWorkshop).goods);
    }
}

TEST_F(CastleLayerTest, CargoThatCannotBeShownLeavesItsRoomOpen) {
    landCargo(*this);
    // Changes the landed cargo before the log-in, so the game starts with cargo it cannot show;
    // the tap then has to open the room itself.
    server.player()->dictionary("cargo")->set("rewardInfo", "");
    logIn();
    dismissGreetings();
    tapRoom(room(BuildingType::Stone).position);
    EXPECT_TRUE(layer().isShowingButtons());
}

TEST_F(CastleLayerTest, APlaceWhereSomethingIsBuiltIsNeverFree) {
    logIn();
    constexpr int place = 19;
    auto looksFree = [] { return isNodeVisible(layer().getBuildById(place)->findNode("icon_roomDaijianzao")); };
    ASSERT_TRUE(looksFree());
    ASSERT_TRUE(city().startOpenFunBuild(BuildingType::Hospital, place, 0, 0, false));
    pass(0.1f);
    int site = city().getBuildIdByPos(place);
    // The site must not look free in any step, above all around the moment the building ends. The
    // limit of 100 keeps a building that never ends from hanging the test; the check of the level
    // after the loop then fails.
    for (int step = 0; city().getFunbuildById(site).level < 1 && step < 100; ++step) {
        EXPECT_FALSE(looksFree()) << "step " << step;
        double left = queues().getFinishTimeByKey(std::to_string(site)) - gameTime();
        // Jumps to three seconds before the end, then goes on in small steps: with 60 seconds left
        // it skips 57, with 3 or fewer 0.2 at a time.
        Clock::shared().step(left > 3 ? left - 3 : 0.2);
        pass(0.1f);
    }
    EXPECT_EQ(city().getFunbuildById(site).level, 1);
}

TEST_F(CastleLayerTest, SoldiersWhoAreTrainedWaitAtTheBarracks) {
    logIn();
    dismissGreetings();
    auto& barracks = room(BuildingType::Barracks);
    EXPECT_FALSE(barracks.goods);
    // One second more than the 20 minutes the training takes.
    skip(20 * 60 + 1);
    ASSERT_TRUE(barracks.goods);
    tapRoom(barracks.position);
    settle();
    // The 46 who were trained join the 380 who were free, 426 in all.
    EXPECT_EQ(state().armyList.at("107002").free, 380 + 46);
    EXPECT_FALSE(barracks.goods);
}

TEST_F(CastleLayerTest, SoldiersWhoAreTrainedLeaveTheirCampToItsUpgrade) {
    own(server, BuildingType::InfantryCamp, 18, 1);
    logIn();
    int camp = city().getMaxLvBuildByType(BuildingType::InfantryCamp);
    EXPECT_FALSE(city().startUpFunBuild(camp, 1, true, 0)) << "they are still being trained";
    skip(20 * 60 + 1);
    // Starting the upgrade also fetches the trained soldiers, as nobody taps the camp here, yet
    // they are counted below.
    EXPECT_TRUE(city().startUpFunBuild(camp, 1, true, 0));
    settle();
    EXPECT_EQ(state().armyList.at("107002").free, 380 + 46);
    EXPECT_EQ(city().getFunbuildById(camp).level, 2);
}

TEST_F(CastleLayerTest, TheNewsOfUpperFloorsWaitUntilTheGreetingIsRead) {
    logIn(newcomer);
    dismissGreetings();
    KeyValueStore::shared().set("name_100000900showUpCastle3", 0);
    openPopup(RechargeACTVCell::createMonthCard(RechargeACTVCell::Greeting));
    pass(0.5f);
    state().imperialInfo[room(BuildingType::Main).buildingKey].level = 3;
    pass(2);
    ASSERT_TRUE(front<RechargeACTVCell>());
    popups().goBackPopupView();
    // Another view may come first, so the result is not checked; if one is in front, it is closed
    // below before the news is awaited.
    passUntil([] { return front<PortActView>(); }, 1);
    EXPECT_FALSE(front<YesNoDialog>());
    if (front()) popups().goBackPopupView();
    EXPECT_TRUE(passUntil([] { return front<YesNoDialog>(); }));
}

TEST_F(CastleLayerTest, OnANewPhoneAVeteranIsToldOfNoFloorsThatOpenedLongAgo) {
    logIn();
    dismissGreetings();
    // On a new phone nothing is stored, as if the news had never been told. The castle has not
    // just grown, so three seconds must pass without the dialog.
    KeyValueStore::shared().set(fmt::format("name_{}showUpCastle3", player().uid), 0);
    EXPECT_FALSE(passUntil([] { return front<YesNoDialog>(); }, 3));
}

}  // namespace
