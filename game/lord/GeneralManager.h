#pragma once

#include "game/models/GeneralInfo.h"

#include <map>
#include <string>

/// Keeper of the generals' ability trees and of the lord's skills.
class GeneralManager : public engine::Object {
public:
    static GeneralManager* getInstance();

    /// Builds one of a general's ability trees, with no points spent, as the data table lays it out.
    void addGeneralAbility(GeneralInfo& general, const std::string& abilityId);
    /// Points that a general can still spend on skills.
    int getTotalFreeSkillPoint(const GeneralInfo& general) const;

    /// Adds a general whom the player has, as the server describes him.
    void addGeneral(const engine::Dictionary* data);

    /// What the skills that generals have learned add to an effect, see Effect.
    float getValueByEffect(int effect) const;
    /// Adds that up anew.
    void resetGeneralSkillEffectValue();

    std::map<std::string, CCSafeObject<SkillCDInfo>> skillCDs;  // by skill
    std::map<int, std::string> defenceSlots;  // the uuids of the generals on the wall, from 1; empty for a free place

private:
    std::map<int, float> m_effects;
};
