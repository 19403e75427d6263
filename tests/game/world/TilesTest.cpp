/*
 * Feeds tile records, written as fragments of JSON keys, into the world model and checks what it
 * makes of them: the tile's type, its holder, its buildings and the state of the wars. Times in
 * the records are seconds counted from the test clock, while much of the model keeps milliseconds.
 * The last test leaves tiles for bookmarks, which go through server answers set up beforehand.
 */
#include "game/texts/world/Marches.h"
#include "game/texts/world/World.h"
#include "game/world/News.h"
#include "tests/game/world/WorldGame.h"

using namespace engine;
using enum WorldCityType;

namespace {

class WorldTilesTest : public WorldGame {
protected:
    // The clock counts milliseconds and the records whole seconds, hence the division before the
    // offset is added.
    static int64_t in(int seconds) { return int64_t(now() / 1000) + seconds; }
    static std::string lasting(int from, int to) { return fmt::format(R"("st": {}, "rt": {})", in(from), in(to)); }
};

// A record's type holds only while its time runs and something is left in it. A resource point
// with "v" 0, a monster with "mchp" 0, or a relic whose "st" lies 5 seconds ahead all turn into
// ground. An owner overrides the end: the same expired resource point stays one when "o" is set.
TEST_F(WorldTilesTest, WhatIsOverOrEmptyIsGround) {
    auto present = lasting(-60, 60), past = lasting(-60, -5), future = lasting(5, 60);
    struct Case {
        std::string keys;
        WorldCityType type;
        int kindCode;
    };
    const Case cases[] = {
        {R"("t1": "4")", Ground, 40},
        {R"("t": 3, "t1": "2", "v": 9, )" + present, ResourcePoint, 2},
        {R"("t": 3, "t1": "2", "v": 0, )" + present, Ground, -1},
        {R"("t": 3, "t1": "2", "v": 9, )" + past, Ground, -1},
        {R"("t": 3, "t1": "2", "v": 9, "o": "Ulf", )" + past, ResourcePoint, 2},
        {R"("t": 24, )" + present, Village, 0},
        {R"("t": 24, )" + past, Ground, -1},
        {R"("t": 6, )" + present, Relic, 8},
        {R"("t": 6, )" + future, Ground, -1},
        {R"("t": 9, "mchp": 5, )" + present, WildMonster, -1},
        {R"("t": 15, "mchp": 0, )" + present, Ground, -1},
        {R"("t": 27, "v": 5, )" + past, Ground, -1},
        {R"("t": 20)", AllianceTower, -1},
    };
    int index = 0;
    for (auto& [keys, type, kindCode] : cases) {
        // Counting up gives each case a tile of its own, so nothing is left over from the case
        // before.
        auto& tile = addTile(++index, keys);
        EXPECT_EQ(tile.cityType, type) << keys;
        EXPECT_EQ(tile.kindCode, kindCode) << keys;
    }

    // The terrain has to be named before the record arrives, because "t" 2 alone doesn't say that
    // the tile is a fishing ground.
    world().tiles[99].terrainName = Text::tileFishingGround;
    EXPECT_EQ(addTile(99, R"("t": 2)").cityType, FishingGround);
    // 1201 * 1201 is 1442401, so this index is one past it; the tile handed back keeps index 0.
    EXPECT_EQ(addTile(1442402, R"("t": 2)").cityIndex, 0) << "beyond the map";
}

TEST_F(WorldTilesTest, AVillageTellsOfItsLordsAllianceBeforeHisCityIsSeen) {
    // "rt" 1 is long past, but the village has an owner and so still counts.
    addTile(5000, R"("t": 24, "o": "Ulf", "asn": "IWS", "rt": 1)");
    EXPECT_EQ(world().holderOf("Ulf").allianceShortName, "IWS");
    // An empty short name must overwrite the old one, not be skipped as if it were absent.
    addTile(5000, R"("t": 24, "o": "Ulf", "asn": "", "rt": 1)");
    EXPECT_EQ(world().holderOf("Ulf").allianceShortName, "") << "he has left it";
}

TEST_F(WorldTilesTest, CitiesTellOfTheirLordsUntilTheyAreGone) {
    auto& city = addTile(5000, fmt::format(R"("t": 1, "o": "Ulf", "ai": "al_ravens", "l": 7, "pt": {})", in(3600)));
    addTile(6000, R"("t": 1, "o": "Rowena", "ai": "al_ravens")");
    addTile(7000, R"("t": 2, "o": "Bo")");
    auto& lords = world().playerTiles;
    // The record gives the end of protection in seconds; the model holds it in milliseconds.
    EXPECT_EQ(lords.at("Ulf").protectEndTime, double(in(3600)) * 1000);
    EXPECT_EQ(lords.at("Ulf").cityIndex, 5000);
    EXPECT_EQ(lords.at("Ulf").relation, Relation::Ally);
    // Rowena and Ulf share an alliance, so being the player's own has to win over being an ally.
    EXPECT_EQ(lords.at("Rowena").relation, Relation::Own);
    EXPECT_EQ(lords.at("Bo").relation, Relation::Other);

    // Set by hand so that the check below proves the reset clears it.
    city.parentCityIndex = 5000;
    city.setInfo(5000, 1);
    EXPECT_EQ(city.cityType, Ground);
    EXPECT_EQ(city.parentCityIndex, -1);
    EXPECT_EQ(city.playerName, "");
}

TEST_F(WorldTilesTest, AllianceBuildingsKeepMillisecondsAndPoints) {
    int index = 0;
    for (auto [type, prefix] :
         {std::pair(AllianceFortress, "t"), std::pair(AllianceSuperMine, "tr"), std::pair(AllianceTower, "tt"),
          std::pair(AllianceBanner, "tf"), std::pair(AllianceWarehouse, "tw")}) {
        // The prefix goes before each building key: with "tr" the record has "truid", "trstat" and
        // so on. The arguments are numbered because the prefix is used several times.
        auto& tile = addTile(++index,
                             fmt::format(R"("t": {0}, "{1}uid": "u", "{1}stat": 2, "{1}def": 3000000, "{1}defmax": 4000000,
            "{1}stime": 1700000000, "{1}utime": 1700000001, "ai": "al")",
                                         int(type), prefix));
        auto building = *tile.getAllianceBuilding(type);
        // Start and update are one second apart in the record, thus 1000 apart here; durability is
        // taken over unscaled.
        EXPECT_EQ(std::tuple(building.uid, building.state, building.durability, building.maxDurability, building.startTime,
                             building.updateTime),
                  std::tuple("u", 2, 3'000'000, 4'000'000, 1.7e12, 1.7e12 + 1000))
            << prefix;
        EXPECT_EQ(tile.areaOwner.allianceId, "al");
    }

