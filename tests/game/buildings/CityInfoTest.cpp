/*
 * Plays through the rules and views of the city's buildings against a server that runs along with
 * the test: fire and wall, moves, upgrades, bonuses, cargo, chests and the workshop. The CityRules
 * tests log in without a scene and ask the rules directly, while the CityInfoStory tests open
 * views, tap on them and compare what the screen shows and which commands were sent. Both write
 * straight into the state of the running game, so a value has to be set before the view or rule
 * that reads it. Where the server must know a fact too, the test changes the server's record as
 * well.
 */
#include "engine/system/KeyValueStore.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/EmbassyRoom.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/FunBuildView.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/status/CityFire.h"
#include "game/buildings/status/ItemStatusView.h"
#include "game/buildings/status/NewCityDefense.h"
#include "game/buildings/upgrade/BuildMoreInfoView.h"
#include "game/castle/MainLayer.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/common/Bonuses.h"
#include "game/common/prices/Prices.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/events/TimeRwdShowView.h"
#include "game/events/views/TimeExchangeView.h"
#include "game/items/bag/UseItemStatusView.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Dialogs.h"
#include "game/troops/ArmyController.h"
#include "game/ui/popups/ViewOpening.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/screens/Screens.h"

#include <gmock/gmock.h>

using namespace engine;
using BuildingKey::castle, BuildingKey::sawmill;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

class CityInfoStory : public Story {
protected:
    /// Changes what the server knows, and lets the game fetch it.
    void begin(void (*change)(PlayedGame&)) {
        // The change comes before the fetch, or the game would get the old records. A plain
        // function pointer takes only lambdas without captures, so a change reaches all it needs
        // through the game it is given.
        change(*this);
        fetchState();
    }
};

using CityRules = RunningGame;

// The defence is known for the moment of cityDefReadTime, and the loss since then counts only
// while the fire burned. With grid type 2 an hour costs 60: one hour leaves 940, and five hours
// with a fire of two leave 1000 - 2 × 60 = 880. Grid type 0 loses twice as much.
TEST_F(CityRules, AFireBurnsDefenceUntilItEndsAndNeverBelowNothing) {
    logInWithoutScene();
    constexpr double hour = 3'600'000;
    const struct {
        double hoursSinceSync, hoursOfFire;
        int gridType, left;
    } cases[] = {{1, 2, 2, 940}, {1, 2, 0, 880}, {5, 2, 2, 880}, {1, -1, 2, 1000}, {20, 30, 2, 0}};
    // A fire of -1 hours ended before the reading and takes nothing. In the last case 20 hours
    // would cost 1200, more than the 1000 there are, so the result has to stop at 0.
    for (auto [sinceSync, fire, gridType, left] : cases) {
        state().cityDefValue = 1000;
        state().gridType = gridType;
        state().cityDefReadTime = mapTime() - sinceSync * hour;
        state().cityDefFireTime = state().cityDefReadTime + fire * hour;
        EXPECT_EQ(CityFire::defence(), left) << sinceSync << " " << fire;
        // The end lies fire - sinceSync hours from now, and the fire burns while that is positive.
        // For 5 and 2 it went out three hours ago.
        EXPECT_EQ(CityFire::isBurning(), fire > sinceSync);
    }
}

// Comparing each limit with one unit more would reveal a price whose rate falls just past a round
// amount. Equal prices pass, as one unit may make no difference in whole gold.
TEST_F(CityRules, WhoLacksMoreNeverPaysLess) {
    logInWithoutScene();
    for (int type : {Resource::Wood, Resource::Stone, Resource::Iron, Resource::Food})
        for (int limit : {10'000, 100'000, 1'000'000, 10'000'000})
            EXPECT_LE(CCCommonUtils::getResGlodByType(type, limit), CCCommonUtils::getResGlodByType(type, limit + 1)) << type;
}

TEST_F(CityRules, ABoostCountsItsBuildingTwiceWhileItLasts) {
    logInWithoutScene();
    city().updateAllOutPut();
    auto& building = state().imperialInfo.at(sawmill);
    // A boost that ended a second ago counts for nothing, which gives the plain income. Adding 60
    // below puts its end 59 seconds ahead.
    building.effectTime = double(gameTime() - 1);
    int64_t plain = ResourceIncome(Resource::Wood).total();
    // One figure is per hour and the other per second, hence the 3600. The tolerance of 1 takes up
    // the rounding to a whole number.
    EXPECT_NEAR(double(plain), city().getOutputPerSecond().wood * 3600, 1);
    building.effectTime += 60;
    // The whole income doubles, not just a part of it, so the test relies on the sawmill being the
    // only source of wood here.
    EXPECT_EQ(ResourceIncome(Resource::Wood).total(), 2 * plain);
}

