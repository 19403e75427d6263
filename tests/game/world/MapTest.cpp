/*
 * Tests the world map from the fetching of tiles to their drawing, the crossing of borders, the
 * menus on tiles and the moves of cities. Some tests go the whole way through the test server and
 * read the requests recorded in sent. Others hand a made-up reply straight to the view through
 * takeReply(), then look at the tiles in world() or at what has been drawn. The base class has
 * already opened the map on the player's city, so requests and tiles from that opening are there
 * when a test begins.
 */
#include "engine/system/Clock.h"
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/events/model/KingdomFight.h"
#include "game/hud/UIComponent.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/mail/Mailbox.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/viewport/VqViewport.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/map/CityMoves.h"
#include "game/world/map/KingdomMasks.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/map/Teleports.h"
#include "game/world/map/TileReplies.h"
#include "game/world/navigation/FavoriteList.h"
#include "game/world/tiles/BaseTileInfo.h"
#include "game/world/villages/Village.h"
#include "game/world/WorldTravel.h"
#include "host/server/Delivery.h"
#include "host/server/people/Alliances.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

#include <gmock/gmock.h>

using namespace engine;
using enum FetchType;
using enum WorldCityType;
using namespace Tiles;

namespace {

// The middle of a window of 640 by 1136, where drags and zooms begin.
constexpr Vec2 windowMiddle{320, 568};

// Adds made-up replies and menus with counting buttons to the open map.
class MapTest : public MapGame {
protected:
    // Uses at(), so asking for a tile that is not loaded fails loudly instead of passing for some
    // default kind.
    static WorldCityType typeAt(Vec2 tile) { return world().tiles.at(indexOf(tile)).cityType; }

    /// As if the server had sent these texts of points for the place around (100, 100).
    static void takeReply(std::initializer_list<std::string> texts, FetchType type = AroundPoint, int age = 0) {
        // The reply bears the time of the view's latest request less the age, so age 0 answers
        // that request and age 1 is a stale reply. The type decides whether the reply may clear
        // the area.
        auto* params = parseJsonDictionary(fmt::format(R"({{"x": 100, "y": 100, "serverId": 1, "t": {}, "timeStamp": {}}})",
                                                       int(type), view().m_requestTime - age));
        auto* points = Array::create();
        // Each entry is a string that holds JSON of its own, which is how a test can slip in one
        // that is broken.
        for (auto& text : texts) points->add(text);
        params->set("points", points);
        view().callBackMapInfo(params);
    }
    // Wraps one tile's keys in a list: point({100, 100}, "\"t\": 2") gives [{"i": N, "t": 2}],
    // with N the index of (100, 100).
    static std::string point(Vec2 tile, std::string_view keys) {
        return fmt::format(R"([{{"i": {}, {}}}])", indexOf(tile), keys);
    }

    // Opens a menu with buttons numbered from 1, the last of them flagged as such to complete the
    // ring. The tile must be loaded. A caller that looks at the ring after it has closed needs a
    // Ref or Weak, as the returned pointer keeps nothing alive.
    NewBaseTileInfo* openRing(int tile, int buttons) {
        auto* ring = make<NewBaseTileInfo>(world().tiles.at(tile));
        ring->init();
        for (int number = 1; number <= buttons; ++number)
            ring->setNewButtonNSC(
                "Do", TileButtonState(number), [=, this] { pressed.push_back(number); }, number == buttons);
        ring->addToParent();
        pass(0.3f);
        return ring;
    }

