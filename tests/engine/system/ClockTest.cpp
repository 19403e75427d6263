/*
 * Sets the shared clock, steps the Director through 3600 frames and expects wall and steady time
 * to have moved by exactly one minute, then lets the clock follow the system again.
 */
#include "engine/scene/Director.h"
#include "engine/system/Clock.h"

#include <gtest/gtest.h>

namespace engine {

TEST(Clock, MovesByFramesOnceItIsSet) {
    auto& clock = Clock::shared();
    constexpr int64_t start = 1'700'000'000'000;
    clock.setWallTime(start);
    auto steady = clock.steadyTime();
    for (int frame = 0; frame < 3600; ++frame) Director::shared().step();
    // At 60 frames a second, 3600 frames make 60'000 milliseconds; cutting each frame to 16 would
    // give just 57'600.
    EXPECT_EQ(clock.wallTime(), start + 60'000);
    EXPECT_EQ(clock.steadyTime(), steady + 60'000);

    clock.followSystem();
    EXPECT_GT(clock.wallTime(), start + 60'000);
}

}  // namespace engine
