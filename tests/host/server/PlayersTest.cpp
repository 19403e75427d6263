/*
 * Checks the players as the server first hands them out and as it keeps them when one follows
 * another. The fixture fixes the clock before its server is built, because the times in a player's
 * records are told relative to the first log in. Most checks look up a record by list and id;
 * those on damaged levels and tables describe a record of their own making instead.
 */
#include "engine/system/Clock.h"
#include "game/models/city/BuildingInfo.h"
#include "host/server/Levels.h"
#include "host/server/PracticeServer.h"
#include "tests/game/TestTables.h"

#include <gmock/gmock.h>

using namespace engine;

/// A server at a known moment.
class PlayersTest : public testing::Test {
protected:
    static constexpr int64_t now = 1'700'000'000'000;

    PlayersTest() { Clock::shared().setWallTime(now); }
    ~PlayersTest() override { Clock::shared().followSystem(); }

    // Returns the first record whose key has this id. If there is none, the test fails but gets an
    // empty record, so that its remaining checks still run without a null pointer.
    Dictionary* entry(const char* list, const char* key, int id) {
        for (auto& element : *server.player()->array(list)) {
            auto* candidate = dynamic_cast<Dictionary*>(element.get());
            if (candidate->integer(key) == id) return candidate;
        }
        ADD_FAILURE() << list << " has no " << id;
        return Dictionary::create();
    }

    PracticeServer server;
};

TEST_F(PlayersTest, TellsOfThingsWhatTheirLevelsCostAndYield) {
    auto* castle = entry("building", "itemId", BuildingType::Main);
    EXPECT_GE(castle->integer("level"), 8);
    EXPECT_EQ(castle->integer("para1"), 400);
    EXPECT_THAT(castle->text("nextLevelParas"), testing::StartsWith("490,"));
    EXPECT_GT(castle->integer("wood"), 2000);
    // Type and level of the building that the next level asks for, here the wall at level 8. The
    // barracks in turn ask for the castle at 9.
    EXPECT_EQ(castle->text("building"), "402000;8");
    EXPECT_EQ(entry("building", "itemId", BuildingType::Barracks)->text("building"), "400000;9");

    auto* research = entry("science", "itemId", 700100);
    EXPECT_EQ(research->integer("para2"), 12);
    EXPECT_EQ(research->integer("nextPara2"), 14);

    EXPECT_EQ(entry("army", "id", 107001)->integer("health"), 14);
    // Soldiers she has none of still have their entry, with the number 0.
    EXPECT_EQ(entry("army", "id", 107310)->integer("free"), 0);
}

TEST_F(PlayersTest, MeasuresTimesFromTheFirstLogIn) {
    auto* queue = entry("queue", "type", 0);
    // The work began 12 minutes before the log in and has 25 minutes left, in milliseconds.
    EXPECT_EQ(queue->integer64("startTime"), now - 12 * 60'000);
    EXPECT_EQ(queue->integer64("updateTime"), now + 25 * 60'000);
    // The queue must point to the very building in the player's list, or finishing it would raise
    // nothing.
    EXPECT_EQ(queue->dictionary("itemObj")->text("uuid"), entry("building", "itemId", BuildingType::Wall)->text("uuid"));
}

TEST_F(PlayersTest, KeepsEachPlayerAsHeWas) {
    auto uid = server.player()->dictionary("user")->text("uid");
    server.player()->dictionary("resource")->set("wood", 5);

    constexpr auto newcomer = "100000900";
    ASSERT_TRUE(server.changePlayer(newcomer));
    EXPECT_EQ(server.player()->dictionary("user")->integer("level"), 1);
    // An unknown uid is refused and the present player stays.
    EXPECT_FALSE(server.changePlayer("nobody"));
    EXPECT_EQ(server.player()->dictionary("user")->text("uid"), newcomer);

    ASSERT_TRUE(server.changePlayer(uid));
    // The 5 was written before two changes of player, so the records were kept and not read anew.
    EXPECT_EQ(server.player()->dictionary("resource")->integer("wood"), 5);
}

TEST_F(PlayersTest, ADamagedLevelIsTheHighest) {
    constexpr int barracks = BuildingType::Barracks;
    // Levels above 99 are described just like 99: all three ask for a castle of 100 and promise
    // 200 for the next research level. With INT32_MAX, adding one to get the next level would
    // overflow.
    for (int level : {99, 170, INT32_MAX}) {
        auto* building = recordOf({{"itemId", barracks}, {"level", level}});
        describeBuilding(*building);
        EXPECT_EQ(building->text("building"), fmt::format("{};100", int(BuildingType::Main))) << level;
        EXPECT_GT(building->integer64("time"), 0) << level;
        auto* research = recordOf({{"itemId", 700100}, {"level", level}});
        describeResearch(*research);
        EXPECT_EQ(research->integer("nextPara2"), 200) << level;
    }
}

TEST_F(PlayersTest, BuildingsYieldNothingWhereTheTableLacksNumbers) {
    std::string buildings;
    // Different sorts of buildings, each with a row whose lists are cut short or hold separators
    // without numbers.
    constexpr int types[] = {BuildingType::Main, BuildingType::Barracks, BuildingType::Storehouse, BuildingType::Iron,
                             BuildingType::AllianceHall};
    for (int type : types) buildings += fmt::format(R"(<ItemSpec id="{}" information="0|1;,|;"/>)", type);
    // Must live as long as the buildings are described, as the damaged rows stand in for the real
    // table.
    TestTables damaged(R"(<Group id="building">)" + buildings + "</Group>");
    for (int type : types) {
        for (int level : {0, 1, 2}) {
            auto* building = recordOf({{"itemId", type}, {"level", level}});
            describeBuilding(*building);
            // The one exception is the castle at level 1, with a 3 that its damaged row does not
            // contain.
            EXPECT_EQ(building->integer("para2"), type == BuildingType::Main && level == 1 ? 3 : 0) << type;
        }
    }
}
