#include "game/lord/GeneralManager.h"

#include "game/app/CCSafeNotificationCenter.h"
#include "game/app/LocalController.h"
#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"
#include "game/common/Strings.h"

using namespace engine;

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
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("generalAbilityChoose");
}

int GeneralManager::getTotalFreeSkillPoint(const GeneralInfo&) const { return notBuilt("count the skill points of a general"); }
