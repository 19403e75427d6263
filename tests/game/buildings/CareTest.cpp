/*
 * Plays the care of a city: upgrades, taxes, healing, the wall and the workshops. The tests on
 * CareStory tap through the views and then compare the texts on the screen, the commands sent and
 * the goods left, while those on CareRules log in without a scene and mostly ask the calculations
 * directly. Server and game hold separate copies of the player, so a record changed on the server
 * reaches the game by fetchState. Time moves on only by calls such as pass, hurry, skip and
 * settle, and their order decides what has been answered when a test looks.
 */
#include "engine/widgets/EditBox.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/CityDefenseView.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/CollectionInfoView.h"
#include "game/buildings/income/TaxCommands.h"
#include "game/buildings/income/Taxes.h"
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/buildings/status/CityFire.h"
#include "game/buildings/upgrade/BuildMoreInfoView.h"
#include "game/buildings/upgrade/BuildResCell.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/castle/popups/RoomMake.h"
#include "game/equipment/EquipmentController.h"
#include "game/events/PortActController.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseResToolView.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/research/ScienceCommands.h"
#include "game/texts/army/Care.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Dialogs.h"
#include "game/troops/ArmyController.h"
#include "game/troops/HealingCost.h"
#include "game/troops/HealthingView.h"
#include "game/troops/HospitalCommands.h"
#include "game/troops/soldiers/FireSoldierView.h"
#include "game/troops/TrainingCommands.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/answers/city/Harvest.h"
#include "host/server/Delivery.h"
#include "host/server/player/Goods.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using namespace BuildingKey;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

// The rooms are positions in the city, as tapRoom and RoomBuild::create take them, and
// restOfHealing is in seconds, as skip takes it.
struct CareStory : Agreeing<Story> {
    static constexpr int throneRoom = 0, sickRoom = 9, towerRoom = 13, tradeRoom = 14;
    static constexpr int restOfHealing = 10 * 60;  // by then the hospital is free again
    static constexpr int woodCrate = 200401;

    CareStory() { stopDeliveries(server); }

    static void enter(int room, std::string_view button) {
        tapRoom(room);
        tapAndWait(button);
    }
    // The server's record comes first, since the game's own stock is then read from it.
    void setStock(const char* resource, int amount) {
        server.player()->dictionary("resource")->set(resource, amount);
        fetchState();
    }
    /// As the help of an ally does it.
    void endEarly(QueueInfo& work) {
        // Both copies of the work have to end. With only one of them moved, the other side would
        // still count the builder as busy.
        ServerCity(server).queue(work.uuid)->set("updateTime", ServerTime::now());
        queues().moveEnd(work, gameTime());
    }
    // The field named dead holds the wounded who can still be treated, while heal holds those
    // under treatment.
    static int64_t wounded(const char* id) { return ArmyController::findWounded(id)->dead; }
    static SoldierCounts& chosen() { return army().chosenWounded; }
};

using CareRules = RunningGame;

// Hiring is offered only when the work needs a builder for longer than the free time. The first
// tap therefore just points to the free button, and the second, with a longer work, leads to the
// offer.
TEST_F(CareStory, ABuilderWhoseTimeIsUpCanBeHiredAgainForWorkThatIsNotFree) {
    // This is the server's own record and not a copy, so the last check sees the new end that the
    // hiring has written.
    auto& queue = *findRecord(*server.player()->array("queue"), "uuid", "queue_build_2");
    queue.set("endTime", ServerTime::now() - ServerTime::hour);
    fetchState();
    open(RoomBuild::create(towerRoom));
    tapAndWait("Upgrade");
    EXPECT_THAT(screen(), Contains(textFor(Text::workIsFreeAtOnce, "Upgrade now")));

    // Two hours are set in the game's copy alone, which is enough to change what the button
    // offers.
    city().find(city().getBuildIdByPos(towerRoom))->time = 7200;
    tapAndWait("Upgrade");
    EXPECT_THAT(screen(), Contains(HasSubstr("Your hired builders have left.")));
    tapAndWait("Hire");
    EXPECT_GT(queue.integer64("endTime"), ServerTime::now());
}

struct EmptyRoom : Story {
    EmptyRoom() : Story(newcomer) {}
};

