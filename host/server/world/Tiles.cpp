/*
 * Builds fresh records of what can stand in the world, filled in by type and level; neither the
 * main tile "i" nor a holder "oid" is set here.
 */
#include "host/server/world/Tiles.h"

#include "game/base/LocalController.h"
#include "game/world/model/WorldGeometry.h"
#include "host/server/Records.h"

using namespace engine;
using enum WorldCityType;

namespace {

// The resource goes in as text, as the monster's id does in `newMonster`, while type, level and
// amount stay numbers.
Dictionary* newStock(WorldCityType type, int resource, int level, int amount) {
    return recordOf({{"t", int(type)}, {"t1", std::to_string(resource)}, {"l", level}, {"v", amount}});
}

}  // namespace

int widthOf(WorldCityType type) {
    if (type == Throne) return 3;
    return WorldGeometry::isFourGrid(type) || type == ActivityBoss ? 2 : 1;
}

Dictionary* newTile(WorldCityType type) { return recordOf({{"t", int(type)}}); }
// The square makes high levels worth far more: level 3 holds 6000 * 3 * 3 = 54000, where a village
// of level 3 holds 3000.
Dictionary* newResourcePoint(int resource, int level) { return newStock(ResourcePoint, resource, level, 6000 * level * level); }
Dictionary* newVillage(int resource, int level) { return newStock(Village, resource, level, 1000 * level); }

Dictionary* newMonster(int monsterId, WorldCityType type) {
    int hitPoints = rowFor(monsterId)->integer("hp");
    return recordOf({{"t", int(type)}, {"t1", std::to_string(monsterId)}, {"mmhp", hitPoints}, {"mchp", hitPoints}});
}

Dictionary* newWelfareTown(int level) {
    int amount = 50'000 * level;
    return recordOf({{"t", int(WelfareTown)}, {"l", level}, {"v", amount}, {"resInitValue", amount}});
}
