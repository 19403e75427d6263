#pragma once

#include "engine/system/Clock.h"

#include <cstdlib>

/// Seconds since 1970 by the device's clock, which the player may set as he likes.
inline int64_t deviceTime() { return engine::Clock::shared().wallTime() / 1000; }

/// How long ago a moment of `deviceTime` was. After the clock was set back the moment lies ahead, and counts as just as long ago:
/// whatever waits for a time to be over goes on soon in either case.
inline int64_t secondsSince(int64_t moment) { return std::abs(deviceTime() - moment); }
