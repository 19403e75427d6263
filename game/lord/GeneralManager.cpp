#include "game/lord/GeneralManager.h"

#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/HighestLevels.h"
#include "game/lord/GeneralCommands.h"
#include "game/lord/LordLevels.h"
#include "game/models/lord/GeneralStatus.h"
#include "game/models/State.h"
#include "game/texts/Hud.h"

#include <algorithm>

using namespace engine;

namespace {

template <class Visit>
void forEachSkill(const GeneralInfo& general, Visit visit) {
    for (auto& [abilityId, tree] : general.skills)
        for (auto& [skillId, skill] : tree) visit(*skill);
}

/// Has a general's new record use the skills of his old one, at their new levels.
void keepSkills(const GeneralInfo& old, GeneralInfo& general) {
    for (auto& [abilityId, tree] : general.skills) {
        for (auto& [skillId, skill] : tree) {
            auto* known = old.getSkill(abilityId, skillId);
            if (!known) continue;
            known->totalPoint = skill->totalPoint;
            skill = known;
        }
    }
}

int abilitiesOfColour(int colour) {
    auto& counts = state().generalConfig.abilityOpenLevels;
    auto* count = findIn(counts, colour);
    return count ? *count : 0;
}

/// Adds what a skill brings at its level. Only passive ones count.
void addEffects(const GeneralSkillInfo& skill, std::map<int, float>& effects) {
    constexpr int passive = 0, fractions = 0;
    auto& numbers = skill.para1Values;
    if (skill.totalPoint <= 0 || skill.skillType != passive) return;
    if (skill.baseValues.size() != numbers.size() || skill.addValues.size() != numbers.size()) return;
    for (size_t i = 0; i < numbers.size(); ++i) {
        float value = std::trunc(skill.baseValues[i]) + float(skill.totalPoint - 1) * std::trunc(skill.addValues[i]);
        effects[numbers[i]] += skill.typeValue == fractions ? value / 100 : value;
    }
}

}  // namespace

GeneralManager* GeneralManager::getInstance() { return PlayerObjects::get<GeneralManager>(); }

GeneralManager::GeneralManager() { readAttributes(); }

void GeneralManager::readAttributes() {
    for (auto* item : recordsOf(groupFor("lordDetails"))) {
        AttributeInfo attribute(item);
        attributes[attribute.id] = attribute;
        attributesByArea[attribute.area].push_back(attribute.id);
    }
    auto compareAttribute = [this](int one, int other) { return attributes[one].type < attributes[other].type; };
    for (int area = 1; attributesByArea.contains(area); ++area)
        std::ranges::stable_sort(attributesByArea[area], compareAttribute);
}

GeneralInfo* GeneralManager::getLord() { return state().generals.empty() ? nullptr : &state().generals.begin()->second; }

GeneralInfo* GeneralManager::findGeneral(const std::string& uuid) { return findIn(state().generals, uuid); }

void GeneralManager::initGenerals(const Array* entries) {
    auto records = recordsOf(entries);
    auto uuidOf = [](auto* entry) { return entry->text("uuid"); };
    std::erase_if(state().generals, [&](auto& known) { return std::ranges::count(records, known.first, uuidOf) == 0; });
    for (auto* entry : records) addGeneral(entry);
    if (!defenceSlots.empty()) manWall();
    skillCDs.clear();
    if (auto* lord = getLord()) lord->parseCDTime(entries->dictionary(0));
    resetGeneralSkillEffectValue();
}

void GeneralManager::addGeneral(const GeneralInfo& general) {
    auto& stored = state().generals[general.uuid];
    auto old = std::exchange(stored, general);
    keepSkills(old, stored);
    forEachSkill(stored, [&](auto& skill) { m_savedLevels[stored.uuid][skill.skillId] = skill.totalPoint; });
    state().generalIdCount[stored.generalId] = 1;
    if (stored.status == GeneralStatus::OnWall) manWall();
    post("generalNumChange");
}

void GeneralManager::addGeneral(const Dictionary* data) {
    GeneralInfo general(data);
    if (general.uuid.empty()) return;  // he would come first, and pass for the lord
    general.level = player().level;
    general.exp = player().exp;
    general.maxExp = player().maxExp;
    addGeneral(general);
}

void GeneralManager::manWall() {
    defenceSlots = {{1, ""}, {2, ""}, {3, ""}};
    int slot = 0;
    for (auto& [uuid, general] : state().generals)
        if (general.status == GeneralStatus::OnWall) defenceSlots[++slot] = uuid;
}

