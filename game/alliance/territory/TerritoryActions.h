#pragma once

#include "game/world/model/WorldErrands.h"

enum class WorldResourceTypeLord : int;

/// Closes all views and takes the player to the tile, where the map lets him place the building.
void startPlacement(const TerritoryPlacement& placement);
/// Takes the player to the tile, where the map lets him place a banner that bears a country's flag, or none.
void startBannerPlacement(int tileIndex, const std::string& flag = {});

/// Whether the player's castle is too low to gather what a mine of his alliance holds, which he is told then.
bool tellIfCastleIsTooLow(WorldResourceTypeLord yield);

/// Explains what a territory is good for.
void showTerritoryHelp();