// Walks from the first building to the last by the arrow. The count starts at 1 for the building
// already shown, so after six taps it is 7 and the screen must read 7/7.
TEST_F(EmptyRoom, OffersAnArrowOnlyWhereThereIsAnotherBuilding) {
    auto* room = open(RoomBuild::create(2));
    auto *previous = room->findNode("Button_1"), *next = room->findNode("Button_2");
    EXPECT_FALSE(previous->isVisible());
    int buildings = 1;
    // The limit of 20 ends the walk even if the arrow never disappears.
    for (; next->isVisible() && buildings < 20; ++buildings) tapAndWait(next);
    EXPECT_GT(buildings, 2);
    EXPECT_THAT(screen(), Contains(fmt::format("{0}/{0}", buildings)));
    EXPECT_TRUE(previous->isVisible());
}

// Follows the whole way from a missing resource to its remedy: the picture of food opens the
// advice, and the button in its first row opens the items that give food.
TEST_F(CareStory, WhoLacksFoodIsLedToFood) {
    setStock("food", 0);
    open(RoomBuild::create(towerRoom));
    tapAndWait("Upgrade");
    tapPicture("ui_food.png");
    settle();
    ASSERT_TRUE(front<PromoteInfoView>());
    tapAndWait(firstOf<ControlButton>(shown<ListView>()->rowAt(0)));
    ASSERT_TRUE(front<UseResToolView>());
    EXPECT_THAT(screen(), Contains(HasSubstr("food")));
}

// The gold has to cover the builder and the missing wood together. Otherwise the player would pay
// for the builder and still be unable to start the work.
TEST_F(CareStory, BuildersAreNotHiredForWorkThatGoldCannotPayThen) {
    findRecord(*server.player()->array("queue"), "uuid", "queue_build_2")->set("endTime", ServerTime::now() - ServerTime::hour);
    setStock("wood", 0);
    auto* room = open(RoomBuild::create(towerRoom));
    tapAndWait("Upgrade");
    EXPECT_THAT(screen(), Contains(HasSubstr("You lack goods for this")));
    tapPicture("red_no.png");

    // The gold is now exactly the price of the builder, in the game and on the server alike, so
    // nothing is left for the wood. The refusal must come in the room itself, without a further
    // dialog.
    server.player()->dictionary("user")->set("gold", player().gold = city().settings.rentGold);
    tapAndWait("Upgrade");
    EXPECT_EQ(front(), room);
    EXPECT_THAT(screen(), Contains(textFor(Text::notEnoughResources)));
}

// Two things stand in the way here, the running research and the missing wood. The one that gold
// cannot remove has to be told first, or the player would agree to a price in vain.
TEST_F(CareStory, WhoCannotUpgradeYetIsNotAskedForGold) {
    ASSERT_TRUE(queues().findBusy(QueueType::Research));
    setStock("wood", 0);
    // The room is found from the type of building, through its key to its position, so the test
    // does not depend on where the building stands.
    open(RoomBuild::create(FunBuildController::posOfKey(city().getItemIdByType(BuildingType::Research))));
    tapAndWait(textFor(Text::upgradeBuilding));
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::askGoldForUpgrade))));
    EXPECT_THAT(screen(), Contains(HasSubstr("Wait for its end before you upgrade")));
}

// The first tap brings the question with its price and the second agrees to it. The store may
// appear only after the second.
TEST_F(CareStory, WhoAgreesToAPriceThatHeCannotPayIsShownTheStore) {
    setStock("wood", 0);
    // Only the game's copy of the gold is emptied. That no command is sent shows that the game
    // itself stops, without a refusal by the server.
    auto gold = std::exchange(player().gold, 0);
    open(RoomBuild::create(towerRoom));
    tapAndWait("Upgrade now");
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::buyGold))));
    tapAndWait("Upgrade now");
    EXPECT_THAT(screen(), Contains(textFor(Text::buyGold)));
    EXPECT_EQ(sent.count("build.upgrade"), 0);
    player().gold = gold;
}

// One minute of work counts as free, so it must start although the storehouse keeps the builder
// busy.
TEST_F(CareStory, WhatIsFreeAtOnceNeedsNoBuilder) {
    ServerCity(server).building(city().getFunbuildById(sawmill).uuid)->set("time", 60);
    fetchState();
    auto& building = city().getFunbuildById(sawmill);
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    settle();
    // Without this check the test could pass merely because a second builder was idle.
    ASSERT_FALSE(queues().findFreeBuilder(building.pos, 1));
    int level = building.level;
    open(RoomBuild::create(building.pos));
    ASSERT_THAT(screen(), Contains(textFor(Text::freeNow)));
    tapAndWait("Upgrade now");
    hurry(1);
    EXPECT_EQ(building.level, level + 1);
}