    // For this type the name is read, but "tid" and "tdirection" leave the defaults -1 and "" in
    // place.
    WorldCityInfo corner;
    corner.setInfo(json(R"({"i": 9, "t": 14, "tid": 4, "tdirection": "lr", "tname": "Fort"})"), true, 1);
    EXPECT_EQ(std::tuple(corner.territoryId, corner.territoryDirection, corner.territoryName), std::tuple(-1, "", "Fort"));
}

TEST_F(WorldTilesTest, WarBuildingsBringTheirTimesAndHolders) {
    // The fragment ends in a comma, so the caller's own keys can follow directly. Fighting starts
    // 100 seconds after the opening and ends 100 seconds after that.
    auto war = [](int opening) {
        return fmt::format(R"("opt": {}, "st": {}, "et": {}, )", in(opening), in(opening + 100), in(opening + 200));
    };
    int palace = indexOf(600, 480);
    EXPECT_EQ(addTile(palace, war(31 * 60) + R"("t": 12, "l": 1)").zodiac.name, "palace_1");
    // The record has no direction; it follows from where the trebuchet stands.
    EXPECT_EQ(addTile(indexOf(595, 595), war(31 * 60) + R"("t": 25)").trebuchet.direction, 3);
    EXPECT_EQ(addTile(indexOf(605, 600), war(31 * 60) + R"("t": 25)").trebuchet.direction, 1);

    using enum WorldActivityState;
    struct Case {
        int secondsLater;
        WorldActivityState throne, zodiac;
    };
    // The waits add up to 0, 120, 1910, 2010 and 2110 seconds, against an opening at 1860, a start
    // at 1960 and an end at 2060. At 120 the opening is 29 minutes off and the palace already
    // shows as closed, whereas at 31 minutes it had no state yet.
    for (auto [later, throne, zodiac] : {Case{0, Closed, None}, Case{120, Closed, Closed}, Case{29 * 60 + 50, Open, Open},
                                         Case{100, Fighting, Fighting}, Case{100, Open, Open}}) {
        wait(later);
        EXPECT_EQ(world().getKingActivityStateByType(WorldActivityType::ThroneWar), throne) << later;
        EXPECT_EQ(world().getZodiacActivityStateByIndex(palace), zodiac) << later;
    }

    auto& throne = addTile(indexOf(600, 600), R"("t": 10, "ai": "al_wolves", "oid": "100000417")");
    EXPECT_FALSE(world().isSelfThrone(throne));
    // Without an alliance of the player's own, the "ai" of the throne no longer rules him out.
    player().setAllianceId("");
    EXPECT_TRUE(world().isSelfThrone(throne));
}

TEST_F(WorldTilesTest, BookmarksComeFromTheServerOnce) {
    answerWith("world.favo.get",
               R"({"favo": [{"point": 5000, "name": "Mill", "type": 1, "server": 2, "createTime": 1700000033}]})");
    // The second visit must find the bookmarks already there and send nothing.
    for (int visit = 0; visit < 2; ++visit) {
        world().initFavoriteInfo();
        pass(0.2f);
    }
    EXPECT_EQ(sent.count("world.favo.get"), 1);
    // The key is the server times 10,000,000 plus the point: 2 and 5000 give 20,005,000. The
    // creation time stays in seconds.
    EXPECT_EQ(world().favorites.at(20'005'000).createTime, 1'700'000'033);

    WorldCityInfo below{.cityIndex = 5000 + 1201};
    EXPECT_FALSE(world().isInFavorite(below, 2));
    // With a parent set, the bookmark is sought 1201 below the parent's index: 6201 - 1201 = 5000.
    below.parentCityIndex = below.cityIndex;
    EXPECT_TRUE(world().isInFavorite(below, 2));
    EXPECT_FALSE(world().isInFavorite(below, 1));

    // A refused bookmark must not be entered, nor announced: the news is counted once at the end,
    // after both attempts.
    refuse("world.favo.add", Text::newcomersCannotSendResources);
    world().addFavorite("Ford", 77, 0);
    pass(0.2f);
    EXPECT_EQ(world().favorites.size(), 1u);
    answerWith("world.favo.add", R"({"point": 77, "createTime": 1700000099})");
    world().addFavorite("Ford", 77, 0);
    pass(0.2f);
    // The answer brings no name, so "Ford" comes from the call, and the key shows that the
    // bookmark went to server 1.
    EXPECT_EQ(world().favorites.at(10'000'077).name, "Ford");
    EXPECT_EQ(posted.count(News::bookmarkAdded), 1);
}

}  // namespace
