/*
 * Groups the building types that rooms accept, and of which the city has none, by the castle level
 * they wait for, testing their other needs against the city's highest levels.
 */
#include "game/buildings/upgrade/Openings.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/city/BuildingInfo.h"

#include <set>

using namespace engine;

namespace {

std::set<int> typesOfRooms() {
    std::set<int> types;
    for (int pos = 0; pos < FunBuildInfo::firstVillagePos; ++pos)
        for (int type : numbersIn<int>(city().getBuildByPos(pos), ";")) types.insert(type);
    return types;
}

/// The castle level that opens a type of building; 0 for a type that waits for other buildings, too.
int openingLevelOf(int type) {
    int castleLevel = 0;
    // Needs of castle 5 and another type at 3 give 0 while that type's best is 2, and 5 once it is
    // 3.
    for (auto& need : FunBuildInfo(rowFor(type)).neededBuildings()) {
        if (need.id == BuildingType::Main) castleLevel = need.amount;
        else if (city().getMaxLvByType(need.id) < need.amount) return 0;
    }
    return castleLevel;
}

}  // namespace

std::map<int, std::vector<int>> buildingsByOpeningLevel() {
    std::map<int, std::vector<int>> types;
    for (int type : typesOfRooms())
        if (city().getBuildNumByType(type) == 0) types[openingLevelOf(type)].push_back(type);
    // Level 0 holds the types that lack another building or name no castle level; neither wait for
    // the castle alone.
    types.erase(0);
    return types;
}