// The question concerns the storehouse, whose work holds the only builder, and not the tower whose
// room is open. When that work ends while the question is still open, the question must go away
// and no gold may be spent.
TEST_F(CareStory, GoldIsPaidForTheWorkThatWasAskedAboutAndForNoOther) {
    auto& store = city().getFunbuildById(storehouse);
    // The inner assignment gives the game the same 7200 seconds as the server, so no fetchState is
    // needed.
    ServerCity(server).building(store.uuid)->set("time", store.time = 7200);
    ASSERT_TRUE(city().startUpFunBuild(storehouse, 0, false, 0));
    settle();
    open(RoomBuild::create(towerRoom));
    tapAndWait(textFor(Text::speedUp));
    ASSERT_THAT(screen(), Contains(textFor(Text::allBuildersAreBusy)));
    auto gold = player().gold;
    endEarly(*queues().findBusy(QueueType::Building));
    hurry(2);
    EXPECT_FALSE(front<YesNoDialog>()) << "it asked about the work that is done";
    EXPECT_EQ(player().gold, gold);
    EXPECT_EQ(queues().getQueueNumByType(QueueType::Building), 1);
}

// Someone who has lowered the number of items must not find it reset because another queue has
// changed.
TEST_F(CareStory, NewsOfOtherWorkLeaveTheChosenSpeedUpAsItIs) {
    auto* wall = queues().findBusy(QueueType::Building);
    PropSpeedupView::show(SpeedUp::Building, intOf(wall->key), wall->qid);
    settle();
    tapPicture("icon_minus.png");
    auto chosen = screen();
    auto& research = *queues().findBusy(QueueType::Research);
    // The end is moved to where it already is, so nothing changes but the news that the queue was
    // touched.
    queues().moveEnd(research, research.updateTime);
    EXPECT_EQ(screen(), chosen);
}

// An answer about research can arrive after the room was opened. It must not redraw a room without
// a building as if there were one.
TEST_F(CareStory, LateNewsOfResearchLeaveAnEmptyRoomAsItIs) {
    constexpr int emptyRoom = 19;
    open(RoomBuild::create(emptyRoom));
    auto offer = screen();
    deliver(new ScienceDataInitCommand_2);
    EXPECT_EQ(screen(), offer);
}

// The limit is one above the present level, so exactly one upgrade is left. The taps after it must
// send nothing, which keeps the count at 1.
TEST_F(CareStory, TheHighestLevelIsTheLastThatIsOffered) {
    auto& tower = city().getFunbuildById(watchtower);
    // The inner assignment sets the same limit in the game's state, as both sides check it.
    server.settings().dictionary("player_max")->set("k3", state().playerMaxK3 = tower.level + 1);
    open(RoomBuild::create(tower.pos));
    tapAll({"Upgrade now", "Upgrade now"});
    settle();
    ASSERT_THAT(screen(), Contains(textFor(Text::buildingHasHighestLevel)));
    tapAll({"Upgrade now", "Upgrade"});
    EXPECT_EQ(sent.count("build.upgrade"), 1);
}

// A sawmill has exactly two rows, the yield before the store. Each answer is closed before the
// next row is tapped, since the text is read from whatever view is in front.
TEST_F(CareStory, TheQuestionMarksOfASawmillTellOfItsYieldAndItsStore) {
    open(RoomBuild::create(city().getFunbuildById(sawmill).pos));
    std::vector<std::string> answers;
    for (auto* row : allShown<BuildResCell>()) {
        tapAndWait(firstOf<ControlButton>(row));
        answers.push_back(textsOn(front()).front());
        press(Key::Back);
        settle();
    }
    EXPECT_THAT(answers, testing::ElementsAre(textFor(Text::buildingYieldExplained), textFor(Text::buildingStoreExplained)));
}

TEST_F(CareStory, TheMaterialWorkshopOpensFromItsRoom) {
    enter(6, textFor(Text::roomCraft));
    EXPECT_TRUE(front<ToolCreateView>());
}

// One level below the need, opening must show nothing at all. With the old level back, the same
// call shows one view.
TEST_F(CareStory, TaxesWaitForTheLordsLevel) {
    int level = std::exchange(player().level, levelNeededFor("collection") - 1);
    CollectionInfoView::open();
    hurry(0.5f);
    EXPECT_EQ(popups().getCurrViewCount(), 0);
    player().level = level;
    CollectionInfoView::open();
    hurry(0.5f);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
}

// With a single piece of gold the second tap agrees to a price that cannot be paid, so it must
// lead to the treasury and send nothing.
TEST_F(CareStory, WhoLacksTheGoldForEarlyTaxesIsShownTheTreasury) {
    server.player()->dictionary("user")->set("gold", 1);
    fetchState();
    CollectionInfoView::open();
    settle();
    tapAll({textFor(Text::collectTaxesEarly), textFor(Text::collectTaxesEarly)});
    EXPECT_EQ(sent.count("world.impose"), 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::treasuryHasMoreGold)));
}