    // The numbers of the buttons that were pressed, in order.
    std::vector<int> pressed;
};

TEST_F(MapTest, OpensOnTheCityWithItsSurroundingsAndLeavesNothingBehind) {
    EXPECT_TRUE(sent.has("world.get", R"({"x": 560, "y": 640, "type": 0, "serverId": 1})"));
    EXPECT_EQ(view().getViewCenterTilePoint(), home);
    // A city covers two by two tiles and is named by the one with the highest coordinates. The
    // city at (560, 640) therefore also owns (559, 639).
    EXPECT_EQ(world().tiles.at(indexOf({559, 639})).parentCityIndex, ownCity);
    EXPECT_EQ(world().tiles.at(wolf).cityType, WildMonster);
    EXPECT_FALSE(view().overlay().isLoading());

    // A weak pointer shows whether the view is really destroyed, without keeping it alive itself.
    Weak<WorldMapView> left = &view();
    press(Key::Back);
    ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::City; }));
    pass(0.1f);
    EXPECT_EQ(sent.count("world.leave"), 1);
    EXPECT_FALSE(left || WorldMapView::instance());
    EXPECT_TRUE(world().tiles.empty());
    for (int level : {1, int(SceneController::TileMenuLevel)})
        EXPECT_EQ(scenes().getLevelNode(level)->getChildrenCount(), 0u) << level;
}

TEST_F(MapTest, FindsEachTileAgainFromAnyPlaceOnIt) {
    for (int kingdom : {1, 2, 3}) {
        for (Vec2 tile : {Vec2{0, 0}, {1200, 0}, {0, 1200}, {1200, 1200}, {600, 600}, {599, 601}}) {
            // Points up to 185 sideways and 90 up or down from the middle still belong to the
            // tile. At coordinates 0 and 1200 these points lie close to the next kingdom, so both
            // the tile and the kingdom must be found right.
            for (Vec2 off : {Vec2{}, {185, 0}, {-185, 0}, {0, 90}, {0, -90}}) {
                Vec2 place = map().getViewPointByTilePoint(tile, kingdom) + off;
                EXPECT_EQ(map().getTilePointByViewPoint(place), tile);
                EXPECT_EQ(map().getServerIdByViewPoint(place), kingdom);
            }
        }
    }
}

TEST_F(MapTest, FetchesOnlyWhenItHasMovedFarEnough) {
    sent.clear();
    // Five tiles from the last fetch are not enough for a new one, six are.
    lookAtTile(home + Vec2{5, 0});
    EXPECT_EQ(sent.count("world.get"), 0);
    EXPECT_EQ(hud().m_xCoordText->getString(), "565");
    lookAtTile(home + Vec2{6, 0});
    EXPECT_EQ(sent.count("world.get"), 1);

    // Row 1400 lies outside the kingdom, whose last row is 1200, and the request is held to that.
    map().updateDynamicMap({3, 1400});
    EXPECT_FALSE(view().m_needReload) << "a far place would wipe the window";
    pass(0.1f);
    EXPECT_TRUE(sent.has("world.get", R"({"x": 3, "y": 1200, "type": 1})"));
}

TEST_F(MapTest, OnASlowLineAPlaceFarAwayDoesNotKeepTheWindowFromItsTiles) {
    answerLate(
        server,
        [] {
            view().gotoTilePoint({300, 300});
        },
        [] {
            // While the tiles around (300, 300) are still awaited, the map is told of another
            // place. That must not cost the window the tiles it is waiting for.
            skip(2);
            map().updateDynamicMap({900, 900});
        });
    EXPECT_TRUE(world().findTile(indexOf({300, 300})));
    EXPECT_FALSE(view().overlay().isLoading());
}

TEST_F(MapTest, OnASlowLineAMenuWaitsForTheTilesOfItsPlace) {
    answerLate(
        server,
        [] {
            view().gotoTilePoint({300, 300});
        },
        [] {
            // The second place is asked for before the first has been answered, and the menu must
            // belong to the second.
            openWorldTile(indexOf({900, 900}));
        });
    ASSERT_TRUE(menu());
    EXPECT_EQ(menu()->tile().cityIndex, indexOf({900, 900}));
}

TEST_F(MapTest, AMenuThatComesLateDoesNotCallThePlayerBack) {
    constexpr Vec2 place{300, 300};
    view().gotoTilePoint(place);
    pass(0.5f);
    view().goHome();
    pass(0.5f);
    answerLate(
        server, [&] { openWorldTile(indexOf(place)); },
        [] {
            skip(2);
            // The player turns back before the menu can open. It must then neither appear nor move
            // the view to its tile.
            view().goHome();
        });
    EXPECT_FALSE(menu());
    EXPECT_EQ(view().getViewCenterTilePoint(), world().ownCityPoint);
}

