#pragma once

#include "engine/base/Values.h"

#include <string_view>

// What the practice server tells of things besides who has them: what the next level costs, what this one yields.

/// Adds the prices and yields of a building, of which "itemId", "pos" and "level" stand there.
void describeBuilding(engine::Dictionary& building);
/// Adds the price and effect of research, of which "itemId" and "level" stand there.
void describeResearch(engine::Dictionary& research);
/// What described research brings, by `Effect`.
engine::Dictionary* effectsOf(const engine::Array& research);

/// Adds what the data table says of each entry, and entries for those rows of its group that the list lacks. `key` names the
/// row in an entry.
void addRows(engine::Array& entries, std::string_view group, std::string_view key);
