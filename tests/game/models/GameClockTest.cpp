/*
 * Sets a GameClock from a server time and zone, then checks how it runs on and how it converts
 * times between server and game.
 */
#include "game/models/GameClock.h"

#include <gtest/gtest.h>

namespace {

constexpr int64_t hour = 3600;

TEST(GameClock, RunsOnFromTheServersTimeInItsZone) {
    constexpr int64_t farAhead = 5'000'000'000;  // beyond what 32 bits hold
    GameClock clock;
    clock.setWorldTime(farAhead, 8);
    // One second of tolerance, since the device clock may tick between the two calls.
    EXPECT_NEAR(clock.getTimeStamp(), farAhead, 1);
    EXPECT_EQ(clock.getWorldTime() - clock.getTimeStamp(), 8 * hour);

    // Moving the sync mark back has the same effect as waiting.
    clock.localTimeAtSync -= 10;  // ten seconds pass on the device
    EXPECT_NEAR(clock.getTimeStamp(), farAhead + 10, 1);
}

TEST(GameClock, MovesServerTimesThereAndBack) {
    for (int zone : {8, 0, -5}) {
        SCOPED_TRACE(zone);
        GameClock clock;
        clock.setWorldTime(1'000'000, zone);
        EXPECT_EQ(clock.changeTime(100'000), 100'000 + zone * hour);
        EXPECT_EQ(clock.resetTime(clock.changeTime(100'000)), 100'000);
        EXPECT_EQ(clock.changeTime(0), 0);  // none stays none
        EXPECT_EQ(clock.changeTime(-5), 0);
        // Unlike changeTime, resetTime has no special case for 0: in zone 8 it gives -28800.
        // renewTime takes milliseconds and removes the zone as well.
        EXPECT_EQ(clock.resetTime(0), -zone * hour);
        EXPECT_DOUBLE_EQ(clock.renewTime(double(zone * hour * 1000)), 0);
    }
}

}  // namespace