TEST_F(MapTest, APanelThatIsOnItsWayDoesNotCoverWhatThePlayerHasOpenedSince) {
    view().openTilePanel(wolf);
    // The panel opens with a delay. The list has to come up within it, so that the panel would be
    // the later of the two.
    pass(0.2f);
    open(FavoriteList::create());
    pass(1);
    EXPECT_TRUE(front<FavoriteList>());
}

TEST_F(MapTest, StoresWhatARepliesPointsSay) {
    // Six kinds of entry: a city with its lord, an empty list, a city without one, a tile of type
    // 6, a bare record instead of a list, and index 0. Only the first and the bare record leave
    // tiles behind.
    takeReply({point({100, 100}, R"("t": 1, "o": "Ulf", "l": 3)"), "[]", point({104, 100}, R"("t": 1)"),
               point({100, 104}, R"("t": 6, "st": 1, "rt": 2)"), fmt::format(R"({{"i": {}, "t": 10}})", indexOf({600, 600})),
               R"([{"i": 0, "t": 2}])"});
    EXPECT_EQ(world().tiles.at(indexOf({99, 99})).playerName, "Ulf");
    EXPECT_FALSE(world().findTile(indexOf({104, 100})) || world().findTile(indexOf({100, 104})) || world().findTile(0));
    // The throne is three by three tiles around (600, 600), so its corners are at 599 and 601.
    for (Vec2 corner : {Vec2{599, 599}, {601, 601}, {599, 601}}) EXPECT_EQ(typeAt(corner), Throne);

    // Three replies that must not clear the area: one older than the last request, one of the type
    // for a single point, and one with broken JSON. The good reload after them does clear it.
    takeReply({"[]"}, Reload, 1);
    takeReply({"[]"}, AroundPoint);
    takeReply({"[{"}, Reload);
    EXPECT_EQ(typeAt({100, 100}), PlayerCity) << "neither a stale reply, one for a point nor a broken one clears the area";
    takeReply({"[]"}, Reload);
    EXPECT_EQ(typeAt({100, 100}), Ground);
    // A reload also fills the land with what lies there when nobody holds it, such as the fishing
    // ground at (87, 87).
    EXPECT_EQ(typeAt({87, 87}), FishingGround);
}

TEST_F(MapTest, GroundThatIsClaimedNoMoreIsFree) {
    takeReply({point({100, 100}, R"("t": 3, "t1": "0", "v": 1, "tname": "Wolves", "taid": "al_wolves", "cross": 1)")});
    // The second reply names neither alliance nor cross state. Missing keys have to reset the old
    // values, or the ground would seem claimed for good.
    takeReply({point({100, 100}, R"("t": 3, "t1": "0", "v": 1)")}, Reload);
    auto& tile = world().tiles.at(indexOf({100, 100}));
    EXPECT_EQ(std::tuple(tile.territoryName, tile.territoryAllianceId, tile.crossState), std::tuple("", "", -1));
}

TEST_F(MapTest, StrongholdsThatFellUnseenHaveGivenTheirGroundBack) {
    state().territoryTowerSwitch = 1;
    // Returns a copy made at each call, so every check sees the tile as it is after the latest
    // reply.
    auto ground = [] { return world().tiles.at(indexOf({102, 102})); };
    takeReply({"[]"}, Reload);
    // The tile (102, 102) lies within reach of both strongholds: type 14 sets inAreaRange and type
    // 20 sets inTowerRange. Each mark has to vanish with its own stronghold, even though no news
    // of the fall was received.
    takeReply({point({100, 100}, R"("t": 14, "trange": 7, "taid": "al_wolves")"), point({101, 103}, R"("t": 20)")});
    pass(0.3f);
    ASSERT_TRUE(ground().inAreaRange && ground().inTowerRange);
    takeReply({point({100, 100}, R"("t": 14, "trange": 7, "taid": "al_wolves")")}, Reload);
    EXPECT_TRUE(ground().inAreaRange && !ground().inTowerRange);
    // The drawn range is found under the index of its tower, so it has to go together with the
    // mark on the tiles.
    EXPECT_FALSE(view().layers().m_towerRangeNode->getChildByTag(indexOf({101, 103})));
    takeReply({"[]"}, Reload);
    EXPECT_FALSE(ground().inAreaRange);
}

