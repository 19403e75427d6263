#pragma once

#include "engine/base/Values.h"
#include "game/models/world/WorldCityType.h"

// What stands in the world is a record in the words of the list of points: "t" for its type and "i" for its main tile, with
// "oid" for the uid of whoever holds it. One with "rt" is gone after that second, unless it is held.

/// The monsters' rows in the data table, by level. They have "level", "usePower", "hp", "reward" and their troops in "arm".
namespace Monster {
inline constexpr int villages = 9600, ordinary = 9650, goblins = 9700, bosses = 9800, ofAlliances = 91000;
inline constexpr int highestOrdinary = 30, highestGoblin = 8;
}  // namespace Monster

inline WorldCityType typeOf(const engine::Dictionary& tile) { return WorldCityType(tile.integer("t")); }
/// How many tiles wide a thing is. Of two by two, the main tile is the one with the highest index.
int widthOf(WorldCityType type);

engine::Dictionary* newTile(WorldCityType type);
/// A resource point: "t1" is the resource, "l" the level and "v" what is left.
engine::Dictionary* newResourcePoint(int resource, int level);
/// A hamlet, which "oid" makes a village: "t1" is the resource, "l" the level and "v" what is left.
engine::Dictionary* newVillage(int resource, int level);
/// "t1" is the monster's id; it has "mchp" of "mmhp" hit points.
engine::Dictionary* newMonster(int monsterId, WorldCityType type = WorldCityType::WildMonster);
engine::Dictionary* newWelfareTown(int level);
