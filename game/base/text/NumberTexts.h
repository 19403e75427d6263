#pragma once

#include <concepts>
#include <cstdint>
#include <string>

// Numbers as players read them.

template <std::integral T>
std::string CC_ITOA(T number) {
    return std::to_string(number);
}
/// A number with a "," before every third digit: 1,234,567.
std::string CC_CMDITOA(int64_t number);
inline std::string CC_CMDITOAL(int64_t number) { return CC_CMDITOA(number); }
/// Rounds a number to a whole one, and groups its digits.
std::string CC_CMDITOAD(double number);
/// Shortens the number, with a suffix for the size: 1.5K, 2.5M.
std::string CC_ITOA_K(double number);

namespace CCCommonUtils {

/// An amount of a resource: never below 0.
inline std::string getResourceStr(int64_t amount) { return CC_CMDITOA(amount > 0 ? amount : 0); }

}  // namespace CCCommonUtils
