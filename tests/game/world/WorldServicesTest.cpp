/*
 * Checks what the world's controllers do without the map: growth over time, collecting,
 * announcements of wars, and the reading of server data. The tests fill the shared world and state
 * directly or through prepared answers and pushes, let the clock run, and then read fields,
 * requests sent or events posted. No scene is shown at first, so tests that look for a banner add
 * the interface before anything else.
 */
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/commands/PlacementCommands.h"
#include "game/world/commands/WorldActivityGetCommand.h"
#include "game/world/News.h"
#include "game/world/popups/monsters/MazeController.h"
#include "game/world/ShakeController.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/WorldGame.h"

using namespace engine;
using namespace Tiles;
using testing::ElementsAre;

namespace {

using WorldServicesTest = WorldGame;

// Every full interval adds 5. A bonus shortens the interval: with 50 percent, 600 seconds become
// 600 / 1.5 = 400. After 1900 seconds three steps are due, so 50 becomes 65, and 98 stops at 100.
// A bonus of -100 or an interval of 0 gives no growth, even after a day, and must not end in a
// division by zero.
TEST_F(WorldServicesTest, StaminaGrowsByAllStepsThatAreDue) {
    auto& config = state().worldConfig;
    config.monsterIntervalAmount = 5;
    struct Case {
        int interval;
        float bonus;
        int before, seconds, after;
    };
    for (auto [interval, bonus, before, seconds, after] :
         {Case{600, 0, 50, 599, 50}, Case{600, 0, 50, 600, 55}, Case{600, 50, 50, 400, 55}, Case{600, 0, 50, 1900, 65},
          Case{600, 0, 98, 600, 100}, Case{600, -100, 50, 86400, 50}, Case{0, 0, 50, 86400, 50}}) {
        config.monsterInterval = interval;
        setBonus(Effect::StaminaGrowth, bonus);
        world().resetStaime(before, now() - seconds * 1000.0);
        world().autoAddStamine();
        EXPECT_EQ(world().stamina, after) << before << " after " << seconds;
    }

    // With full stamina and a last growth at time 0, a very long wait is due. The time is brought
    // up to now without an event, so the wait cannot be paid out after stamina is next spent.
    world().resetStaime(100, 0);
    posted.clear();
    pass(0.1f);
    EXPECT_EQ(posted.count(News::staminaChanged), 0);
    EXPECT_NEAR(world().lastStaminaTime, now(), 20);

    // One point short of what an attack costs.
    world().stamina = config.monsterDecr - 1;
    EXPECT_FALSE(world().canAttackMonster(""));
}

// 60 in 3600 seconds make one man a minute, and 10 is the limit. After 130 seconds there are two;
// the 10 seconds left over must be kept, as only with them do the next 50 make a third. Another
// hour would bring 60 more but stops at 10.
TEST_F(WorldServicesTest, MilitiaGatherUpToWhatTheKitchenHolds) {
    auto& kitchen = state().imperialInfo[FunBuildController::getBuildKey(BuildingType::Iron, 0)];
    kitchen.type = BuildingType::Iron;
    kitchen.para1 = 10;
    kitchen.para2 = 60;
    kitchen.para3 = 3600;
    world().resetMilitiaMan(0, now());
    skip(130);
    EXPECT_EQ(world().kitchenMilitia, 2);
    skip(50);
    EXPECT_EQ(world().kitchenMilitia, 3);
    skip(3600);
    EXPECT_EQ(world().kitchenMilitia, 10);
}

// The empty answer puts no march on the map, so the cart is added by hand with the village as its
// target. The second round must then send nothing and say why.
TEST_F(WorldServicesTest, EachVillageIsCollectedFromOnce) {
    answerWith("world.march", "{}");
    world().collectAllVillages();
    hurry(3.5f);
    EXPECT_EQ(sent.count("world.march"), 1);
    EXPECT_TRUE(sent.has("world.march", R"({"point": 772803, "type": 10, "ownerFlag": 1})"));

    addMarch("cart", fmt::format(R"("mType": 10, "sType": 2, "sp": 772803, "et": {:.0f})", now() + 60'000));
    world().collectAllVillages();
    hurry(2.3f);
    EXPECT_EQ(sent.count("world.march"), 1);
    EXPECT_TRUE(shows("on its way already"));
}

TEST_F(WorldServicesTest, TheWarForTheThroneIsAnnounced) {
    scenes().addGUI();
    // 301.9 seconds ahead, so the mark of five minutes is crossed after 1.9 seconds, within the 3
    // allowed below.
    double start = now() / 1000 + 301.9;
    answerWith("act.ls", fmt::format(R"({{"act": [{{"t": 0, "opt": 1, "st": {:.3f}, "et": {:.3f}}}]}})", start, start + 3600));
    deliver(new WorldActivityGetCommand);
    EXPECT_TRUE(passUntil([] { return shows("begins in 5 min"); }, 3));
    hurry(30);
    // Moves the clock past the start without a frame, so the news has to come from the frames that
    // follow.
    wait(300);
    EXPECT_TRUE(passUntil([] { return shows("has begun"); }, 3));
}

// The first push makes the war known as still to come, and half a second lets that be noticed. The
// second moves its start into the past, and this change from waiting to running is what is
// announced.
TEST_F(WorldServicesTest, AWarThatTheServerBeginsEarlierIsAnnounced) {
    scenes().addGUI();
    auto beginIn = [this](double seconds) {
        double start = now() / 1000 + seconds;
        deliverPush("push.act.time", fmt::format(R"({{"t": 0, "opt": 1, "st": {:.3f}, "et": {:.3f}}})", start, start + 3600));
    };
    beginIn(7200);
    hurry(0.5f);
    beginIn(-0.1);
    EXPECT_TRUE(passUntil([] { return shows("has begun"); }, 3));
}

// The counterpart to the test above: known activities are cleared, so the war is first seen when
// it is already running and there is no change to announce.
TEST_F(WorldServicesTest, AWarThatIsFoundUnderWayIsNoNews) {
    scenes().addGUI();
    world().activities.clear();
    hurry(0.5f);
    answerWith("act.ls", fmt::format(R"({{"act": [{{"t": 0, "opt": 1, "st": 2, "et": {:.0f}}}]}})", now() / 1000 + 3600));
    deliver(new WorldActivityGetCommand);
    EXPECT_FALSE(passUntil([] { return shows("has begun"); }, 3));
}

// Each pair is column and row. The home kingdom sits at 5,6, the next eight go round it from 5,5
// to 6,5, and 6,4 begins the second ring.
TEST_F(WorldServicesTest, KingdomsAreLaidOutInASpiral) {
    world().parseServerList(json(R"({"list": [{"id": 1, "name": "Home", "banner": "GB"}, {"id": 2, "banner": "", "hot": 0,
        "guardianInfoArr": [{}, {"kingName": "Ulf"}, {}, {}, {}, {}, {}, {}, {}, {}, {}, {}, {}, {}]},
        {}, {}, {}, {}, {}, {}, {}, {}, {}, {}, {}, {}]})"));
    std::string cells;
    for (auto& kingdom : world().kingdoms) cells += fmt::format("{}{} ", kingdom.gridX, kingdom.gridY);
    EXPECT_EQ(cells, "56 55 45 46 47 57 67 66 65 64 54 44 34 35 ");
    EXPECT_EQ(world().kingdoms[0].variant, 5);
    auto& second = world().kingdoms[1];
    // Gaps are filled in: a missing name becomes one made from the id, an empty banner becomes
    // "UN", and a "hot" of 0 reads as true.
    EXPECT_EQ(std::tuple(second.name, second.banner, second.hot, second.guardianKingNames[1]),
              std::tuple("Kingdom#2", "UN", true, "Ulf"));
    EXPECT_EQ(player().serverName, "Home");
}

// The entry without a uuid is dropped, so colour 2 counts one map. Two calls lead to one request.
// The area reaches five tiles from the target at 100,100: 95,105 is inside, 94,100 is not.
TEST_F(WorldServicesTest, TreasureMapsAreRevealedAndUsedUp) {
    answerWith("treasuremap.get", fmt::format(R"({{"treasureMap": [{{"uuid": "a", "colour": 2, "targetId": {}}}, {{"colour": 2}},
        {{"uuid": "b", "colour": 1}}]}})",
                                              indexOf(100, 100)));
    world().clearTreasureInfo();
    world().sendGetTreasureCMD(1);
    world().sendGetTreasureCMD(200204);
    pass(0.2f);
    EXPECT_EQ(sent.count("treasuremap.get"), 1);
    EXPECT_EQ(world().getTreasureList(2).size(), 1u);
    EXPECT_TRUE(world().inTreasureArea({95, 105}));
    EXPECT_FALSE(world().inTreasureArea({94, 100}));
    world().removeTreasureInfo("a");
    EXPECT_EQ(world().getTreasureInfoCount(), 1);
}

