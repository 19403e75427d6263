/*
 * Converts between the ways of naming a place: tile index, tile point, position in the map's view,
 * and a kingdom's place on the grid of kingdoms. Sizes depend on the kind of map, so enterMap sets
 * the width and height that the tile methods use unless they are given others. View positions are
 * built in layers: the steps between kingdoms give a kingdom's corner, and the tile's offset is
 * added to it. On the map of a fight there is no grid around it, so the corner is zero.
 */
#include "game/world/model/WorldGeometry.h"

#include "engine/base/Log.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"

using namespace engine;

namespace {

constexpr int directionCount = 8;
// Neighbouring entries are an eighth of a turn apart, and the order matters:
// getChangePointByTypeNum counts from the first entry, getRoundServer from the seventh.
constexpr Vec2 directions[directionCount] = {{0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, 1}};

Vec2 placeOf(const Dictionary* kingdom) { return {float(kingdom->integer("X")), float(kingdom->integer("Y"))}; }

}  // namespace

int WorldGeometry::getMapTypeByDefault() { return state().isCrossFight ? MapType::KingdomFight : MapType::Kingdom; }

int WorldGeometry::getMapTypeOf(int kingdom) {
    // Even during a fight, kingdoms that take no part in it keep an ordinary map.
    bool isBattleground = state().isCrossFight && (kingdom == ownKingdom() || isFightKingdom(kingdom));
    return isBattleground ? MapType::KingdomFight : MapType::Kingdom;
}

int WorldGeometry::getMapXByType(int type) {
    if (type == MapType::Default) type = getMapTypeByDefault();
    return type == MapType::KingdomFight ? state().ckfWorldRow : kingdomSide;
}

void WorldGeometry::enterMap(int type) { enterMap(type, getMapXByType(type), getMapYByType(type)); }

void WorldGeometry::enterMap(int type, int width, int height) {
    // The default is resolved before it is stored, so that checks such as isNormalMap see a real
    // kind.
    mapType = type == MapType::Default ? getMapTypeByDefault() : type;
    mapWidth = width;
    mapHeight = height;
}

Vec2 WorldGeometry::getPointByIndex(int index, int width, int height) const {
    if (width == -1) width = mapWidth, height = mapHeight;
    // The product is taken in 64 bits so that it cannot overflow. The answer for a bad index is
    // also a real tile, so callers that must tell them apart have to check the index first.
    if (index < 1 || index > int64_t(width) * height) return {1, 1};
    // On a map 1201 wide, index 1 is (0, 0), 1202 is (0, 1) and 1203 is (1, 1).
    return {float((index - 1) % width), float((index - 1) / width)};
}

Vec2 WorldGeometry::getPointByMapTypeAndIndex(int index, int type) const {
    return getPointByIndex(index, getMapXByType(type), getMapYByType(type));
}

int WorldGeometry::getIndexIn(int kingdom, Vec2 point) const {
    int type = getMapTypeOf(kingdom);
    return getIndexByPoint(point, getMapXByType(type), getMapYByType(type));
}

int WorldGeometry::getIndexByPoint(Vec2 point, int width, int height) const {
    if (width == -1) width = mapWidth, height = mapHeight;
    // Tested before the fractions are cut off; otherwise -0.5 would become column 0 and pass.
    bool isInside = point.x >= 0 && point.y >= 0 && point.x <= float(width) - 1 && point.y <= float(height) - 1;
    return isInside ? int(int(point.x) + int64_t(point.y) * width + 1) : 0;
}

bool WorldGeometry::isInMap(int x, int y, int width, int height) const {
    if (width == -1) width = mapWidth, height = mapHeight;
    return x >= 0 && y >= 0 && x < width && y < height;
}

bool WorldGeometry::isFourGrid(WorldCityType type) {
    using enum WorldCityType;
    return type == PlayerCity || type == Relic || type == ZodiacBuilding || type == AllianceFortress ||
           type == AllianceSuperMine || type == AllianceWarehouse || type == Trebuchet;
}

std::vector<int> WorldGeometry::furtherTilesOf(WorldCityType type, int index) const {
    using enum WorldCityType;
    if (type != Throne && type != ActivityBoss && !isFourGrid(type)) return {};
    // The main tile has the highest column and row of those covered, so the others are found by
    // subtracting. The throne is named by its centre (600, 600), so its square is counted back
    // from (601, 601) to (599, 599).
    Vec2 last = type == Throne ? thronePoint + Vec2{1, 1} : getPointByIndex(index);
    int side = type == Throne ? 3 : 2;
    std::vector<int> indexes;
    for (int step = 0; step < side * side; ++step) {
        int further = getIndexByPoint(last - Vec2{float(step % side), float(step / side)});
        // Leaves out tiles beyond the map's edge, which have index 0, and the main tile itself.
        if (further != 0 && further != index) indexes.push_back(further);
    }
    return indexes;
}

