#pragma once

#include "host/answers/marches/March.h"

/// What is left of a stock for a march, when all who gather there have filled their loads.
int64_t unclaimedOf(const March& march, int64_t stock);
/// The keys of a stay in which a march fills its load from a stock, as far as others have not laid claim to that; null when
/// nothing is left for it.
engine::Dictionary* planGathering(const March& march, int resource, int64_t stock, int level);
/// Loads what a march has gathered until now, and returns how much that is. An alliance's mine has no level.
int64_t endGathering(March& march, int resource, std::optional<int> level = {});
