#include "game/net/RetryPause.h"

#include <gtest/gtest.h>
#include <map>
#include <random>

namespace {

/// All have lost their lines in the same second, and are refused until the server is back.
TEST(RetryPauseTest, AfterAnOutageThePlayersComeOneAfterTheOther) {
    constexpr int games = 10'000, outage = 600;
    std::minstd_rand dice;
    std::uniform_real_distribution<float> chance(0, 1);
    std::map<int, int> logIns;  // by second
    for (int game = 0; game < games; ++game) {
        float now = 0;
        for (int failures = 1; now < outage; ++failures) now += retryPause(failures, chance(dice));
        ++logIns[int(now)];
    }
    EXPECT_LE(std::ranges::max_element(logIns, {}, [](auto& second) { return second.second; })->second, 500);
    EXPECT_LE(logIns.rbegin()->first, outage + 75);
}

TEST(RetryPauseTest, AShortOutageCostsAMoment) {
    EXPECT_LE(retryPause(1, 1), 2);
    EXPECT_LE(retryPause(1, 1) + retryPause(2, 1), 6);
}

}  // namespace
