/*
 * Plays through the detail screens of alliance buildings: fortress, banner, tower, mine and
 * warehouse. Most tests set the state on the server or prepare its next answer, open a screen by a
 * tap on the map or directly, and then compare the texts shown, the commands sent and the server's
 * records. Some feed the calculations behind the screens without opening one. Time is moved on by
 * hand, so marches, building work and repeated requests happen at known moments.
 */
#include "engine/scene/Director.h"
#include "engine/widgets/Slider.h"
#include "game/alliance/territory/details/TerritoryBuilding.h"
#include "game/alliance/territory/details/TerritoryInfoDetailView.h"
#include "game/alliance/territory/details/TerritoryInformationView.h"
#include "game/alliance/territory/details/TerritoryResourceDetailView.h"
#include "game/alliance/territory/details/Warehouse.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Bonuses.h"
#include "game/common/Resources.h"
#include "game/models/State.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileMenus.h"
#include "game/troops/march/BattleView.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/answers/city/Harvest.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/alliance/TerritoryDetails.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using namespace std::string_literals;
using enum TileButtonState;
using testing::Contains, testing::IsEmpty, testing::IsSupersetOf, testing::Not;

namespace {

// Shared steps for the tests below. The world is quieted on the server before the state is
// fetched, so the game starts out from the quieted world.
class TerritoryDetails : public MapGame {
protected:
    TerritoryDetails() {
        Wars::quietWorld(server);
        fetchState();
    }

    // The map's time is in milliseconds: inSeconds(-100) lies 100,000 before it. The product is
    // formed as an int, so the seconds must stay below about two million.
    static int64_t inSeconds(int seconds) { return int64_t(mapTime()) + seconds * 1000; }

