/*
 * Plays the placing of cities, items and alliance buildings on the map, from the rule for a single
 * tile up to the command that reaches the server and what comes of it. A typical test lets
 * findPlace look for a good site, opens a placing view there, presses its button through confirm
 * and then checks the recorded commands, the texts on the screen or the city's new point. The
 * order counts: findPlace leaves behind the map's position and the touch position, and the view
 * opened next depends on both. The later tests do the same as a newcomer, whose young city has
 * limits of its own and may move to kingdom 2.
 */
#include "engine/system/KeyValueStore.h"
#include "engine/widgets/Label.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/AllianceRules.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/world/Realm.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/WorldMap.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/TextColors.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/placing/CrossServerMoveCityPopUpView.h"
#include "game/world/placing/PlacementChecks.h"
#include "game/world/placing/TerritoryPlacementViews.h"
#include "host/server/Characters.h"
#include "host/server/people/Alliances.h"
#include "host/server/world/Realm.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace PlacementRules;
using testing::Contains;

namespace {

// The inherited constructors let a derived fixture choose another player, as YoungCityTest does.
struct PlacingTest : MapGame {
    using MapGame::MapGame;

    // This is null when the view in front is no placing view, so the tests also use it to ask
    // whether the view has closed.
    static PlacementView* overlay() { return front<PlacementView>(); }
    // Gives the place of a tile on the screen, ready to be used as a touch. It holds only until
    // the map moves, so ask again after each drag. The default kingdom is worked out anew at each
    // call.
    static Vec2 placeOf(Vec2 tile, int kingdom = ownKingdom()) { return map().toWorld(world().getViewPoint(tile, kingdom)); }

    /// Looks at the nearest tile on which a rule lets something stand. The next view to place a thing opens there.
    static Vec2 findPlace(Vec2 near, int side, Rule rule, int kingdom = ownKingdom()) {
        // The search below sees nothing but the tiles the world already knows, so the map is first
        // moved there and given half a second to fill them in.
        lookAtTile(near, kingdom);
        pass(0.5f);
        // A tile counts as a site if the whole footprint passes, not just the tile itself. With
        // side 2 the footprint reaches towards the smaller coordinates: a site of (520, 700) also
        // covers 519 and 699. Of two sites equally near, the first one found stays.
        std::optional<Vec2> best;
        for (auto& [index, tile] : world().tiles)
            if (std::ranges::all_of(judge(tile.cityPos, side, rule), &Verdict::isGood))
                if (!best || tile.cityPos.distance(near) < best->distance(near)) best = tile.cityPos;
        // If there is no site, value() throws and ends the test here, so the lines below may use
        // the result unchecked. The map must be moved before placeOf is asked, because the place
        // on the screen depends on where the map stands.
        lookAtTile(best.value(), kingdom);
        popups().setTouchPos(placeOf(*best, kingdom));
        return *best;
    }

    // A failed ASSERT leaves only this helper and not the test that called it. It spares the tap a
    // null view.
    static void tapConfirmButton() {
        ASSERT_TRUE(overlay());
        tap(overlay()->findNode("m_confirmBtn"));
    }