// Types and amounts are lists split by "|" and matched by position: 0 with 40 is wood, 3 with 5 is
// food. Rounds are counted from 1, so index 1 is round 2. The flag decides whether an event is
// posted, hence one for three monster findings.
TEST_F(WorldServicesTest, FindingsAreToldInWords) {
    world().addMonsetResearchInfo(json(R"({"t": 9})"), false);
    world().addMonsetResearchInfo(json(R"({"t": 3, "resType": "0|3", "resValue": "40|5"})"), true);
    world().addMonsetResearchInfo(json(R"({"t": 1, "itemId": "200401"})"), false);
    world().addFishResearchInfo(json(R"({"t": 4, "count": 6})"), true);
    EXPECT_EQ(world().explorationResults[1]->description, "Round 2: You found 40 wood, 5 food.");
    EXPECT_EQ(world().explorationResults[2]->description, "Round 3: You found this for your bag: 1,000 wood.");
    EXPECT_EQ(world().fishingResults[0]->description, "You caught 6 fish.");
    EXPECT_THAT(posted.names(), ElementsAre("world_monster_research_change", "world_fish_research_change"));
}

// East and south are both four tiles away, and although south is listed first, east comes out
// ahead, so a tie does not follow the order of arrival. The far monster is listed twice and kept
// once.
TEST_F(WorldServicesTest, AShakeFindsTheNearestMonsterFirstAndEachOnce) {
    auto tile = [](float right, float down) { return world().getIndexByPoint(world().ownCityPoint + Vec2{right, down}); };
    int far = tile(9, 0), east = tile(4, 0), south = tile(0, 4), near = tile(0, 3);
    shaking().resetShakeMonsterData(
        json(fmt::format(R"({{"monsters": [{{"id": {}}}, {{"id": {}}}, {{"id": {}}}, {{"id": {}}}, {{"id": {}}}]}})", far, south,
                         east, near, far)));
    std::vector<int> found;
    for (auto& monster : shaking().monsters) found.push_back(monster.index);
    EXPECT_THAT(found, ElementsAre(near, east, south, far));
}

TEST_F(WorldServicesTest, AMazeHasFiveFlagsOnItsLand) {
    // The maze is made according to the number of findings, so twelve are set up for it and
    // cleared again directly afterwards.
    world().explorationResults.resize(12);
    maze().generateNewMaze();
    world().explorationResults.clear();
    EXPECT_EQ(maze().openIndex, 3);
    EXPECT_EQ(maze().boardNumber, 3);
    ASSERT_EQ(maze().flags.size(), 5);
    // Flags may stand only on cells that have land, which are those above 0.
    for (auto [flag, cell] : maze().flags) EXPECT_GT(maze().tiles.at(cell), 0);
    // An index is 100 times one coordinate plus the other, plus 1. From 5051, a step of 1 or of
    // 100 moves 68 to one side or the other and -34 in height, as on a slanted grid.
    EXPECT_EQ(maze().getIndexByPos({50, 50}), 5051);
    EXPECT_EQ(maze().getRealPosByIndex(5052), Vec2(68, -34));
    EXPECT_EQ(maze().getRealPosByIndex(5151), Vec2(-68, -34));
}

}  // namespace