    // Taps a tile and then a button of its menu. The pauses give the menu time to appear and the
    // button's view time to open.
    static void choose(int index, TileButtonState button) {
        tapTile(index);
        hurry(0.3f);
        tapButton(button);
        hurry(0.8f);
    }
    /// Opens a building's screen, to which the server gives this answer.
    template <class View = TerritoryInfoDetailView>
    void open(int index, const std::string& keys) {
        // Views left from an earlier call go first, so that texts found later belong to the new
        // screen. The answer has to be in place before the view is created, because the view asks
        // for its details. The keys are the inside of a JSON object; the braces are added here.
        popups().removeAllPopupView();
        hurry(0.5f);
        answerWith("territory.detail", "{" + keys + "}");
        Story::open(View::create(fetchedTile(index)));
    }
    static void sendCaravanWithMostWood() {
        auto* slider = shown<Slider>();
        // The drag starts 2 points inside the left end and stops 30 points beyond the right one,
        // so it covers the whole range. On a slider 300 wide it runs from 148 left of the middle
        // to 180 right of it.
        Vec2 half{slider->getContentSize().width / 2, 0};
        touch(middleOf(slider) - half + Vec2{2, 0}, middleOf(slider) + half + Vec2{30, 0});
        tap(front()->findNode("m_btnTrade"));
        hurry(1);
    }
    // Skips from one event of the player's marches to the next: to the due time of those that
    // stay, to the arrival of the others. With an arrival 30,000 ms ahead it skips 31 seconds, the
    // extra one making sure that the moment has passed. Four rounds are enough for the way out,
    // the stay and the way back. A failed assertion ends only this helper, and the test goes on.
    void bringMarchHome() {
        for (int legs = 0; legs < 4; ++legs)
            for (auto& march : March::ofPlayer(server))
                skip(double(march->integer64(march.isStaying() ? "due" : "et") - ServerTime::now()) / 1000 + 1);
        hurry(2);
        ASSERT_EQ(world().getCurrentMarchCount(), 0);
    }
};

using WarehouseStory = Agreeing<TerritoryDetails>;

// One long story in which each part needs the one before: the site must be empty to be placed on,
// built to be stored in, and filled to be emptied.
TEST_F(WarehouseStory, AWarehouseIsRemovedPlacedBuiltFilledAndEmptied) {
    takeRank(server, AllianceRank::Officer);
    stopDeliveries(server);
    // Without this the player would have food in store as well, and the total could not be 0 once
    // the wood is withdrawn.
    server.kept("warehouse").remove(+Resource::Food);
    choose(warehouse, Details);
    tapAll({"Remove", textFor(Text::confirm), textFor(Text::confirm)});
    // The removal asks twice, hence the two confirmations above.
    ASSERT_FALSE(Territory(server, homeKingdom).on(warehouse));

    hurry(1);
    choose(warehouse, PlaceAllianceBuilding);
    tapAll({"Alliance warehouse", "Place"});
    hurry(3);
    tap(Director::shared().getRunningScene()->findNode("m_confirmBtn"));
    hurry(5);  // it takes no taps until it has landed
    ASSERT_TRUE(Territory(server, homeKingdom).on(warehouse)) << testing::PrintToString(screen());

    choose(warehouse, Details);
    tapText(textFor(Text::sendToBuildWarehouse));
    tapText("March");
    bringMarchHome();
    EXPECT_FALSE(Territory(server, homeKingdom).on(warehouse)->dictionary("stores")->keys().empty())
        << "what allies had has moved in";
    // Empties the new warehouse again, because the button tapped next is the one shown while
    // nobody has stored anything.
    Territory(server, homeKingdom).on(warehouse)->remove("stores");

    int64_t wood = state().resourceInfo.wood;
    choose(warehouse, Details);
    tapAndWait(textFor(Text::nobodyHasStoredAnything));
    sendCaravanWithMostWood();
    choose(warehouse, Details);
    // The view is remembered so that the refusal can be told from success: had a second caravan
    // been possible, another view would be in front after the tap.
    auto* details = front();
    tapAndWait(textFor(Text::nobodyHasStoredAnything));
    EXPECT_EQ(front(), details) << "one caravan at a time";
    popups().removeAllPopupView();
    bringMarchHome();
    // The amount is read from the server's record and not from the slider. The next check
    // therefore proves that the game took off just what the server put in.
    int64_t stored = server.kept("warehouse").integer64(+Resource::Wood);
    EXPECT_GT(stored, 0);
    EXPECT_EQ(state().resourceInfo.wood, wood - stored);
    EXPECT_THAT(Agreement::differences(server), IsEmpty());

    choose(warehouse, Details);
    tapText("Rowena");
    EXPECT_THAT(screen(), IsSupersetOf({CC_CMDITOA(state().territoryStorageTotal), CC_CMDITOA(stored)}));
    popups().removeAllPopupView();
    hurry(0.5f);

    choose(warehouse, Withdraw);
    // The same slider and button serve for withdrawing, so this fetches all the wood back.
    sendCaravanWithMostWood();
    choose(warehouse, Withdraw);
    EXPECT_FALSE(isAnyViewOpen()) << "this is being fetched already";
    bringMarchHome();
    EXPECT_EQ(state().resourceInfo.wood, wood);
    EXPECT_EQ(state().territoryStorageTotal, 0);

    // The two counts differ. territoryStorageTotal is what lies in the warehouse and is 0 again,
    // while territoryStorage is what was stored during the day, which a withdrawal doesn't give
    // back. It falls to 0 when a day has gone by.
    EXPECT_GT(state().territoryStorage, 0);
    skip(24 * 3600);
    EXPECT_EQ(state().territoryStorage, 0) << "a new day";
}

TEST_F(WarehouseStory, ACaravanWhoseOrderWasNotAnsweredIsNotSentTwice) {
    int64_t wood = state().resourceInfo.wood;
    choose(warehouse, Store);
    loseAnswerTo(server, sendCaravanWithMostWood);
    // The wood is gone although the answer was lost, so the order has taken effect. The tap that
    // follows must not send another, which the count of 1 shows.
    EXPECT_LT(state().resourceInfo.wood, wood);
    tapAndWait(front()->findNode("m_btnTrade"));
    EXPECT_EQ(sent.count("world.march"), 1);
}

TEST_F(TerritoryDetails, ResourcesShareWhatTheLimitsLeave) {
    WarehouseTransfer transfer(true);
    state().resourcesWeightK1 = 2;
    state().resourcesWeightK2 = 0;
    state().resourcesWeightK4 = 1;
    state().territoryStorage = transfer.getDailyLimit() - 1000;
    state().resourceInfo.wood = 300;
    // The limits leave a weight of 1,000. Wood weighs 2, so at most 1,000 / 2 = 500 would fit, but
    // the player has 300, which take up 600. Stone has a weight of 0 and gets nothing. Food weighs
    // 1 and gets the remaining 1,000 - 600 = 400. The order matters: wood is set first and food
    // takes what is left.
    for (int resource : {Resource::Wood, Resource::Stone, Resource::Food}) transfer.setAmount(resource, 5000);
    EXPECT_EQ(transfer.getMostOf(Resource::Wood), 500);
    EXPECT_EQ(transfer.getAmount(Resource::Wood), 300);
    EXPECT_EQ(transfer.getAmount(Resource::Stone), 0);
    EXPECT_EQ(transfer.getAmount(Resource::Food), 400);

    // The store is over its capacity by one, so the room left is -1. The amount must come out as 0
    // and not as a negative number.
    state().territoryStorageTotal = transfer.getCapacity() + 1;
    transfer.setAmount(Resource::Food, 1);
    EXPECT_EQ(transfer.getAmount(Resource::Food), 0);
}

TEST_F(TerritoryDetails, TheGarrisonIsSeenByWhoOwnsOrHoldsTheBuilding) {
    state().worldAllianceWarK2 = 5;
    // Both armies are in each answer, and the rows tell how much of it is shown. The player's
    // alliance is al_ravens. It sees 6 rows of its own building, and the 2 armies where only one
    // of the two sides is its own or the owner is the player. Where neither side is, there are
    // none. The first two cases differ by one soldier: 8 of 9 leaves room, 9 of 9 doesn't.
    const std::tuple<const char*, int, const char*> cases[] = {
        {R"("allianceId": "al_ravens", "maxSoldier": 9, "alreadySoldier": 8)", 6, Text::sendToGuardFortress},
        {R"("allianceId": "al_ravens", "maxSoldier": 9, "alreadySoldier": 9)", 6, Text::noRoomForTroops},
        {R"("allianceId": "al_ravens", "owner": {"allianceId": "al_wolves"})", 2, Text::stateGuarding},
        {R"("allianceId": "al_wolves", "owner": {"allianceId": "", "uid": "100000417"})", 2, Text::stateGuarding},
        {R"("allianceId": "al_wolves", "owner": {"allianceId": "al_sun"})", 0, Text::garrisonFightsAttackers},
    };
    for (auto [keys, rows, text] : cases) {
        // The suffix makes the literal a std::string, as two plain character pointers could not be
        // added.
        open(fortress, R"("stat": 2, "count": 3, "army": [{"uid": "a"}, {"uid": "b"}], )"s + keys);
        EXPECT_EQ(shown<ListView>()->count(), rows) << keys;
        EXPECT_THAT(screen(), Contains(textFor(text))) << keys;
    }
    // The 3 comes from the count in the answers above.
    EXPECT_EQ(world().findTile(fortress)->territoryNickname, "Fortress 3");
}

/// Work on each has begun at a durability of 1,000 of 5,000, or with 1,000 in the mine. It does 2 a second, and ends in 50.
TEST_F(TerritoryDetails, DurabilityAndStockFollowTheClock) {
    using enum AllianceBuildingRef::State;
    struct Case {
        int building;
        AllianceBuildingRef::State state;
        int secondsGone;
        int64_t left;
    };
    // Rising from the start gives 1,000 + 100 * 2 = 1,200, and after 3,000 seconds 7,000, which is
    // cut to 5,000. Falling gives 800, and after 900 seconds 0 instead of -800. Other work is
    // reckoned back from its end: 5,000 - 50 * 2 = 4,900. The fortress does this when Mending and
    // the banner when Rising, so the two are swapped. A mine's stock falls likewise and stays at
    // 1,000 while Empty.
    const Case cases[] = {
        {fortress, Rising, 100, 1200},  {fortress, Rising, 3000, 5000}, {fortress, Mending, 100, 4900},
        {fortress, Falling, 100, 800},  {fortress, Falling, 900, 0},    {fortress, Empty, 100, 5000},
        {fortress, Damaged, 100, 1000}, {banner, Rising, 100, 4900},    {banner, Mending, 100, 1200},
        {mine, Falling, 100, 800},      {mine, Falling, 900, 0},        {mine, Empty, 900, 1000},
    };
    for (auto [index, state, secondsGone, left] : cases) {
        TerritoryBuilding building(fetchedTile(index));
        // The mine's stock is taken from here, the durability of the others from curDef below.
        building.tile().superMine.remaining = 1000;
        // The speed is per millisecond, like the times: 0.002 * 1,000 is 2 a second.
        building.read(*recordOf({{"stat", +state},
                                 {"curDef", 1000},
                                 {"maxDef", 5000},
                                 {"buildingSpd", 0.002},
                                 {"startTime", inSeconds(-secondsGone)},
                                 {"updateTime", inSeconds(50)}}));
        EXPECT_EQ(index == mine ? building.stockNow() : building.durabilityNow(), left) << index << " in state " << state;
    }
}

TEST_F(TerritoryDetails, AnOfficerSendsABuilderHomeUnlessTheServerRefuses) {
    update(*Territory(server, homeKingdom).on(tower), *recordOf({{"stat", +Territory::Unfinished}, {"curDef", 0}}));
    auto ally = stationAlly(server, tower);
    tapTile(tower);
    hurry(0.5f);
    // Tapping the tile has fetched its details, so the rate in the game must already be the
    // server's.
    EXPECT_DOUBLE_EQ(world().findTile(tower)->tower.rate, Territory(server, homeKingdom).on(tower)->number("buildingSpd"));
    tapButton(Details);
    hurry(0.8f);
    tapText(ally.owner().name);
    EXPECT_THAT(screen(), Not(Contains("Send home")));

    ownAlliance().rank = AllianceRank::Officer;  // the server knows better
    auto confirm = textFor(Text::confirm);
    // The first tap on the name folds the row opened above, and the second unfolds it under the
    // new rank, now with the button. One confirmation agrees to the order, the other closes the
    // server's refusal.
    tapAll({ally.owner().name, ally.owner().name, "Send home", confirm, confirm});
    EXPECT_TRUE(ally.isStaying());

    takeRank(server, AllianceRank::Officer);
    tapAll({ally.owner().name, "Send home", confirm});
    EXPECT_TRUE(ally.isReturning());
    EXPECT_THAT(screen(), Not(Contains(ally.owner().name)));
    EXPECT_THAT(screen(), IsSupersetOf({"Unfinished", "0/200,000"}));
}

TEST_F(TerritoryDetails, RemovingTakesRankAndTwoAnswers) {
    // The number is the lowest rank that may remove the building. Each round tries one rank below
    // it, 3 or 4, and then the rank itself.
    const std::tuple<int, int, const char*, const char*> cases[] = {
        {tower, 4, Text::needsLeaderOrOfficer, "territory.turret.cancel"},
        {mine, 4, Text::needsLeaderOrOfficer, "territory.resource.cancel"},
        {banner, 5, Text::onlyLeaderRemovesBanner, "territory.flag.cancel"},
        {fortress, 5, Text::onlyLeaderRemovesFortress, "territory.cancel"}};
    for (auto [index, rank, hint, command] : cases) {
        takeRank(server, rank - 1);
        choose(index, Details);
        tapText("Remove");
        EXPECT_THAT(screen(), Contains(textFor(hint))) << command;
        popups().removeAllPopupView();
        hurry(4);

        takeRank(server, rank);
        choose(index, Details);
        // Read now, because the record is gone once the building has been removed.
        auto uid = Territory(server, homeKingdom).on(index)->text("uid");
        tapText("Remove");
        // The game forgets the tile while the question is open. The command must still carry the
        // right point and uid, so they can't be looked up again when the player confirms.
        world().tiles.erase(index);
        tapText(textFor(Text::confirm));
        // The first confirmation only leads to the second question. Nothing may be sent before
        // that is answered too.
        EXPECT_EQ(sent.count(command), 0);
        tapText(textFor(Text::confirm));
        EXPECT_TRUE(sent.has(command, fmt::format(R"({{"point": {}, "uid": "{}"}})", index, uid)));
        EXPECT_FALSE(Territory(server, homeKingdom).on(index) || isAnyViewOpen());
    }
}

TEST_F(TerritoryDetails, TheScreenAsksAgainWhenSomethingIsDueAndFollowsPushes) {
    open(fortress, fmt::format(R"("stat": 3, "allianceId": "al_ravens", "army": [{{"arrivalTime": {}}}])", inSeconds(5)));
    EXPECT_THAT(screen(), Contains("On the way"));
    hurry(9);
    // One request on opening, and one more when the troops were due after 5 seconds.
    EXPECT_EQ(sent.count("territory.detail"), 2);

    // This time of completion is long past, so something is due again after each reply. The
    // requests must keep a distance: 3 within 10 seconds.
    open(banner, R"("stat": 0, "updateTime": 1000, "buildingSpd": 1)");
    sent.clear();
    hurry(10);
    EXPECT_EQ(sent.count("territory.detail"), 3) << "not after each reply";
    deliverPush("push.territory.flag.update", fmt::format(R"({{"pointId": {}, "stat": 4}})", banner));
    EXPECT_THAT(screen(), Contains("Damaged"));

    fetchedTile(fortress).serverId = 2;
    // Opened without the helper, which would fetch the tile and prepare an answer. Here the view
    // must make do with a tile of kingdom 2.
    openFullView(TerritoryInfoDetailView::create(*world().findTile(fortress)));
    hurry(1);
    EXPECT_EQ(sent.count("territory.detail"), 0) << "another kingdom";
    EXPECT_THAT(screen(), testing::Not(Contains("0/0"))) << "nobody has told of its troops";
}

TEST_F(TerritoryDetails, WhatIsFinishedWhileItsBuildersAreWatchedShowsWhatItIsGoodFor) {
    takeRank(server, AllianceRank::Officer);
    struct Case {
        int index;
        const char *text, *covers;  // the button whose view lies over the building's meanwhile; empty for none
    };
    for (auto [index, text, covers] : {Case{tower, Text::towerShootsWithinRange, ""},
                                       {warehouse, Text::withdrawOnlyOwnStores, ""},
                                       {warehouse, Text::withdrawOnlyOwnStores, Text::sendToBuildWarehouse},
                                       {warehouse, Text::withdrawOnlyOwnStores, Text::removeTerritoryBuilding}}) {
        auto& building = *Territory(server, homeKingdom).on(index);
        update(building, *recordOf({{"stat", +Territory::Unfinished}, {"curDef", 0}}));
        lookAtTile(index);
        choose(index, Details);
        EXPECT_TRUE(front<TerritoryInfoDetailView>());
        if (*covers) tapAndWait(textFor(covers));
        // The work ends on the server while the screen is open, and in two cases while another
        // view covers it.
        Territory(server, homeKingdom).setState(building, Territory::Empty, ServerTime::now());
        hurry(3);
        if (*covers) press(Key::Back);
        hurry(2);
        EXPECT_THAT(screen(), Contains(textFor(text)));
        // A single step back must close everything. If the finished building's view had been laid
        // over the old one instead of replacing it, one would remain.
        press(Key::Back);
        hurry(1);
        EXPECT_FALSE(isAnyViewOpen());
    }
}

TEST_F(TerritoryDetails, WhoseCastleIsTooLowForAMineIsRefusedByItsScreenToo) {
    // Raises the castle level that a mine demands to 99, the number that the refusal must quote.
    state().allianceTerritory1K13 = 99;
    open<TerritoryResourceDetailView>(mine, R"("stat": 3)");
    tapAndWait(textFor(Text::sendToGather));
    EXPECT_THAT(screen(), Contains(textFor(Text::superMineNeedsCastle, "99")));
    EXPECT_FALSE(front<BattleView>());
}

TEST_F(TerritoryDetails, WhoIsRemovedLeavesTheBuildingsOfHisAlliance) {
    for (auto [index, button] : {std::pair(fortress, Details), {mine, Details}, {warehouse, Details}, {warehouse, Store}}) {
        // The round before ended with the player outside the alliance, so he joins again before
        // the next building is tried.
        setMembership(server, rowena, "al_ravens", 3);
        fetchState();
        popups().removeAllPopupView();  // the welcome
        lookAtTile(index);
        choose(index, button);
        ASSERT_TRUE(front()) << index;
        setMembership(server, rowena, "", 0);
        deliverPush("push.al.leave");
        // One step back has to leave the map bare: nothing that belongs to the former alliance may
        // lie underneath.
        press(Key::Back);
        EXPECT_FALSE(isAnyViewOpen()) << index;
    }
}

TEST_F(TerritoryDetails, TheAllianceOfATowerIsFoundAmongManyOfItsName) {
    // Page 2 alone holds the tower's alliance. The game has to compare the uid and ask for further
    // pages rather than take the first hit.
    server.on("al.search", [](const Dictionary& request, Reply& reply) {
        auto* found = request.integer("page") == 2 ? "al_wolves" : "al_pups";
        listAt(*reply.params, "list").add(recordOf({{"uid", found}, {"alliancename", found}}));
    });
    choose(wolvesTower, TerritoryEffects);
    tapAndWait(textFor(Text::viewTowersAlliance));
    EXPECT_THAT(screen(), Contains(testing::HasSubstr("al_wolves")));
}

TEST_F(TerritoryDetails, WhoseItIsDecidesBeforeTheRankWhoRemovesIt) {
    // The highest rank, so a refusal can't be due to rank. The building belongs to another
    // alliance, and that reason must be the one given.
    takeRank(server, AllianceRank::Leader);
    choose(wolvesFortress, Details);
    tapText("Remove");
    EXPECT_THAT(screen(), Contains(textFor(Text::onlyOwnersRemoveBuilding)));
}

TEST_F(TerritoryDetails, AMineTellsThePlayersRateAndHaul) {
    setBonus(Effect::GatheringOnTerritory, 50);
    state().territoryCollectEffect = 1;  // as the mine's menu leaves it
    // The territory's own effect would be added to the bonus of 50. Taking its value off here
    // keeps the sum at 50, which the rates below rest on.
    state().scienceEffect[Effect::GatheringOnTerritory] -= CCCommonUtils::getTerritoryEffectValueByNum(
        Effect::GatheringOnTerritory);
    open<TerritoryResourceDetailView>(mine, R"("stat": 6, "army": [{"uid": "100000417", "uuid": "digger"}])");
    auto& march = world().marches["digger"];
    march.stateType = MarchState::Staying;
    march.endTime = MarchInfo::getDigResourceEndTime();
    // 1.5 a second is 5,400 an hour. With a bonus of 50% that splits into 3,600 and an extra
    // 1,800. In the 20,000 seconds since the start 30,000 would have been dug, but the haul ends
    // at the 20,000 that the march can take.
    march.digSpeed = 1.5f;
    march.digQuantity = 20'000;
    march.digStartTime = double(inSeconds(-20'000));
    hurry(1.1f);
    EXPECT_THAT(screen(), IsSupersetOf({"3,600", "+1,800/h", "20,000"}));

    open<TerritoryResourceDetailView>(mine, R"("stat": 3)");
    EXPECT_THAT(screen(), IsSupersetOf({"(RVN)Alliance farm"s, textFor(Text::sendToGather)}));
}

TEST_F(TerritoryDetails, TowerAndWarehouseAddUpTheirLists) {
    open<TerritoryInformationView>(tower, R"("kill": [{"uid": "a", "dead": {"107001": 1000, "107101": 5}}, {"uid": "b"},
                                                      {"uid": "c", "dead": {"107001": 1}}])");
    // The first player has 1,000 + 5 = 1,005 and the third 1, together 1,006. The second has no
    // list of losses and counts as 0.
    EXPECT_THAT(screen(), IsSupersetOf({"1,006", "Troops: 1,005", "Troops: 0"}));
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::towerHasKilledNobody))));
    open<TerritoryInformationView>(tower, "");
    EXPECT_THAT(screen(), Contains(textFor(Text::towerHasKilledNobody)));

    // The entry without a uid is dropped, which leaves two. The player's own comes first although
    // it is listed last. Its halves are cut off before they are added: 1 wood and 1 food make a
    // load of 2, not 3.
    auto stores = PlayerResInfo::listedIn(
        *recordOf({{"resourceList", listOf({recordOf({{"uid", "a"}, {"iron", 10}}), recordOf({{"wood", 7}}),
                                            recordOf({{"uid", rowena}, {"wood", 1.5}, {"food", 1.5}})})}}));
    ASSERT_EQ(stores.size(), 2u);
    EXPECT_EQ(stores[0].load, 2);
    EXPECT_EQ(stores[1].load, 10 * CCCommonUtils::getResourceLoadByType(Resource::Iron));
}

}  // namespace
