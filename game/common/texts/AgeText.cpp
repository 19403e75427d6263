#include "game/common/texts/AgeText.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"

std::string textOfAge(int64_t seconds) {
    constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
    auto [unit, key] = seconds >= day    ? std::pair(day, "105592")
                       : seconds >= hour ? std::pair(hour, "105591")
                                         : std::pair(minute, "105590");
    return CC_ITOA(std::max<int64_t>(seconds / unit, 1)) + textFor(key) + " " + textFor("105593");
}
