#pragma once

#include <cstdint>
#include <string>

// What the settings "alliance_level" ask of the player's alliance, or allow it, at its present level.

/// How much territory it needs for the next level, which is also the most that it may have until then.
int64_t territoryForNextLevel();
/// What the next level costs in alliance points; empty where there is none.
std::string priceOfNextLevel();

int64_t priceOfFortress();
int64_t priceOfBanner();
/// What a banner costs in the player's own gold.
int64_t goldForBanner();
/// How many banners the alliance can build at a time.
int64_t bannersAtOnce();
