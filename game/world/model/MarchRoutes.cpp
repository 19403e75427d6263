/*
 * Works out how far and how long a march goes, and where its line meets an edge. The time of a
 * whole way comes from cutting it at the edge of the ground around the throne, measuring each leg
 * between footprints and timing it with the configured rules and the player's bonuses. That part
 * counts in tiles, while crossing points and directions use the map's view, so points of the two
 * must not be mixed.
 */
#include "game/world/model/MarchRoutes.h"

#include "game/base/CCMathUtils.h"
#include "game/base/PathCrossing.h"
#include "game/common/Bonuses.h"
#include "game/models/State.h"
#include "game/troops/TroopsController.h"
#include "game/world/MapUpdates.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr double longestLeg = 7 * 24 * 3'600'000.0;  // what a march without any speed takes

double effect(int number) { return CCCommonUtils::getEffectValueByNum(number); }
// 25 percent gives 1.25; -100 or less gives 0, so a speed can't turn negative.
double factorOf(double percent) { return std::max(1 + percent / 100, 0.0); }

struct MarchRules {
    double exponent, marching, relicGround, carrying;
};

MarchRules rules() {
    auto& values = state().worldConfig.marchTime;
    return {values[0], values[1], values[2], values[3]};
}

// The rectangle runs between the outermost tile points, so it is one less wide than the footprint:
// two by two at (5, 5) spans 4 to 5, three by three 4 to 6. Neighbours are thus 1 apart.
Rect tilesOf(Vec2 point, Footprint size) {
    float more = size == Footprint::ThreeByThree ? 2 : 1;
    return size == Footprint::Single ? Rect(point, {}) : Rect(point - Vec2{1, 1}, {more, more});
}

Vec2 mainPointOf(const WorldCityInfo& tile) { return world().getPointByIndex(tile.getMainIndex()); }

/// The four sides of the diamond that reaches so many tiles from its middle. They overlap, so that no line slips through a
/// corner.
std::vector<Vec2> diamond(Vec2 middle, float reach) {
    float x = reach * WorldGeometry::tileWidth + 1, y = reach * WorldGeometry::tileHeight + 1;
    // Each two points are the ends of one side.
    std::vector<Vec2> ends{{-1, y}, {x, -1}, {x, 1}, {-1, -y}, {1, -y}, {-x, 1}, {-x, -1}, {1, y}};
    for (auto& end : ends) end += middle;
    return ends;
}

}  // namespace

Footprint MarchRoutes::footprintOf(const WorldCityInfo& tile) {
    if (tile.cityType == WorldCityType::Throne) return Footprint::ThreeByThree;
    return tile.parentCityIndex > 0 ? Footprint::TwoByTwo : Footprint::Single;
}

double MarchRoutes::getDistance(Vec2 from, Footprint fromSize, Vec2 to, Footprint toSize) {
    Rect a = tilesOf(from, fromSize), b = tilesOf(to, toSize);
    // On each axis the gap between the rectangles counts, or 0 where they overlap. From two by two
    // at (10, 10) to a single tile at (14, 13) the gaps are 4 and 3, so the distance is 5.
    return std::hypot(double(std::max({a.minX() - b.maxX(), b.minX() - a.maxX(), 0.f})),
                      double(std::max({a.minY() - b.maxY(), b.minY() - a.maxY(), 0.f})));
}

double MarchRoutes::getDistance(const WorldCityInfo& from, const WorldCityInfo& to) {
    return getDistance(mainPointOf(from), std::min(footprintOf(from), Footprint::TwoByTwo), mainPointOf(to), footprintOf(to));
}

double MarchRoutes::getDistance(Vec2 to, Footprint size) {
    return getDistance(world().ownCityPoint, Footprint::TwoByTwo, to, size);
}

double MarchRoutes::getDistance(const WorldCityInfo& to) { return getDistance(mainPointOf(to), footprintOf(to)); }

std::vector<Vec2> MarchRoutes::getWaypoints(Vec2 from, Vec2 to) {
    std::vector<Vec2> points{from};
    auto [x, y] = to - from;
    double steps = std::max(std::abs(x), std::abs(y));
    // Goes one tile at a time along the longer axis, and stops once two edge tiles are found.
    for (int step = 1; step < steps && points.size() < 3; ++step) {
        Vec2 point{float(int(from.x + double(x) * step / steps)), float(int(from.y + double(y) * step / steps))};
        bool isOnEdge = WorldGeometry::ringOf(point) == WorldGeometry::relicGroundReach;
        // One crossing can touch neighbouring edge tiles, so the second must be more than a tile
        // away from the first to count as the way out.
        if (isOnEdge && (points.size() == 1 || point.distance(points.back()) > 1)) points.push_back(point);
    }
    points.push_back(to);
    return points;
}

int MarchRoutes::getMinSpeed() {
    auto& soldiers = state().armyList;
    auto slowest = std::ranges::min_element(soldiers, {}, [](auto& entry) { return entry.second.speed; });
    return slowest == soldiers.end() ? 0 : int(slowest->second.speed);
}

