#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// A duration for countdowns: "08:30:00", with the days in front of it beyond one.
std::string CC_SECTOA(int64_t seconds);

/// Moments and durations as players read them. Moments are Unix times in seconds.
namespace CCCommonUtils {

std::string timeStampToDate(int64_t time);     // 2026-12-26  08:30:00
std::string timeStampToUTCDate(int64_t time);  // 2026-12-26  08:30:00 in UTC
std::string timeStampToDHM(int64_t time);      // 2026-12-26  08:30
std::string timeStampToYMD(int64_t time);      // 2026-12-26
std::string timeStampToMD(int64_t time);       // 12-26
std::string timeStampToHour(int64_t time);     // 08:30

/// A duration in its largest unit, such as 3 days; hours come with their minutes.
std::string changeTimeAddUnit(int64_t seconds);
/// "08:30:00"; hours go on beyond a day.
std::string timeLeftToCountDown(int64_t seconds, std::string_view separator = ":");

// Nothing in the game calls these.
std::string timeStampToHMS(int64_t time);     // 08:30:00
std::string timeStampToUTCHSM(int64_t time);  // 08:30:00 in UTC
/// The moment that "2026-12-26 08:30:00" means in the device's time zone.
int64_t UTCDataToTimeStamp(std::string_view text);

}  // namespace CCCommonUtils
