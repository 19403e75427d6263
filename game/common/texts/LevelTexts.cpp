/*
 * Splits a line at its commas into a text key and its numbers, and picks the call of textFor by
 * how many parts there are.
 */
#include "game/common/texts/LevelTexts.h"

#include "engine/base/Values.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"

std::string textOfLevelLine(std::string_view line) {
    auto parts = CCCommonUtils::splitString(line, ",");
    // Reads parts[index] unchecked, so a case may only ask for numbers that its count of parts
    // guarantees.
    auto number = [&](size_t index) { return CC_CMDITOA(engine::integerOf(parts[index])); };
    switch (parts.size()) {
        case 1: return textFor(parts[0]);
        case 2: return textFor(parts[0], number(1));
        case 3: return textFor(parts[0], number(1), number(2));
        default: return {};
    }
}