TEST_F(MapTest, DrawsSomeTilesInEachFrameTheNearestFirst) {
    std::string points;
    for (int x = 100; x < 200; ++x)
        points += fmt::format(R"({}{{"i": {}, "t": 2}})", x == 100 ? "[" : ",", indexOf({float(x), 100}));
    view().m_needReload = true;
    takeReply({points + "]"});
    // A frame draws up to 41 tiles, so a hundred take three: 41, 41 and the remaining 18. The
    // wheel turns until the last of them is drawn.
    for (size_t drawn : {41, 82, 100}) {
        EXPECT_TRUE(view().overlay().isLoading());
        view().update(0);
        EXPECT_EQ(view().drawing().getDrawnCities().size(), drawn);
    }
    EXPECT_EQ(view().drawing().getDrawnCities().front(), indexOf({100, 100}));
    EXPECT_FALSE(view().overlay().isLoading());
}

TEST_F(MapTest, NewsOfOneTileWipesNoOthers) {
    size_t drawn = view().drawing().getDrawnCities().size();
    // The view is due for a reload, as in the test above, where the count began again from
    // nothing. A reply about a single tile must only add to what is drawn.
    view().m_needReload = true;
    takeReply({point({100, 100}, R"("t": 2)")});
    view().update(0);
    EXPECT_EQ(view().drawing().getDrawnCities().size(), drawn + 1);
}

TEST_F(MapTest, ARefusedFetchEndsTheWheel) {
    refuse("world.get", Text::cannotBeDoneHere);
    view().gotoTilePoint({300, 300});
    EXPECT_TRUE(view().overlay().isLoading());
    pass(0.2f);
    EXPECT_FALSE(view().overlay().isLoading());
}

TEST_F(MapTest, AsksAgainForTilesThatWereRefusedAndLessAndLessOften) {
    auto line = PoorLine::refusing(server, "world.get", Text::cannotBeDoneHere);
    view().gotoTilePoint({300, 300});
    hurry(1);
    // The count after the first second is taken off below, so only the repeated requests are
    // measured.
    int refused = sent.count("world.get");
    hurry(60);
    // Three to five repeats in a minute leave room for growing pauses, but not for a steady beat
    // of a second or so.
    EXPECT_THAT(sent.count("world.get") - refused, testing::AllOf(testing::Ge(3), testing::Le(5)));

    line.heal();
    hurry(60);
    EXPECT_TRUE(world().findTile(indexOf({300, 300})));
    int fetched = sent.count("world.get");
    hurry(60);
    // Once the tiles have come, the repeating has to stop.
    EXPECT_EQ(sent.count("world.get"), fetched);
}

TEST_F(MapTest, ANeighbourThatAlwaysRefusesIsAskedLessAndLessOften) {
    int refusals = 0;
    // Refuses only requests for tiles of kingdom 2, by putting an error code into their
    // parameters, and counts them. Everything is then passed on, so the player's own kingdom is
    // served as usual.
    server.carrier = [&](auto& name, Dictionary* params, bool) {
        bool isOfNeighbour = name == "world.get" && params->integer("serverId") == 2;
        if (isOfNeighbour) params->set("errorCode", std::string(Text::cannotBeDoneHere));
        refusals += isOfNeighbour;
        ::deliver(name, params);
    };
    // From this height, at row 0, the edge of kingdom 2 is in view and gets fetched.
    map().setScale(0.6f);
    lookAtTile({600, 0});
    hurry(60);
    EXPECT_THAT(refusals, testing::AllOf(testing::Ge(4), testing::Le(6)));
}

