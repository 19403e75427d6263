/*
 * Writes small maps to a temporary folder, loads them with TileMap and checks what comes out.
 * mapText builds the text, the fixture's save turns it into a file and gives the path for
 * TileMap::create or createWindow. Results are read back through layers, tile sets and object
 * groups, or by drawing the map on a Canvas and comparing the corners of its quads. The picture is
 * a blank texture put in the shared TextureCache under the name the maps use, so it has to be
 * there before a map is loaded.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/TextureCache.h"
#include "engine/map/TileMap.h"
#include "engine/system/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

// Tile ids inside the set count from 0 while the map's numbers begin at firstgid 1, so the tile
// with id 2 is number 3 in the data. The 80 by 20 picture holds four columns and two rows, hence
// numbers 1 to 8.
std::string mapText(std::string_view shape, int width, int height, std::string_view data, std::string_view rest = "") {
    return fmt::format(R"(<map orientation="{}" width="{}" height="{}" tilewidth="20" tileheight="10">
        <tileset firstgid="1" name="ground" tilewidth="20" tileheight="10" tilecount="8" columns="4">
            <terraintypes><terrain name="grass"><properties><property name="type" value="space"/></properties></terrain><terrain name="lake"/></terraintypes>
            <tile id="2" terrain="0,,0,1"><properties><property name="speed" value="5"/></properties></tile>
            <image source="tile_test.png" width="80" height="20"/>
        </tileset>
        <layer name="ground">{}</layer>{}</map>)",
                       shape, width, height, data, rest);
}

/// A map file in a folder of its own, with the picture that it needs.
class TileMaps : public testing::Test {
protected:
    TileMaps() {
        auto* texture = Texture::create({80, 20, std::vector<uint8_t>(80 * 20 * 4, 255)});
        TextureCache::shared().add("tile_test.png", texture);
    }
    ~TileMaps() override {
        std::filesystem::remove_all(folder);
        TextureCache::shared().remove("tile_test.png");
    }

    std::string save(const std::string& text) {
        auto path = folder / (std::to_string(m_count++) + ".tmx");
        EXPECT_TRUE(writeFile(path, text));
        return path;
    }

    static std::vector<Vec2> lowerLeftCorners(Node* map, Size seen = {640, 960}) {
        Canvas canvas;
        canvas.begin(seen);
        map->visit(canvas, {});
        std::vector<Vec2> places;
        // A tile gives four vertices with the lower left one first, so every fourth vertex stands
        // for one tile.
        for (size_t i = 0; i < canvas.vertices().size(); i += 4)
            places.push_back({canvas.vertices()[i].x, canvas.vertices()[i].y});
        return places;
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / "maps";

private:
    int m_count = 0;
};

TEST_F(TileMaps, ReadEveryWayOfWritingTiles) {
    for (auto data :
         {R"(<data encoding="csv">1,2,3,
                         0,2147483652,6</data>)",
          R"(<data encoding="base64">AQAAAAIAAAADAAAAAAAAAAQAAIAGAAAA</data>)",
          R"(<data encoding="base64" compression="zlib">
                         eNpjZGBgYAJiZgYIYGFgaGAD0gADQACR</data>)",
          R"(<data><tile gid="1"/><tile gid="2"/><tile gid="3"/><tile/><tile gid="2147483652"/><tile gid="6"/></data>)"}) {
        auto* map = TileMap::create(save(mapText("orthogonal", 3, 2, data)));
        ASSERT_NE(map, nullptr) << data;
        auto* ground = map->getLayer("ground");
        EXPECT_EQ(ground->getTile(2, 0), 3u);
        EXPECT_EQ(ground->getTile(0, 1), 0u);
        // 2147483652 is 2 to the power of 31 plus 4: tile 4 with the highest bit set as the mark
        // for a flip.
        EXPECT_EQ(ground->getTile(1, 1), 4u | tileFlippedX);
        EXPECT_EQ(ground->getTile(3, 0), 0u);
    }
}

TEST_F(TileMaps, RefuseWhatIsBroken) {
    // Three tiles where 3 by 2 needs six, data that can't be unpacked, and sizes that are negative
    // or whose product doesn't fit in a 32-bit int have to end in null.
    for (auto& text : {std::string("no map"), mapText("orthogonal", 3, 2, R"(<data encoding="csv">1,2,3</data>)"),
                       mapText("orthogonal", 3, 2, R"(<data encoding="base64" compression="zlib">AAAA</data>)"),
                       mapText("orthogonal", 3, 2, R"(<data encoding="base64">?</data>)"),
                       mapText("orthogonal", 2000000000, 2000000000, "<data/>"), mapText("orthogonal", -1, 2, "<data/>")})
        EXPECT_EQ(TileMap::create(save(text)), nullptr) << text;
    EXPECT_EQ(TileMap::create("none.tmx"), nullptr);
}

TEST_F(TileMaps, PlaceTilesByTheirShape) {
    auto data = R"(<data encoding="csv">1,1,1,1,1,1</data>)";
    struct Case {
        const char* shape;
        Size size;
        std::vector<Vec2> places;
    };
    // Row 0 lies on top, so the first orthogonal tile has y = 10. The isometric map is (3 + 2) *
    // 10 wide and (3 + 2) * 5 high. The staggered one moves its second row by half a tile, 10 to
    // the right and 5 down, which makes it 70 by 15. The lists also fix the drawing order, row by
    // row from the top.
    for (auto& [shape, size, places] : {
             Case{"orthogonal", {60, 20}, {{0, 10}, {20, 10}, {40, 10}, {0, 0}, {20, 0}, {40, 0}}},
             Case{"isometric", {50, 25}, {{10, 15}, {0, 10}, {20, 10}, {10, 5}, {30, 5}, {20, 0}}},
             Case{"staggered", {70, 15}, {{0, 5}, {20, 5}, {40, 5}, {10, 0}, {30, 0}, {50, 0}}},
         }) {
        auto* map = TileMap::create(save(mapText(shape, 3, 2, data)));
        EXPECT_EQ(map->getContentSize(), size) << shape;
        EXPECT_EQ(lowerLeftCorners(map), places) << shape;
    }
}

TEST_F(TileMaps, KnowTheirGround) {
    auto* map = TileMap::create(save(mapText("orthogonal", 2, 1, R"(<data encoding="csv">3,1</data>)", R"(
        <objectgroup name="towns"><object name="Home" x="20" y="5" width="4" height="2"><properties><property name="level" value="7"/></properties></object></objectgroup>)")));
    auto* ground = map->getLayer("ground");
    auto* set = ground->getTileSet(ground->getTile(0, 0));
    auto* properties = set->propertiesOf(ground->getTile(0, 0));
    EXPECT_EQ(properties->integer("speed"), 5);
    auto* corners = properties->array("terrain");
    ASSERT_EQ(corners->size(), 4u);
    // The terrain list is 0,,0,1: the empty second entry becomes -1, and the last one leads to the
    // second terrain, lake.
    EXPECT_EQ(corners->integer(1), -1);
    EXPECT_EQ(set->terrains->dictionary(corners->integer(3))->text("name"), "lake");
    EXPECT_EQ(set->terrains->dictionary(0)->text("type"), "space");

    auto* home = map->getObjects("towns")->as<Dictionary>(0);
    ASSERT_NE(home, nullptr);
    EXPECT_EQ(home->integer("level"), 7);
    EXPECT_EQ(home->number("x"), 20);
    EXPECT_EQ(home->number("y"), 5);
    EXPECT_TRUE(map->getObjects("none")->empty());
}

TEST_F(TileMaps, TakeTileSetsFromFilesOfTheirOwn) {
    writeFile(
        folder / "sets/own.tsx",
        R"(<tileset name="own" tilewidth="20" tileheight="10" tilecount="2" columns="2"><image source="tile_test.png"/></tileset>)");
    auto* map = TileMap::create(save(R"(<map orientation="orthogonal" width="1" height="1" tilewidth="20" tileheight="10">
        <tileset firstgid="5" source="sets/own.tsx"/><layer name="ground"><data encoding="csv">6</data></layer></map>)"));
    // The set begins at 5 and has two tiles, so 6 is its last number and 7 belongs to no set.
    EXPECT_EQ(map->getLayer("ground")->getTileSet(6)->name, "own");
    EXPECT_EQ(map->getLayer("ground")->getTileSet(7), nullptr);
    EXPECT_EQ(lowerLeftCorners(map).size(), 1u);
}

TEST_F(TileMaps, ChangedTilesBelongToOneNode) {
    auto path = save(mapText("orthogonal", 2, 1, R"(<data encoding="csv">3,1</data>)"));
    auto *map = TileMap::create(path), *other = TileMap::create(path);
    auto* ground = map->getLayer("ground");
    ground->setTile(1, 0, 0);
    // Column 5 is outside the map of two columns; the call must add nothing, so one drawn tile is
    // left.
    ground->setTile(5, 0, 2);
    EXPECT_EQ(lowerLeftCorners(map).size(), 1u);
    EXPECT_EQ(other->getLayer("ground")->getTile(1, 0), 1u);
    ground->restoreTile(1, 0);
    EXPECT_EQ(ground->getTile(1, 0), 1u);
}

TEST_F(TileMaps, AWindowRepeatsTheMapBeyondItsEdges) {
    // Only the tile (1, 0) of 3 by 3 is there.
    auto path = save(mapText("isometric", 3, 3, R"(<data encoding="csv">0,1,0,0,0,0,0,0,0</data>)"));
    auto* map = TileMap::createWindow(path, {-1, -1}, {300, 400});
    auto* ground = map->getLayer("ground");
    // Coordinates wrap to a remainder from 0 to 2: -2 becomes 1 and -3 becomes 0, which is the
    // filled tile. The % of C++ would give -2 % 3 = -2 instead.
    EXPECT_EQ(ground->getTile(-2, -3), 1u);
    EXPECT_EQ(ground->getTile(4, 3), 1u);
    EXPECT_EQ(ground->getTile(-1, 0), 0u);

    auto shows = [&](Vec2 tile) {
        // The upper corner of tile (x, y) is at (x - y + 3, 30 - x - y) half tiles in the map, which begins at the offset.
        Vec2 corner = ground->getPosition() + Vec2{(tile.x - tile.y + 3) * 10 - 10, 30 - (tile.x + tile.y) * 5 - 10};
        auto places = lowerLeftCorners(map);
        return std::find(places.begin(), places.end(), corner) != places.end();
    };
    EXPECT_TRUE(shows({1, 0}));
    EXPECT_TRUE(shows({-2, -3}));
    EXPECT_TRUE(shows({4, 3}));
    EXPECT_FALSE(shows({0, 0}));

    map->showAround({300, 300}, {300, 3400});
    EXPECT_TRUE(shows({301, 300}));
    // (151, 150) is a repeat of the filled tile as well, but 300 half rows of 5 away, 1500 units
    // above the tile at (301, 300) and so off the canvas of 960.
    EXPECT_FALSE(shows({151, 150}));
}

TEST_F(TileMaps, OnlyVisibleTilesAreDrawn) {
    std::string tiles = "1";
    for (int i = 1; i < 300 * 300; ++i) tiles += ",1";
    for (auto shape : {"orthogonal", "isometric", "staggered"}) {
        auto* map = TileMap::create(save(mapText(shape, 300, 300, fmt::format(R"(<data encoding="csv">{}</data>)", tiles))));
        Size whole = map->getContentSize();
        map->setPosition(-whole.width / 2, -whole.height / 2);
        auto places = lowerLeftCorners(map, {100, 50});

        // Every point of the window is covered, and little more is drawn than it takes.
        auto covers = [&](Vec2 point) {
            return std::any_of(places.begin(), places.end(), [&](Vec2 corner) {
                // Distances from the tile's centre are counted in half widths and half heights: a
                // rectangle covers up to 1 on both axes, a diamond covers where their sum is at
                // most 1, with a little room for rounding.
                Vec2 fromCentre = point - corner - Vec2{10, 5};
                float x = std::fabs(fromCentre.x) / 10, y = std::fabs(fromCentre.y) / 5;
                return std::string_view(shape) == "orthogonal" ? x <= 1 && y <= 1 : x + y <= 1.001f;
            });
        };
        for (float x = 0; x <= 100; x += 5)
            for (float y = 0; y <= 50; y += 2.5f) EXPECT_TRUE(covers({x, y})) << shape << " " << x << " " << y;
        // The window has the area of 25 rectangles or 50 diamonds, as a diamond fills half of its
        // 20 by 10 box; the rest of the limit is for tiles cut by the edges.
        EXPECT_LT(places.size(), 110u) << shape;
    }
}

}  // namespace
