#pragma once

#include "engine/system/Clock.h"

/// The practice server's clock. It counts milliseconds since 1970; tests move it with `engine::Clock`.
namespace ServerTime {

inline constexpr int64_t second = 1000, minute = 60 * second, hour = 60 * minute, day = 24 * hour, week = 7 * day;

/// By how much it is ahead of the device's clock, since that one was set back.
inline int64_t lead = 0;

inline int64_t now() { return engine::Clock::shared().wallTime() + lead; }

}  // namespace ServerTime

enum class Span { Ever, ThisWeek, Today };

/// When the present day or week has begun. Weeks begin on Monday.
inline int64_t beginningOf(Span span) {
    using namespace ServerTime;
    constexpr int64_t firstMonday = 4 * day;  // 1970 began on a Thursday
    if (span == Span::Ever) return 0;
    return span == Span::Today ? now() - now() % day : now() - (now() - firstMonday) % week;
}
