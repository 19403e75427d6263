/*
 * Fills two square maps with random land, held as picture numbers for ground and decoration, and
 * writes them into copies of map files. The map for fights is made whole by generateMap, while the
 * steps of the kingdom's map are called one by one. There initMap or intMapByFile must come first,
 * because it sets the side that the index arithmetic uses. Patches and relic then change the
 * ground; mountains and small ornaments follow, since they look at the ground and for free
 * decoration. removeAll1201 stands apart: it resets the draft and works on the file that
 * outputFile writes.
 */
#include "game/unopened/world/generators/MapGeneraters.h"

#include "game/world/model/WorldGeometry.h"

#include <cstdlib>

using namespace engine;

namespace {

constexpr int kingdomSide = WorldGeometry::kingdomSide, kingdomPitch = WorldGeometry::kingdomPitch;
constexpr int forestMode = 0, listMode = 3;
// Each kind of patch has 19 pictures in a row: mode 0 starts at 5, mode 1 at 24, mode 2 at 43 and
// mode 3 at 62.
constexpr int firstPatchPicture = 5, picturesOfPatch = 19;

}  // namespace

bool ServerFightMapGenerater::generateMap() {
    initMap();
    addTileFourLand(forestMode);
    return outputFile();
}

void ServerFightMapGenerater::initMap() {
    constexpr int side = 301, bare = 42, firstOrnament = 24;
    resize(side, 0);
    sowGrass();
    // One tile in ten gets an ornament from 24 to 41, the others the value 42, so no 0 is left in
    // this layer.
    for (int& value : decoration) value = chance(10) == 0 ? firstOrnament + chance(bare - firstOrnament) : bare;
}

void ServerFightMapGenerater::addTileFourLand(int mode, const std::set<int>& list) {
    addTileFourCells(mode == listMode ? list : growPatches(), mode == forestMode ? firstPatchPicture : 0);
}

bool ServerFightMapGenerater::outputFile() const {
    return write("orginal.tmx", "ServerFight.tmx", &ground, &decoration, Writing::Append);
}

bool WorldMapGenerater::removeAll1201() {
    auto quarter = [] { return int(int64_t(double(lrand48()) * 1.1) % 4); };
    resize(kingdomPitch, 1);
    for (int index = 1; index <= getTileCount(); ++index) {
        auto [x, y] = getPointByIndex(index);
        if (std::max(x, y) < kingdomSide || chance(4) != 0) continue;
        int kind = quarter();
        // Kinds 0 and 1 give 93 and 94; the other two draw again for 95 to 98, so each of those is
        // about half as likely.
        decoration[index] = kind < 2 ? 93 + kind : 95 + quarter();
    }
    return write("WorldMap1.tmx", "WorldMap2.tmx", nullptr, &decoration, Writing::Append);
}

void WorldMapGenerater::initMap() {
    resize(kingdomSide, 0);
    sowGrass();
}

bool WorldMapGenerater::intMapByFile() {
    resize(kingdomPitch, 1);
    auto layers = read("WorldMap.tmx");
    if (layers.empty()) return false;
    for (auto [values, target] : {std::pair{&layers.front(), &ground}, {&layers.back(), &decoration}}) {
        int count = std::min(int(values->size()), kingdomSide * kingdomSide);
        // The layer is read in rows of kingdomSide but stored in rows of kingdomPitch: place
        // kingdomSide, the start of the second row, goes to index kingdomPitch + 1.
        for (int place = 0; place < count; ++place)
            (*target)[place % kingdomSide + place / kingdomSide * kingdomPitch + 1] = (*values)[place];
    }
    return true;
}

