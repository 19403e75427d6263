/*
 * Checks the arithmetic of the world map, from tile indexes and view points to distances, travel
 * times and the course of marches. The tests prepare state, tiles, bonuses or marches and compare
 * what world() or a march returns with fixed numbers. Settings stay in force until they are
 * changed again, so later expectations in a test build on its earlier lines.
 */
#include "game/common/Bonuses.h"
#include "game/troops/TroopsController.h"
#include "tests/game/world/WorldGame.h"

using namespace engine;
using enum WorldCityType;
using enum Footprint;

namespace {

using WorldGeometryTest = WorldGame;

TEST_F(WorldGeometryTest, PointsAndIndexes) {
    struct Case {
        Vec2 point;
        int index;
    };
    // Indexes start at 1 and run along rows of 1201 tiles, as x + 1201 * y + 1. Fractions are
    // dropped, so (2.5, 1.5) gives 2 + 1201 + 1 = 1204, and 0 marks a point off the map.
    for (auto [point, index] : {Case{{0, 0}, 1}, Case{{1200, 0}, 1201}, Case{{0, 1}, 1202}, Case{{1200, 1200}, 1442401},
                                Case{{1200.5f, 0}, 0}, Case{{-0.5f, 3}, 0}, Case{{0, 1201}, 0}, Case{{2.5f, 1.5f}, 1204}})
        EXPECT_EQ(world().getIndexByPoint(point), index) << point.x << " " << point.y;
    EXPECT_TRUE(world().isInMap(Vec2{-0.5f, 3}));
    EXPECT_FALSE(world().isInMap(1201, 0));

    state().isCrossFight = true;
    state().ckfWorldRow = 401;
    world().enterMap(MapType::Default);
    EXPECT_EQ(world().getPointByIndex(402), (Vec2{0, 1}));
    EXPECT_EQ(world().getIndexByPoint({401, 0}), 0);
    EXPECT_EQ(world().getServerViewPosByPos({6, 5}), Vec2{});
    // The short row of 401 holds for the own kingdom but not for its neighbour: 402 - 1 = 401
    // begins row 1 here, and is still x = 401 of row 0 there.
    for (auto [kingdom, place] : {std::pair(ownKingdom(), Vec2{0, 1}), {ownKingdom() + 1, Vec2{401, 0}}}) {
        EXPECT_EQ(world().getPointIn(kingdom, 402), place);
        EXPECT_EQ(world().getIndexIn(kingdom, place), 402);
    }
}

TEST_F(WorldGeometryTest, KingdomsLieOnAGrid) {
    // One step on the grid is 1204 tiles, which makes 1204 * 192 = 231168 across and 1204 * 96 =
    // 115584 up. The change of view below counts 1201 tiles instead.
    EXPECT_EQ(world().getServerViewPosByPos({5, 5}), (Vec2{462912, 231744}));
    EXPECT_EQ(world().getServerViewPosByPos({6, 5}), (Vec2{694080, 347328}));
    EXPECT_EQ(world().getServerViewPosByPos({5, 6}), (Vec2{231744, 347328}));
    EXPECT_EQ(world().getChangeViewPosByServerPos({1, 0}, false), (Vec2{230592, 115296}));
    EXPECT_EQ(world().getViewPoint({600, 600}), WorldGeometry::blockCentre + (Vec2{0, 288}));
    EXPECT_EQ(world().getViewPoint({601, 600}, 2) - world().getViewPoint({600, 600}), (Vec2{231168 + 192, 115584 - 96}));
    EXPECT_EQ(world().getRoundServer(1, 4), 2);
    EXPECT_EQ(world().getRoundServer(1, 2), 3);
    EXPECT_EQ(world().getServerIdByServerPoint({99, 99}), 0);
}

TEST_F(WorldGeometryTest, WhereCitiesMayStand) {
    addTile(indexOf(10, 10), R"("t": 2)");
    world().tiles[indexOf(20, 20)].terrainType = "stop";
    struct Case {
        float x, y;
        int footprint;
        bool can;
    };
    // A footprint of 2 also covers x - 1 and y - 1. At (11, 11) it therefore hits the taken tile
    // (10, 10), at (9, 9) it misses it, and in row or column 0 it would leave the map.
    for (auto [x, y, footprint, can] :
         {Case{10, 10, 1, false}, Case{11, 11, 1, true}, Case{11, 11, 2, false}, Case{9, 9, 2, true}, Case{21, 20, 2, false},
          Case{5, 0, 2, false}, Case{0, 5, 2, false}, Case{10, 10, 3, true}})
        EXPECT_EQ(world().isCityCanSettle(indexOf(x, y), footprint), can) << x << " " << y;

    EXPECT_TRUE(world().isInFresherForbidenArea(indexOf(627, 600)));
    EXPECT_FALSE(world().isInFresherForbidenArea(indexOf(628, 600)));
    state().worldConfig.resKey = 20;
    EXPECT_TRUE(world().isInFresherForbidenArea(indexOf(641, 600)));
    EXPECT_FALSE(world().isInFresherForbidenArea(indexOf(642, 600)));
}

TEST_F(WorldGeometryTest, DistancesRunBetweenTheNearestTiles) {
    // Two by two at (10, 10) covers 9 to 10 both ways, so (6, 5) is 3 and 4 tiles off, which makes
    // 5. Three by three reaches one tile to each side of its centre.
    EXPECT_EQ(world().getDistance({10, 10}, TwoByTwo, {12, 10}, TwoByTwo), 1);
    EXPECT_EQ(world().getDistance({10, 10}, TwoByTwo, {6, 5}, Single), 5);
    EXPECT_EQ(world().getDistance({10, 10}, Single, {14, 15}, ThreeByThree), 5);
    auto& corner = world().tiles[indexOf(569, 639)];
    corner.cityIndex = indexOf(569, 639);
    corner.parentCityIndex = indexOf(570, 640);
    EXPECT_EQ(world().getDistance(corner), 9);
}

TEST_F(WorldGeometryTest, TravelTimes) {
    using namespace Effect;
    state().worldConfig.marchTime = {0.5, 16, 3, 5};
    troops().m_minSpeed = 8;
    struct Case {
        std::map<int, float> effects;
        WorldCityType target;
        MarchMethodType method;
        double seconds;
    };
    // The base is 20 seconds. Marching and hunting bonuses add up before they divide: 100 + 200
    // percent is four times the speed, hence 5 seconds. At -100 percent no speed is left, and the
    // time stops at a week.
    const Case cases[] = {
        {{}, PlayerCity, MethodNormal, 20},
        {{{MarchingSpeed, 100}, {HuntingSpeed, 200}}, PlayerCity, MethodNormal, 10},
        {{{MarchingSpeed, 100}, {HuntingSpeed, 200}}, WildMonster, MethodMonster, 5},
        {{{MarchingSpeed, 100}, {JoiningSpeed, 100}, {ReinforcingSpeed, 300}}, PlayerCity, MethodRallyJoin, 5},
        {{{JoiningSpeed, 100}, {ReinforcingSpeed, 300}}, PlayerCity, MethodReinforce, 5},
        {{{MarchingSpeed, 100}, {CaravanSpeed, 25}}, PlayerCity, MethodResourceHelp, 40},
        {{{MarchingSpeed, -100}}, PlayerCity, MethodNormal, 7 * 24 * 3600},
    };
    for (auto& [effects, target, method, seconds] : cases) {
        // All five are set for each case, absent ones to 0, or a bonus of the case before would
        // linger.
        for (int effect : {ReinforcingSpeed, HuntingSpeed, MarchingSpeed, CaravanSpeed, JoiningSpeed})
            setBonus(effect, effects.contains(effect) ? effects.at(effect) : 0);
        EXPECT_EQ(world().getMarchTime(100, target, method), seconds * 1000) << seconds;
    }

    // Two seconds for a tile, and six on the ground around the throne
    setBonus(MarchingSpeed, 0);
    state().worldConfig.marchTime[0] = 1;
    auto secondsTo = [](float x) {
        return world().getMarchTime(indexOf(560, 600), indexOf(x, 600), Ground, MethodNormal) / 1000;
    };
    EXPECT_EQ(secondsTo(570), 10 * 2);
    // Of the 80 tiles the middle 52 are slow: 28 + 312 + 28 = 368 seconds. Once the throne stands
    // at (600, 600), the way ends at its edge, so 39 tiles count and not 40.
    EXPECT_EQ(secondsTo(640), 14 * 2 + 52 * 6 + 14 * 2);
    addTile(indexOf(600, 600), R"("t": 10)");
    EXPECT_EQ(secondsTo(600), 14 * 2 + 25 * 6);
}

TEST_F(WorldGeometryTest, AMarchWalksEachLegAtItsOwnPace) {
    auto& march = addMarch(
        "m", fmt::format(R"("st": {:.0f}, "et": {:.0f}, "mt2": [{{"mt": 10000}}, {{"mt": 60000}}, {{"mt": 10000}}])", now(),
                         now() + 80'000));
    auto place = [](float x) { return world().getViewPoint({x, 600}); };
    auto isAt = [&](float x) { return march.getCurrentPos(place(560), place(640)).distance(place(x)) < 5; };
    EXPECT_TRUE(isAt(560));
    wait(10);
    EXPECT_TRUE(isAt(573.5f));
    wait(30);
    EXPECT_TRUE(isAt(600));
    // Forty seconds have passed, and the second leg lasts from 10 to 70. The next wait runs past
    // the end at 80, where the march must stay at its target.
    EXPECT_EQ(march.getCurrentLineTimeLeft(), 30'000);
    wait(50);
    EXPECT_TRUE(isAt(640));

    auto throughCorners = world().getCrossPointAtRelicGround(world().getViewPoint({560, 560}), world().getViewPoint({640, 640}));
    EXPECT_EQ(throughCorners.size(), 4u);
}

TEST_F(WorldGeometryTest, MarchesFaceTheirTargetAndStopAtItsEdge) {
    struct Case {
        float x, y;
        int direction;
    };
    // Directions are eighths of a turn, so targets on opposite sides of (560, 640) differ by 4, as
    // 0 and 4 or 2 and 6 do.
    for (auto [x, y, direction] :
         {Case{570, 630, 0}, Case{555, 625, 1}, Case{550, 630, 2}, Case{550, 650, 4}, Case{570, 650, 6}, Case{575, 645, 7}})
        EXPECT_EQ(world().getArmyDirectionByInfo(addMarch("m", fmt::format(R"("tType": 1, "dp": {})", indexOf(x, y)))), direction)
            << x << y;

    auto& march = addMarch("m", R"("tType": 1)");
    EXPECT_LT(world().getCrossPointAtCity(march).distance(world().getViewPoint({550.5f, 639.5f})), 3);
}

}  // namespace