// The second tap comes 0.6 seconds after the first and must be ignored, though a second decree is
// there to be spent. The third comes 1.5 seconds later, when the first collection has been shown,
// and counts again.
TEST_F(CareStory, ATapTooManySpendsNoDecreeOnTheNextTaxes) {
    giveItem(server, Taxes::decreeItem, 2);
    fetchState();
    CollectionInfoView::open();
    settle();
    tapText(textFor(Text::collectTaxesEarly));
    pass(0.6f);
    tapText(textFor(Text::collectTaxesEarly));
    EXPECT_EQ(sent.count("world.impose"), 1) << "the first ones still fly";
    pass(1.5f);
    tapText(textFor(Text::collectTaxesEarly));
    EXPECT_EQ(sent.count("world.impose"), 2);
}

// The ready taxes are the whole intervals since the last collection, limited by the argument 3 and
// by what the day has left. After 9 hours at 4 each, 2 are ready; after 99 hours it would be 24,
// but 3 are given, or 1 if 4 of the day's 5 are made. More made than allowed, or a last time in
// the future, gives 0, and an interval of 0 gives the full 3 instead of a division by zero.
TEST_F(CareRules, TaxesPileUpAsFarAsTheDayAllows) {
    logInWithoutScene();
    const struct {
        double hoursSinceLast, intervalHours;
        int made, ready;
    } cases[] = {{3.9, 4, 0, 0}, {9, 4, 0, 2}, {99, 4, 0, 3}, {99, 4, 4, 1}, {99, 4, 7, 0}, {-9, 4, 0, 0}, {1, 0, 0, 3}};
    state().canImposeCount = 5;
    for (auto [sinceLast, interval, made, ready] : cases) {
        // The last time is kept in the units of ServerTime, but the interval in plain seconds.
        state().lastImposeTime = mapTime() - sinceLast * ServerTime::hour;
        state().imposeTimeInterval = interval * 3600;
        state().imposeCount = made;
        EXPECT_EQ(Taxes::readyCount(3), ready) << sinceLast << " hours, " << made << " made";
    }
}

// The rate is told as a loss of whole points per whole seconds. With 60 an hour it is 1 every 3600
// / 60 = 60 seconds, and with a unit of 15 instead of 30 it is twice as fast, 1 every 30. With
// 7300 an hour more than one is lost each second, so it becomes 2 every second. A unit of 0 counts
// like 30, and no loss at all is told as 0 every second.
TEST_F(CareRules, AFiresRateIsToldInWholeNumbers) {
    logInWithoutScene();
    const struct {
        int unit, perHour, defence, seconds;
    } cases[] = {{30, 60, 1, 60}, {30, 7300, 2, 1}, {15, 60, 1, 30}, {0, 60, 1, 60}, {30, 0, 0, 1}};
    for (auto [unit, perHour, defence, seconds] : cases) {
        state().worldConfig.fire1[0] = unit;
        state().worldConfig.fire2[0] = perHour;
        auto rate = CityFire::burnRate();
        EXPECT_EQ(std::pair(int(rate.defence), int(rate.seconds)), std::pair(defence, seconds)) << unit << " " << perHour;
    }
}

// The wall must be found by its type, because its key changes with its position.
TEST_F(CareRules, TheWallHoldsAsMuchWhereverItStands) {
    logInWithoutScene();
    // Taking the node out of the map keeps the building itself, so it can return under another key
    // with its other values unchanged.
    auto moved = state().imperialInfo.extract(wall);
    EXPECT_EQ(CityFire::defenceOfWall(), 1300) << "without one, the alliance hall stands firm";
    // The key and the itemId have to stay equal, so both get the key for position 19.
    moved.key() = moved.mapped().itemId = city().getBuildKey(BuildingType::Wall, 19);
    state().imperialInfo.insert(std::move(moved));
    EXPECT_EQ(CityFire::defenceOfWall(), 2000);
}

