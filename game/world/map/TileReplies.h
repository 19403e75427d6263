#pragma once

#include "engine/base/Values.h"

#include <optional>
#include <vector>

// How the tiles of a fetch get into the world's store.

/// Stores the tiles of a reply, and names them in the order in which they are to be drawn. Nothing for one that can't be read.
std::optional<std::vector<int>> asyncCityInfoParse(const engine::Dictionary* params);
