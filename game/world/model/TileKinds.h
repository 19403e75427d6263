#pragma once

#include "game/base/Lists.h"
#include "game/world/model/WorldCityType.h"

/// What the game shows nothing of but the ground that an alliance holds there.
inline bool isReserved(WorldCityType type) {
    using enum WorldCityType;
    return isAmong(type, {Reserved7, Reserved8, Reserved16, Reserved17, Reserved19, Reserved22});
}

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
