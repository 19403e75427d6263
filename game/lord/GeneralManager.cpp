/*
 * Keeps the generals' skill levels in step with the server and sums up what those skills bring.
 * initGenerals and addGeneral take in the server's records and note their levels in m_savedLevels.
 * After a level is raised, saveSkill sends the whole tree; endSaveSkill then notes the new levels,
 * or saveSkillFail goes back to the noted one. getValueByEffect reads only the finished sums, so a
 * changed level counts there once resetGeneralSkillEffectValue has run.
 */
#include "game/lord/GeneralManager.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/equipment/News.h"
#include "game/lord/GeneralCommands.h"
#include "game/lord/LordLevels.h"
#include "game/lord/News.h"
#include "game/models/lord/GeneralStatus.h"
#include "game/models/State.h"

#include <algorithm>

using namespace engine;

namespace {

// Hands over the skill objects themselves, so a visitor can change levels even though the general
// is const. No tree may hold a null skill.
template <class Visit>
void forEachSkill(const GeneralInfo& general, Visit visit) {
    for (auto& [abilityId, tree] : general.skills)
        for (auto& [skillId, skill] : tree) visit(*skill);
}

/// Has a general's new record use the skills of his old one, at their new levels.
void keepSkills(const GeneralInfo& old, GeneralInfo& general) {
    // Goes by the new record's trees, so skills that it lacks drop out and new ones stay as they
    // came. A skill known at level 3 that now comes with 5 remains the same object and reads 5.
    for (auto& [abilityId, tree] : general.skills) {
        for (auto& [skillId, skill] : tree) {
            auto* known = old.getSkill(abilityId, skillId);
            if (!known) continue;
            known->totalPoint = skill->totalPoint;
            skill = known;
        }
    }
}

/// Adds what a skill brings at its level. Only passive ones count.
void addEffects(const GeneralSkillInfo& skill, std::map<int, float>& effects) {
    constexpr int passive = 0, fractions = 0;
    auto& numbers = skill.para1Values;
    if (skill.totalPoint <= 0 || skill.skillType != passive) return;
    // The three lists share one index. If their lengths differ, the skill brings nothing, as the
    // loop would otherwise read past an end.
    if (skill.baseValues.size() != numbers.size() || skill.addValues.size() != numbers.size()) return;
    for (size_t i = 0; i < numbers.size(); ++i) {
        // The first level brings the base and each further one a step, both cut to whole numbers
        // first. A base of 10.5 and a step of 2.5 at level 3 give 10 + 2 * 2 = 14, which counts as
        // 0.14 for fractions.
        float value = std::trunc(skill.baseValues[i]) + float(skill.totalPoint - 1) * std::trunc(skill.addValues[i]);
        effects[numbers[i]] += skill.typeValue == fractions ? value / 100 : value;
    }
}

}  // namespace

GeneralManager* GeneralManager::getInstance() { return PlayerObjects::get<GeneralManager>(); }

GeneralManager::GeneralManager() { readAttributes(); }

void GeneralManager::readAttributes() {
    for (auto* row : recordsOf(groupFor("lordDetails"))) {
        AttributeInfo attribute(row);
        attributes[attribute.id] = attribute;
        attributesByArea[attribute.area].push_back(attribute.id);
    }
    // Looks the types up in attributes, so that map must be filled before the sorting starts.
    auto compareAttribute = [this](int one, int other) { return attributes[one].type < attributes[other].type; };
    // Areas are numbered from 1 without gaps; one behind a gap would keep the order of the table.
    // Lines of equal type keep that order too.
    for (int area = 1; attributesByArea.contains(area); ++area)
        std::ranges::stable_sort(attributesByArea[area], compareAttribute);
}

GeneralInfo* GeneralManager::getLord() { return state().generals.empty() ? nullptr : &state().generals.begin()->second; }

GeneralInfo* GeneralManager::findGeneral(const std::string& uuid) { return findIn(state().generals, uuid); }

void GeneralManager::initGenerals(const Array* entries) {
    auto records = recordsOf(entries);
    auto uuidOf = [](auto* entry) { return entry->text("uuid"); };
    // Only those who are missing from the list are erased. Clearing everything would lose the old
    // skills that addGeneral hands on to the new records.
    std::erase_if(state().generals, [&](auto& known) { return std::ranges::count(records, known.first, uuidOf) == 0; });
    for (auto* entry : records) addGeneral(entry);
    // addGeneral mans the wall only for a general who stands on it. This also frees the places of
    // those who have left it.
    if (!defenceSlots.empty()) manWall();
    // The first entry is taken for the lord's.
    parseCDTime(entries->dictionary(0));
    resetGeneralSkillEffectValue();
}

void GeneralManager::parseCDTime(const Dictionary* lord) {
    skillCDs.clear();
    for (auto* skill : recordsOf(lord->array("skill"))) {
        auto* info = SkillCDInfo::create();
        info->parse(skill);
        skillCDs[info->skillId] = info;
    }
}

