/*
 * Works out on what terms the player may found an alliance and which languages it may declare. The
 * terms come from comparing the main city's level with two limits held in `state()`, and the price
 * text is built from those terms, so that both agree. The language functions walk the same table
 * rows and translate between a row's `lang_id`, its `lang_ma` code and the device's language.
 * Nothing is cached here: each call reads the current state or table.
 */
#include "game/alliance/joining/Founding.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/texts/Languages.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/items/GoldStore.h"

using namespace engine;

namespace {

int levelToFoundForFree() { return state().allianceCostK6; }

}  // namespace

int goldToFound() { return state().allianceCostK5; }
int levelToFound() { return state().allianceCostK8; }

// The lower limit is tested first, so a castle below it is refused even if the free limit were
// lower still. With limits of, say, 5 and 10, level 4 is too low, levels 5 to 9 pay, and level 10
// founds for free.
FoundingTerms foundingTerms() {
    int castle = city().getMainCityLv();
    if (castle < levelToFound()) return FoundingTerms::CastleTooLow;
    return castle < levelToFoundForFree() ? FoundingTerms::ForGold : FoundingTerms::Free;
}

std::string foundingCostText(const std::string& ifCastleTooLow) {
    switch (foundingTerms()) {
        case FoundingTerms::CastleTooLow: return ifCastleTooLow;
        case FoundingTerms::ForGold:
            return CC_CMDITOA(goldToFound()) + " / " + textFor(Text::foundingFreeFromLevel, CC_CMDITOA(levelToFoundForFree()));
        case FoundingTerms::Free: return textFor(Text::freeOfCharge);
    }
}

std::vector<std::string> allianceLanguages() {
    std::vector<std::string> keys;
    for (auto* row : CCCommonUtils::languageRows()) keys.push_back(row->text("lang_id"));
    return keys;
}

// The code only has to occur somewhere in the device's language, so "en" matches "en-US". A later
// match replaces an earlier one, which makes the table's order matter.
std::string defaultAllianceLanguage(std::string_view deviceLanguage) {
    std::string found, fallback;
    for (auto* row : CCCommonUtils::languageRows()) {
        auto code = row->text("lang_ma");
        if (code.empty()) fallback = row->text("lang_id");
        else if (deviceLanguage.find(code) != std::string_view::npos) found = row->text("lang_id");
    }
    return found.empty() ? fallback : found;
}

// A row without a `mark` is passed over even if its `lang_id` fits, and so ends in the default.
std::string codeOfAllianceLanguage(const std::string& language) {
    for (auto* row : CCCommonUtils::languageRows())
        if (!row->text("mark").empty() && !language.empty() && row->text("lang_id") == language) return row->text("lang_ma");
    return "en";
}
