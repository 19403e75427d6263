/*
 * Writes moments and durations as text. Moments go through `formatted`, which breaks a Unix time
 * into calendar parts with the converter that it is given: `localtime_r` for the device's time
 * zone, `gmtime_r` for UTC. Durations are divided into units here: `CC_SECTOA` puts days in front
 * of what `timeLeftToCountDown` writes, while `changeTimeAddUnit` takes the names of its units
 * from the game's texts.
 */
#include "game/base/text/TimeTexts.h"

#include "game/base/LocalController.h"
#include "game/base/Seconds.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"

#include <ctime>

using namespace Seconds;

std::string CC_SECTOA(int64_t seconds) {
    // Exactly one day still reads "24:00:00", and 90,000 seconds read "1d 01:00:00".
    if (seconds <= day) return CCCommonUtils::timeLeftToCountDown(seconds);
    return fmt::format("{}d {}", seconds / day, CCCommonUtils::timeLeftToCountDown(seconds % day));
}

namespace CCCommonUtils {

namespace {

template <auto convert>
std::string formatted(const char* format, int64_t time) {
    std::time_t moment = time;
    std::tm parts{};
    convert(&moment, &parts);
    char text[100];
    // `strftime` returns how many characters it has written, which becomes the length of the text.
    return {text, std::strftime(text, sizeof text, format, &parts)};
}

std::string withUnit(int64_t number, std::string_view unitKey) { return std::to_string(number) + textFor(unitKey); }

}  // namespace

std::string timeStampToDate(int64_t time) { return formatted<localtime_r>("%Y-%m-%d  %H:%M:%S", time); }
std::string timeStampToUTCDate(int64_t time) { return formatted<gmtime_r>("%Y-%m-%d  %H:%M:%S", time); }
std::string timeStampToDHM(int64_t time) { return formatted<localtime_r>("%Y-%m-%d  %H:%M", time); }
std::string timeStampToYMD(int64_t time) { return formatted<localtime_r>("%Y-%m-%d", time); }
std::string timeStampToMD(int64_t time) { return formatted<localtime_r>("%m-%d", time); }
std::string timeStampToHMS(int64_t time) { return formatted<localtime_r>("%H:%M:%S", time); }
std::string timeStampToUTCHSM(int64_t time) { return formatted<gmtime_r>("%H:%M:%S", time); }
std::string timeStampToHour(int64_t time) { return formatted<localtime_r>("%H:%M", time); }

int64_t UTCDataToTimeStamp(std::string_view text) {
    std::tm parts{};
    // `sscanf` needs a zero byte at the end, which a view need not have, so it reads from a copy.
    std::sscanf(std::string(text).c_str(), "%d-%d-%d %d:%d:%d", &parts.tm_year, &parts.tm_mon, &parts.tm_mday, &parts.tm_hour,
                &parts.tm_min, &parts.tm_sec);
    // `tm` counts years from 1900 and months from 0: 2026 and 12 become 126 and 11.
    parts.tm_year -= 1900;
    parts.tm_mon -= 1;
    return std::mktime(&parts);
}

std::string changeTimeAddUnit(int64_t seconds) {
    constexpr std::string_view minutesKey = Text::shortMinutes, hoursKey = Text::shortHours, daysKey = Text::shortDays;
    if (seconds >= day) return withUnit(seconds / day, daysKey);
    auto hours = seconds / hour, minutes = seconds % hour / minute;
    // Anything below a minute reads as 1, so that no duration is shown as 0 minutes.
    if (hours < 1) return withUnit(std::max<int64_t>(minutes, 1), minutesKey);
    auto text = withUnit(hours, hoursKey);
    // 5,400 seconds give 1 hour and 30 minutes with ":" between them, 7,200 just the hours.
    return minutes > 0 ? text + ":" + withUnit(minutes, minutesKey) : text;
}

std::string timeLeftToCountDown(int64_t seconds, std::string_view separator) {
    // A countdown that has run out stays at "00:00:00" instead of going negative. 100,000 seconds
    // read "27:46:40".
    seconds = std::max<int64_t>(seconds, 0);
    return fmt::format("{:02}{}{:02}{}{:02}", seconds / hour, separator, seconds % hour / minute, separator, seconds % minute);
}

}  // namespace CCCommonUtils
