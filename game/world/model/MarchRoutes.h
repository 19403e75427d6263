#pragma once

#include "engine/base/Geometry.h"
#include "game/world/model/MarchInfo.h"

#include <vector>

struct WorldCityInfo;

/// How many tiles wide something is: only its own, with those one lower in x and y, or with all around it.
enum class Footprint : int { Single = 1, TwoByTwo = 2, ThreeByThree = 3 };

/// How far marches go, how long they take and where they pass. Distances are in tiles, times in milliseconds.
class MarchRoutes {
public:
    static Footprint footprintOf(const WorldCityInfo& tile);
    /// Measures the way between the nearest tiles of two things.
    static double getDistance(engine::Vec2 from, Footprint fromSize, engine::Vec2 to, Footprint toSize);
    static double getDistance(const WorldCityInfo& from, const WorldCityInfo& to);
    /// The distance from the player's city.
    static double getDistance(engine::Vec2 to, Footprint size = Footprint::Single);
    static double getDistance(const WorldCityInfo& to);

    /// The ends of a way, with the tiles between them on which it enters and leaves the ground around the throne.
    static std::vector<engine::Vec2> getWaypoints(engine::Vec2 from, engine::Vec2 to);

    /// The speed of the slowest soldiers that there are.
    static int getMinSpeed();
    /// The time for one leg, at the speed of the soldiers chosen for a march, or else of the slowest.
    static double getMarchTime(double distance, WorldCityType target, MarchMethodType method, float legFactor = 1);
    /// The time for the whole way from a city, which is slower on the ground around the throne. `size` is that of the target;
    /// a tile that is known counts with its own, if that is larger.
    static double getMarchTime(int fromIndex, int toIndex, WorldCityType target, MarchMethodType method,
                               Footprint size = Footprint::Single);
    static double getMarchTime(const MarchInfo& march);

    // In the map's view
    /// The ends of a line with the places between them where it enters and leaves the ground around the throne.
    static std::vector<engine::Vec2> getCrossPointAtRelicGround(engine::Vec2 from, engine::Vec2 to);
    /// Where a march meets the edge of its target; (-1, -1) if it does not. `halfSize` is in tiles; -1 for the target's own.
    static engine::Vec2 getCrossPointAtCity(const MarchInfo& march, float halfSize = -1);
    /// Where a march faces, in eighths of a turn: 0 to the right, 2 upwards.
    static int getArmyDirectionByInfo(const MarchInfo& march);

    // Nothing in the game calls these.
    static int getWalkTime(float distance);
};
