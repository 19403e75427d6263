#include "game/world/marches/MarchOrder.h"

#include "game/world/MapUpdates.h"
#include "game/world/model/WorldCityInfo.h"

const WorldCityInfo* MarchOrder::target() const { return findTileAtHome(point.index); }

/// Who joins a rally marches to its leader's city, which the map may not have fetched.
WorldCityType MarchOrder::targetType() const {
    if (target()) return target()->cityType;
    return type == MethodRallyJoin ? WorldCityType::PlayerCity : rallyTargetType;
}

bool MarchOrder::isAgainstBoss() const {
    return targetType() == WorldCityType::ActivityBoss || rallyTargetType == WorldCityType::ActivityBoss;
}
