#pragma once

#include <cstdint>

/// How a city's buildings look, and what weather that brings.
namespace CityStyle {
enum : int { Snowy = 0, Dry = 1, Rainy = 2 };
}

/// The player's city on the world map: its wall, its shield, its taxes, its alliance's ground.
struct CityState {
    int cityStyle = CityStyle::Snowy;

    // Times of the wall are milliseconds on the map's clock.
    int64_t cityDefValue = 0;
    double cityDefFireTime = 0;  // "ft": when the fire is out
    double cityDefReadTime = 0;  // when the two above came
    double lastCityDefTime = 0;  // last repair
    int cityDefInterval = 0;     // minutes between two repairs
    int gridType = 0;            // 0 near the throne, else 2
    int wbFireK1 = 0;            // "wb_fire" k1: burns per hour on another kingdom's server

    double shieldReleaseTime = 0;  // milliseconds on the map's clock
    int ckfWorldRow = 0;           // "ckf_world_row": rows of the map for fights between kingdoms

    double lastImposeTime = 0;      // last taxes, milliseconds on the map's clock
    double imposeTimeInterval = 0;  // seconds
    int imposeCount = 0;            // taken today
    int canImposeCount = 0;         // allowed in a day

    double villageAddOutPutEndTime = 0;  // milliseconds on the map's clock
    int villageAddOutPutPercent = 0;

    int isAnnounce = 0;
    int territoryFlagMax = 0;
    int territoryPositiveEffect = 0;  // "territory_positive_effect"; above 0 while the alliance's ground helps
    int territoryCollectEffect = 0;
    int territoryNegativeEffect = 0;    // "territory_negative_effect"
    int allianceTerritory1K13 = 0;      // "alliance_territory1" k9: the castle level that super mines ask for
    int64_t territoryStorage = 0;       // "storage": the load that he has brought to the alliance warehouse today
    int64_t territoryStorageTotal = 0;  // "storageTotal": the load of all that he keeps there

    double needOccupyTime = 0;
    int flushPoint = 0;
};
