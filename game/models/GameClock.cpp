/*
 * Runs a clock from one server reading plus the device time that has passed since; until
 * setWorldTime is called both stored times are 0 and the clock shows the device's own time. The
 * zone's hours are added to get game time and taken off to get back.
 */
#include "game/models/GameClock.h"

#include "game/base/DeviceTime.h"
#include "game/base/Seconds.h"

using namespace Seconds;

void GameClock::setWorldTime(int64_t serverTime, int timeZone) {
    bool isPossible = serverTime >= 0 && serverTime <= 100'000'000'000;  // with any other time, sums could overflow
    this->serverTime = isPossible ? serverTime : deviceTime();
    this->timeZone = timeZone;
    localTimeAtSync = deviceTime();
}

int64_t GameClock::getWorldTime() const { return getTimeStamp() + timeZone * hour; }

int64_t GameClock::getTimeStamp() const { return serverTime + deviceTime() - localTimeAtSync; }

int64_t GameClock::changeTime(int64_t time) const { return time > 0 ? time + timeZone * hour : 0; }

int64_t GameClock::resetTime(int64_t time) const { return time - timeZone * hour; }

double GameClock::renewTime(double time) const { return time - double(timeZone * hour * 1000); }

int64_t GameClock::getTomorrowTime() const {
    int64_t now = getTimeStamp(), start = m_dayStart > 0 ? m_dayStart : resetTime(0);
    // A start still ahead is returned as it is. With a start 2.5 days ago the division gives 2, so
    // the result is start plus 3 days; exactly on a boundary it is the following one.
    return start > now ? start : start + ((now - start) / day + 1) * day;
}
