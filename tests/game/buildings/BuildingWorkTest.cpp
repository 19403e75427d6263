#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "engine/system/KeyValueStore.h"
#include "game/buildings/BuildingWork.h"
#include "host/java/Machine.h"
#include "host/server/Records.h"
#include "tests/game/StateTest.h"

using namespace engine;

namespace {

using BuildingWorkTest = StateTest;

TEST_F(BuildingWorkTest, WhatABuildingWillBeIsKeptApart) {
    FunBuildInfo building;
    BuildingWork::takeNews(building, parseJsonDictionary(R"({"level": "2", "nextLevelInfo":
        {"itemId": "401000", "pos": "7", "level": "3", "updateTime": "1000000"}})"));
    EXPECT_EQ(building.level, 2);
    // The key joins the item id and the position in three digits: 401000 x 1000 + 7.
    auto& nextLevel = state().buildingsInSetUp.at(401000007);
    EXPECT_EQ(nextLevel.level, 3);
    // The time of the update must not be taken for the end of the work.
    EXPECT_EQ(nextLevel.workEndTime, 0);
    EXPECT_TRUE(state().imperialInfo.empty());
}

TEST_F(BuildingWorkTest, TheDeviceRemembersTheCastle) {
    auto file = std::filesystem::path(testing::TempDir()) / "castle.store";
    KeyValueStore::shared().open(file);
    FunBuildInfo castle;
    castle.type = BuildingType::Main;
    BuildingWork::takeNews(castle, recordOf({{"level", "7"}}));
    // Read through a second store on the same file, which shows that the level has been written
    // and is not just in memory.
    EXPECT_EQ(KeyValueStore(file).integer("fun_build_main_level"), 7);
    // The shared store outlives this test, so it goes back to its usual file before the temporary
    // one is removed.
    KeyValueStore::shared().open(Files::shared().getWritablePath() + "settings.json");
    std::filesystem::remove(file);
}

TEST_F(BuildingWorkTest, AVillageAnnouncesTheEndOfItsBoost) {
    java::Class notices("org/jor/Qo/Jni");
    std::map<int, int> scheduled;  // seconds by notice
    notices.method("cancelNotification", [&](int id) { scheduled.erase(id); });
    notices.method("pushNotification",
                   [&](int id, int seconds, std::string, std::string, std::string) { scheduled[id] = seconds; });
    // The world's clock stands at 1,000,000 seconds while the records count in milliseconds, so an
    // end at 1000600000 is 600 seconds away.
    state().setWorldTime(1'000'000, 0);
    struct Case {
        int pos;
        const char* start;
        const char* end;
        bool isAnnounced;
    };
    // After the one good case each row breaks one condition: another position, no start, an end
    // 100 seconds ago, and a start that lies after the end.
    const Case cases[] = {
        {20, "999000000", "1000600000", true}, {19, "999000000", "1000600000", false},  {20, "0", "1000600000", false},
        {20, "999000000", "999900000", false}, {20, "1000700000", "1000600000", false},
    };
    for (auto& [pos, start, end, isAnnounced] : cases) {
        scheduled.clear();
        FunBuildInfo village;
        village.itemId = 406000020;
        BuildingWork::takeNews(village, recordOf({{"pos", pos}, {"updateTime", start}, {"effectTime", end}}));
        ASSERT_EQ(scheduled.count(village.itemId), size_t(isAnnounced)) << pos << " " << start << " " << end;
        if (isAnnounced) {
            EXPECT_NEAR(scheduled[village.itemId], 600, 1);
        }
    }
}

}  // namespace