std::vector<int> WorldGeometry::getCurrentTile(Vec2 centre, int columns, int rows) const {
    // The screen lies diagonally across the grid, so each column of tiles contributes a strip of
    // its own. With 26 by 11 the reach is 5 + 13 = 18, which gives the columns from x - 18 to x +
    // 17.
    int x = int(centre.x), y = int(centre.y), reach = rows / 2 + columns / 2;
    std::vector<int> indexes;
    for (int column = x - reach; column < x + reach; ++column) {
        int step = column - (x - reach);
        // The strip's first row falls by one per column at first, from y - 9 to y - 19 with the
        // default size, and then rises by one.
        int first = step < rows ? x + y - columns / 2 * 2 - column - 1 : y + column - x - rows;
        // By default the strips grow from 2 to 22 tiles, keep that length, and shrink to 4 at the
        // last column.
        int count = 2 * (step < rows ? step + 1 : step < columns ? rows : rows + x + columns - reach - column);
        for (int row = first; row < first + count; ++row)
            if (isInMap(column, row)) indexes.push_back(column + mapWidth * row + 1);
    }
    // The tiles were gathered column by column, while indexes rise row by row.
    std::ranges::sort(indexes);
    return indexes;
}

// The larger distance decides, so rings are squares: (590, 603) lies in ring 10.
float WorldGeometry::ringOf(Vec2 point) { return std::max(std::abs(point.x - thronePoint.x), std::abs(point.y - thronePoint.y)); }

bool WorldGeometry::isInFresherForbidenArea(int index, bool skip) const {
    if (skip) return false;  // nothing in the game does
    constexpr float forbiddenSteps = 2;
    float reach = std::max<float>(relicGroundReach, forbiddenSteps * float(state().worldConfig.resKey));
    Vec2 point = getPointByIndex(index);
    // A city covers its tile and the three towards lower columns and rows. With a reach of 26, one
    // at (627, 627) is refused because it also stands on (626, 626).
    return std::ranges::any_of(std::array<Vec2, 4>{{{0, 0}, {1, 0}, {0, 1}, {1, 1}}},
                               [&](Vec2 step) { return ringOf(point - step) <= reach; });
}

bool WorldGeometry::isInSelfServer(int kingdom) { return kingdom == ownKingdom(); }

Vec2 WorldGeometry::getServerPosById(int kingdom) {
    auto* kingdoms = groupFor("serverpos");
    if (auto* found = kingdoms->as<Dictionary>(kingdom)) return placeOf(found);
    // Tells a table that is not there from a single unknown kingdom; both give (0, 0).
    if (kingdoms->empty()) logWarning("error: no groupId  named serverpos");
    else logWarning("error: no serverId: {}", kingdom);
    return {};
}

int WorldGeometry::getServerIdByServerPoint(Vec2 place) {
    auto kingdoms = recordsOf(groupFor("serverpos"));
    // Comparing floats exactly works here because places are read as whole numbers.
    auto found = std::ranges::find(kingdoms, place, placeOf);
    return found == kingdoms.end() ? 0 : (*found)->integer("id");
}

int WorldGeometry::getRoundServer(int kingdom, int neighbour) {
    constexpr int firstNeighbour = 6;  // among the directions
    if (!expect(neighbour >= 0 && neighbour < directionCount, "a kingdom has eight neighbours")) return 0;
    // Neighbour 0 is the seventh direction, (-1, 0); from neighbour 2 on the count wraps round to
    // the start, (0, 1).
    return getServerIdByServerPoint(getServerPosById(kingdom) + directions[(firstNeighbour + neighbour) % directionCount]);
}

Vec2 WorldGeometry::getChangePointByTypeNum(int direction) {
    return direction >= 1 && direction <= directionCount ? directions[direction - 1] : Vec2{};
}

Vec2 WorldGeometry::getChangeViewPosByServerPos(Vec2 steps, bool wide) const {
    if (mapType == MapType::KingdomFight) return {};
    // A step along one axis moves half a kingdom across and half a kingdom up: with gaps, (1, 0)
    // leads to (231168, 115584).
    return Vec2{(steps.x - steps.y) * tileWidth, (steps.x + steps.y) * tileHeight} *
           (float(wide ? kingdomPitch : kingdomSide) / 2);
}

Vec2 WorldGeometry::getServerViewPosByPos(Vec2 place) const {
    if (mapType == MapType::KingdomFight) return {};
    constexpr Vec2 halfPitch{kingdomPitch * tileWidth / 2, kingdomPitch * tileHeight / 2}, margin{576, 576};
    // Steps are counted from the shown kingdom, which fills the middle of the block; half a pitch
    // leads from its centre back to its corner.
    return getChangeViewPosByServerPos(place - getServerPosById(shownKingdom()), true) + blockCentre - halfPitch + margin;
}

Vec2 WorldGeometry::getViewPoint(Vec2 tile, int kingdom) const {
    Vec2 corner = mapType == MapType::KingdomFight
                      ? Vec2{}
                      : getServerViewPosByPos(getServerPosById(kingdom > 0 ? kingdom : shownKingdom()));
    auto [x, y] = tile - Vec2{float(mapWidth / 2), float(mapHeight / 2)};
    // The middle tile (600, 600) of a kingdom lands at the middle of its area. Each further column
    // moves 192 right and 96 down, each further row 192 left and 96 down.
    return corner + Vec2{(float(mapWidth) + x - y) * tileWidth, (float(mapHeight) - x - y) * tileHeight} / 2;
}
