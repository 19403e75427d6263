#include "engine/system/Clock.h"

#include <chrono>
#include <cmath>
#include <ctime>

namespace engine {

namespace {

template <class SystemClock>
int64_t millisecondsOf() {
    return std::chrono::duration_cast<std::chrono::milliseconds>(SystemClock::now().time_since_epoch()).count();
}

}  // namespace

Clock& Clock::shared() {
    static Clock clock;
    return clock;
}

int64_t Clock::wallTime() const {
    return m_setTime ? *m_setTime + std::llround(m_secondsSinceSet * 1000) : millisecondsOf<std::chrono::system_clock>();
}

int64_t Clock::steadyTime() const {
    return m_setTime ? std::llround(m_frameTime * 1000) : millisecondsOf<std::chrono::steady_clock>();
}

void Clock::setWallTime(int64_t milliseconds) {
    m_setTime = milliseconds;
    m_secondsSinceSet = 0;
}

void Clock::step(double seconds) {
    m_frameTime += seconds;
    m_secondsSinceSet += seconds;
}

double secondsWorked() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

}  // namespace engine
