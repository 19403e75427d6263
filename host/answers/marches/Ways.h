#pragma once

#include "host/server/world/Place.h"

#include <vector>

class March;

/// The milliseconds that a march takes for each leg of the way from a city to its target.
std::vector<int64_t> legsOf(const March& march, Place city, Place target);
