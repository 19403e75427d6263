#pragma once

#include <cstdint>

/// Spans of time, in seconds.
namespace Seconds {

inline constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;

}
