/*
 * Checks that GameConfig takes its view presets from a JSON file once until it is purged, and that
 * its chance numbers follow a fixed sequence. Each load() writes a new file before asking for it,
 * so a value that stays the same shows that the file was passed over. The config and the world are
 * shared, so the destructor puts both back.
 */
#include "engine/system/Files.h"
#include "game/castle/GameConfig.h"
#include "game/world/WorldController.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

class GameConfigTest : public testing::Test {
protected:
    GameConfigTest() { Files::shared().setSearchPaths({folder}); }
    ~GameConfigTest() override {
        Files::shared().setSearchPaths(searchPaths);
        std::filesystem::remove_all(folder);
        world().zoom = 1;
        config.town = config.map = config.battle = {};
        config.purgeData();
    }
    void load(std::string_view json) {
        writeFile(folder + "/gameConfig.json", json);
        config.loadConfig();
    }

    const std::string folder = testing::TempDir() + "presets";
    const std::vector<std::string> searchPaths = Files::shared().getSearchPaths();
    GameConfig& config = *GameConfig::getInstance();
};

TEST_F(GameConfigTest, ReadsThePresetsOnceForEachLogIn) {
    // Another test may have loaded the presets already, and then the load below would be ignored.
    config.purgeData();
    load(R"([{"type": "town", "startX": 5, "startScale": 0.5}, "nonsense", {"type": "other", "startX": 9},
             {"type": "town", "startX": 7.5, "minScale": 0.25}, {"type": "map", "startScale": 1.25}])");
    EXPECT_EQ(config.town.startX, 7.5f);
    // The second town entry replaces the first as a whole, so the earlier 0.5 is gone. Entries
    // that are no objects or have another type are skipped.
    EXPECT_EQ(config.town.startScale, 0);
    EXPECT_EQ(config.town.minScale, 0.25f);
    EXPECT_EQ(config.town.rect, (Size{3000, 2500}));
    EXPECT_EQ(world().zoom, 1.25f);

    load(R"([{"type": "map", "startScale": 2}])");
    EXPECT_EQ(config.map.startScale, 1.25f);
    config.purgeData();
    load("{broken");
    // Purging only permits another load. The old values stay until a readable file replaces them.
    EXPECT_EQ(config.map.startScale, 1.25f);
    config.purgeData();
    load(R"([{"type": "map", "startScale": 2}])");
    EXPECT_EQ(world().zoom, 2);
}

TEST_F(GameConfigTest, RepeatsTheSameChance) {
    config.setRandomIndex(250);
    // This is the 0.21 expected below, stretched to the range from -1 to 1: 0.21 * 2 - 1 = -0.58.
    EXPECT_FLOAT_EQ(config.random1_1(), -0.58f);
    for (int i = 0; i < 99; ++i) config.random0_1();
    // One draw above and 99 in the loop make 100, after which the sequence starts over.
    EXPECT_FLOAT_EQ(config.random0_1(), 0.21f);
    config.setRandomIndex(99);
    EXPECT_FLOAT_EQ(config.random0_1(), 0.77f);
    EXPECT_FLOAT_EQ(config.random0_1(), 0.64f);
}

}  // namespace
