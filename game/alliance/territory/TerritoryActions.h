#pragma once

#include "game/world/model/WorldErrands.h"

/// Closes all views and takes the player to the tile, where the map lets him place the building.
void startPlacement(const TerritoryPlacement& placement);
/// Takes the player to the tile, where the map lets him place a banner that bears a country's flag, or none.
void startBannerPlacement(int tileIndex, const std::string& flag = {});

/// Explains what a territory is good for.
void showTerritoryHelp();
