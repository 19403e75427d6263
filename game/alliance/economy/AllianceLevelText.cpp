/*
 * Turns an alliance's level into the texts that name it, with fallbacks for levels that the table
 * or the titles do not cover.
 */
#include "game/alliance/economy/AllianceLevelText.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/texts/alliance/AllianceEconomy.h"

std::string entryForLevel(std::string_view list, int level) {
    auto entries = CCCommonUtils::splitString(list, ";");
    // In "10;30;60" level 2 gives "30", while levels 0 and 4 give an empty string.
    return level >= 1 && level <= std::ssize(entries) ? entries[size_t(level - 1)] : "";
}

std::string allianceLevelName(int level) {
    auto key = entryForLevel(rowFor("alliance_level")->text("name"), level);
    // An empty key is returned as it is, so callers can test for a missing name.
    return key.empty() ? key : textFor(key);
}

std::string allianceTitle(int64_t level) {
    // Level 1 uses the key W000100 and level 6 W000105.
    return level >= 1 && level <= highestAllianceLevel ? textFor(fmt::format("W00010{}", level - 1)) : std::string();
}

namespace {

std::string nameOrNumber(int level) {
    auto name = allianceLevelName(level);
    return name.empty() ? CC_ITOA(level) : name;
}

}  // namespace

std::string allianceLevelNeededText(int level) { return textFor(Text::needsAllianceLevel, nameOrNumber(level)); }
std::string allianceLevelTooLowText(int level) { return textFor(Text::allianceLevelTooLow, nameOrNumber(level)); }