void GeneralManager::removeGeneralByUid(const std::string& uuid) { (new GeneralFireCommand(uuid))->sendAndRelease(); }

void GeneralManager::endRemoveGeneral(const std::string& uuid) {
    if (state().generals.erase(uuid) == 0) return;
    m_savedLevels.erase(uuid);
    for (auto& [slot, guard] : defenceSlots)
        if (guard == uuid) guard.clear();
    resetGeneralSkillEffectValue();
    post("generalNumChange");
}

bool GeneralManager::isAlreadyGetGeneral(const std::string& generalId) const {
    return state().generalIdCount.contains(generalId);
}

int GeneralManager::getGeneralNumById(const std::string& generalId) const {
    auto counts = [&](auto& entry) { return entry.second.generalId == generalId && entry.second.pos == 0; };
    return int(std::ranges::count_if(state().generals, counts));
}

int GeneralManager::getTotalOpenGeneralPosition() {
    auto* house = city().findHighest(BuildingType::TradingPost);
    return state().generalConfig.generalPositions + state().buyGeneralTimes + (house ? house->para2 : 0);
}

bool GeneralManager::isGeneralFull() { return int(state().generals.size()) >= getTotalOpenGeneralPosition(); }

void GeneralManager::addGeneralAbility(GeneralInfo& general, const std::string& abilityId) {
    auto* ability = itemFor(abilityId);
    auto skillIds = CCCommonUtils::splitString(ability->text("skill"), "|");
    if (skillIds.empty()) return;
    auto positions = CCCommonUtils::splitString(ability->text("position"), "|");
    auto relations = CCCommonUtils::split(ability->text("relation"), "|");  // a skill that leads nowhere has an empty one

    auto& tree = general.skills[abilityId];
    for (size_t i = 0; i < skillIds.size(); ++i) {
        auto* skill = GeneralSkillInfo::create(skillIds[i], 0, general.uuid, abilityId);
        if (i < positions.size()) {
            auto position = CCCommonUtils::getPointByString(positions[i], ";");
            skill->place.x = position.x;
            skill->place.y = position.y;
        }
        if (i < relations.size()) skill->place.next = CCCommonUtils::splitString(relations[i], ";");
        tree[skillIds[i]] = skill;
    }
    general.abilityIds.push_back(abilityId);
    post("generalAbilityChoose");
}

void GeneralManager::removeGeneralAbility(GeneralInfo& general, const std::string& abilityId) {
    general.skills.erase(abilityId);
    std::erase(general.abilityIds, abilityId);
}

void GeneralManager::resetGeneralAbility(GeneralInfo& general, const std::string& ids) {
    general.ids = CCCommonUtils::splitString(ids, "|");
}

int GeneralManager::getTotalOpenedAbility(const GeneralInfo& general) const {
    int byLevel = 0;
    for (auto [level, count] : state().generalConfig.abilityCount)
        if (level <= general.level) byLevel = std::max(byLevel, count);
    return std::min(byLevel, abilitiesOfColour(general.color));
}

int GeneralManager::getNextAbilityOpenLevel(const GeneralInfo& general) const {
    if (getTotalOpenedAbility(general) >= abilitiesOfColour(general.color)) return -1;
    auto& levels = state().generalConfig.abilityCount;
    auto next = levels.upper_bound(general.level);
    return next == levels.end() ? INT_MAX : next->first;
}

int GeneralManager::getGeneralAbilityNum() { return abilitiesOfColour(0); }

int GeneralManager::getTotalSkillPoint() { return LordLevels::pointsAt(player().level); }

int GeneralManager::getTotalUsedSkillPoint(const GeneralInfo& general) const {
    int points = 0;
    forEachSkill(general, [&](auto& skill) { points += skill.totalPoint; });
    return points;
}

void GeneralManager::updateGeneralSkill(GeneralInfo& general, const std::string& abilityId, const std::string& skillId,
                                        int level) {
    auto* skill = general.getSkill(abilityId, skillId);
    if (!skill) return;
    skill->totalPoint = level;
    post("generalSkillUpdate");
}

void GeneralManager::saveSkill(const std::string& abilityId, const std::string& skillId) {
    if (auto* lord = getLord()) saveAbility(*lord, abilityId, skillId);
}

