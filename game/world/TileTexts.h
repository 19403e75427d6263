#pragma once

#include "game/world/Kingdoms.h"

#include <string>

struct WorldCityInfo;

/// A tile by its place: "X:563 Y:631".
std::string placeText(int tileIndex, int kingdom = ownKingdom());

/// A kingdom as the map calls it, once the list of all is there: "Kingdom: Ashmoor".
std::string kingdomText(int id);

/// An alliance's building as its members call it: by the name that they have given it, or its number.
std::string nameOfAllianceBuilding(const WorldCityInfo& tile);
/// What stands on a tile, and whose it is: "(RVN)Fortress 2", "Baldur's village".
std::string nameOfPlace(const WorldCityInfo& tile);

/// How far a tile is from the player's city, in the kilometres that he reads.
float kilometresTo(int tileIndex);