// Does not add up the effects; initGenerals does so once, after the last general.
void GeneralManager::addGeneral(const GeneralInfo& general) {
    auto& stored = state().generals[general.uuid];
    // The old record has to be taken out before it is overwritten, since keepSkills needs its
    // skills. For a new general it is blank, and his skills stay as they came.
    auto old = std::exchange(stored, general);
    keepSkills(old, stored);
    forEachSkill(stored, [&](auto& skill) { m_savedLevels[stored.uuid][skill.skillId] = skill.totalPoint; });
    // A mark and not a tally: a second general with the same id leaves it at 1.
    state().generalIdCount[stored.generalId] = 1;
    if (stored.status == GeneralStatus::OnWall) manWall();
    post(News::generalsCounted);
}

void GeneralManager::addGeneral(const Dictionary* data) {
    GeneralInfo general(data);
    if (general.uuid.empty()) return;  // without an id he would come first, and pass for the lord
    general.level = player().level;
    general.exp = player().exp;
    general.maxExp = player().maxExp;
    addGeneral(general);
}

// Fills the places from 1 in the order of the generals, without gaps. With two on the wall, places
// 1 and 2 hold their uuids and 3 stays empty.
void GeneralManager::manWall() {
    defenceSlots = {{1, ""}, {2, ""}, {3, ""}};
    int slot = 0;
    for (auto& [uuid, general] : state().generals)
        if (general.status == GeneralStatus::OnWall) defenceSlots[++slot] = uuid;
}

void GeneralManager::addGeneralAbility(GeneralInfo& general, const std::string& abilityId) {
    general.addAbility(abilityId);
    post(News::abilityChosen);
}

int GeneralManager::getTotalSkillPoint() { return LordLevels::pointsAt(player().level); }

int GeneralManager::getTotalUsedSkillPoint(const GeneralInfo& general) const {
    int points = 0;
    forEachSkill(general, [&](auto& skill) { points += skill.totalPoint; });
    return points;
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
    // Done before the server answers, so that a raised level counts at once; saveSkillFail adds up
    // again if it is refused.
    resetGeneralSkillEffectValue();
    (new GeneralSkillSaveCommand(general.uuid, abilityId, levels, raisedSkillId))->sendAndRelease();
}

/// Notes what was saved. A save carries the whole tree, and so also what an earlier one has failed to save and has taken back.
void GeneralManager::endSaveSkill(const std::string& uuid, const std::string& abilityId, const Dictionary* levels) {
    auto* general = findGeneral(uuid);
    if (!general) return;
    for (auto& skillId : levels->keys()) {
        int saved = m_savedLevels[uuid][skillId] = levels->integer(skillId);
        // The larger level wins, because the player may have gone on raising. If 3 was saved and
        // the skill already stands at 4, it stays at 4; if a failed save had put it back to 2, it
        // becomes 3.
        if (auto* skill = general->getSkill(abilityId, skillId)) skill->totalPoint = std::max(skill->totalPoint, saved);
    }
    resetGeneralSkillEffectValue();
}

void GeneralManager::saveSkillFail(const std::string& abilityId, const std::string& skillId) {
    auto* lord = getLord();
    if (!lord || !lord->skills.contains(abilityId)) return;
    // A skill raised from 2 to 5 returns to 2. One without a noted level goes to 0, which the map
    // supplies.
    if (auto* skill = lord->getSkill(abilityId, skillId)) skill->totalPoint = m_savedLevels[lord->uuid][skillId];
    resetGeneralSkillEffectValue();
}

// The skill objects stay and only their levels drop. The noted levels go as well, or a later
// failed save would bring an old level back.
void GeneralManager::endResetSkills(const std::string& uuid) {
    if (auto* general = findGeneral(uuid)) forEachSkill(*general, [](auto& skill) { skill.totalPoint = 0; });
    m_savedLevels.erase(uuid);
    resetGeneralSkillEffectValue();
}

float GeneralManager::getValueByEffect(int effect) const {
    auto* value = findIn(m_effects, effect);
    return value ? *value : 0;
}

// Starts from nothing, so it may be called after any change and however often. The news comes
// last, when the new sums can be read.
void GeneralManager::resetGeneralSkillEffectValue() {
    m_effects.clear();
    for (auto& [uuid, general] : state().generals) forEachSkill(general, [this](auto& skill) { addEffects(skill, m_effects); });
    post(News::belongingsChanged);
}

std::string GeneralManager::getBgBySkill(const std::string& skillId) const {
    constexpr std::array frames = {"UI_Skill_icon_frame_red.png", "UI_Skill_icon_frame_blue.png",
                                   "UI_Skill_icon_frame_green.png"};
    for (size_t tree = 0; tree < frames.size(); ++tree) {
        // Split before comparing, so that only whole ids match and not parts of longer ones. The
        // frames stand in the order of abilityTrees, and a skill found in none of the trees gets
        // the first frame.
        auto skillIds = CCCommonUtils::splitString(rowFor(abilityTrees[tree])->text("skill"), "|");
        if (std::ranges::count(skillIds, skillId) > 0) return frames[tree];
    }
    return frames.front();
}