TEST_F(CityRules, OnlyAnItemIsShownAsCargo) {
    logInWithoutScene();
    // The last text does name an item, but behind an empty first part, and that gives no view
    // either. create answers with null instead of an empty window, so whoever opens the view has
    // to expect that.
    for (auto* cargo : {"", "wood,0,500", "goods", "|goods,200201,1"}) {
        port().cargoRewardInfo = cargo;
        EXPECT_EQ(TimeRwdShowView::create(), nullptr) << cargo;
    }
}

TEST_F(CityInfoStory, TheWallIsRepairedAfterARefusalAndItsFirePutOut) {
    begin(setCityOnFire);
    open(NewCityDefense::create("Fire"));
    // At 1 a minute a loss of 90 means 90 minutes, so this text names only the whole hour.
    EXPECT_THAT(screen(), Contains("The fire takes 1 defence a minute and burns for another 1h."));
    EXPECT_THAT(screen(), Contains(HasSubstr("takes another 90 of the defence")));
    // 80 is less than the 90 that the fire still takes, so the wall would fall first and the text
    // has to become a warning. The view is already open and needs a little over a second to
    // notice.
    state().cityDefValue = 80;
    pass(1.1f);
    EXPECT_THAT(screen(), Contains("Put out the fire before the wall falls."));
    state().cityDefValue = 1500;
    auto& wall = recordAt(*server.player(), "world");
    // A last repair at this very moment makes the server refuse, and the defence stays at 1500.
    // The 0 set below lies far enough back for the same tap to add 100.
    wall.set("lastCityDefTime", ServerTime::now());
    tapAndWait("Repair");
    EXPECT_EQ(CityFire::defence(), 1500);
    wall.set("lastCityDefTime", 0);
    tapAndWait("Repair");
    EXPECT_EQ(CityFire::defence(), 1600);
    EXPECT_THAT(screen(), Contains("00:30:00"));

    // Read after the repairs, so that the 50 below is the price of putting out the fire alone. The
    // two taps together may charge and announce it only once.
    int64_t gold = player().gold;
    tapAndWait("Put out");
    tapAndWait("Put out");
    EXPECT_EQ(player().gold, gold - 50);
    EXPECT_THAT(screen(), Contains("No fire"));
    EXPECT_EQ(posted.count(News::cityFireChanged), 1);
}

TEST_F(CityInfoStory, ARoomTellsOfItsBuilding) {
    tapRoom(11);
    pass(0.5f);
    tapAndWait(textFor(Text::buildingDetails));
    EXPECT_THAT(screen(), Contains("Safe from plunder"));
    tapAndWait(textFor(Text::buildingAllLevels));
    EXPECT_TRUE(front<BuildMoreInfoView>()) << "the button lies where the list would have more rows";
    // No storehouse stands at place 99, so the key leads to no building and create has to cope
    // with that by returning null.
    EXPECT_EQ(FunBuildView::create(city().getBuildKey(BuildingType::Storehouse, 99)), nullptr);
}

TEST_F(CityInfoStory, TheButtonOfARoomSaysWhenTheRestOfItsWorkIsFree) {
    constexpr int wall = 3;
    tapRoom(wall);
    EXPECT_THAT(screen(), Contains(textFor(Text::speedUp)));
    // The text of the button depends on the time that is left. Twenty minutes later the rest is
    // short enough to be free, and the offer to speed up must give way to the new text rather than
    // stand beside it.
    skip(20 * 60);
    EXPECT_THAT(screen(), AllOf(Contains(textFor(Text::freeNow)), Not(Contains(textFor(Text::speedUp)))));
}

TEST_F(CityInfoStory, ASawmillsDetailsNameWhatItsNextLevelAdds) {
    open(FunBuildView::create(sawmill));
    EXPECT_THAT(screen(), Contains("310"));
    EXPECT_THAT(screen(), Contains(testing::StartsWith("+")));
}