TEST_F(MapTest, KeepsOnlyTheLandAroundItOnALongJourney) {
    // Ten stops 30 tiles apart. Without letting go of the land behind, the number of tiles would
    // grow with each of them.
    for (float x = 100; x < 400; x += 30) lookAtTile({x, 100});
    EXPECT_LT(world().tiles.size(), 3700u);
    // The player's own city is kept, however far away he is.
    EXPECT_EQ(typeAt(home), PlayerCity);
}

TEST_F(MapTest, KnowsOnlyTheLordsOfThatLandAndItsAllies) {
    takeReply({point({100, 100}, R"("t": 1, "o": "Ulf")"), point({104, 100}, R"("t": 1, "o": "Maud", "ai": "al_ravens")")});
    auto& lords = world().playerTiles;
    ASSERT_TRUE(lords.contains("Ulf") && lords.contains("Maud"));
    // Fourteen stops, the last at column 550, leave both cities far behind. Ulf has no alliance
    // and is forgotten, while Maud is kept for hers.
    for (float x = 160; x < 560; x += 30) lookAtTile({x, 100});
    EXPECT_FALSE(lords.contains("Ulf"));
    EXPECT_TRUE(lords.contains("Maud"));
    EXPECT_TRUE(lords.contains(player().name));
}

TEST_F(MapTest, IsDraggedIntoTheNextKingdomButNotIntoNowhere) {
    lookAtTile({600, 1200});
    // No kingdom joins this edge, so the view may go a little beyond row 1200 but stays in kingdom
    // 1.
    for (int times = 0; times < 3; ++times) dragMap(windowMiddle, {300, 150});
    EXPECT_EQ(player().currentServerId, 1);
    EXPECT_GT(view().getViewCenterTilePoint().y, 1202);

    lookAtTile({600, 0});
    // The Ref keeps the ring alive after the map has removed it, so that its parent and its tile
    // can still be examined.
    Ref ring = openRing(indexOf({600, 0}), 2);
    for (int times = 0; times < 4; ++times) dragMap(windowMiddle, {-300, -150});
    EXPECT_EQ(player().currentServerId, 2);
    // Past row 0 of kingdom 1 the count goes on from row 1200 of kingdom 2, so a short way over
    // the border is about row 1198.
    EXPECT_NEAR(view().getViewCenterTilePoint().y, 1198, 1);
    EXPECT_FALSE(ring->getParent());
    EXPECT_EQ(ring->tile().serverId, 1);
    // The requests for the borders have to be over as well, because they too write into the tiles
    // that are read next.
    ASSERT_TRUE(passUntil([] { return world().getisAsyEnd() && world().borderRequests.empty(); }));
    EXPECT_EQ(world().tiles.at(indexOf({600, 1198})).serverId, 2);
    // The mask of kingdom 1 is hidden even though the view now stands in kingdom 2.
    for (auto& mask : view().layers().m_maskLayerNode->getChildren())
        EXPECT_EQ(mask->isVisible(), static_cast<QoMapMaskLayer*>(mask.get())->getserverId() != 1);

    tapText("My city");
    EXPECT_EQ(player().currentServerId, 1);
    EXPECT_EQ(view().getViewCenterTilePoint(), home);
}

TEST_F(MapTest, ComesToRestWhenAViewOpensOverIt) {
    auto& input = EventDispatcher::shared();
    Vec2 finger;
    // Moves the finger by a fixed step and lets about one frame pass each time, so the map sees a
    // steady drag with a speed.
    auto draw = [&](int steps) {
        for (int step = 0; step < steps; ++step) {
            input.touchMove(0, finger -= Vec2{30, 15});
            pass(0.017f);
        }
    };
    // First the finger lets go and the map is left gliding. Then it stays down and goes on drawing
    // under the open view. Row 4 is so near the border that either motion would end in kingdom 2
    // if it were not stopped.
    for (bool isFlung : {true, false}) {
        popups().removeAllPopupView();
        lookAtTile({600, 4});
        input.touchDown(0, finger = windowMiddle);
        draw(4);
        if (isFlung) input.touchUp(0, finger);
        openFullView(FavoriteList::create());
        if (!isFlung) draw(30);
        pass(3);
        if (!isFlung) input.touchUp(0, finger);
        EXPECT_EQ(player().currentServerId, 1) << isFlung;
        EXPECT_TRUE(front<FavoriteList>()) << isFlung;
    }
}

