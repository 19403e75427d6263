/*
 * Covers small records that have little in common: enemy marches, map points, talents, tiles,
 * training and platform accounts. Most tests build a record, read it once and compare the derived
 * values. Some touch shared controllers or the device's store and clear what they left there, so
 * that later tests start without it.
 */
#include "engine/system/Json.h"
#include "engine/system/KeyValueStore.h"
#include "game/lord/TalentController.h"
#include "game/models/city/TrainInfo.h"
#include "game/models/State.h"
#include "game/models/world/EnemyInfo.h"
#include "game/models/world/TileInfo.h"
#include "game/world/WorldController.h"
#include "host/server/Records.h"
#include "tests/game/StateTest.h"

using namespace engine;

namespace {

using EnemyInfoTest = StateTest;

TEST_F(EnemyInfoTest, KnowsWhoComesFromWhereWithWhom) {
    // Type 8 takes the monster's level and a fixed icon instead of the sent ones. Points count
    // from 1 in rows of 1201, so 1202 is x 0, y 1. The army named twice keeps its last count; the
    // two are not added.
    auto* data = parseJsonDictionary(
        R"({"uuid": "u", "name": "Orc", "xy": "1202", "defXy": "3", "type": "8", "pic": "g1", "level": "2", "monsterLevel": "9",
            "marchTime": "90999", "arrivalTime": "5000000000000",
            "soldiers": [{"armyId": "107001", "count": "5"}, {"armyId": "107001", "count": "5000000000"}]})");
    EnemyInfo enemy(data);
    EXPECT_EQ(enemy.pic, "tile_pop_icon21");
    EXPECT_EQ(enemy.level, 9);
    EXPECT_EQ(enemy.marchTime, 90);
    EXPECT_EQ(enemy.xyText, " X:0 Y:1");
    EXPECT_EQ(enemy.attXyText, enemy.xyText);
    EXPECT_EQ(enemy.defXyText, " X:2 Y:0");
    EXPECT_EQ(enemy.soldiers, (std::map<int, int64_t>{{107001, 5'000'000'000}}));
    EXPECT_EQ(enemy.params, data);

    data->remove("name");  // still too far away
    // Without a name just the arrival is read, once as sent in seconds and once moved to the game
    // clock. The position stays 0 and no record is held.
    EnemyInfo shadow(data);
    EXPECT_EQ(shadow.arrivalTimeRaw, 5'000'000'000);
    EXPECT_EQ(shadow.arrivalTime, state().changeTime(5'000'000'000));
    EXPECT_EQ(shadow.xy, 0);
    EXPECT_FALSE(shadow.params);
}

TEST(WorldController, TilesOutsideTheMapAreAtItsCorner) {
    struct Case {
        int index;
        float x, y;
    };
    // With x = (index - 1) % 1201 and y = (index - 1) / 1201, the last valid index is 1201 * 1201
    // = 1442401. Both 0 and 1442402 lie outside and give (1, 1).
    for (auto& [index, x, y] :
         {Case{1, 0, 0}, Case{1201, 1200, 0}, Case{1202, 0, 1}, Case{1442401, 1200, 1200}, Case{1442402, 1, 1}, Case{0, 1, 1}})
        EXPECT_EQ(world().getPointByIndex(index), (Vec2{x, y})) << index;
    EXPECT_EQ(world().getPointByIndex(12, 10, 10), (Vec2{1, 1}));
}

TEST(TalentInfo, OpensWithTheTalentsBefore) {
    auto& known = talents().talents;
    known[1].level = 3;
    // `isLock` says the opposite of its name.
    const std::pair<const char*, bool> cases[] = {{"", true}, {"1;3", true}, {"1;4", false}, {"1;3|2;1", false}, {"2", true}};
    for (auto& [open, isOpen] : cases) EXPECT_EQ(TalentInfo(recordOf({{"open", open}})).isLock(), isOpen) << open;
    // The talents are shared, so talent 1 would otherwise stay known to later tests.
    known.clear();

    TalentInfo talent(recordOf({{"site", "2,5"}, {"value", "3;6"}}));
    EXPECT_EQ(talent.posY, 5);
    EXPECT_EQ(talent.values, (std::vector{3, 6}));
}

TEST(TileInfo, TheRowSaysWhetherItIsOpen) {
    // Both kinds read the same field but count differently: "2" is state 0 for a tile and 16 for a
    // big one.
    const std::tuple<const char*, int, int> cases[] = {{"0", 1, 1}, {"1", 2, 2}, {"2", 0, 16}, {"3", 0, 0}};
    for (auto& [unlock, state, bigState] : cases) {
        EXPECT_EQ(TileInfo(recordOf({{"unlock", unlock}})).state, state) << unlock;
        EXPECT_EQ(BigTileInfo(recordOf({{"unlock", unlock}})).state, bigState) << unlock;
    }
}

TEST(TrainInfo, CanBeUsedWhileItIsFreeOrPaidFor) {
    double now = mapTime();
    struct Case {
        const char *cost, *finish;
        double secondsLeft;
        int64_t result;
        bool usable;
    };
    // Free training is usable even when its end has passed, and the result is then the negative
    // time left. Paid training whose end has passed gives 0 and closes, unless finish is "0",
    // which gives 1. With 100 seconds to go it stays usable.
    for (auto& [cost, finish, secondsLeft, result, usable] : {Case{"0", "5", -100, -100, true}, Case{"50", "5", -100, 0, false},
                                                              Case{"50", "0", -100, 1, true}, Case{"50", "5", 100, 100, true}}) {
        Ref<TrainInfo> training = make<TrainInfo>(recordOf({{"cost", cost}}));
        EXPECT_EQ(training->usable, std::string(cost) == "0");
        auto* data = recordOf({{"finish", finish}});
        data->set("end", now + secondsLeft * 1000);
        // The clock runs on between the two readings, so one second of difference is allowed.
        EXPECT_NEAR(training->updateTrainInfo(data), result, 1);
        EXPECT_EQ(training->usable, usable);
    }
}

TEST(UserPlatformInfo, TheDeviceRemembersTheName) {
    UserPlatformInfo account;
    account.parse(recordOf({{"bindPf", "testPlatform"}}));
    account.setBindName("Ada");
    // A new object that was never given the name must find it through the platform alone.
    UserPlatformInfo later;
    later.parse(recordOf({{"bindPf", "testPlatform"}}));
    EXPECT_EQ(later.getBindName(), "Ada");
    // The name is stored under the platform followed by "Name", and would outlive the test.
    KeyValueStore::shared().remove("testPlatformName");
}

}  // namespace
