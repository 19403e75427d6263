#pragma once

#include "host/server/world/Place.h"

#include <vector>

class March;

/// The milliseconds that a march takes for each leg of the way from a city to its target.
std::vector<int64_t> legsOf(const March& march, Place city, Place target);

/// Whether a tile fits on the straight way between two places, which is looked at in so many steps.
template <class Fits>
bool anyOnWay(Place from, Place to, int steps, Fits fits) {
    for (int step = 0; step <= steps; ++step)
        if (fits(from.moved((to.x - from.x) * step / steps, (to.y - from.y) * step / steps))) return true;
    return false;
}
