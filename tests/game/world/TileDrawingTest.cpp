/*
 * These tests draw tiles on a stretch of bare land and then inspect the nodes of the map: their
 * texts, their tags, and how many particle systems and batches hang below a layer. The usual path
 * is showTile, which feeds keys through the parser and draws the result, then a change to the
 * world's state or a piece of news, then some time for the map to follow. Tiles, marches, the
 * player and the state are shared with the game, so a test changes them directly. Counts of nodes
 * show that redrawing adds nothing and that releasing a tile leaves nothing behind.
 */
#include "engine/draw/Canvas.h"
#include "engine/system/KeyValueStore.h"
#include "game/app/News.h"
#include "game/base/News.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/world/drawing/MapEffects.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/map/MapItems.h"
#include "game/world/map/MapLayers.h"
#include "game/world/MapUpdates.h"
#include "game/world/News.h"
#include "game/world/ShakeController.h"
#include "host/server/people/Alliances.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/ShownTiles.h"

using namespace engine;
using namespace Tiles;
using enum BatchTagType;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAreArray;

namespace {

// A bare list of keys without braces, since showTile puts it into an object of its own. The
// monster has 100 of 100 hit points.
constexpr auto wolfKeys = R"("t": 9, "t1": "9651", "mmhp": 100, "mchp": 100)";

// Counts the descendants of a kind at any depth, but not the node itself. With Node as the kind it
// counts the whole tree below.
template <class Kind>
int countBelow(const Node* node) {
    int count = 0;
    for (auto& child : node->getChildren()) count += (dynamic_cast<Kind*>(child.get()) ? 1 : 0) + countBelow<Kind>(child);
    return count;
}

// The map looks at the bare land before a test begins, and index names that same tile, so the
// helpers and the tests mean one place.
class TileDrawingTest : public MapGame {
protected:
    TileDrawingTest() { lookAtTile(bareLand); }

    static TileItems& items() { return view().tileItems(); }
    static int countEffects() { return countBelow<ParticleSystem>(view().layers().m_upperLayer); }

    std::vector<std::string> textsOnTile() const {
        std::vector<std::string> texts;
        for (auto& node : items().nodesOf(index)) std::ranges::copy(textsOn(node), std::back_inserter(texts));
        return texts;
    }
    // Finds a piece by the tag made of its type and the tile. A node without a parent is passed
    // over: it may still be listed for the tile, but it is not on the map.
    Node* piece(BatchTagType type) const {
        for (auto& node : items().nodesOf(index))
            if (node->getTag() == getBatchTag(type, index) && node->getParent()) return node;
        return nullptr;
    }
    // Changes the record of the monster only and draws nothing. The tests let time go on
    // afterwards for the map to notice it.
    void wound(int hitPointsLeft) { world().tiles[index].monster = {"9651", 100, hitPointsLeft, true}; }

