#pragma once

#include "game/world/model/WorldErrands.h"

enum class WorldResourceTypeLord : int;

/// Closes all views and takes the player to the tile, where the map lets him place the building.
void startPlacement(const TerritoryPlacement& placement);
/// Takes the player to the tile, where the map lets him place a banner that bears a country's flag, or none.
void startBannerPlacement(int tileIndex, const std::string& flag = {});

/// Whether the player's castle is high enough to gather what a mine of his alliance holds. If not, he is told.
bool checkCastleForMine(WorldResourceTypeLord yield);

/// Explains what a territory is good for.
void showTerritoryHelp();