// The first half compares two prices for the same 22 wounded in the game. The second half lets the
// server heal them under the same condition, so that both sides must agree on the duration.
TEST_F(CareRules, HealingInAFightBetweenKingdomsIsFasterAndTakesNoResources) {
    logInWithoutScene();
    state().resourceInfo.food = 0;
    HealingCost atHome({{"107101", 22}});
    EXPECT_TRUE(atHome.isShort());
    state().isCrossFight = true;
    HealingCost abroad({{"107101", 22}});
    EXPECT_FALSE(abroad.isShort());
    EXPECT_LT(abroad.seconds, atHome.seconds);

    // The hospital takes one treatment at a time, so the one already running has to end first.
    skip(CareStory::restOfHealing);
    server.player()->dictionary("user")->set("crossFightSrcServerId", 1);
    auto* stock = server.player()->dictionary("resource");
    auto food = stock->integer64("food");
    (new TreatStartCommand({{"107101", 22}}, false))->sendAndRelease();
    pass(0.3f);
    EXPECT_EQ(ArmyController::findWounded("107101")->heal, 22);
    // The stock may grow by the yield of the city meanwhile, so only a loss would be wrong.
    EXPECT_GE(stock->integer64("food"), food);
    auto& healing = ServerCity(server).openQueue(QueueType::Healing);
    EXPECT_EQ(healing.integer64("updateTime") - healing.integer64("startTime"), abroad.seconds * ServerTime::second);
}

// Six billion wounded in all exceed a 32-bit int. The time must stop at INT_MAX instead of
// wrapping round, since a small or negative time would make healing at once cost no more than the
// missing resources.
TEST_F(CareRules, HealingBillionsIsNeitherQuickNorFree) {
    constexpr int64_t many = 2'000'000'000;
    logInWithoutScene();
    HealingCost cost({{"107001", many}, {"107101", many}, {"107201", many}});
    EXPECT_EQ(cost.seconds, INT_MAX);
    EXPECT_GT(cost.goldAtOnce(), cost.goldForMissing());
}

// Covers two treatments in a row: the running one is finished for 1 gold, and the next is ordered
// in full and waited for.
TEST_F(CareStory, AHealingIsFinishedForThePriceShownAndTheNextOneWaitedFor) {
    auto before = player().gold;
    open(HealthingView::create(hospital));
    tapAndWait("Speed up");
    hurry(2);
    EXPECT_EQ(player().gold, before - 1);

    enter(sickRoom, "Heal");
    tapPicture("icon_plus.png");
    // One tap on plus after opening gives one soldier, so the choice has started from nobody.
    EXPECT_EQ(HealingCost(chosen()).soldiers, 1);
    tapAndWait("Select all");
    tapAndWait("Heal");
    EXPECT_TRUE(sent.has("hospital.cure", R"({"107001": 84, "107101": 22, "107201": 41, "isBuyRes": 0})"));
    EXPECT_FALSE(isAnyViewOpen());

    // While the treatment runs the view has to stay open. It closes by itself only once the day
    // has passed and the soldiers are back, 22 more than the 900 before.
    open(HealthingView::create(hospital));
    hurry(2);
    ASSERT_TRUE(isAnyViewOpen());
    skip(24 * 3600);
    hurry(2);
    EXPECT_FALSE(isAnyViewOpen());
    EXPECT_EQ(ArmyController::findSoldiers("107101")->free, 900 + 22);
}

// The wounded of the edited row vanish while its box still has the cursor. If the next kind moved
// up into that box, the digit 2 would choose soldiers of 107101, whom nobody has touched.
TEST_F(CareStory, DigitsStayWithTheWoundedTheyWereMeantFor) {
    skip(restOfHealing);
    enter(sickRoom, "Heal");
    tap(allShown<EditBox>().at(0));
    // Selecting everything first makes the typed digit replace the old number instead of being
    // added to it.
    press(Key::SelectAll);
    type("1");
    EXPECT_EQ(chosen()["107001"], 1);
    (new fireandcomman(fireandcomman::wounded, "107001", int(wounded("107001"))))->sendAndRelease();
    pass(0.5f);
    type("2");
    EXPECT_EQ(chosen()["107101"], 0);
}

// Dismissing one soldier must lower just the choice of his own kind by one. A list built anew from
// the wounded could easily lose the choice or select everybody again.
TEST_F(CareStory, WhoDismissesSomeKeepsWhomHeHasChosenAmongTheOthers) {
    skip(restOfHealing);
    enter(sickRoom, "Heal");
    // An empty choice costs nothing, yet it must not be advertised as free.
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::freeNow)))) << "nobody is chosen yet";
    tapAndWait("Select all");
    // Both numbers are copied before the dismissal, because the map itself changes with it.
    auto others = chosen()["107101"], all = chosen()["107001"];
    openAsPopup(FireSoldierView::create(ArmyController::findWounded("107001")));
    tapPicture("icon_plus.png");
    tapAndWait("Dismiss");
    tapAndWait("Confirm");
    EXPECT_EQ(chosen()["107101"], others);
    EXPECT_EQ(chosen()["107001"], all - 1);
}

