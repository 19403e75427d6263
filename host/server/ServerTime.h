#pragma once

#include "engine/system/Clock.h"

#include <limits>
#include <optional>
#include <utility>

/// The practice server's clock. It counts milliseconds since 1970; tests move it with `engine::Clock`.
namespace ServerTime {

inline constexpr int64_t second = 1000, minute = 60 * second, hour = 60 * minute, day = 24 * hour, week = 7 * day;
inline constexpr int64_t never = std::numeric_limits<int64_t>::max();

/// While one lives, the server does what was due at a moment that has passed, and this moment is its `now()`.
class PastMoment {
public:
    explicit PastMoment(int64_t time) : m_outer(std::exchange(s_time, time)) {}
    ~PastMoment() { s_time = m_outer; }
    PastMoment(const PastMoment&) = delete;

    static std::optional<int64_t> time() { return s_time; }

private:
    static inline std::optional<int64_t> s_time;
    std::optional<int64_t> m_outer;
};

/// By how much the server's clock is ahead of the device's, since that one was set back.
inline int64_t lead = 0;

/// What the clock shows, whatever moment the server is at.
inline int64_t present() { return engine::Clock::shared().wallTime() + lead; }
inline int64_t now() { return PastMoment::time().value_or(present()); }

}  // namespace ServerTime

enum class Span { Ever, ThisWeek, Today };

/// When the present day or week has begun. Weeks begin on Monday.
inline int64_t beginningOf(Span span) {
    using namespace ServerTime;
    constexpr int64_t firstMonday = 4 * day;  // 1970 began on a Thursday
    if (span == Span::Ever) return 0;
    return span == Span::Today ? now() - now() % day : now() - (now() - firstMonday) % week;
}