void GeneralManager::saveAbility(const GeneralInfo& general, const std::string& abilityId, const std::string& raisedSkillId) {
    auto* tree = findIn(general.skills, abilityId);
    if (!tree) return;
    auto* levels = Dictionary::create();
    for (auto& [skillId, skill] : *tree)
        if (skill->totalPoint != 0) levels->set(skillId, skill->totalPoint);
    resetGeneralSkillEffectValue();
    (new GeneralSkillSaveCommand(general.uuid, abilityId, levels, raisedSkillId))->sendAndRelease();
}

/// A save carries the whole tree, and so also what an earlier one has failed to save and has taken back.
void GeneralManager::endSaveSkill(const std::string& uuid, const std::string& abilityId, const Dictionary* levels) {
    auto* general = findGeneral(uuid);
    if (!general) return;
    for (auto& skillId : levels->keys()) {
        int saved = m_savedLevels[uuid][skillId] = levels->integer(skillId);
        if (auto* skill = general->getSkill(abilityId, skillId)) skill->totalPoint = std::max(skill->totalPoint, saved);
    }
    resetGeneralSkillEffectValue();
}

void GeneralManager::saveSkillFail(const std::string& abilityId, const std::string& skillId) {
    auto* lord = getLord();
    if (!lord || !lord->skills.contains(abilityId)) return;
    if (auto* skill = lord->getSkill(abilityId, skillId)) skill->totalPoint = m_savedLevels[lord->uuid][skillId];
    resetGeneralSkillEffectValue();
}

void GeneralManager::endResetSkills(const std::string& uuid) {
    if (auto* general = findGeneral(uuid)) forEachSkill(*general, [](auto& skill) { skill.totalPoint = 0; });
    m_savedLevels.erase(uuid);
    resetGeneralSkillEffectValue();
}

float GeneralManager::getValueByEffect(int effect) const {
    auto* value = findIn(m_effects, effect);
    return value ? *value : 0;
}

void GeneralManager::resetGeneralSkillEffectValue() {
    m_effects.clear();
    for (auto& [uuid, general] : state().generals) forEachSkill(general, [this](auto& skill) { addEffects(skill, m_effects); });
    post("update_head_tips");
}

int GeneralManager::getProtectTime() const {
    constexpr auto protection = "612000";
    auto* coolDown = findObjectIn(skillCDs, protection);
    return coolDown ? int(std::clamp<double>(gameTime() - coolDown->endTime, 0, INT_MAX)) : 0;
}

std::string GeneralManager::getBgBySkill(const std::string& skillId) const {
    constexpr std::array frames = {"UI_Skill_icon_frame_red.png", "UI_Skill_icon_frame_blue.png",
                                   "UI_Skill_icon_frame_green.png"};
    for (size_t tree = 0; tree < frames.size(); ++tree) {
        auto skillIds = CCCommonUtils::splitString(itemFor(abilityTrees[tree])->text("skill"), "|");
        if (std::ranges::count(skillIds, skillId) > 0) return frames[tree];
    }
    return frames.front();
}

int GeneralManager::getBustPlistIndex(const std::string& generalId) const {
    constexpr size_t digits = 3;
    constexpr int bustsOnSheet = 4;
    auto icon = itemFor(generalId)->text("icon");  // "g044"
    if (icon.size() < digits) return 1;
    return (intOf(icon.substr(icon.size() - digits)) - 1) / bustsOnSheet + 1;
}

std::string GeneralManager::getGeneralArmyIcon(const std::string& generalId) const {
    return "arm" + itemFor(itemFor(generalId)->text("arms"))->text("arm") + "_icon.png";
}

std::string GeneralManager::getGeneralLevelStr(int level) const {
    return level < highestGeneralLevel() ? std::to_string(level) : textFor(Text::maximumLevel);
}

bool GeneralManager::isSkillClick(const std::string& ownerId, const std::string& skillId) const {
    return deviceStore().integer(ownerId + "_" + skillId) == 1;
}

void GeneralManager::saveSkillClick(const std::string& ownerId, const std::string& skillId) {
    remember(ownerId + "_" + skillId, 1);
}

bool GeneralManager::isAbilityLevelClick(const std::string& prefix, int level) const {
    return deviceStore().integer(prefix + "_clickLevel") >= level;
}

void GeneralManager::saveAbilityLevelClick(const std::string& prefix, int level) {
    if (!isAbilityLevelClick(prefix, level)) remember(prefix + "_clickLevel", level);
}
