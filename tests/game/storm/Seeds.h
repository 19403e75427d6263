#pragma once

#include "engine/base/Values.h"

#include <cstdlib>
#include <fmt/format.h>
#include <gtest/gtest.h>

/// The storms to live through: "7" or "1-500" in SEEDS; else a few.
inline auto seeds() {
    std::string_view range = std::getenv("SEEDS") ? std::getenv("SEEDS") : "1-4";
    size_t dash = range.find('-');
    auto last = dash == range.npos ? range : range.substr(dash + 1);
    return testing::Range(int(engine::integerOf(range)), int(engine::integerOf(last)) + 1);
}

inline std::string nameOfSeed(const testing::TestParamInfo<int>& seed) { return fmt::format("Seed{}", seed.param); }
