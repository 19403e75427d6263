#pragma once

#include "game/base/Lists.h"
#include "game/world/model/WorldCityType.h"

/// What whole kingdoms fight for.
inline bool isWarBuilding(WorldCityType type) {
    using enum WorldCityType;
    return isAmong(type, {Throne, ZodiacBuilding, Trebuchet});
}

/// What holds an alliance's territory.
inline bool isStronghold(WorldCityType type) {
    using enum WorldCityType;
    return isAmong(type, {AllianceFortress, AllianceBanner});
}

/// What roams the land. Ruins hold their monsters inside.
inline bool isMonster(WorldCityType type) {
    using enum WorldCityType;
    return isAmong(type, {WildMonster, ActivityBoss});
}

inline bool isAllianceBuilding(WorldCityType type) {
    using enum WorldCityType;
    return isStronghold(type) || isAmong(type, {AllianceSuperMine, AllianceTower, AllianceWarehouse});
}
