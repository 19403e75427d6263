#pragma once

#include <cstdint>
#include <map>

/// What the game controller counts down to.
enum class TimeStampType : int { Idle = 0, Midnight = 1 };

/// A moment that the game controller watches for its observers.
struct TimeStamp {
    TimeStampType type = TimeStampType::Idle;
    int64_t finishTime = 0;  // game clock
};

/// The game clock: the server's time, moved into the server's time zone, carried on by the device between two log-ins.
/// Queues, statuses, events and cool-downs all end at a number of seconds on it.
class GameClock {
public:
    /// Sets the clock by the server's Unix time in seconds and its time zone in hours.
    void setWorldTime(int64_t serverTime, int timeZone);

    /// Now, on the game clock.
    int64_t getWorldTime() const;
    /// Now, as the server's Unix time.
    int64_t getTimeStamp() const;

    /// A server's Unix time on the game clock; 0 and less stand for "none" and give 0.
    int64_t changeTime(int64_t time) const;
    /// Turns a time on the game clock back into the server's Unix time.
    int64_t resetTime(int64_t time) const;

    /// When the server's next day begins, as its Unix time. It always lies ahead, so nobody moves it on or keeps a copy:
    /// `News::dayChanged` is posted once when it is passed, also after several days away.
    int64_t getTomorrowTime() const;
    /// Sets when days begin, by "tomorrow" of the log-in data. Without it they begin at midnight on the game clock.
    void setTomorrowTime(int64_t time) { m_dayStart = time; }

    // Nothing in the game calls these.
    int getTimeZone() const { return timeZone; }
    /// Turns a time on the game clock back into the server's Unix time, in milliseconds.
    double renewTime(double time) const;

    int64_t serverTime = 0;       // "db_timezone_offset", at the last log-in
    int64_t localTimeAtSync = 0;  // the device's time at that moment
    int timeZone = 0;             // "db_utc_timestamp", hours

    std::map<int, TimeStamp> timeStamps;

private:
    int64_t m_dayStart = 0;  // when any one of the server's days begins
};
