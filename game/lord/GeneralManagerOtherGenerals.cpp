// Nothing in the game calls these: generals beside the lord, whom no screen shows, and what the player has seen of skills.

#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/HighestLevels.h"
#include "game/lord/GeneralCommands.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/News.h"
#include "game/models/State.h"
#include "game/texts/Hud.h"

#include <algorithm>

using namespace engine;

namespace {

// A colour that the configuration does not list allows no abilities.
int abilitiesOfColour(int colour) {
    auto& counts = state().generalConfig.abilityOpenLevels;
    auto* count = findIn(counts, colour);
    return count ? *count : 0;
}

}  // namespace

// Only sends the request. The general stays until its success handler calls endRemoveGeneral.
void GeneralManager::removeGeneralByUid(const std::string& uuid) { (new GeneralFireCommand(uuid))->sendAndRelease(); }

void GeneralManager::endRemoveGeneral(const std::string& uuid) {
    // An unknown uuid ends here, without news or a new sum.
    if (state().generals.erase(uuid) == 0) return;
    m_savedLevels.erase(uuid);
    // Empties his place and leaves the other guards where they are, whereas manWall would move
    // them up.
    for (auto& [slot, guard] : defenceSlots)
        if (guard == uuid) guard.clear();
    // Has to follow the erasing, or his skills would still be counted.
    resetGeneralSkillEffectValue();
    post(News::generalsCounted);
}

bool GeneralManager::isAlreadyGetGeneral(const std::string& generalId) const {
    return state().generalIdCount.contains(generalId);
}

// Counts the records themselves, since generalIdCount holds no more than 1 for an id. Generals
// whose pos is not 0 are left out.
int GeneralManager::getGeneralNumById(const std::string& generalId) const {
    auto counts = [&](auto& entry) { return entry.second.generalId == generalId && entry.second.pos == 0; };
    return int(std::ranges::count_if(state().generals, counts));
}

int GeneralManager::getTotalOpenGeneralPosition() {
    // Without such a building its share is 0. With 2 places configured, 1 bought and a para2 of 3,
    // there are 6.
    auto* house = city().findHighest(BuildingType::TradingPost);
    return state().generalConfig.generalPositions + state().buyGeneralTimes + (house ? house->para2 : 0);
}

bool GeneralManager::isGeneralFull() { return int(state().generals.size()) >= getTotalOpenGeneralPosition(); }

void GeneralManager::removeGeneralAbility(GeneralInfo& general, const std::string& abilityId) {
    general.skills.erase(abilityId);
    std::erase(general.abilityIds, abilityId);
}

void GeneralManager::resetGeneralAbility(GeneralInfo& general, const std::string& ids) {
    general.ids = CCCommonUtils::splitString(ids, "|");
}

// Takes the largest count among the levels reached, then caps it by colour. If levels 1, 10 and 20
// allow 1, 2 and 3 abilities, a general at level 15 has 2, or 1 if his colour allows just one.
int GeneralManager::getTotalOpenedAbility(const GeneralInfo& general) const {
    int byLevel = 0;
    for (auto [level, count] : state().generalConfig.abilityCount)
        if (level <= general.level) byLevel = std::max(byLevel, count);
    return std::min(byLevel, abilitiesOfColour(general.color));
}

int GeneralManager::getNextAbilityOpenLevel(const GeneralInfo& general) const {
    if (getTotalOpenedAbility(general) >= abilitiesOfColour(general.color)) return -1;
    auto& levels = state().generalConfig.abilityCount;
    // Finds the first listed level strictly above his own. With levels 1, 10 and 20 in the table,
    // a general at level 10 gets 20, and one at level 20 gets INT_MAX if his colour would still
    // allow more.
    auto next = levels.upper_bound(general.level);
    return next == levels.end() ? INT_MAX : next->first;
}

int GeneralManager::getGeneralAbilityNum() { return abilitiesOfColour(0); }

// Sets the level outright instead of adding to it. It neither sends the change nor adds up the
// effects, which is left to the caller.
void GeneralManager::updateGeneralSkill(GeneralInfo& general, const std::string& abilityId, const std::string& skillId,
                                        int level) {
    auto* skill = general.getSkill(abilityId, skillId);
    if (!skill) return;
    skill->totalPoint = level;
    post(News::skillsChanged);
}

int GeneralManager::getProtectTime() const {
    constexpr auto protection = "612000";
    auto* coolDown = findObjectIn(skillCDs, protection);
    // Before the end time the difference is negative and becomes 0; the upper bound keeps the cast
    // to int in range. With an end time of 100, a game time of 90 gives 0 and 160 gives 60. A
    // skill without a cool-down entry also gives 0.
    return coolDown ? int(std::clamp<double>(gameTime() - coolDown->endTime, 0, INT_MAX)) : 0;
}

int GeneralManager::getBustPlistIndex(const std::string& generalId) const {
    constexpr size_t digits = 3;
    constexpr int bustsOnSheet = 4;
    auto icon = rowFor(generalId)->text("icon");  // "g044"
    if (icon.size() < digits) return 1;
    // Icons are numbered from 1, four to a sheet, and sheets count from 1 too. "g044" gives 43 / 4
    // + 1 = 11, while 4 is the last on sheet 1 and 5 the first on sheet 2. An icon name under
    // three characters falls back to sheet 1.
    return (intOf(icon.substr(icon.size() - digits)) - 1) / bustsOnSheet + 1;
}

std::string GeneralManager::getGeneralArmyIcon(const std::string& generalId) const {
    // Goes through two rows: the general's names another under "arms", whose "arm" goes into the
    // file name. An "arm" of 3 gives "arm3_icon.png".
    return "arm" + rowFor(rowFor(generalId)->text("arms"))->text("arm") + "_icon.png";
}

std::string GeneralManager::getGeneralLevelStr(int level) const {
    // From the highest level on, a text takes the place of the number.
    return level < highestGeneralLevel() ? std::to_string(level) : textFor(Text::maximumLevel);
}

bool GeneralManager::isSkillClick(const std::string& ownerId, const std::string& skillId) const {
    // The key has to be put together just as in saveSkillClick.
    return deviceStore().integer(ownerId + "_" + skillId) == 1;
}

void GeneralManager::saveSkillClick(const std::string& ownerId, const std::string& skillId) {
    remember(ownerId + "_" + skillId, 1);
}

bool GeneralManager::isAbilityLevelClick(const std::string& prefix, int level) const {
    // One number is kept for each prefix, so having seen level 10 also covers the levels below it.
    return deviceStore().integer(prefix + "_clickLevel") >= level;
}

void GeneralManager::saveAbilityLevelClick(const std::string& prefix, int level) {
    // Writes only a higher level, so the mark does not fall: with 10 stored, 5 changes nothing and
    // 12 replaces it.
    if (!isAbilityLevelClick(prefix, level)) remember(prefix + "_clickLevel", level);
}