TEST_F(MapTest, APlaceLiesInThePlayersOwnKingdomWhateverHeLooksAt) {
    lookAtTile({600, 600}, 2);
    // No kingdom is given, so the index must be read in the player's own and not in kingdom 2,
    // which he is looking at.
    openWorldTile(ownCity);
    ASSERT_TRUE(passUntil([] { return menu(); }));
    EXPECT_EQ(player().currentServerId, 1);
    EXPECT_EQ(menu()->tile().playerName, player().name);
}

TEST_F(MapTest, FetchesTheEdgeOfANeighbourAfterItsOwnTiles) {
    map().setScale(0.6f);
    lookAtTile({600, 0});
    EXPECT_TRUE(sent.has("world.get", R"({"serverId": 2, "type": 0})"));
    // The two tiles touch across the border. Each must keep its own kingdom, although both are in
    // the same collection of tiles.
    EXPECT_EQ(world().tiles.at(indexOf({600, 1200})).serverId, 2);
    EXPECT_EQ(world().tiles.at(indexOf({600, 0})).serverId, 1);
}

TEST_F(MapTest, AClosedKingdomDoesNotKeepTheNextNeighbourWaiting) {
    // With two kingdoms in all, the third is closed. Its edge is asked for first, so a request
    // that never ends would hold up the one for kingdom 2.
    state().serverMax = 2;
    map().setScale(0.6f);
    view().gotoTilePoint({0, 600});  // kingdom 3 lies beyond this edge
    view().gotoTilePoint({600, 0});
    ASSERT_TRUE(passUntil([] { return world().hasFirstTiles && world().getisAsyEnd(); }));
    EXPECT_TRUE(sent.has("world.get", R"({"serverId": 2, "type": 0})"));
}

TEST_F(MapTest, ATileBeyondTheBorderIsMarkedOnlyOnce) {
    struct Ring : NewBaseTileInfo {
        using NewBaseTileInfo::NewBaseTileInfo;
        // Reads the protected node for marking, which is hidden on a tile that is already a
        // favourite.
        bool canBeMarked() const { return m_addNode->isVisible(); }
    };
    map().setScale(0.6f);
    lookAtTile({600, 0});
    auto& abroad = world().tiles.at(indexOf({600, 1200}));
    // The favourite is stored with kingdom 2, so the tile abroad counts as marked and the one on
    // this side of the border does not.
    world().onAddFavoriteCallback(recordOf({{"point", abroad.cityIndex}, {"server", 2}}));
    for (auto* tile : {&abroad, &world().tiles.at(indexOf({600, 0}))}) {
        auto* ring = make<Ring>(*tile);
        ring->init();
        EXPECT_EQ(ring->canBeMarked(), tile != &abroad);
    }
}

TEST_F(MapTest, AnArrowLeadsHome) {
    auto* arrow = view().getHomePointer();
    EXPECT_FALSE(arrow->isVisible());
    // Equal steps back on both axes put the city straight in line with the arrow, hence no
    // rotation.
    lookAtTile(home - Vec2{10, 10});
    EXPECT_EQ(arrow->getRotation(), 0);
    EXPECT_EQ(arrow->getPosition(), (Vec2{320, 305})) << "above the offers";
    EXPECT_THAT(screen(), testing::Contains("19 km"));
    auto* ring = openRing(indexOf(home - Vec2{10, 10}), 3);
    EXPECT_FALSE(arrow->isVisible()) << "it makes way for a menu";
    ring->closeImmediately();
    tap(arrow);
    EXPECT_EQ(view().getViewCenterTilePoint(), home);
    EXPECT_FALSE(arrow->isVisible());
}

