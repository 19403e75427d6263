/*
 * Computes the tiles of three isometric maps and writes them as TMX files. Each tile follows from
 * its coordinates alone, so every run gives the same maps. writeMap asks a function for the tiles
 * row by row, packs the numbers with zlib and base64, and hands the text to Output together with
 * the tile set that names their pictures.
 */
#include "assets/packer/Maps.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <algorithm>
#include <cstdint>
#include <functional>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace packer {
namespace {

constexpr int kingdomSide = 1201, kingdomPitch = 1204;
constexpr int relicGroundReach = 26;
constexpr int period = 60;     // after so many tiles the land repeats
constexpr int pondPlace = 27;  // in each period, both ways: there the practice server has its fishing water

/// The numbers are those that the map generators use for whole tiles of each kind.
enum Tile : uint32_t {
    // These are also the numbers in the map files: the tile set starts at 1 while its ids count
    // from 0, hence `tile - 1` in writeTileSet. Zero leaves a place empty.
    None = 0,
    Grass = 1,
    Tufts = 2,
    Flowers = 3,
    Copse = 4,
    Forest = 19,
    Meadow = 38,
    Water = 57,
    Relic = 76,
    Link = 84,
    Yard = 138
};
// The tiles refer to terrains by number, so the order must be that of the names in writeTileSet.
enum Terrain { OpenLand, FishingWater };

struct TilePicture {
    Tile tile;
    const char* frame;
    Terrain terrain = OpenLand;
};
constexpr TilePicture pictures[] = {
    {Grass, "map_grass_1"}, {Tufts, "map_grass_2"}, {Flowers, "map_grass_3"},           {Copse, "map_grass_4"},
    {Forest, "map_forest"}, {Meadow, "map_meadow"}, {Water, "map_water", FishingWater}, {Relic, "map_relic"},
    {Link, "map_link"},     {Yard, "map_yard"}};

/// A number below a hundred that is always the same for a place.
uint32_t chanceAt(int x, int y) {
    uint32_t mixed = (uint32_t(x) * 73856093u ^ uint32_t(y) * 19349663u) * 2654435761u;
    return (mixed ^ mixed >> 15) % 100;
}

Tile landAt(int x, int y) {
    constexpr int patchSide = 4;
    // Adding the period keeps the draws for patches apart from those for single tiles, whose x
    // stays below 60. The period is a multiple of the patch side, so no patch is cut where the
    // land repeats.
    auto region = chanceAt(x / patchSide + period, y / patchSide), detail = chanceAt(x, y);
    // Regions 0 to 13 become forest, 86 to 99 meadow. There a detail of 75 or more falls through
    // to the last line and gives flowers or, from 90, a copse.
    if (region < 14 && detail < 75) return Forest;
    if (region > 85 && detail < 75) return Meadow;
    return detail < 40 ? Grass : detail < 75 ? Tufts : detail < 90 ? Flowers : Copse;
}

Tile groundAt(int x, int y) {
    if (x % period == pondPlace && y % period == pondPlace) return Water;
    // The middle is tile 600, so this covers 574 to 626 both ways. The nearest ponds lie at 567
    // and 627: a reach of 27 would take in the latter, and the test above would keep it water.
    if (std::max(std::abs(x - kingdomSide / 2), std::abs(y - kingdomSide / 2)) <= relicGroundReach) return Relic;
    return landAt(x % period, y % period);
}

std::string encoded(const std::vector<uint32_t>& tiles) {
    // compressBound gives the most that zlib can need; compress2 then lowers packedSize to the
    // length really used.
    uLong size = tiles.size() * sizeof(uint32_t), packedSize = compressBound(size);
    std::vector<Bytef> packed(packedSize);
    if (compress2(packed.data(), &packedSize, reinterpret_cast<const Bytef*>(tiles.data()), size, Z_BEST_SPEED) != Z_OK)
        throw std::runtime_error("a map can't be packed");
    // Three bytes become four characters, and EVP_EncodeBlock adds a closing null: 10 bytes need
    // 16 + 1. The resize to its result cuts the null off again.
    std::string text((packedSize + 2) / 3 * 4 + 1, 0);
    text.resize(size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), packed.data(), int(packedSize))));
    return text;
}

void writeTileSet(std::ostream& file) {
    file << R"(<tileset firstgid="1" name="land" tilewidth="388" tileheight="196"><tileoffset x="-2" y="2"/><terraintypes>)";
    for (auto* name : {"X000274", "108619"})
        file << "<terrain name=\"" << name << R"("><properties><property name="type" value="space"/></properties></terrain>)";
    file << "</terraintypes>\n";
    for (auto [tile, frame, terrain] : pictures) {
        file << "<tile id=\"" << tile - 1 << "\" terrain=\"" << terrain << ',' << terrain << ',' << terrain << ',' << terrain
             << "\"><image source=\"" << frame << ".png\"/></tile>\n";
    }
    file << "</tileset>\n";
}

void writeMap(Output& output, const std::string& name, int side, const std::function<Tile(int x, int y)>& tileAt) {
    std::vector<uint32_t> tiles;
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) tiles.push_back(tileAt(x, y));

    std::ostringstream file;
    file << R"(<map orientation="isometric" tilewidth="384" tileheight="192" width=")" << side << "\" height=\"" << side
         << "\">\n";
    writeTileSet(file);
    file << R"(<layer name="ground"><data encoding="base64" compression="zlib">)" << encoded(tiles)
         << "</data></layer>\n</map>\n";
    output.write(name, file.str(), __FILE__);
}

}  // namespace

void makeMaps(Output& output) {
    writeMap(output, "WorldMap.tmx", kingdomSide, groundAt);
    // Only the columns and rows 1201 to 1203 hold links, the strip by which the pitch exceeds the
    // side.
    writeMap(output, "WorldMap1.tmx", kingdomPitch, [](int x, int y) { return std::max(x, y) >= kingdomSide ? Link : None; });
    // The practice server's fights take place in an ordinary kingdom.
    writeMap(output, "downloads/ServerFight.tmx", kingdomSide, groundAt);
}

}  // namespace packer