TEST_F(CityInfoStory, BuildingsKeepTheirFiguresAtTheHighestLevel) {
    for (auto [key, figure] : {std::pair(sawmill, "310"), {castle, "Taxes per collection"}}) {
        auto& building = city().getFunbuildById(key);
        // Two things make a building complete here: it has no figures for a next level, and the
        // highest level equals its own. The sawmill must still show the 310 of the test above, but
        // no text with a plus.
        building.nextLevelParas.clear();
        state().playerMaxK3 = building.level;
        open(FunBuildView::create(key));
        EXPECT_THAT(screen(), AllOf(Contains(figure), Not(Contains(testing::StartsWith("+")))));
        // A view left open would put its texts on the screen for the next building's checks too.
        popups().removeAllPopupView();
    }
}

TEST_F(CityInfoStory, TheHospitalAndTheEmbassyCountTheirBonuses) {
    for (int bonus : {Effect::WoundedCapacity, Effect::EmbassyRoom}) equipment().m_effectValueMap[bonus] = 20;
    auto bedsWithout = army().getMaxNumByType(Capacity::Wounded, true), beds = army().getMaxNumByType(Capacity::Wounded);
    // If the bonus changed nothing, the plain figure would satisfy the check of the screen as
    // well, so the test stops here. The same holds for the embassy below, where para3 is the room
    // without the bonus.
    ASSERT_GT(beds, bedsWithout);
    open(FunBuildView::create(city().getMaxLvBuildByType(BuildingType::Hospital)));
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(beds)));

    auto* embassy = city().findHighest(BuildingType::Embassy);
    ASSERT_GT(embassyRoom(), embassy->para3);
    open(FunBuildView::create(city().getMaxLvBuildByType(BuildingType::Embassy)));
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(embassyRoom())));
}

TEST_F(CityInfoStory, ResearchThatBeginsBesideTheAcademysDetailsCanBeCalledOffThere) {
    constexpr int ploughs = 700100;
    // The research under way is called off first, so that the details open on an academy at rest
    // and the new research really begins beside them.
    queues().startCancelQueue(queues().findBusy(QueueType::Research)->qid);
    pass(0.3f);
    auto* details = open(FunBuildView::create(BuildingKey::academy));
    academy().startResearchScience(ploughs, 0);
    pass(0.3f);
    // The details were made while nothing was being researched. They have to take up the new queue
    // before onFirstCancelQueue can ask about it.
    details->updateInfo();
    details->onFirstCancelQueue();
    EXPECT_THAT(screen(), Contains(textFor(Text::askToCancelWork)));
}

TEST_F(CityInfoStory, AMoveIsTakenBackByATapBesideOrTheCrossOrPaidInGold) {
    // Without the item that pays for a move, the price is gold, which is why the command at the
    // end carries 100.
    toolOf(ItemId::BuildingMove).setCNT(0);
    city().OpenMoveBuild();
    // The first place chosen is that of the building and the second its destination. Taking back
    // removes only the last one, so 4 stays chosen in both attempts below.
    for (int pos : {4, 5}) city().SetMoveBuildPos(pos);
    pass(0.5f);
    tap(Vec2{320, 200});
    EXPECT_THAT(city().getMovePositions(), ElementsAre(4));
    city().SetMoveBuildPos(5);
    pass(0.5f);
    tapPicture("red_no.png");
    EXPECT_THAT(city().getMovePositions(), ElementsAre(4));
    // This place differs from the 5 that was taken back twice, so the command would betray a 5
    // that had stayed behind.
    city().SetMoveBuildPos(6);
    pass(0.5f);
    tapAndWait("Move");
    EXPECT_TRUE(sent.has("build.move", R"({"pos1": 4, "pos2": 6, "gold": 100})"));
}

TEST_F(CityInfoStory, WhoLacksTheGoldForAMoveComesBackFromTheStoreToTheQuestion) {
    toolOf(ItemId::BuildingMove).setCNT(0);
    // The move costs 100, so with 0 gold the tap on Move leads to an offer to buy gold instead of
    // a command.
    player().gold = 0;
    city().OpenMoveBuild();
    for (int pos : {4, 5}) city().SetMoveBuildPos(pos);
    pass(0.4f);
    tapAndWait("Move");
    tapAndWait(textFor(Text::buyGold));
    ASSERT_TRUE(front<NewGoldChangeView>());
    EXPECT_FALSE(city().isMoving()) << "the store has the screen for itself";
    // The gold arrives while the store is open. Going back has to restore the question with places
    // 4 and 5 still chosen, so that one more tap on Move sends the command.
    player().gold = 100;
    press(Key::Back);
    pass(0.5f);
    tapAndWait("Move");
    EXPECT_TRUE(sent.has("build.move", R"({"pos1": 4, "pos2": 5, "gold": 100})"));
    EXPECT_FALSE(city().isMoving());
}

