/*
 * Looks up facts about generals without keeping any state of its own. Picture names are built from
 * ids, types or colours. The formation functions compare the player's level with the levels in
 * State's general configuration. Skills, tactics and talents are cut out of delimited strings, and
 * the latter two are turned into text keys.
 */
#include "game/common/Generals.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/common/texts/Names.h"
#include "game/models/State.h"

#include <algorithm>

using namespace engine;

namespace CCCommonUtils {

std::string getGeneralPicById(const std::string& id) { return getIcon(id); }
std::string getGeneralBustPicById(const std::string& id) { return rowFor(id)->text("icon") + "_bust.png"; }

// Nothing in the game calls these.

int getBustIdxByName(const std::string& generalPicture) {
    auto isOneOf = [&](auto... names) { return ((generalPicture == names) || ...); };
    if (isOneOf("g032", "g038", "g041", "g044")) return 2;
    return isOneOf("g007", "g012", "g045", "g046") ? 3 : 1;
}

std::string getArmIconByType(int type) { return fmt::format("arm{}_icon.png", type); }
std::string getGenHeadBgByColor(int color) { return fmt::format("general_pic_bg_{}.png", color); }

int getSoulExChangeNeedByColor(int color) {
    auto& needs = state().generalConfig;
    switch (color) {
        case 1: return needs.soulExchange1;
        case 2: return needs.soulExchange2;
        case 3: return needs.soulExchange3;
        default: return 1;
    }
}

int getFormationOpenNum() {
    int most = 0;
    // Takes the largest count among the levels reached, whatever order the counts come in. With 1
    // formation at level 1 and 2 at level 10, a level 12 player gets 2; with no level reached it
    // is 0.
    for (auto [level, count] : state().generalConfig.formationOpenLevels) {
        if (level <= player().level) most = std::max(most, count);
    }
    return most;
}

int getNextFormationOpenLevel() {
    auto& levels = state().generalConfig.formationOpenLevels;
    // Finds the first level strictly above the player's, as his own level has already opened its
    // formation: with entries at 5 and 10, level 5 gives 10.
    auto next = levels.upper_bound(player().level);
    return next == levels.end() ? -1 : next->first;
}

bool checkGeneralState(int status) {
    return std::ranges::any_of(state().generals, [=](auto& entry) { return entry.second.status == status; });
}

std::string getGeneralSkill(const std::string& id) { return pieceAt(rowFor(id)->text("skill"), ";", 1); }

std::string getTacticsStr(const std::string& tactic, int kind) {
    if (tactic.empty() || kind < 0 || kind > 3) return {};
    // "30|2" with kind 1 gives the text of key 105412 and " + 30%". Without a bar the whole string
    // is the percentage.
    return textFor(std::to_string(105411 + kind)) + " + " + tactic.substr(0, tactic.find('|')) + "%";
}

std::string getTalentStr(const std::string& talents, int row) {
    auto start = talents.find('|');
    if (start == std::string::npos) return {};
    std::string text;
    // Only what follows the first bar is read: "x|1;2" with row 3 gives the texts of keys 105433
    // and 105443, each ending in a line break.
    for (auto talent : numbersIn<int64_t>(std::string_view(talents).substr(start + 1), ";"))
        text += textFor(fmt::format("1054{}{}", talent + 2, row)) + "\n";
    return text;
}

}  // namespace CCCommonUtils
