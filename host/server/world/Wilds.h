#pragma once

#include "engine/base/Values.h"
#include "host/server/world/Place.h"

// What follows from the world's seed. `landmarkOn` and `wildOn` return a new record of what stands on a main tile, or null.

/// The throne with its trebuchets, the palaces of the zodiac and the lair of the event boss.
engine::Dictionary* landmarkOn(Place place);
/// Resources, monsters, free villages, relics and welfare towns.
engine::Dictionary* wildOn(Place place);

Place lairOfBoss(int kingdom);
/// The palaces are numbered from 1, and so are their rows in the data table.
inline constexpr int palaces = 12, palaceRows = 90000;
Place placeOfPalace(int kingdom, int number);
/// Where the map has a pond. Nothing grows or may be built there.
bool isFishingWater(Place place);