TEST_F(MapTest, ARingKeepsItsSizeTakesTapsAndClosesForATapOnGround) {
    Weak ring = openRing(ownCity, 3);
    EXPECT_EQ(ring->getAnimationManager()->current(), "FadeIn3");
    EXPECT_THAT(screen(), testing::Contains("X:560 Y:640"));
    // The distance between two buttons on the screen. It has to stay the same when the map under
    // the ring is zoomed.
    auto spread = [&] { return middleOf(ring->getButton(1)).distance(middleOf(ring->getButton(3))); };
    float before = spread();
    // The same point is given once for the window and once for the map, so that the zoom holds it
    // in place.
    view().getViewport()->setWSZoomCenter(windowMiddle);
    view().getViewport()->setNSZoomCenter(map().toNode(windowMiddle));
    view().getViewport()->applyZoom(0.7f);
    EXPECT_NEAR(spread(), before, 1);
    tapButton(TileButtonState(2));
    EXPECT_THAT(pressed, testing::ElementsAre(2));

    // The ring is emptied and filled again, to show that the places follow the new number of
    // buttons.
    ring->resetBtnCont();
    for (int number : {1, 2, 3, 4})
        ring->setNewButtonNSC(
            "Do", TileButtonState::Attack, [] {}, number == 4);
    EXPECT_NEAR(middleOf(ring->getButton(1)).y, middleOf(ring->getButton(4)).y, 1) << "four buttons have places of their own";

    // Takes whichever free ground is loaded. The test relies on there being some around the city.
    auto ground = std::ranges::find_if(world().tiles, [](auto& entry) { return entry.second.cityType == Ground; });
    view().openTilePanel(ground->first);
    pass(0.3f);
    EXPECT_FALSE(ring || menu());
}

TEST_F(MapTest, TheLeaderOfAnAllianceMayMarkOthersTiles) {
    ownAlliance().leaderUid = player().uid;
    // There is no mark for the leader's own city, nor for a ring that already has six buttons.
    // With five, the mark is added as the sixth, which the name of the animation shows.
    EXPECT_FALSE(openRing(ownCity, 2)->getButtonByState(TileButtonState::RallyPoint));
    EXPECT_FALSE(openRing(wood, 6)->getButtonByState(TileButtonState::RallyPoint));
    EXPECT_EQ(openRing(wood, 5)->getAnimationManager()->current(), "FadeIn6");
    answerWith("leader.rally.point", "{}");
    tapText(textFor(Text::markPlace));
    EXPECT_TRUE(sent.has("leader.rally.point", fmt::format(R"({{"rallyPoint": {}}})", wood)));

    // With the mark already on this tile the same place in the ring offers to remove it, and the
    // request then carries 0 instead of an index.
    ownAlliance().rallyPoint = wood;
    openRing(wood, 1);
    tapText(textFor(Text::removePlaceMark));
    EXPECT_TRUE(sent.has("leader.rally.point", R"({"rallyPoint": 0})"));
}

TEST_F(MapTest, ADialogClosesForATapOutsideAndForTheBackKey) {
    auto open = [] {
        auto* dialog = make<BaseTileInfo>(world().tiles.at(ownCity));
        dialog->init(true);
        view().panels().addPopupView(dialog);
        return Weak(dialog);
    };
    auto dialog = open();
    pass(0.5f);
    // The first tap falls inside the dialog and must leave it open, the second falls below it.
    tap(windowMiddle);
    EXPECT_TRUE(dialog);
    tap({320, 850});
    EXPECT_FALSE(dialog || menu());

    dialog = open();
    press(Key::Back);
    EXPECT_FALSE(dialog);
    // The back key is used up by the dialog, so the player does not leave the map as well.
    EXPECT_EQ(sent.count("world.leave"), 0);
}

