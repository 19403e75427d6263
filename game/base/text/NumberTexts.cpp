/*
 * Turns numbers into digits grouped by threes, or into a short figure with a suffix.
 */
#include "game/base/text/NumberTexts.h"

#include <array>

namespace {

std::string grouped(std::string digits) {
    size_t first = digits.starts_with('-');
    // Goes from the end, so that a "," put in doesn't shift the places still to come. "-123456"
    // ends at place 4, behind the sign: "-123,456".
    for (size_t place = digits.size(); place > first + 3;) digits.insert(place -= 3, ",");
    return digits;
}

}  // namespace

std::string CC_CMDITOA(int64_t number) { return grouped(std::to_string(number)); }

std::string CC_CMDITOAD(double number) { return grouped(fmt::format("{:.0f}", number)); }

std::string CC_ITOA_K(double number) {
    static constexpr std::array suffixes = {"", "K", "M", "G", "T", "P", "E"};
    constexpr double readsAsThousand = 999.95;  // with one decimal
    if (number < 1000) return std::to_string(int64_t(number));
    size_t size = 0;
    // 999,960 would read "1000.0K" after one division, so it is divided again and reads "1.0M".
    for (; number >= (size == 0 ? 1000 : readsAsThousand) && size + 1 < suffixes.size(); ++size) number /= 1000;
    return fmt::format("{:.1f}{}", number, suffixes[size]);
}
