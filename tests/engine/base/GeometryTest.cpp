/*
 * Compares directionOf with double-precision sine and cosine from -1250 to 1250 degrees;
 * sixteenths of a degree fit a float exactly, so the cast adds no error.
 */
#include "engine/base/Geometry.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Geometry, DirectionsAreAsExactAsAFloat) {
    for (int step = -20000; step <= 20000; ++step) {
        double degrees = step * 0.0625, radians = degrees * std::numbers::pi / 180;
        Vec2 direction = directionOf(float(degrees));
        ASSERT_NEAR(direction.x, std::cos(radians), 4e-7) << degrees;
        ASSERT_NEAR(direction.y, std::sin(radians), 4e-7) << degrees;
    }
    EXPECT_EQ(directionOf(90), (Vec2{0, 1}));
    EXPECT_EQ(directionOf(-180), (Vec2{-1, 0}));
}

}  // namespace
