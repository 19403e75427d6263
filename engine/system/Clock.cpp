/*
 * Gives the system's times until a wall time is set; from then on wall and steady time move only
 * through step.
 */
#include "engine/system/Clock.h"

#include <cmath>
#include <ctime>

namespace engine {

namespace {

int64_t millisecondsOf(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return int64_t(time.tv_sec) * 1000 + time.tv_nsec / 1'000'000;
}

}  // namespace

Clock& Clock::shared() {
    static Clock clock;
    return clock;
}

int64_t Clock::wallTime() const {
    // Set to 5000 and stepped by 1.5 seconds, it reads 6500.
    return m_setTime ? *m_setTime + std::llround(m_secondsSinceSet * 1000) : millisecondsOf(CLOCK_REALTIME);
}

int64_t Clock::steadyTime() const {
    return m_setTime ? std::llround(m_frameTime * 1000) : millisecondsOf(CLOCK_BOOTTIME);  // it goes on while the device sleeps
}

void Clock::setWallTime(int64_t milliseconds) {
    // m_frameTime is left alone, so steady time doesn't jump when the wall time is set again.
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