void WorldMapGenerater::addLinkArea() {
    constexpr int rowPictures[] = {92, 84, 88}, columnPictures[] = {90, 84, 86};
    for (auto* pictures : {rowPictures, columnPictures}) {
        for (int strip = kingdomSide; strip < m_side; ++strip) {
            for (int along = 0; along < m_side; ++along) {
                // Columns come second and win where the strips cross: the first crossing tile gets
                // 92, then 90. After initMap the side is kingdomSide, and there is no strip to
                // draw.
                int index = 1 + (pictures == rowPictures ? along + strip * m_side : strip + along * m_side);
                ground[index] = pictures[strip - kingdomSide];
                decoration[index] = 0;
            }
        }
    }
}

void WorldMapGenerater::addTileFourLand(int mode, const std::set<int>& list) {
    constexpr int forestOrnament = 137;
    int base = mode > listMode ? 0 : firstPatchPicture + mode * picturesOfPatch;
    for (int index : addTileFourCells(mode == listMode ? list : growPatches(), base))
        if (mode == forestMode && chance(20) == 0) decoration[index] = forestOrnament;
}

void WorldMapGenerater::addRelic() {
    constexpr int centrePicture = 81;
    auto square = [this](int first, int last) {
        std::set<int> indexes;
        for (int y = first; y <= last; ++y)
            for (int x = first; x <= last; ++x) indexes.insert(getIndexByPoint({float(x), float(y)}));
        return indexes;
    };
    // The patch goes first, because its pictures would cover the 7 by 7 tiles of the centre.
    addTileFourLand(listMode, square(574, 625));
    for (int index : square(597, 603)) ground[index] = centrePicture;
}

void WorldMapGenerater::addMoutains() {
    auto addRange = [this](int index) {
        addMountain(getPointByIndex(index));
        // A mountain is two tiles wide and high, so steps of 2 set its neighbours beside it
        // without overlap.
        for (Vec2 step : {Vec2{2, 0}, {2, 2}, {0, 2}})
            if (chance(2) == 1) addMountain(getPointByIndex(index) + step);
    };
    scatter([] { return 5 + chance(6); }, addRange);
}

void WorldMapGenerater::addMountain(Vec2 point) {
    // The mountain reaches one tile back in both directions, so row and column 0 are refused. A
    // step from addMoutains may also lead past the far edge.
    if (std::min(point.x, point.y) < 1 || std::max(point.x, point.y) > kingdomSide - 2) return;
    int index = getIndexByPoint(point);
    const int quarters[] = {index, index - 1, index - m_side - 1, index - m_side};
    if (std::ranges::any_of(quarters, [this](int tile) { return decoration[tile] != 0; })) return;
    if (std::ranges::none_of(quarters, [this](int tile) { return isOpenGround(tile); })) return;
    // The three mountains begin at 99, 103 and 107, and their four pictures follow the order of
    // the quarters.
    for (int picture = 99 + 4 * chance(3); int tile : quarters) decoration[tile] = picture++;
}

void WorldMapGenerater::addLandDecoration() {
    auto decorate = [this](int index) {
        // Three times in four the picture is from 125 to 129, otherwise from 125 to 136. Tiles
        // already decorated are passed over, so mountains stay whole.
        if (decoration[index] == 0 && isOpenGround(index)) decoration[index] = 125 + chance(chance(4) == 3 ? 12 : 5);
    };
    scatter([] { return 450 + chance(300); }, decorate);
}

/// Neither forest nor relic ground.
bool WorldMapGenerater::isOpenGround(int index) const {
    // Picture 24 gives 19 / 19 = 1 and 61 gives 56 / 19 = 2, both open; 62 gives 3, the relic.
    // Plain ground also divides to 0, like forest, and so needs its own test.
    int mode = (ground[index] - firstPatchPicture) / picturesOfPatch;
    return ground[index] <= lastGrass || (mode > forestMode && mode < listMode);
}

bool WorldMapGenerater::outputFile() const {
    return write("1201xml.tmx", "WorldMap1.tmx", &ground, &decoration, Writing::Overwrite);
}
bool WorldMapGenerater::outPut() const { return write("WorldMap1.tmx", "WorldMap2.tmx", &ground, &decoration, Writing::Append); }
