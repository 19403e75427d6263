#pragma once

#include <algorithm>

/// How much a part is of its whole, from 0 to 100; of an empty whole it is nothing.
inline float percentOf(double part, double whole) { return whole > 0 ? float(std::clamp(100 * part / whole, 0.0, 100.0)) : 0; }

/// How far something has come, from 0 to 100, of which some is left; what has no length is over.
inline float percentDone(double left, double length) { return 100 - percentOf(left, length); }
