#include "game/alliance/economy/AllianceLevelText.h"

#include "game/base/LocalController.h"
#include "game/base/NumberTexts.h"
#include "game/base/Strings.h"

std::string allianceLevelNeededText(int level) {
    auto names = CCCommonUtils::splitString(itemFor("alliance_level")->text("name"), ";");
    auto index = size_t(level) - 1;
    return textFor("S000096", index < names.size() ? textFor(names[index]) : CC_ITOA(level));
}