TEST_F(MapTest, FindsTheNearestRoomForACity) {
    takeReply({"[]"}, Reload);
    EXPECT_EQ(CityMoves::getBestLocIndex(indexOf({100, 100})), indexOf({100, 100}));
    // A city at (100, 100) would cover 99 to 100 both ways and so hit the village at (99, 99). One
    // column further, at (101, 100), it covers columns 100 and 101 and fits.
    world().tiles.at(indexOf({99, 99})).cityType = Village;
    EXPECT_EQ(CityMoves::getBestLocIndex(indexOf({100, 100})), indexOf({101, 100}));
    for (auto& [index, tile] : world().tiles) tile.cityType = Village;
    // Without any room the wished place comes back unchanged, so the result alone does not tell
    // whether it is free.
    EXPECT_EQ(CityMoves::getBestLocIndex(indexOf({100, 100})), indexOf({100, 100}));
}

TEST_F(MapTest, MovesTheCityAndShowsItArrive) {
    tools().addTool(ItemId::RandomMove, 1, "random");
    // With a rally under way the random move is held back before anything is sent, although the
    // player owns the item.
    watchtower().alertLevel = EnemyInfo::Rally;  // nobody moves at random now
    CityMoves::afterCityMove({.goodsId = "random"});
    pass(0.1f);
    EXPECT_EQ(sent.count("world.mv"), 0);

    int target = indexOf({570, 650});
    answerWith("world.mv", fmt::format(R"({{"point": {}}})", target));
    // This move names its target and uses another item, so the same alarm does not stop it. The
    // view then goes to the point in the server's answer.
    CityMoves::afterCityMove({.point = target, .goodsId = "other", .mailUid = "invitation"});
    pass(0.5f);
    EXPECT_TRUE(sent.has("world.mv", R"({"itemUUid": "other", "mailId": "invitation"})"));
    EXPECT_EQ(view().getViewCenterTilePoint(), (Vec2{570, 650}));

    // A move comes as two pieces of news: the old place turns to ground and the new one gets the
    // city. The tiles change at once, while the effect runs on and the new city is drawn by the
    // time it is over.
    view().doTeleport(Ground, ownCity, "Rowena");
    view().doTeleport(PlayerCity, target, "Rowena");
    EXPECT_EQ(typeAt({559, 639}), Ground);
    EXPECT_EQ(world().tiles.at(indexOf({569, 649})).parentCityIndex, target);
    EXPECT_TRUE(view().teleports().isRunningAt(target));
    hurry(5);
    EXPECT_EQ(view().layers().m_teleportNode->getChildrenCount(), 0u);
    EXPECT_THAT(view().drawing().getDrawnCities(), testing::Contains(indexOf({569, 649})));
}

TEST_F(MapTest, AMovedCityStandsOnceOnTheMapUnderItsAlliancesTag) {
    server.player()->dictionary("world")->array("m")->clear();
    world().playerTiles.clear();  // he comes from his city, and has not seen it on the map
    deliver(new WorldCityMoveGoldCommand(indexOf({561, 642})));
    hurry(6);
    EXPECT_EQ(typeAt(home), Ground);
    // Exactly one label, so neither the old place nor a second drawing still shows the city. The
    // tag has to be there although the lord was not among the known tiles.
    EXPECT_THAT(textsOn(&view()), testing::Contains("(RVN)My city").Times(1));

    setMembership(server, server.uid(), "", 0);
    hurry(2);
    EXPECT_THAT(textsOn(&view()), testing::Contains("My city"));
}

TEST_F(MapTest, AMonsterLeavesWhenItsTimeIsUp) {
    // The end is set 100 ahead of the map's clock, which the following 0.3 seconds more than
    // cover.
    world().tiles.at(wolf).endTime = mapTime() + 100;
    pass(0.3f);
    EXPECT_EQ(world().tiles.at(wolf).cityType, Ground);
}

TEST_F(MapTest, TheMapOfAFightNeedsItsDownload) {
    // Nothing has been downloaded, so create() yields no view. The map that is already open must
    // survive the attempt and keep its kind.
    EXPECT_FALSE(WorldMapView::create({-1, -1}, MapType::KingdomFight));
    EXPECT_TRUE(WorldMapView::instance() && world().isNormalMap());
}

}  // namespace