    const int index = indexOf(bareLand);
};

TEST_F(TileDrawingTest, TilesTellWhatTheyAreAndLeaveNothingBehind) {
    // The texts are compared in any order, but none may be missing or extra. 1 of 8 hit points
    // reads 12.5%, while 9 of 8 stops at 100.0%. A mine of level 0 still reads 1. A throne that
    // opens in 6 * 24 = 144 hours says nothing of it, one that opens in 96 hours says that it is
    // soon.
    const std::pair<std::string, std::vector<std::string>> cases[] = {
        {R"("t": 3, "t1": "0", "l": 7, "v": 1)", {"7"}},
        {R"("t": 24, "l": 0)", {"1"}},
        {R"("t": 1, "o": "Kay", "asn": "WLF", "l": 99, "autograph": "Hello", "officer": "216001")", {"(WLF)Kay", "99", "Hello"}},
        {wolfKeys, {"1"}},
        {R"("t": 9, "t1": "9703", "mmhp": 1, "mchp": 1)", {"3", "Goblin Hoarder"}},
        {R"("t": 15, "t1": "9801", "mmhp": 8, "mchp": 1)", {"1", "Elder Dragon", "12.5%"}},
        {R"("t": 15, "t1": "9801", "mmhp": 8, "mchp": 9)", {"1", "Elder Dragon", "100.0%"}},
        {R"("t": 23, "tfstat": 7)", {"Alliance banner"}},
        {R"("t": 18, "trstat": 6, "tres": 1)", {"Alliance quarry (Gathering)"}},
        {R"("t": 14, "tstat": 0, "tcount": 2, "tabbr": "RVN", "ticon": "Snow")", {"(RVN)Fortress 2 (Building)"}},
        {R"("t": 12, "l": 1, )" + warIn(6 * 24, 200, 201), {"Unoccupied"}},
        {R"("t": 10, )" + warIn(6 * 24, 200, 201), {"The throne is vacant"}},
        {R"("t": 10, )" + warIn(4 * 24, 200, 201), {"The throne is vacant", "Opening soon"}},
        {R"("t": 12, "l": 1, "o": "Kay", "afn": "Wolves", )" + warIn(-2, -1, 1), {"The war ends in", "Kay", "Wolves"}},
    };
    // Batches are left out of the count, because they stay on the map after their last effect has
    // gone and would look like leftovers.
    auto countPieces = [] { return countBelow<Node>(&map()) - countBelow<ParticleBatch>(&map()); };
    int bare = countPieces();
    for (auto& [keys, texts] : cases) {
        showTile(bareLand, keys);
        int drawn = countPieces();
        // The same tile is drawn a second time without being released. The count must not grow, so
        // the second drawing has to replace the first.
        auto& tile = showTile(bareLand, keys);
        EXPECT_THAT(textsOnTile(), UnorderedElementsAreArray(texts)) << keys;
        EXPECT_EQ(countPieces(), drawn) << keys;
        // Releasing must bring the count back to that of the empty map, which also gives the next
        // case a clean start.
        items().releaseCity(tile);
        EXPECT_EQ(countPieces(), bare) << keys;
    }
}

TEST_F(TileDrawingTest, MarchesShowWhereTheyDigAndFish) {
    auto& march = world().marches["m"];
    march.targetIndex = index;
    march.targetType = WorldCityType::OccupiedTile;
    march.serverId = ownKingdom();
    // The comrade's copy is made before the finish time is set, so it has none and must not add a
    // text of its own.
    world().marches["a comrade"] = march;
    // 90.5 seconds are shown as 00:01:30. The half second leaves room for the time that passes
    // before the text is read.
    march.treasureMapFinishTime = mapTime() + 90'500;
    // This copy has a finish time, a minute later than the other, but lies in another kingdom.
    // Were the kingdom not compared, a second time or a wrong one would show at the same index.
    auto& abroad = world().marches["abroad"] = march;
    abroad.serverId = ownKingdom() + 1;
    abroad.treasureMapFinishTime += 60'000;
    showTile(bareLand, R"("t": 2)");
    EXPECT_THAT(textsOnTile(), ElementsAre("00:01:30"));

    // The same march now fishes as an ally's, and the tile names its owner with the alliance's tag
    // instead of the time left.
    march.targetType = WorldCityType::FishingGround;
    march.ownerType = Relation::Ally;
    march.owner = "Kay";
    march.allianceShortName = "RVN";
    showTile(bareLand, R"("t": 28)");
    EXPECT_THAT(textsOnTile(), ElementsAre("(RVN)Kay"));
}

TEST_F(TileDrawingTest, EffectsAreDrawnOnceAndShareTheirBatches) {
    showTile(bareLand, R"("t": 1, "o": "Kay", "l": 5, "officer": "216010", "guardian": "216003;1")");
    // Removes what showTile has drawn but keeps the tile's data, so the counts below hold nothing
    // but the effects of the type being added.
    view().tileItems().clear();
    // The number is how many particle systems one item of the type consists of. Reserved8 has
    // none.
    const std::pair<BatchTagType, int> cases[] = {
        {CityFire, 4}, {CitySmoke, 2},         {CollectOut, 9},       {CityCollapse2, 6},   {TrebuchetCollapse, 7},
        {WarFire, 5},  {OfficerParticle, 3},   {GuardianParticle, 3}, {KingCityProtect, 2}, {CityBoss, 5},
        {Clouds, 1},   {AllianceTerritory, 1}, {CrossProtect, 5},     {Reserved8, 0}};
    for (auto [type, count] : cases) {
        items().addBatchItem(type, index);
        // A second item of the same type on the same tile is refused, and the count after it
        // proves that nothing was added.
        EXPECT_FALSE(items().addBatchItem(type, index));
        EXPECT_EQ(countEffects(), count) << int(type);
        items().delBatchItem(type, index);
        EXPECT_EQ(countEffects(), 0) << int(type);
    }
    // The effects are gone by now, but their batches remain for the next ones. Fourteen types have
    // shared these two.
    EXPECT_EQ(countBelow<ParticleBatch>(&map()), 2) << "one for light, one for smoke";

    for (auto [flag, count] : {std::pair{"Cattle", 5}, {"Grail", 4}, {"Knight", 11}, {"Plain", 0}}) {
        view().effects().addFlagPar(flag, {}, index);
        EXPECT_EQ(countEffects(), count) << flag;
        // Without this release the effects of one flag would be counted with those of the next.
        items().releaseCity(world().tiles[index]);
    }
    // Entries are parted by bars. The last flag has been released, so the three systems counted
    // come from this list alone.
    view().effects().addAttackParticle(index, "Crown_;1,2|rock_;1;2|rock_|FireBossDeath_;9", 0, {});
    EXPECT_EQ(countEffects(), 3);
}

// Both fireworks are lit at one point, and the count stands for the second alone. Removing the
// walk particles of that point must not take the fireworks along, so the two may not share a key.
TEST_F(TileDrawingTest, FireworksReplaceEachOtherAndLeaveMarchesTheirDust) {
    int before = countEffects();
    for (int item : {200681, 200680})
        post(News::fireworkLit, parseJson(fmt::format(R"({{"pointId": 5000, "itemId": {}}})", item)));
    items().removeWalkParticle(5000);
    EXPECT_EQ(countEffects() - before, 5);
}

// A wound that leaves hit points plays the attack and returns to the idle piece; the two are never
// on the tile together at the moments checked. A wound to 0 goes on to the death piece, after
// which the nodes are released and the tile becomes plain ground.
TEST_F(TileDrawingTest, AMonsterFightsThenStandsOrIsGone) {
    showTile(bareLand, wolfKeys);
    wound(40);
    hurry(1);
    EXPECT_TRUE(piece(MonsterAttack) && !piece(MonsterIdle));
    hurry(9);
    EXPECT_TRUE(piece(MonsterIdle) && !piece(MonsterAttack));

    wound(0);
    hurry(12);
    EXPECT_TRUE(piece(MonsterDeath));
    hurry(3);
    EXPECT_FALSE(items().hasNodes(index));
    EXPECT_EQ(world().tiles[index].cityType, WorldCityType::Ground);
}

TEST_F(TileDrawingTest, ATrebuchetShootsForAWhile) {
    showTile(bareLand, R"("t": 25)");
    // The shot arrives as a message that names the point. Its piece must go by itself after a
    // while, and the trebuchet has to stay.
    view().trebuchetAttack(parseJsonDictionary(fmt::format(R"({{"pointId": {}}})", index)));
    EXPECT_TRUE(piece(TrebuchetAttack));
    hurry(5);
    EXPECT_FALSE(piece(TrebuchetAttack));
    EXPECT_TRUE(items().hasNodes(index));
}

// Three wins show nothing in the player's own kingdom. In kingdom 5001 two are still too few,
// three are shown, four replace the three instead of standing beside it, and 0 takes the label
// away.
TEST_F(TileDrawingTest, AStreakShowsFromItsThresholdInKingdomsOfFights) {
    auto& city = showTile(bareLand, R"("t": 1, "o": "Kay", "l": 5)");
    auto shownAfter = [&](int wins) {
        city.winNum = wins;
        view().updateWinNum(index);
        return textsOn(view().layers().m_winNumLabelNode);
    };
    EXPECT_THAT(shownAfter(3), IsEmpty());
    player().currentServerId = 5001;
    EXPECT_THAT(shownAfter(2), IsEmpty());
    EXPECT_THAT(shownAfter(3), ElementsAre("3"));
    EXPECT_THAT(shownAfter(4), ElementsAre("4"));
    EXPECT_THAT(shownAfter(0), IsEmpty());
}

TEST_F(TileDrawingTest, ShakesCountRoundsAndGoOnAfterARefusal) {
    auto& found = shaking().monsters;
    // Pretends that the last request was sent so many seconds ago, shakes twice and returns the
    // round that was asked for, or 0 if nothing was sent. Two shakes in a row may send one request
    // at most.
    auto roundAfter = [&](int seconds) {
        KeyValueStore::shared().set("shakeCmdTime", int(secondIn(-seconds)));
        sent.clear();
        post(News::phoneShaken);
        post(News::phoneShaken);
        pass(0.3f);
        popups().removeAllPopupView();
        EXPECT_LE(sent.count("monster.find"), 1);
        return sent.count("monster.find") == 0 ? 0 : static_cast<Dictionary*>(sent.last("monster.find"))->integer("round");
    };
    // The first request is for round 1 and brings five monsters. The next two shakes use up two of
    // them, 5 - 2 = 3, and send nothing while some are left.
    EXPECT_EQ(roundAfter(10), 1);
    ASSERT_EQ(found.size(), 5u);
    EXPECT_EQ(roundAfter(10), 0);
    EXPECT_EQ(found.size(), 3u);
    found.clear();
    // A refusal must not use up the round: 2 is asked for, refused, and asked for again two hours
    // later. After five hours the count starts over at 1.
    refuse("monster.find", "E100000");
    EXPECT_EQ(roundAfter(10), 2);
    EXPECT_EQ(roundAfter(2 * 3600), 2);
    EXPECT_EQ(roundAfter(5 * 3600), 1);
    state().shakeK8 = 0;
    EXPECT_EQ(roundAfter(5 * 3600), 0);
}

TEST_F(TileDrawingTest, ASearchLeadsToItsFind) {
    // Point 0 stands for a search without a result, so the player reads a message and the map
    // stays where it is.
    view().callBackMapSearchInfo(parseJsonDictionary(R"({"worldPoint": 0})"));
    pass(0.3f);
    EXPECT_THAT(screen(), testing::Contains("Nothing of that kind is near your city."));

    view().callBackMapSearchInfo(parseJsonDictionary(fmt::format(R"({{"worldPoint": {}}})", indexOf({300, 300}))));
    EXPECT_TRUE(passUntil([] { return view().layers().m_searchMarkNode->getChildByTag(indexOf({300, 300})); }));
    EXPECT_EQ(view().getViewCenterTilePoint(), Vec2(300, 300));

    auto isMarked = [] { return view().layers().m_searchMarkNode->getChildByTag(ownVillage) != nullptr; };
    // The map already looks at the village, so the mark is there at once, without a flight to wait
    // for. Fetching the map again must not bring it back.
    lookAtTile(ownVillage);
    view().callBackMapSearchInfo(parseJsonDictionary(fmt::format(R"({{"worldPoint": {}}})", ownVillage)));
    EXPECT_TRUE(isMarked());
    EXPECT_TRUE(passUntil([&] { return !isMarked(); }));
    refetchMap();
    pass(0.5f);
    EXPECT_FALSE(isMarked()) << "the arrow hops once for a search";
}

TEST_F(TileDrawingTest, TheTutorialIsLedToItsTargets) {
    auto& targets = view().mapItems();
    Vec2 den = bareLand + Vec2{2, 0};
    // The tutorial takes its monster from this point. As long as the map is being led there,
    // opening another tile must not show a menu.
    state().flushPoint = showTile(den, wolfKeys).cityIndex;
    EXPECT_FALSE(targets.getNodeByType("wood") || targets.getNodeByType("build") || targets.getNodeByType("other"));
    EXPECT_TRUE(targets.getNodeByType("monster"));
    view().openTilePanel(world().getIndexByPoint(bareLand));
    EXPECT_FALSE(menu()) << "it would be in the way";
    pass(1.2f);
    EXPECT_EQ(view().getViewCenterTilePoint(), den);

    GuideController::share()->isReady = true;
    view().goHome();
    tapTile(wood);  // a resource point
    EXPECT_TRUE(targets.getNodeByType("caiji"));
    EXPECT_FALSE(targets.getNodeByType("build"));
    closeTilePanels();
    // The free space is marked by a node below the bases that bears the index of the player's city
    // as its tag, while the place itself is left in guidePoint.
    EXPECT_EQ(targets.getNodeByType("space"), view().layers().m_underBaseNode->getChildByTag(world().getOwnCityIndex()));
    EXPECT_EQ(world().guidePoint, Vec2(561, 641));

    constexpr Vec2 lastMeadow{554, 634};
    // With the loaded tiles taken and one freed again, the search has a single right answer, which
    // shows that it reads the type of a tile.
    for (auto& [place, tile] : world().tiles) tile.cityType = WorldCityType::PlayerCity;
    world().tiles[indexOf(lastMeadow)].cityType = WorldCityType::Ground;
    EXPECT_TRUE(targets.getNodeByType("space"));
    EXPECT_EQ(world().guidePoint, lastMeadow);
}

TEST_F(TileDrawingTest, TheMapBearsTheTagThatTheAllianceHasNow) {
    lookAtTile(world().ownCityPoint);
    // Gives back a condition instead of an answer, so that passUntil can ask it again as time goes
    // on.
    auto reads = [](const char* tag) { return [=] { return testing::Matches(Contains(HasSubstr(tag)))(screen()); }; };
    // The old tag has to be seen first. Otherwise its absence at the end would prove nothing.
    ASSERT_TRUE(passUntil(reads("(RVN)")));
    ownAlliance(server)->set("abbr", "CRW");
    pushAllianceUpdate(server);
    EXPECT_TRUE(passUntil(reads("(CRW)")));
    EXPECT_FALSE(reads("(RVN)")());
}

TEST_F(TileDrawingTest, ThereIsGroundAllTheWayToAFarTargetOfTheTutorial) {
    state().flushPoint = showTile({300, 300}, wolfKeys).cityIndex;
    view().mapItems().getNodeByType("monster");
    // The pauses add up, so the ground is looked at after 0.1, 0.5 and 1.2 seconds of the flight.
    // Each time it is drawn on a new canvas, as vertices of an earlier look would hide a gap.
    for (float seconds : {0.1f, 0.4f, 0.7f}) {
        pass(seconds);
        Canvas canvas;
        canvas.begin({640, 1136});
        map().getLayer("ground")->visit(canvas, map().worldTransform());
        EXPECT_FALSE(canvas.vertices().empty());
    }
}

TEST_F(TileDrawingTest, AWindowFullOfTilesTakesFewDrawingCalls) {
    const std::string kinds[] = {wolfKeys, R"("t": 9, "t1": "9703", "mmhp": 1, "mchp": 1)",
                                 R"("t": 3, "t1": "3", "l": 7, "v": 1)", R"("t": 24, "l": 2, "o": "Kay")",
                                 R"("t": 3, "t1": "0", "l": 2, "v": 1)"};
    map().setScale(0.6f);
    lookAtTile(bareLand);
    // The kind follows from the index modulo five, so neighbours differ and the drawing has to
    // group its calls across tiles rather than profit from equal ones side by side.
    for (int each : world().getCurrentTile(bareLand))
        showTile(world().getPointByIndex(each), kinds[size_t(each) % std::size(kinds)]);
    view().onMapMoved();
    pass(0.1f);

    Canvas canvas;
    canvas.begin({640, 1136});
    map().visit(canvas, {});
    // Proves that the window is full, at four vertices for more than 200 quads. An empty picture
    // would keep within the limit of calls as well.
    EXPECT_GT(canvas.vertices().size(), 4 * 200u);
    EXPECT_LE(canvas.calls().size(), 12u);
}

}  // namespace