// Too little food leads to a question about gold, and agreeing sends isBuyRes as 1. The server
// then refuses, so the wounded must still be there and a second try must work.
TEST_F(CareStory, GoldBuysWhatTheWoundedLackAndARefusalBlocksNothing) {
    skip(restOfHealing);
    setStock("food", 5);
    enter(sickRoom, "Heal");
    tapAndWait("Select all");
    // The refusal has to be arranged before the tap that sends the command.
    refuse("hospital.cure", Text::notEnoughGold);
    tapAndWait("Heal");
    ASSERT_THAT(screen(), Contains(textFor(Text::askGoldForHealing)));
    tapAndWait("Heal");
    EXPECT_TRUE(sent.has("hospital.cure", R"({"107101": 22, "isBuyRes": 1})"));
    EXPECT_EQ(wounded("107101"), 22);

    tapAndWait("Select all");
    // The price is worked out before the tap, because afterwards the chosen soldiers are healed
    // and would cost nothing.
    auto left = player().gold - HealingCost(chosen()).goldAtOnce();
    tapAndWait("Heal now");
    EXPECT_EQ(player().gold, left);
    EXPECT_THAT(screen(), Contains("Nobody is wounded."));
}

// The wall starts at 1,500 of 2,000, and one repair adds 100. The button then disappears and
// returns after a wait, here 31 minutes later.
TEST_F(CareStory, TheWallIsRepairedAndItsFirePutOut) {
    setCityOnFire(*this);
    fetchState();
    open(CityDefenseView::create(castle));
    ASSERT_THAT(screen(), Contains("The wall loses 1 defence every 60 s."));
    tapAndWait("Repair");
    EXPECT_THAT(screen(), Contains("City defence: 1,600/2,000"));
    EXPECT_THAT(screen(), Not(Contains("Repair")));

    auto before = player().gold;
    // The first tap asks for the price and the second agrees, so 50 gold may be taken only once.
    tapAndWait("Put out");
    tapAndWait("Put out");
    EXPECT_EQ(player().gold, before - 50);
    EXPECT_THAT(screen(), Contains("Nothing is burning."));
    skip(31 * 60);
    EXPECT_THAT(screen(), Contains("Repair"));
}

// Five hours make one collection ready, which costs nothing. The next comes too early, so it needs
// a question and 50 gold, and then the day has no more to give.
TEST_F(CareStory, TaxesAreCollectedWhenReadyThenEarlyForGoldUntilTheDayIsDone) {
    server.player()->dictionary("world")->set("lastImposeTime", ServerTime::now() - 5 * ServerTime::hour);
    // A decree would be spent in place of gold and without a question, so the player must have
    // none.
    if (auto* decrees = ServerCity(server).item(Taxes::decreeItem))
        ServerCity(server).takeItem(*decrees, decrees->integer("count"));
    fetchState();
    auto before = player().gold, silver = state().resourceInfo.silver;
    enter(throneRoom, "Taxes");
    ASSERT_THAT(screen(), Contains("1/3"));
    EXPECT_THAT(screen(), Contains(std::to_string(state().imperialInfo.at(castle).para1))) << "as the castle promises";
    tap(front()->findNode("Button_1"));
    hurry(4);  // the silver flies
    EXPECT_EQ(player().gold, before);
    EXPECT_GT(state().resourceInfo.silver, silver);

    tapAndWait("Collect early");
    ASSERT_THAT(screen(), Contains(textFor(Text::askToCollectEarly)));
    tapAndWait("Collect early");
    EXPECT_EQ(player().gold, before - 50);
    EXPECT_THAT(screen(), Contains("Done for today"));
}

// The question about gold is open when the next taxes become ready. It must change into a free
// offer, or the player would pay for what he could have for nothing.
TEST_F(CareStory, TaxesThatBecomeReadyWhileThePlayerThinksCostNothing) {
    if (auto* decrees = ServerCity(server).item(Taxes::decreeItem))
        ServerCity(server).takeItem(*decrees, decrees->integer("count"));
    fetchState();
    enter(throneRoom, "Taxes");
    tapAndWait("Collect early");
    ASSERT_THAT(screen(), Contains(textFor(Text::askToCollectEarly)));
    auto gold = player().gold, silver = state().resourceInfo.silver;
    // One second beyond the remaining time makes sure that the moment has passed.
    skip(double(Taxes::secondsToNext()) + 1);
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("gold"))));
    tapAndWait("Free");
    hurry(4);  // the silver flies
    EXPECT_EQ(player().gold, gold);
    EXPECT_GT(state().resourceInfo.silver, silver);
}

