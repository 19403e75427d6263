/*
 * Turns spans and moments of time into short texts, choosing the unit or the form by how large or
 * how recent they are.
 */
#include "game/common/texts/AgeText.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/mail/Mailbox.h"

std::string roughTime(int64_t seconds) {
    constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
    auto [unit, key] = seconds >= day    ? std::pair(day, Text::shortDays)
                       : seconds >= hour ? std::pair(hour, Text::shortHours)
                                         : std::pair(minute, Text::shortMinutes);
    // The division rounds down, so 7199 seconds give 1 hour; the lower bound of 1 makes a minute
    // of 0 to 59 seconds, and of negative spans.
    return CC_ITOA(std::max<int64_t>(seconds / unit, 1)) + textFor(key);
}

std::string textOfAge(int64_t seconds) { return roughTime(seconds) + " " + textFor(Text::timeAgo); }

std::string momentText(int64_t time, int64_t now) {
    using namespace CCCommonUtils;
    // Compares calendar days, not spans: five minutes ago may already need a date just after
    // midnight.
    return timeStampToYMD(time) == timeStampToYMD(now) ? timeStampToHour(time) : timeStampToDHM(time);
}