TEST_F(CityInfoStory, ABuildingMovesToTheRoomThatIsTappedAfterIt) {
    constexpr int home = 3, empty = 19, outer = 9;
    auto& castle = *MainLayer::getInstance();
    // A free room shows this picture, so its visibility tells from the scene itself, and not from
    // the city's data, whether a building stands there.
    auto looksFree = [&](int place) { return isNodeVisible(castle.getBuildById(place)->findNode("icon_roomDaijianzao")); };
    city().OpenMoveBuild();
    for (int room : {empty, 0}) tapRoom(room);
    EXPECT_THAT(city().getMovePositions(), IsEmpty()) << "one taps a building first, and the throne stays";
    // The second tap on the same building must neither add it again nor count as its destination.
    for (int i = 0; i < 2; ++i) tapRoom(home);
    EXPECT_THAT(city().getMovePositions(), ElementsAre(home));
    EXPECT_FALSE(castle.isShowingButtons());
    // The refusal must leave the move open with the building still chosen, or the tap on the empty
    // room that follows would have nothing to move.
    tapRoom(outer);
    EXPECT_THAT(screen(), Contains("This building can't stand there. Choose another room."));
    tapRoom(empty);
    tapAndWait("Move");
    EXPECT_TRUE(looksFree(home));
    EXPECT_FALSE(looksFree(empty));

    tapRoom(empty);
    EXPECT_TRUE(castle.isShowingButtons()) << "the move is over";

    city().OpenMoveBuild();
    for (int room : {empty, home}) tapRoom(room);
    // The building goes from 19 back to 3 on the server, but the answer is lost. The game has to
    // find out in another way and then show both rooms as they are.
    loseAnswerTo(server, [] { tapText("Move"); });
    EXPECT_TRUE(looksFree(empty)) << "it has gone back, though nobody heard of it";
    EXPECT_FALSE(looksFree(home));
}

TEST_F(CityInfoStory, BuildersWhoWouldLeaveTooSoonAreHiredForLonger) {
    constexpr int storehouse = 11, hired = 1102;
    // The work is made two hours long, so a builder who leaves in 10 seconds, or who left 10
    // seconds ago, can't finish it and has to be hired again.
    city().find(city().getBuildIdByPos(storehouse))->time = 7200;
    for (int secondsLeft : {10, -10}) {
        QueueController::findQueue(hired)->endTime = gameTime() + secondsLeft;
        auto gold = player().gold;
        open(RoomBuild::create(storehouse));
        tapAndWait("Upgrade");
        tapAndWait("Hire");
        EXPECT_EQ(player().gold, gold - city().settings.rentGold);
        EXPECT_GT(QueueController::findQueue(hired)->endTime, gameTime() + 3600);
    }
    // Now that the builder stays long enough, the same button leads to the upgrade itself instead
    // of another offer to hire.
    tapAndWait("Upgrade");
    EXPECT_TRUE(sent.has("build.upgrade"));
}

TEST_F(CityInfoStory, TheListOfBonusesCountsThemDownAndLeadsToTheirItems) {
    open(ItemStatusView::create());
    EXPECT_THAT(screen(), Contains("City defence"));
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("conqueror"))));
    tapText("Attack");
    ASSERT_TRUE(front<UseItemStatusView>());
    EXPECT_THAT(screen(), Contains(CCCommonUtils::getNameById("200611")));
    // Back has to lead to the list again. Its bonuses last less than two days, so no countdown may
    // be left after the skip.
    press(Key::Back);
    pass(0.3f);
    EXPECT_THAT(screen(), Contains(HasSubstr("Time left")));
    skip(2 * 86400);
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("Time left"))));
}

TEST_F(CityInfoStory, TheOpenListOfBonusesTellsOfTheFallOfTheCityUntilItIsFree) {
    open(ItemStatusView::create());
    // The push sets the end of the fall ten minutes ahead. The list stays open all the while, and
    // 601 seconds take it just past the 600 after which the text has to go.
    deliverPush("push.fall.fail", fmt::format(R"({{"defUid": "{}", "attUid": "ed", "isfall": 1, "updateTime": {}}})", rowena,
                                              ServerTime::now() + 10 * ServerTime::minute));
    hurry(1.1f);
    EXPECT_THAT(screen(), Contains(textFor(Text::cityHasFallen)));
    skip(601);
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::cityHasFallen))));
}