// After 30 hours all three are ready, and a collection must use up one of them instead of starting
// the wait again.
TEST_F(CareStory, TaxesThatAreReadyStaySoAfterACollection) {
    auto& treasury = *server.player()->dictionary("world");
    treasury.set("lastImposeTime", ServerTime::now() - 30 * ServerTime::hour);
    treasury.set("imposeCount", 0);
    fetchState();
    enter(throneRoom, "Taxes");
    auto* view = front();
    ASSERT_EQ(view->find<Label>("Text_064")->getString(), "3/3");
    tap(view->findNode("Button_1"));
    // Stops at the first text that differs from 3/3, so even a short glimpse of a wrong number
    // such as 0/3 fails the next check.
    ASSERT_TRUE(passUntil([=] { return view->find<Label>("Text_064")->getString() != "3/3"; }));
    EXPECT_EQ(view->find<Label>("Text_064")->getString(), "2/3");
}

// The collection is sent 3 seconds before the day ends, and its answer arrives after the change,
// since 0.2 and 5 seconds have passed. It belongs to the old day, so the new one must still have
// its full number.
TEST_F(CareStory, TaxesOfTheEveningAreNotTheNewDays) {
    auto& treasury = *server.player()->dictionary("world");
    treasury.set("lastImposeTime", ServerTime::now() - 30 * ServerTime::hour);
    treasury.set("imposeCount", 0);
    fetchState();
    skip(double(state().getTomorrowTime() - unixTime()) - 3);
    // The line has to be held before the command is sent, or the answer would come back in the
    // evening.
    auto line = PoorLine::holding(server, "world.impose");
    sendAndThen(new WorldImposeCommand(0), Taxes::take);
    pass(0.2f);
    skip(5);
    line.heal();
    hurry(2);
    EXPECT_EQ(Taxes::leftToday(), state().canImposeCount);
}

// The game is 10 seconds behind and acts 3 seconds before its own midnight, when the server is
// already 7 seconds into the new day. What is taken then must still count after the game's day
// changes too.
TEST_F(CareStory, WhatIsTakenInAMorningThatTheGameHasYetToSeeIsTheNewDays) {
    auto& treasury = *server.player()->dictionary("world");
    treasury.set("lastImposeTime", ServerTime::now() - 30 * ServerTime::hour);
    treasury.set("imposeCount", 1);  // the same as after the first collection of the new day
    // Takes the action as an argument, because taxes and the daily reward have to pass the same
    // change of day.
    auto takeEarly = [](auto take) {
        fetchState();
        pass(1);
        state().serverTime -= 10;  // the game's clock is slow
        skip(double(state().getTomorrowTime() - unixTime()) - 3);
        take();
        pass(0.5f);
        skip(5);
        hurry(12);  // until it asks the server again
    };
    takeEarly([] { sendAndThen(new WorldImposeCommand(0), Taxes::take); });
    ASSERT_EQ(treasury.integer("imposeCount"), 1);
    EXPECT_EQ(Taxes::leftToday(), state().canImposeCount - 1);

    takeEarly([] { port().startGetCheckInRwd(false, 0, 0, 0); });
    ASSERT_EQ(sent.count("signIn.reward"), 1);
    EXPECT_TRUE(port().signedToday);
}

// The clock jumps over midnight in one step, as after a sleep, so the game has had no chance to
// start the new day before the command is sent.
TEST_F(CareStory, WhatIsTakenInTheFirstSecondsOfADayIsTheNewDays) {
    auto& treasury = *server.player()->dictionary("world");
    // The count of collections is not reset between the rounds. The second round finds 1 again
    // only because the server starts anew with each day.
    for (int secondsAsleep : {0, 3}) {
        treasury.set("lastImposeTime", ServerTime::now() - 30 * ServerTime::hour);
        fetchState();
        pass(1);
        Clock::shared().step(double(state().getTomorrowTime() - unixTime() + secondsAsleep));
        sendAndThen(new WorldImposeCommand(0), Taxes::take);
        hurry(12);  // until it asks the server again
        ASSERT_EQ(treasury.integer("imposeCount"), 1);
        EXPECT_EQ(Taxes::leftToday(), state().canImposeCount - 1) << secondsAsleep;
    }
}

// Here a decree takes the place of both the question and the gold: a single tap sends the command
// with useGold false and uses up one item.
TEST_F(CareStory, ADecreeCollectsEarlyWithoutAQuestion) {
    ServerCity(server).addItem(Taxes::decreeItem, 1);
    fetchState();
    int decrees = countOf(Taxes::decreeItem);
    enter(throneRoom, "Taxes");
    tapAndWait("Collect early");
    EXPECT_TRUE(sent.has("world.impose", R"({"useGold": false})"));
    EXPECT_EQ(countOf(Taxes::decreeItem), decrees - 1);
}

