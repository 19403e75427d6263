#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

/// Where a line begins: Arabic and Hebrew are read from the right.
enum class Direction : uint8_t { OfText, FromLeft, FromRight };

/// Each character's level, which is odd where it runs from right to left; empty when nothing does.
std::vector<int8_t> levelsOf(std::u32string_view text, Direction direction);

/// The order in which a line's characters stand from left to right.
std::vector<size_t> visualOrder(const int8_t* levels, size_t count);

}  // namespace engine
