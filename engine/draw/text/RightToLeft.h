#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// Prepares a text that may hold Arabic or Hebrew: joins its letters and mirrors its brackets, in place and in reading
/// order. The answer gives each character's level, odd where it runs from right to left; it is empty when nothing does.
std::vector<int8_t> prepareRightToLeft(std::u32string& text);

/// The order in which a line's characters stand from left to right.
std::vector<size_t> visualOrder(const int8_t* levels, size_t count);

}  // namespace engine