    // Presses the button and, if an answer is given, taps the text of that key in the question
    // that follows. An empty answer means that no question is expected. The pauses give the view
    // time to open and the question time to appear.
    static void confirm(std::string_view answer = {}) {
        pass(0.4f);
        tapConfirmButton();
        pass(0.4f);
        if (!answer.empty()) tapText(textFor(answer));
        settle();
    }
};

// Each case changes one fresh tile and spells out which rules accept it, one letter for each rule.
// The letters must be in the order of the rules table, because the found string is built in that
// order: a tile that is good for a city and a fortress reads "cf", never "fc".
TEST_F(PlacingTest, EachKindOfThingHasItsRule) {
    using Tile = WorldCityInfo;
    // Ground is held when all three flags are set. Without inOwnArea it is foreign and nothing may
    // stand there; without areaActive it is still being built, and towers and stores are refused.
    static constexpr auto held = [](Tile& tile) { tile.inAreaRange = tile.inOwnArea = tile.areaActive = true; };
    const std::pair<char, Rule> rules[] = {{'c', maySettle},    {'o', maySettleOnOwnGround}, {'f', mayHoldFortress},
                                           {'t', mayHoldTower}, {'s', mayHoldStore},         {'b', mayHoldBanner}};
    const struct {
        const char *what, *allowed;
        void (*change)(Tile&);
    } cases[] = {
        {"open land", "cf", [](Tile&) {}},
        {"a monster", "", [](Tile& tile) { tile.cityType = WorldCityType::WildMonster; }},
        {"a lake", "", [](Tile& tile) { tile.terrainType = "stop"; }},
        {"neutral ground", "c", [](Tile& tile) { tile.terrainType = "neutrally"; }},
        {"beside the throne", "f",
         [](Tile& tile) {
             // This place and the next differ by one step in x. At 591 the city is refused and at
             // 590 it is accepted, while the fortress may stand on both.
             tile.cityPos = {591, 609};
         }},
        {"just clear of the throne", "cf",
         [](Tile& tile) {
             tile.cityPos = {590, 609};
         }},
        {"foreign ground", "", [](Tile& tile) { tile.inAreaRange = tile.areaActive = true; }},
        {"own ground being built", "co", [](Tile& tile) { tile.inAreaRange = tile.inOwnArea = true; }},
        {"own ground", "cots", held},
        {"under an own tower", "cos", [](Tile& tile) { held(tile), tile.inTowerRange = true, tile.towerAlliance = "al_ravens"; }},
        {"under a foreign tower", "cots", [](Tile& tile) { held(tile), tile.inTowerRange = true, tile.towerAlliance = "x"; }},
        {"claimed by others too", "cot", [](Tile& tile) { held(tile), tile.territoryAllianceId = "x"; }},
        {"a banner's reach away", "cfb",
         [](Tile& tile) {
             // Measured from the held tile at (100, 100), this is 6 away on both axes and still
             // within reach. The next case is 7 away on one axis and out of reach, although in a
             // straight line it is nearer (7 against about 8.5). So the larger of the two
             // differences decides, not the straight distance.
             tile.cityPos = {106, 94};
         }},
        {"beyond that", "cf",
         [](Tile& tile) {
             tile.cityPos = {107, 100};
         }},
    };
    // The banner rule looks at the world's tiles around the one it is given, so one held tile must
    // exist there. The default place of the cases, (300, 300), is too far away to profit from it.
    held(world().tiles[indexOf({100, 100})]);
    for (auto [what, allowed, change] : cases) {
        Tile tile;
        // The default place is set before the change, so that a case can put its tile elsewhere.
        tile.cityPos = {300, 300};
        change(tile);
        std::string found;
        for (auto [letter, rule] : rules)
            if (rule(tile)) found += letter;
        EXPECT_EQ(found, allowed) << what;
    }
}

TEST_F(PlacingTest, ACityStandsWhollyOnNeutralGroundOrWhollyOffIt) {
    // Side 2 at (101, 101) covers the four tiles from (100, 100) to (101, 101), so the count runs
    // from 0 to 4.
    auto goodTiles = [] { return std::ranges::count_if(judge({101, 101}, 2, maySettle), &Verdict::isGood); };
    EXPECT_EQ(goodTiles(), 0) << "nothing is known of them";
    // A tile is created by asking for its index, but it also needs its own coordinates, which the
    // rules read.
    for (Vec2 tile : {Vec2{100, 100}, {100, 101}, {101, 100}, {101, 101}}) world().tiles[indexOf(tile)].cityPos = tile;
    EXPECT_EQ(goodTiles(), 4);
    // One neutral tile spoils all four and not just itself: the footprint is mixed now. Once the
    // others are neutral too, the same place is good again.
    world().tiles[indexOf({100, 100})].terrainType = "neutrally";
    EXPECT_EQ(goodTiles(), 0);
    for (auto& [index, tile] : world().tiles) tile.terrainType = "neutrally";
    EXPECT_EQ(goodTiles(), 4);
}

// The footprint opens on the player's own city, where the ground is taken. The button must then
// leave the view open, while a tap far from the footprint closes it.
TEST_F(PlacingTest, ATakenPlaceCannotBeConfirmedAndATapBesideItCloses) {
    popups().setTouchPos(placeOf(world().ownCityPoint));
    open(MoveCityPopUpView::create(MoveCityType::City));
    EXPECT_FALSE(overlay()->isPlaceGood());
    tapConfirmButton();
    ASSERT_TRUE(overlay());
    tap(Vec2{320, 1050});
    EXPECT_FALSE(overlay());
}

TEST_F(PlacingTest, AtTheWindowsSideThePlayerReadsWhyAPlaceIsBad) {
    open(TerritoryBannerPopupView::create(world().getOwnCityIndex(), "US"));  // not on ground that is held already
    // Each pull starts at the footprint, wherever the one before has left it. Four pulls of 60
    // take it towards the left side, where a text centred on it would run out of the window.
    for (int pull = 0; pull < 4; ++pull) dragMap(placeOf(overlay()->getTilePoint()), {-60, 0});
    auto labels = allShown<Label>();
    auto refusal = std::ranges::find(labels, textFor(Text::bannerIsRefused), &Label::getString);
    ASSERT_NE(refusal, labels.end());
    EXPECT_GE((*refusal)->getParent()->toWorld({}).x, 0) << "it is cut off";
}

// The drag starts in the same area where a mere tap closes the view. It must be told apart from a
// tap and shift the footprint instead.
TEST_F(PlacingTest, ADragBesideTheFootprintMovesItAndCancelsNothing) {
    openAsPopup(QoAddTowerPopup::create("t", world().getOwnCityIndex()));
    Vec2 before = overlay()->getTilePoint();
    dragMap({320, 1000}, {0, -250});
    ASSERT_TRUE(overlay());
    EXPECT_NE(overlay()->getTilePoint(), before);
}

// The cases show the order of payment: a skill comes before the free move, that before the
// ordinary move, and gold is last. With village 1 neither of the two items is used, even if the
// player has them; the village's own item is at zero, so gold is asked for with index 1.
TEST_F(PlacingTest, AMoveIsPaidWithWhatThePlayerHasAndKeepsItsPlaceWhenItIsRefused) {
    const struct {
        int skill = 0, freeMoves = 0, moves = 0, village = 0;
        const char *answer, *command, *parameters;
    } cases[] = {
        {.freeMoves = 1,
         .moves = 1,
         .answer = "confirm",
         .command = "world.mv",
         .parameters = R"({"itemUUid": "free", "index": 0})"},
        {.moves = 1, .answer = "confirm", .command = "world.mv", .parameters = R"({"itemUUid": "item_200002"})"},
        {.answer = Text::buyAndUse, .command = "world.mv.gold", .parameters = R"({"index": 0})"},
        {.freeMoves = 1,
         .moves = 1,
         .village = 1,
         .answer = Text::buyAndUse,
         .command = "world.mv.gold",
         .parameters = R"({"index": 1})"},
        {.skill = 610002,
         .freeMoves = 1,
         .moves = 1,
         .answer = "",
         .command = "winpoints.use",
         .parameters = R"({"skillId": "610002"})"},
    };
    // Points and gold are there from the start, so that the skill and the purchase do not fail for
    // lack of means.
    player().winPoint = 200;
    player().gold = 5000;
    toolOf(ItemId::FreeMove).uuid = "free";
    toolOf(ItemId::VillageMove).setCNT(0);
    for (auto& paid : cases) {
        // The server refuses whichever command the case leads to. That is what makes the view stay
        // open and lets the last checks see whether it has kept its place.
        refuse(paid.command, Text::onlySmallCastlesMove);
        toolOf(ItemId::FreeMove).setCNT(paid.freeMoves);
        toolOf(ItemId::Move).setCNT(paid.moves);
        Vec2 site = findPlace({520, 700}, 2, maySettle);
        // This comes after the search and before the view opens, so that the check below sees only
        // what this round sends. Two of the cases use the same command and would otherwise satisfy
        // each other.
        sent.clear();
        // The reference keeps the view alive, so that it can still be asked whether it runs even
        // if it was closed by mistake.
        Ref move = MoveCityPopUpView::create(MoveCityType::City, paid.skill, {}, paid.village);
        openPopup(move);
        confirm(paid.answer);
        EXPECT_TRUE(sent.has(paid.command, paid.parameters));
        EXPECT_TRUE(move->isRunning());
        EXPECT_EQ(move->getTilePoint(), site);
        popups().removeAllPopupView();
        popups().removeAllFlyHints();
    }
}

// The command names the ordinary move by its uuid. The free move arrives after sending and before
// the answer, and the answer must take away the item that was named, not the one the player would
// use by now.
TEST_F(PlacingTest, AFreeMoveThatComesDuringAPaidOneIsKept) {
    toolOf(ItemId::FreeMove).setCNT(0);
    int moves = countOf(ItemId::Move);
    ASSERT_GT(moves, 0);
    int place = indexOf(findPlace({520, 700}, 2, maySettle));
    (new WorldCityMoveCommand(place, toolOf(ItemId::Move).uuid))->sendAndRelease();
    // No time may pass between sending and this line, or the answer would already be in.
    tools().addTool(ItemId::FreeMove, 1, "free");
    pass(0.5f);
    EXPECT_EQ(world().getOwnCityIndex(), place);
    EXPECT_EQ(countOf(ItemId::FreeMove), 1);
    EXPECT_EQ(countOf(ItemId::Move), moves - 1);
}

// With neither items nor gold, the answer leads to the shop. The placing view must leave the stack
// meanwhile, and the back key must bring back the same view on the same tile, not a new one.
TEST_F(PlacingTest, WhoCannotPayForHisMoveSeesTheTreasuryAloneAndThenHisPlaceAgain) {
    player().gold = 0;
    for (int item : {ItemId::FreeMove, ItemId::Move}) toolOf(item).setCNT(0);
    findPlace({520, 700}, 2, maySettle);
    Ref move = MoveCityPopUpView::create(MoveCityType::City);
    openPopup(move);
    int place = move->getTileIndex();
    confirm(Text::buyGold);
    EXPECT_TRUE(front<NewGoldChangeView>());
    EXPECT_EQ(popups().getCurrViewCount(), 1) << "the city still floats over the packs";
    press(Key::Back);
    EXPECT_EQ(front(), move);
    EXPECT_EQ(move->getTileIndex(), place);
}

// The touch runs from the footprint to the next tile, which would move it in an ordinary move.
// Here the place is fixed by the type, which is set before the view opens. The command carries
// alMove and an item of its own, and no question is asked.
TEST_F(PlacingTest, AMoveToTheLeaderCannotBeDragged) {
    Vec2 site = findPlace({520, 700}, 2, maySettle);
    auto* move = MoveCityPopUpView::create(MoveCityType::City);
    move->setAlMoveType(WorldJump::ToLeader);
    openAsPopup(move);
    popups().removeAllFlyHints();
    touch(placeOf(site), placeOf(site + Vec2{1, 1}));
    EXPECT_EQ(move->getTilePoint(), site);
    popups().removeAllFlyHints();
    confirm();
    EXPECT_TRUE(sent.has("world.mv", R"({"alMove": 1, "itemUUid": "item_200008"})"));
    EXPECT_EQ(world().ownCityPoint, site);
}

TEST_F(PlacingTest, AnItemIsPutOnTheChosenTile) {
    Vec2 site = findPlace({520, 700}, 1, maySettle);
    toolOf(200711).setCNT(1);
    openFullView(MoveCityPopUpView::create(MoveCityType::Item, 200711));
    confirm(Text::confirm);
    // Doubled braces are literal ones for fmt, so this reads {"point": 5} for index 5.
    EXPECT_TRUE(sent.has("world.use", fmt::format(R"({{"point": {}}})", indexOf(site))));
    EXPECT_FALSE(overlay());
}

TEST_F(PlacingTest, AnItemThatWasUsedUpOnAnotherDeviceIsNoLongerPlaced) {
    findPlace({520, 700}, 1, maySettle);
    openFullView(MoveCityPopUpView::create(MoveCityType::Item, 200711));
    ASSERT_TRUE(overlay());
    // The items vanish on the server while the view is open. The game has to notice it and close
    // the view by itself.
    loseAnswerTo(server, [this] { listAt(*server.player(), "items").clear(); });
    EXPECT_FALSE(overlay());
}

TEST_F(PlacingTest, EachBuildingOfTheAllianceIsOrderedWhereItIsConfirmed) {
    // The parameters begin with a comma because they are pasted behind the point: index 5 and the
    // fortress give {"point": 5, "uid": "f"}, while the warehouse leaves just {"point": 5}. An
    // empty answer means that the order is sent without a question.
    const struct {
        const char *command, *parameters, *answer;
        Vec2 near;
        int side;
        Rule rule;
        PopupBaseView* (*create)(int index);
    } cases[] = {
        {"territory.create",
         R"(, "uid": "f")",
         Text::confirm,
         {520, 700},
         2,
         mayHoldFortress,
         [](int index) -> PopupBaseView* { return AllianceAreaPopupView::create("f", index); }},
        {"territory.turret.create",
         R"(, "uid": "t")",
         "",
         {557, 638},
         1,
         mayHoldTower,
         [](int index) -> PopupBaseView* { return QoAddTowerPopup::create("t", index); }},
        {"territory.resource.create",
         R"(, "resType": 2)",
         "",
         {557, 638},
         2,
         mayHoldStore,
         [](int index) -> PopupBaseView* { return SuperMinePopupView::create(WorldResourceTypeLord::Iron, index); }},
        {"territory.warehouse.create",
         "",
         "",
         {557, 638},
         2,
         mayHoldStore,
         [](int index) -> PopupBaseView* { return WareHousePopupView::create(index); }},
    };
    for (auto& building : cases) {
        answerWith(building.command, "{}");
        int index = indexOf(findPlace(building.near, building.side, building.rule));
        openPopup(building.create(index));
        confirm(building.answer);
        EXPECT_TRUE(sent.has(building.command, fmt::format(R"({{"point": {}{}}})", index, building.parameters)));
        EXPECT_FALSE(overlay());
    }
    // A banner takes one step more: confirming its place opens a second view and does not order it
    // yet.
    openFullView(TerritoryBannerPopupView::create(indexOf(findPlace({557, 646}, 1, mayHoldBanner)), "US"));
    confirm();
    EXPECT_TRUE(front<TerritoryCheckTile>());
}

TEST_F(PlacingTest, ABannersPriceIsRedForAsLongAsTheAllianceLacksIt) {
    ownAlliance().alliancepoint = 0;
    openPopup(TerritoryCheckTile::create(Tiles::ground, "US"));
    pass(0.1f);
    // The label is looked up once and asked again after the push, so the open view must recolour
    // it in place. The pushed points are exactly the price, which shows that having just enough
    // counts as enough.
    auto* price = front()->find<Label>("rongyao_dianshu");
    EXPECT_EQ(price->getColor(), missingInkColor);
    server.push("al.point.push", recordOf({{"alliancePoint", priceOfBanner()}}));
    pass(0.1f);
    EXPECT_EQ(price->getColor(), white);
}

struct YoungCityTest : PlacingTest {
    YoungCityTest() : PlacingTest(newcomer) {}
};

TEST_F(YoungCityTest, ThePlayerBookmarksATileGoesThereAndMovesHisCityBesideIt) {
    constexpr Vec2 mark{520, 700};
    // The fortress rule is used for a city because it is stricter about the ground: it refuses
    // neutral ground and ground the alliance holds, both of which a city may use.
    Vec2 home = world().ownCityPoint, site = findPlace(mark, 2, mayHoldFortress);
    // The bookmark is on the opposite corner of the footprint that a city at the site will have.
    Vec2 marked = site - Vec2{1, 1};
    tapTile(marked);
    tap(menu()->findNode("m_addBtn"));
    pass(0.5f);
    tapAndWait(textFor(Text::confirm));
    ASSERT_EQ(world().favorites.size(), 1u);

    // The map goes back home first. Otherwise the bookmark would lead to where the player already
    // is, and the test would show nothing.
    lookAtTile(home);
    hurry(3);
    tapPicture("world_favorite_icon.png");
    pass(0.5f);
    tapText(world().favorites.begin()->second.name);
    ASSERT_TRUE(passUntil([] { return menu() && menu()->isOpened(); }));
    ASSERT_EQ(menu()->getTileIndex(), indexOf(marked));

    tapButton(TileButtonState::MoveCity);
    pass(0.5f);
    ASSERT_TRUE(overlay());
    EXPECT_EQ(overlay()->getTilePoint(), marked);
    touch(placeOf(marked), placeOf(site));
    // The first drag need not end on the site. Short pulls follow, each from where the footprint
    // is by then, and the limit of 20 keeps a footprint that is stuck from holding up the test for
    // good.
    for (int pull = 0; pull < 20 && overlay()->getTilePoint() != site; ++pull)
        touch(placeOf(overlay()->getTilePoint()), placeOf(overlay()->getTilePoint()) - Vec2{0, 60});
    ASSERT_EQ(overlay()->getTilePoint(), site);
    confirm(Text::confirm);

    EXPECT_FALSE(overlay());
    // The game and the server each keep the city's place, and both must have moved.
    EXPECT_EQ(world().ownCityPoint, site);
    EXPECT_EQ(Realm(server).home().index(), indexOf(site));
    EXPECT_EQ(countOf(ItemId::FreeMove), 0);
}

// The site already passes maySettle, so the refusal can only come from the rule for young cities,
// which is checked when the player confirms.
TEST_F(YoungCityTest, ItKeepsAwayFromTheThrone) {
    findPlace({600, 618}, 2, maySettle);
    openFullView(MoveCityPopUpView::create(MoveCityType::City));
    confirm();
    EXPECT_THAT(screen(), Contains(textFor(Text::youngCityNearThrone)));
}

TEST_F(YoungCityTest, ItKeepsAwayFromAForeignThroneToo) {
    // The kingdom has to be passed to both calls, since findPlace falls back to the player's own.
    // Here the warning comes as soon as the menu's button is tapped, without any confirming.
    tapTile(findPlace({600, 618}, 2, maySettle, 2), 2);
    tapButton(TileButtonState::MoveCity);
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::youngCityNearThrone)));
}