TEST_F(CityInfoStory, GoldForWhatIsLostWhileThePlayerThinksIsAskedFor) {
    auto& castle = city().getFunbuildById(city().getMaxLvBuildByType(BuildingType::Main));
    castle.building.clear();
    // Reaching the level shieldBase2 ends the player's protection. With the next level set as that
    // limit and a minute of protection left, Upgrade asks before it does anything.
    state().shieldBase2 = castle.level + 1;
    player().protectEndTime = mapTime() + 60'000;
    open(RoomBuild::create(castle.pos));
    tapAndWait("Upgrade");
    // The wood vanishes only after the question has been put. Confirm therefore has to look at the
    // stock again and offer gold for what is missing, not send the command on the strength of the
    // earlier check.
    state().resourceInfo.wood = 0;
    pass(1.5f);
    tapAndWait("Confirm");
    EXPECT_EQ(sent.count("build.upgrade"), 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::askGoldForUpgrade)));
}

TEST_F(CityInfoStory, OnlyWhoseShieldEndsWithTheUpgradeIsWarned) {
    constexpr int shieldOfItem = 500000;
    struct {
        double shieldLeft, shieldOfItemLeft;
        bool isWarned;
    } cases[] = {{3600, 0, true}, {3600, 3600, false}, {-1, 0, false}};
    for (auto [left, ofItemLeft, isWarned] : cases) {
        // Looked up anew in each round, since the fetch at the end of the one before may have
        // replaced the building that a reference pointed to.
        auto& castle = city().getFunbuildById(city().getMaxLvBuildByType(BuildingType::Main));
        castle.building.clear();
        state().shieldBase2 = castle.level + 1;
        // This time is in milliseconds, hence the 1000, while the item's shield below is in
        // seconds of gameTime.
        player().protectEndTime = mapTime() + left * 1000;
        state().statusEndTime[shieldOfItem] = gameTime() + ofItemLeft;
        open(RoomBuild::create(castle.pos));
        tapAndWait("Upgrade");
        // isWarned is compared as a number: true demands the question exactly once, false not at
        // all.
        EXPECT_EQ(std::ranges::count(screen(), textFor(Text::askUpgradeEndingProtection, std::to_string(castle.level + 1))),
                  isWarned);
        popups().removeAllPopupView();
        fetchState();
    }
}

