#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Values.h"
#include "game/world/WorldCityType.h"

#include <optional>
#include <vector>

// How the tiles of a fetch get into the world's store.

/// The tiles of an area as the screen shows it, so many wide and high, in rising order.
std::vector<int> getCurrentTile(engine::Vec2 centre, int columns = 26, int rows = 11);
/// The tiles that something covers besides its main one.
std::vector<int> furtherTilesOf(WorldCityType type, int index);
/// Stores the tiles of a reply, and names them in the order in which they are to be drawn. Nothing for one that can't be read.
std::optional<std::vector<int>> asyncCityInfoParse(const engine::Dictionary* params);
