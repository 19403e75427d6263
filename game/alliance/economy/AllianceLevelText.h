#pragma once

#include <string>

/// What a list such as "10;30;60" has for a level of an alliance, counted from 1; empty beyond its ends.
std::string entryForLevel(std::string_view list, int level);
/// Empty where the table has none.
std::string allianceLevelName(int level);
inline constexpr int highestAllianceLevel = 6;
/// What mails and news call an alliance of a level; empty for one that there is not.
std::string allianceTitle(int64_t level);
/// Says which level the alliance needs for something: by its name, or by its number where the table has none.
std::string allianceLevelNeededText(int level);
/// The same as an answer to whoever tries to have it.
std::string allianceLevelTooLowText(int level);
