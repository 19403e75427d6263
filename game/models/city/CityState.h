#pragma once

#include <cstdint>

/// How a city's buildings look, and what weather that brings.
namespace CityStyle {
enum : int { Snowy = 0, Dry = 1, Rainy = 2 };
}

/// The player's city on the world map: its wall, its shield and its taxes.
struct CityState {
    int cityStyle = CityStyle::Snowy;

    // Times of the wall are milliseconds on the map's clock.
    int64_t cityDefValue = 0;
    double cityDefFireTime = 0;  // "ft": when the fire is out
    double cityDefReadTime = 0;  // when the defence and the time of its fire came
    double lastCityDefTime = 0;  // last repair
    int cityDefInterval = 0;     // minutes between two repairs
    int gridType = 0;            // a GridType
    int wbFireK1 = 0;            // "wb_fire" k1: burns per hour on another kingdom's server

    double shieldReleaseTime = 0;  // milliseconds on the map's clock

    double lastImposeTime = 0;      // last taxes, milliseconds on the map's clock
    double imposeTimeInterval = 0;  // seconds
    int imposeCount = 0;            // taken today
    int canImposeCount = 0;         // allowed in a day
};