TEST_F(YoungCityTest, ItMovesIntoAnotherKingdomAndArrivesThere) {
    // Fetches the list again and returns copies of both names, so that the comparison after the
    // move is not one of a name with itself.
    auto namesOfKingdoms = [] {
        KingdomList::getServerList();
        settle();
        return std::pair(world().findKingdom(1)->name, world().findKingdom(2)->name);
    };
    auto names = namesOfKingdoms();
    KeyValueStore::shared().set(std::string(newcomer) + "firstInGame", false);  // he has seen the opening story
    // The village is changed on the server, and fetchState brings it into the game. It is there to
    // show that villages move along with the city.
    own(server, BuildingType::Village, 20, 1);
    ServerCity(server).bestBuilding(BuildingType::Village)->set("worldPointId", Tiles::ground);
    fetchState();
    Vec2 site = findPlace({520, 700}, 2, maySettle, 2);
    tapTile(site, 2);
    tapButton(TileButtonState::MoveCity);
    pass(0.5f);
    ASSERT_TRUE(overlay());
    ASSERT_EQ(overlay()->getTilePoint(), site);
    confirm(Text::confirm);
    tapText(textFor(Text::confirm));

    // The move passes through the loading scene. Waiting for the world alone would succeed at
    // once, because the old world is still shown.
    ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::Loading; }));
    ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
    pass(2);
    EXPECT_EQ(player().selfServerId, 2);
    EXPECT_TRUE(player().isInSelfServer());
    EXPECT_EQ(world().ownCityPoint, site);
    EXPECT_EQ(countOf(ItemId::FreeMove), 0);
    EXPECT_FALSE(scenes().screenCapture);
    dismissGreetings();
    tapTile(site);
    ASSERT_TRUE(menu());
    EXPECT_EQ(world().findTile(menu()->getTileIndex())->playerName, player().name);

    auto* village = city().findHighest(BuildingType::Village);
    ASSERT_TRUE(village);
    // The village cannot keep its old tile number, so it is enough that it lies within five tiles
    // of the city.
    EXPECT_LT(site.distance(world().getPointByIndex(village->worldPointId)), 5) << "it has come along";
    EXPECT_EQ(namesOfKingdoms(), names);
    auto* listed = Characters(server).find("gameUid", newcomer);
    EXPECT_EQ(doorOf(server, listed->text("server"))->text("name"), names.second) << "also at the gate";
}

