#pragma once

#include <string>

/// "I" to "XXX"; any other number in digits.
inline std::string romanNumeral(int64_t number) {
    constexpr const char* units[] = {"", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX"};
    return number >= 1 && number <= 30 ? std::string(size_t(number / 10), 'X') + units[number % 10] : std::to_string(number);
}
