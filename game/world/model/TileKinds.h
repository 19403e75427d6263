#pragma once

#include "game/base/Lists.h"
#include "game/models/world/WorldCityType.h"

/// Kinds that the server has in reserve: the game shows nothing of them but the ground that an alliance holds there.
inline bool isReserved(WorldCityType type) { return isAmong(int(type), {7, 8, 16, 17, 19, 22}); }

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