TEST_F(YoungCityTest, ItIsWarnedOfWhatItCannotTakeIntoAnotherKingdom) {
    // Without the refusal the first round would really move the city, and there would be nothing
    // left for the second.
    refuse("cross.world.mv", Text::onlySmallCastlesMove);
    tools().addTool(ItemId::FreeMove, 1, "free");
    for (bool isOverloaded : {false, true}) {
        findPlace({520, 700}, 2, maySettle, 2);
        // The limit is set to the larger store, less one in the second round, as true counts as 1.
        // With 1000 food and 800 wood the limits are 1000 and 999: carrying exactly the limit is
        // allowed, one more is not.
        state().accountK6 = std::max(state().resourceInfo.food, state().resourceInfo.wood) - isOverloaded;
        sent.clear();
        popups().removeAllFlyHints();
        popups().removeAllPopupView();
        openFullView(CrossServerMoveCityPopUpView::create());
        confirm(Text::confirm);
        tapAndWait(textFor(Text::confirm));
        EXPECT_EQ(bool(sent.has("cross.world.mv", R"({"serverId": 2, "itemUUid": "free"})")), !isOverloaded);
        EXPECT_EQ(bool(overlay()), !isOverloaded) << "he tries another place, or is asked";
    }
    // The loop ends with the overloaded round, so its question is still on the screen and names
    // that round's limit.
    EXPECT_THAT(screen(), Contains(textFor(Text::askToAbandonResources, CC_CMDITOA(state().accountK6))));
}