// The number starts at 1, so one tap on plus orders 2. When they are done the view closes by
// itself, and a tap on the room fetches them.
TEST_F(CareStory, ItemsAreOrderedAndFetchedFromTheRoom) {
    int before = countOf(woodCrate);
    enter(tradeRoom, "Make");
    tapAndWait(toolOf(woodCrate + 1).getName());
    EXPECT_THAT(screen(), Not(Contains("Make"))) << "locked";
    tapAndWait(toolOf(woodCrate).getName());
    tapPicture("icon_plus.png");
    tapAndWait("Make");
    EXPECT_TRUE(sent.has("made.in.china", R"({"itemId": "200401", "itemNum": 2, "gold": 0})"));
    EXPECT_THAT(screen(), Not(Contains("Make")));

    skip(600);
    hurry(1.5f);
    EXPECT_FALSE(isAnyViewOpen());
    tapRoom(tradeRoom);
    hurry(0.6f);
    EXPECT_EQ(countOf(woodCrate), before + 2);
}

// Making at once must not occupy the workshop, so an ordinary order can follow directly. By then
// wood is short, and the second tap agrees to make up for it.
TEST_F(CareStory, TheWorkshopMakesAnotherKindAtOnceAndOffersMissingWood) {
    constexpr int forWeapons = 201040;
    setStock("wood", 500);
    int before = countOf(forWeapons);
    open(RoomMake::create(forge));
    tapPicture("kind_weapon.png");
    tapAndWait("Make now");
    tapAndWait("At once");
    EXPECT_EQ(countOf(forWeapons), before + 1);

    tapAndWait("Make");
    ASSERT_THAT(screen(), Contains(textFor(Text::askWoodForForge)));
    tapAndWait("Make");
    EXPECT_EQ(queues().getQueueNumByType(QueueType::Crafting3), 1);
}

// The kinds are shown as tabs, and a material under the wrong one could never be used for the
// piece in its picture.
TEST_F(CareStory, EachMaterialOfTheForgeLiesUnderAPieceThatTakesIt) {
    auto* view = open(RoomMake::create(forge));
    for (auto [picture, site] : {std::pair("kind_weapon.png", 0),
                                 {"kind_helmet.png", 1},
                                 {"kind_armour.png", 2},
                                 {"kind_trousers.png", 3},
                                 {"kind_boots.png", 4},
                                 {"kind_ring.png", 5}}) {
        tapPicture(picture);
        // A tab without materials would skip the loop below and pass unnoticed.
        ASSERT_TRUE(view->getItemInfoById(0)) << picture;
        for (int at = 0; auto* material = view->getItemInfoById(at); ++at) {
            // Integer division drops the last digit, so 201043 becomes 201040, the family that the
            // equipment is searched by.
            int family = material->itemId / 10 * 10;
            EXPECT_FALSE(equipment().SelEquipmentsByType(site, family).empty()) << picture << " " << material->itemId;
        }
    }
}

// An offer of wood would be useless while food is missing too, so the workshop must stay in front
// and name the food.
TEST_F(CareStory, NoWoodIsOfferedForWhatLacksFoodToo) {
    setStock("wood", 0);
    setStock("food", 0);
    open(RoomMake::create(forge));
    for (auto* button : {"Make", "Make now"}) {
        // A hint left from the first button would satisfy the check for the second.
        popups().removeAllFlyHints();
        tapAndWait(button);
        EXPECT_TRUE(front<RoomMake>()) << button;
        EXPECT_THAT(screen(), Contains("Not enough: Food")) << button;
    }
}

// The lines differ in length, and some are empty, yet the table must open. The values 1500 and
// 2000 have to appear in the text as 1,500/2,000.
TEST_F(CareStory, ATableOfLevelsTakesEveryFormOfLine) {
    state().imperialInfo.at(forge).information = "building_level;102147|1,1;102144,1500,2000*102147*1,2,3,4|102284||";
    openAsPopup(BuildMoreInfoView::create(forge));
    EXPECT_THAT(screen(), testing::IsSupersetOf({"Wounded: 1,500/2,000\nHeal\n", "Nobody is wounded."}));
    tapPicture("red_no.png");
    EXPECT_FALSE(isAnyViewOpen());
    // No forge stands at position 99, so the result is null and a caller has to check it before
    // opening.
    EXPECT_EQ(BuildMoreInfoView::create(city().getBuildKey(BuildingType::Forge, 99)), nullptr);
}

}  // namespace
