#pragma once

#include "host/server/ServerTime.h"
#include "host/server/world/Place.h"

/// How long a scout is on his way there: a second a tile, and some to saddle up.
inline int64_t scoutingTime(Place from, Place to) { return (5 + int64_t(from.distanceTo(to))) * ServerTime::second; }
/// The wood that it costs to scout there.
inline int scoutingCost(Place from, Place to) { return 100 + 10 * int(from.distanceTo(to)); }
