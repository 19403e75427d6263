#pragma once

#include <array>
#include <string_view>

/// Which colour a forged piece will have.
namespace ForgingOdds {

inline constexpr int colours = 6;
using Counts = std::array<int, colours>;
using Shares = std::array<float, colours>;

/// Reads a setting such as "0|0|0|10|5|1". One of another length changes nothing.
void read(std::string_view setting, Shares& shares);

/// The chance of each colour in percent, for so many materials of each. Colours above the best material have their `fixed`
/// chance; those from the best to the worst share the rest, and each step down adds one of the `rankWeights`.
Shares of(const Counts& materials, const Shares& fixed, const Shares& rankWeights);

}  // namespace ForgingOdds