TEST_F(YoungCityTest, ItReadsWhatKeepsItAtHomeBeforeAnythingIsPaid) {
    for (int item : {ItemId::FreeMove, ItemId::Move}) toolOf(item).setCNT(0);
    // The inner assignment gives the game the same gold as the server.
    server.player()->dictionary("user")->set("gold", player().gold = 5000);
    state().accountK6 = 0;
    findPlace({520, 700}, 2, maySettle, 2);
    openFullView(CrossServerMoveCityPopUpView::create());
    confirm(Text::confirm);
    EXPECT_THAT(screen(), testing::IsSupersetOf({textFor(Text::askToAbandonResources, "0"), textFor(Text::buyAndUse)}));
    popups().removeAllPopupView();

    auto* marches = Array::create();
    // The march ends ten minutes from now, so it is still out when the player confirms. This time
    // no question comes first: the troops are named at once.
    marches->add(recordOf({{"uuid", "fishermen"}, {"mType", +MethodFishing}, {"et", mapTime() + 600'000}}));
    world().initMarchInfo(marches);
    openFullView(CrossServerMoveCityPopUpView::create());
    confirm();
    EXPECT_THAT(screen(), Contains(textFor(Text::troopsOutPreventMove)));
    popups().removeAllPopupView();

    setMembership(server, server.uid(), "al_ravens", 1);
    fetchState();
    popups().removeAllPopupView();  // the news of it
    findPlace({520, 700}, 2, maySettle, 2);
    openFullView(CrossServerMoveCityPopUpView::create());
    confirm();
    EXPECT_THAT(screen(), Contains(textFor(Text::leaveAllianceFirst)));
    // This covers the three attempts together: none of them may have bought the move before the
    // obstacle was named.
    EXPECT_EQ(sent.count("item.buy"), 0);
}

}  // namespace