double MarchRoutes::getMarchTime(double distance, WorldCityType target, MarchMethodType method, float legFactor) {
    double way = std::pow(distance, rules().exponent), speed = 0;
    if (method == MethodResourceHelp || method == MethodWarehouse) {
        way *= rules().carrying;
        // No soldiers' speed enters here: the bonus factor alone is the speed.
        speed = factorOf(effect(Effect::CaravanSpeed));
    } else {
        way *= rules().marching;
        int chosen = troops().m_minSpeed;
        speed = chosen != 0 ? chosen : getMinSpeed();
        // Marching and hunting bonuses are added first, the later ones multiply on top: 20 and 30
        // percent give 1.5, and 10 more for joining a rally give 1.65.
        speed *= factorOf(effect(Effect::MarchingSpeed) +
                          (target == WorldCityType::WildMonster ? effect(Effect::HuntingSpeed) : 0));
        if (method == MethodRallyJoin) speed *= factorOf(effect(Effect::JoiningSpeed));
        if (method == MethodReinforce) speed *= factorOf(effect(Effect::ReinforcingSpeed));
    }
    if (!(way > 0)) return 0;
    // The cap comes after the leg's factor, so slow ground can't push a leg beyond it.
    return speed > 0 ? std::min(std::trunc(way / speed * 1000 * legFactor), longestLeg) : longestLeg;
}

double MarchRoutes::getMarchTime(int fromIndex, int toIndex, WorldCityType target, MarchMethodType method, Footprint size) {
    if (auto* tile = findTileAtHome(toIndex)) {
        // The footprint is laid out from the main tile, so a way to another tile of the same thing
        // is led there.
        if (tile->parentCityIndex > 0) toIndex = tile->parentCityIndex;
        size = std::max(size, footprintOf(*tile));
    }
    auto points = getWaypoints(world().getPointByIndex(fromIndex), world().getPointByIndex(toIndex));
    double time = 0;
    for (size_t leg = 1; leg < points.size(); ++leg) {
        Vec2 start = points[leg - 1], end = points[leg];
        // Only the outer ends have a footprint: the city's at the start, the target's at the end.
        double distance = getDistance(start, leg == 1 ? Footprint::TwoByTwo : Footprint::Single, end,
                                      leg + 1 == points.size() ? size : Footprint::Single);
        // The middle of a leg tells which ground it is on, since its ends may lie on the edge
        // itself.
        time += getMarchTime(distance, target, method,
                             WorldGeometry::isOnRelicGround((start + end) / 2) ? float(rules().relicGround) : 1);
    }
    return time;
}

double MarchRoutes::getMarchTime(const MarchInfo& march) {
    return getMarchTime(march.startIndex, march.targetIndex, march.targetType, MethodNormal);
}

int MarchRoutes::getWalkTime(float distance) {
    int speed = troops().m_minSpeed;
    if (speed <= 0) return 0;
    return int(
        std::min(distance * rules().exponent / speed / std::max(factorOf(effect(Effect::MarchingSpeed)), 0.001), longestLeg));
}

std::vector<Vec2> MarchRoutes::getCrossPointAtRelicGround(Vec2 from, Vec2 to) {
    auto edge = diamond(world().getViewPoint(WorldGeometry::thronePoint, shownKingdom()), WorldGeometry::relicGroundReach + 0.5f);
    auto points = CCCommonUtils::getCrossPoints(edge, from, to);
    // calculateCurrentLine takes these points by the number of the leg, so they must be in the
    // order of travel. Dropping doubles below needs the order too, as it compares neighbours only.
    std::ranges::sort(points, {}, [=](Vec2 point) { return point.distance(from); });

    // A line through a corner crosses both sides that overlap there.
    constexpr float overlap = 4;
    auto twice = std::ranges::unique(points, [](Vec2 a, Vec2 b) { return a.distance(b) <= overlap; });
    points.erase(twice.begin(), twice.end());
    points.insert(points.begin(), from);
    points.push_back(to);
    return points;
}

Vec2 MarchRoutes::getCrossPointAtCity(const MarchInfo& march, float halfSize) {
    bool returns = march.stateType == MarchState::Returning;
    // On the way home the two indices are swapped, so this undoes it: the line runs from the city
    // to the target both ways.
    Vec2 home = world().getViewPointOfTile(returns ? march.targetIndex : march.startIndex, march.serverId) +
                WorldGeometry::toMiddleOfFour;
    Vec2 target = world().getViewPointOfTile(returns ? march.startIndex : march.targetIndex, march.serverId);
    if (WorldGeometry::isFourGrid(march.targetType) && march.targetType != WorldCityType::Relic)
        target += WorldGeometry::toMiddleOfFour;
    if (halfSize <= 0) halfSize = march.targetType == WorldCityType::Throne ? 2 : 1;
    return CCCommonUtils::getCrossPoint(diamond(target, halfSize), home, target);
}

int MarchRoutes::getArmyDirectionByInfo(const MarchInfo& march) {
    bool isLarge = WorldGeometry::isFourGrid(march.targetType);
    bool returns = march.stateType == MarchState::Returning, isOutbound = march.stateType == MarchState::Outbound;
    Vec2 start = world().getViewPointOfTile(march.getStartIndex(), march.serverId),
         end = world().getViewPointOfTile(march.getEndIndex(), march.serverId);
    // The city covers four tiles, so its end moves to their middle: the start on the way out, the
    // end on the way home.
    if (!returns || isLarge) start += WorldGeometry::toMiddleOfFour;
    if (returns || (isLarge && isOutbound)) end += WorldGeometry::toMiddleOfFour;

    int angle = (int(CCMathUtils::getAngle(start, end)) + 360) % 360;
    constexpr std::array lastAngles{22, 68, 112, 158, 202, 248, 292, 337};
    // Finds the first limit not below the angle: 22 gives 0, 23 gives 1. Angles from 338 on lie
    // past the last limit and wrap to 0.
    return int(std::ranges::lower_bound(lastAngles, angle) - lastAngles.begin()) % int(lastAngles.size());
}
