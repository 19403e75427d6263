#pragma once

#include "engine/base/Values.h"

#include <cstdlib>
#include <fmt/format.h>
#include <gtest/gtest.h>

/// The storms to live through: "7" or "1-500" in SEEDS; else a few.
inline auto seeds() {
    std::string_view range = std::getenv("SEEDS") ? std::getenv("SEEDS") : "1-4";
    return testing::Range(int(engine::integerOf(range)), int(engine::integerOf(range.substr(range.find('-') + 1))) + 1);
}

inline std::string nameOfSeed(const testing::TestParamInfo<int>& seed) { return fmt::format("Seed{}", seed.param); }
