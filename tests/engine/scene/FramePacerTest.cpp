/*
 * Feeds FramePacer made-up picture times, in seconds, and checks how many frames of a sixtieth it
 * calls for.
 */
#include "engine/scene/FramePacer.h"

#include <gtest/gtest.h>

using engine::FramePacer;

namespace {

TEST(FramePacer, KeepsSixtyFramesASecondOnEveryScreen) {
    for (double rate : {50., 60., 90., 120., 244.}) {
        FramePacer pacer;
        int frames = 0;
        for (int picture = 0; picture < 10 * rate; ++picture) frames += pacer.framesDue(100 + picture / rate);
        EXPECT_NEAR(frames, 600, 1) << rate;
    }
}

TEST(FramePacer, APictureThatIsALittleEarlyOrLateHasItsOneFrame) {
    FramePacer pacer;
    for (int picture = 0; picture < 100; ++picture)
        EXPECT_EQ(pacer.framesDue(100 + picture / 60. + (picture % 2 ? -0.001 : 0.001)), 1) << picture;
}

TEST(FramePacer, LatenessIsMadeUpForAndAPauseForgotten) {
    FramePacer pacer;
    pacer.framesDue(100);
    double late = pacer.nextFrame() + 0.04;
    // 0.04 seconds are 2.4 frames, so two are added to the one due; after an hour the count starts
    // afresh with one.
    EXPECT_EQ(pacer.framesDue(late), 3);
    EXPECT_EQ(pacer.framesDue(late + 3600), 1);
    EXPECT_NEAR(pacer.nextFrame(), late + 3600 + 1 / 60., 1e-6);
}

}  // namespace
