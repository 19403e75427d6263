#pragma once

#include "engine/system/Clock.h"

/// The practice server's clock. It counts milliseconds since 1970; tests move it with `engine::Clock`.
namespace ServerTime {

inline constexpr int64_t second = 1000, minute = 60 * second, hour = 60 * minute, day = 24 * hour;

inline int64_t now() { return engine::Clock::shared().wallTime(); }

}  // namespace ServerTime
