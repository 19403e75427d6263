/*
 * Checks the map generators by the tile numbers they write. The fight map goes the whole way from
 * a template file to a written map that the engine loads again; the world map is inspected in
 * memory, after the relic's ground and then the mountains were laid.
 */
#include "engine/map/TileMapData.h"
#include "engine/system/Files.h"
#include "game/unopened/world/generators/MapGeneraters.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

TEST(MapGeneratersTest, WritesAFightMapThatCanBeLoaded) {
    auto folder = testing::TempDir() + "maps/";
    ServerFightMapGenerater tool(folder);
    // The template is not there yet, so nothing can be written.
    EXPECT_FALSE(tool.outputFile());
    writeFile(folder + "orginal.tmx", R"(<map orientation="isometric" width="301" height="301" tilewidth="384" tileheight="192">
        <layer name="ground"><data/></layer><layer name="tile"><data/></layer></map>)");
    ASSERT_TRUE(tool.generateMap());

    auto* map = TileMapData::load(folder + "ServerFight.tmx");
    std::filesystem::remove_all(folder);
    ASSERT_TRUE(map);
    // The tool counts tiles from 1 and the loaded layer from 0, so the tool's first entry is
    // skipped.
    EXPECT_TRUE(std::equal(tool.ground.begin() + 1, tool.ground.end(), map->layers[0].tiles.begin()));
    EXPECT_EQ(std::ranges::max(map->layers[0].tiles), 23u);  // the last picture of a patch
    EXPECT_EQ(std::ranges::min(map->layers[1].tiles), 24u);
}

TEST(MapGeneratersTest, EdgesTheRelicGroundAndKeepsMountainsOffIt) {
    WorldMapGenerater tool("");
    tool.initMap();
    tool.addRelic();
    tool.addMoutains();
    auto groundAt = [&](float x, float y) { return tool.ground[tool.getIndexByPoint({x, y})]; };
    // Pictures of the patch are counted from 1: the fourth has the number 62 + 4 - 1 = 65.
    EXPECT_EQ(groundAt(574, 574), 62 + 4 - 1);
    EXPECT_EQ(groundAt(626, 626), 62 + 2 - 1);
    EXPECT_EQ(groundAt(580, 580), 62 + 15 - 1);
    EXPECT_EQ(groundAt(603, 597), 81);
    EXPECT_GT(std::ranges::count(tool.decoration, 99), 100);
    // The square of 49 by 49 tiles must have kept 0 in the decoration layer.
    for (float x = 576; x < 625; ++x)
        for (float y = 576; y < 625; ++y) ASSERT_EQ(tool.decoration[tool.getIndexByPoint({x, y})], 0);
}