TEST_F(CityInfoStory, TheCargoIsCollected) {
    // The cargo has to be known before the view is made, because create gives null when there is
    // no item to show.
    begin(landCargo);
    int before = countOf(200201);
    openAsPopup(TimeRwdShowView::create());
    EXPECT_THAT(screen(), Contains(EndsWith(" ×3")));
    tapAndWait("Claim");
    EXPECT_EQ(countOf(200201), before + 3);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(CityInfoStory, CargoWhoseCollectionWasNotHeardOfLeavesTheScreen) {
    begin(landCargo);
    openPopup(TimeRwdShowView::create());
    // A reward time one hour ahead tells the game that the present cargo has been collected.
    // Fetching the state must close the view by itself, without a tap on Claim.
    begin([](PlayedGame& game) {
        game.server.player()->dictionary("cargo")->set("rewardTime", ServerTime::now() + ServerTime::hour);
    });
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(CityInfoStory, AChestOpensWhenItsTimeHasBeenSpent) {
    openPart(TimeExchangeView::create());
    // A second and a half is far too short for the chest, so the tap must send nothing.
    hurry(1.5f);
    tapAndWait("Open");
    EXPECT_EQ(sent.count("online.reward"), 0);
    // Six steps of 50 seconds make 300, the 5 minutes that the command below reports.
    for (int i = 0; i < 6; ++i) skip(50);  // a longer gap would count as time away
    tapAndWait("Open");
    EXPECT_TRUE(sent.has("online.reward", R"({"online": 5})"));
    EXPECT_THAT(screen(), Contains("--:--:--"));
}

TEST_F(CityInfoStory, TheNextChestIsAtTheTopFromTheFirstTime) {
    // With 900 seconds already used, the third chest is the next one, so the list must start there
    // and leave the first out of sight.
    server.kept("online").set("use", 15 * 60);
    openAsPopup(PortActView::create());
    // Going to the other page and back opens the list a second time. Its position must be right at
    // the first opening and not only once it has been laid out before.
    for (int openings = 0; openings < 2; ++openings) {
        tapAndWait("Time gifts");
        EXPECT_THAT(screen(), testing::AllOf(Contains("Chest 3"), Not(Contains("Chest 1"))));
        tapAndWait("Daily gift");
    }
}

TEST_F(CityInfoStory, TheWorkshopMakesWhatIsDraggedIntoIt) {
    // The recipes are dragged by their pictures, so the test works with points on the screen
    // instead of texts.
    constexpr Vec2 recipe{262, 916}, middle{320, 736}, beside{20, 1000};
    constexpr Vec2 firstCancel{130, 372}, lastPlace{548, 334};
    auto drag = [](Vec2 from, Vec2 to) {
        touch(from, to);
        pass(0.4f);
    };
    // Without a workshop in the city there is nothing to show, and create returns null. The server
    // then gets one for the rest of the test.
    state().imperialInfo.erase(FunBuildController::getBuildKey(BuildingType::MaterialWorkshop, 6));
    EXPECT_EQ(ToolCreateView::create(), nullptr);
    begin(addWorkshop);
    int itemId = tools().m_makeTools.front(), before = countOf(itemId);
    openAsPopup(ToolCreateView::create());

    // Down and up are sent apart, so that the screen can be read while the recipe is held. Let go
    // outside the middle, it must start nothing.
    EventDispatcher::shared().touchDown(0, recipe);
    pass(0.1f);
    auto whileDragged = screen();
    EventDispatcher::shared().touchUp(0, beside);
    pass(0.1f);
    EXPECT_EQ(sent.count("create.tool"), 0);
    // Four drags send three commands: one item is being made, two wait, and the fourth finds no
    // place.
    for (int i = 0; i < 4; ++i) drag(recipe, middle);
    EXPECT_EQ(sent.count("create.tool"), 3);
    auto& work = *MaterialWorkshop::runningQueue();
    // The time shown during the drag was a promise, and it has to match the length of the work
    // that was then begun.
    EXPECT_THAT(whileDragged, Contains(CC_SECTOA(work.updateTime - work.startTime)));
    // A drag that ends where it began is a tap. This one cancels the first of the two waiting
    // items, so one is left.
    drag(firstCancel, firstCancel);
    EXPECT_THAT(MaterialWorkshop::waitingItems(), ElementsAre(itemId));

    drag(lastPlace, lastPlace);
    tapAndWait("Buy");
    // The command carries 4 while openPlaces then says 3, so the two numbers don't count alike.
    EXPECT_TRUE(sent.has("tool.queue.buy", R"({"num": 4})"));
    EXPECT_EQ(MaterialWorkshop::openPlaces(), 3);

    // Speeding up finishes only the item being made. The one that waited has to follow by itself,
    // which brings the count from before + 1 to before + 2 after the skip.
    drag(middle, middle);
    tapAndWait("Speed up");
    hurry(1.5f);
    EXPECT_EQ(countOf(itemId), before + 1);
    skip(600);
    hurry(1.5f);
    EXPECT_EQ(countOf(itemId), before + 2);
    EXPECT_EQ(MaterialWorkshop::runningQueue(), nullptr);

    hurry(3);
    // A touch that both begins and ends beside the view closes it, whereas the earlier drag that
    // only ended there left it open.
    drag(beside, beside);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(CityInfoStory, WhatALaterLevelOpensIsNotPromisedForTheNext) {
    constexpr int lastBeforeGap = 22;  // new soldiers come with level 26
    auto& barracks = city().getFunbuildById(city().getMaxLvBuildByType(BuildingType::Barracks));
    // After level 22 the next novelty is four levels away, so the heading speaks of the next
    // levels in general. At 25 the very next level brings it and is named. The line about level 26
    // stands in both.
    for (auto [level, heading] : {std::pair{lastBeforeGap, "The next levels bring"}, {25, "Level 26 brings"}}) {
        barracks.level = level;
        open(RoomBuild::create(barracks.pos));
        EXPECT_THAT(screen(), AllOf(Contains(heading), Contains(testing::StartsWith("Level 26 opens"))));
        popups().removeAllPopupView();
        pass(0.5f);
    }
}

TEST_F(CityInfoStory, ABuildingOfTheHighestLevelSpeaksOfNoOther) {
    // A limit of 1 is no higher than the level of the buildings asked for, so each counts as
    // complete.
    state().playerMaxK3 = 1;
    for (int type : {BuildingType::Barracks, BuildingType::Research, BuildingType::Watchtower}) {
        open(FunBuildView::create(city().getMaxLvBuildByType(type)));
        EXPECT_THAT(screen(), Contains(textFor(Text::buildingHasHighestLevel))) << type;
        popups().removeAllPopupView();
    }
}

}  // namespace
