#include "game/lord/GeneralManager.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/base/Strings.h"
#include "game/models/GlobalData.h"

using namespace engine;

namespace {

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

void GeneralManager::addGeneral(const Dictionary* data) {
    auto* state = GlobalData::shared();
    GeneralInfo general(data);
    general.level = state->playerInfo.level;
    general.exp = state->playerInfo.exp;
    general.maxExp = state->playerInfo.maxExp;
    state->generalIdCount[general.generalId] = 1;
    state->generals[general.uuid] = general;
    post("generalNumChange");
}

float GeneralManager::getValueByEffect(int effect) const {
    auto value = m_effects.find(effect);
    return value == m_effects.end() ? 0 : value->second;
}

void GeneralManager::resetGeneralSkillEffectValue() {
    m_effects.clear();
    for (auto& [uid, general] : GlobalData::shared()->generals)
        for (auto& [id, tree] : general.skills)
            for (auto& [skillId, skill] : tree) addEffects(*skill, m_effects);
    post("update_head_tips");
}

int GeneralManager::getTotalFreeSkillPoint(const GeneralInfo&) const { return notBuilt("count the skill points of a general"); }
