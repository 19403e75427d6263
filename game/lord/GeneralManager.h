#pragma once

#include "game/models/lord/GeneralInfo.h"

#include <map>
#include <string>
#include <vector>

/// Keeper of the generals' ability trees and of the lord's skills. The lord is the first of the generals.
class GeneralManager : public engine::Object {
public:
    static GeneralManager* getInstance();
    GeneralManager();

    // The player's generals
    /// Null where the player has none.
    static GeneralInfo* getLord();
    static GeneralInfo* findGeneral(const std::string& uuid);
    /// Puts these generals in the place of all that are known. Records and skills that screens hold stay valid for those who
    /// remain.
    void initGenerals(const engine::Array* entries);
    void addGeneral(const GeneralInfo& general);
    /// Adds a general as the server describes him. His level is the player's.
    void addGeneral(const engine::Dictionary* data);
    void endRemoveGeneral(const std::string& uuid);
    /// Refills the cool-downs of all skills from what the server says of the lord.
    void parseCDTime(const engine::Dictionary* lord);

    // Ability trees
    /// Builds an ability's tree, with no points spent, as the data table lays it out.
    void addGeneralAbility(GeneralInfo& general, const std::string& abilityId);
    /// Replaces the abilities that a general may choose from, by a text such as "50000|50002".
    void resetGeneralAbility(GeneralInfo& general, const std::string& ids);

    // Skill points
    static int getTotalSkillPoint();
    int getTotalUsedSkillPoint(const GeneralInfo& general) const;
    /// The points that are still free; negative when more are spent than granted.
    int getTotalFreeSkillPoint(const GeneralInfo& general) const {
        return getTotalSkillPoint() - getTotalUsedSkillPoint(general);
    }

    // Learning
    /// Saves a tree of the lord after a skill was raised, by however many levels. They count at once.
    void saveSkill(const std::string& abilityId, const std::string& skillId);
    /// Saves a tree as it is. A failure takes back only the skill that is named.
    void saveAbility(const GeneralInfo& general, const std::string& abilityId, const std::string& raisedSkillId = {});
    void endSaveSkill(const std::string& uuid, const std::string& abilityId, const engine::Dictionary* levels);
    /// Puts a skill of the lord back to the level that the server has.
    void saveSkillFail(const std::string& abilityId, const std::string& skillId);
    /// Frees all points of a general.
    void endResetSkills(const std::string& uuid);

    /// What the skills that generals have learned add to an effect, see Effect.
    float getValueByEffect(int effect) const;
    /// Adds up anew what the skills bring.
    void resetGeneralSkillEffectValue();

    // For screens
    std::string getBgBySkill(const std::string& skillId) const;
    int getBustPlistIndex(const std::string& generalId) const;

    // Nothing in the game calls these.
    /// Dismisses a general; he is gone when the server agrees.
    void removeGeneralByUid(const std::string& uuid);
    bool isAlreadyGetGeneral(const std::string& generalId) const;
    int getGeneralNumById(const std::string& generalId) const;
    /// How many generals the player may have.
    static int getTotalOpenGeneralPosition();
    static bool isGeneralFull();
    void removeGeneralAbility(GeneralInfo& general, const std::string& abilityId);
    /// How many abilities a general's colour and level allow.
    int getTotalOpenedAbility(const GeneralInfo& general) const;
    /// The level that brings a general another ability: -1 when his colour allows no more, the largest number when none does.
    int getNextAbilityOpenLevel(const GeneralInfo& general) const;
    static int getGeneralAbilityNum();
    int getTotalAbilitySkillPoint(const GeneralInfo& general, const std::string& abilityId) const {
        return general.getUsePoint(abilityId);
    }
    void updateGeneralSkill(GeneralInfo& general, const std::string& abilityId, const std::string& skillId, int level);
    /// For how many seconds the protecting skill has been ready again.
    int getProtectTime() const;
    std::string getGeneralArmyIcon(const std::string& generalId) const;
    std::string getGeneralLevelStr(int level) const;
    /// Whether the player has looked at a skill, or at what a level has opened. The device remembers it.
    bool isSkillClick(const std::string& ownerId, const std::string& skillId) const;
    /// Remembers that the skill has been seen.
    void saveSkillClick(const std::string& ownerId, const std::string& skillId);
    bool isAbilityLevelClick(const std::string& prefix, int level) const;
    void saveAbilityLevelClick(const std::string& prefix, int level);

    std::map<std::string, CCSafeObject<SkillCDInfo>> skillCDs;  // by skill
    std::map<int, std::string> defenceSlots;           // the uuids of the generals on the wall, from 1; empty for a free place
    std::map<int, AttributeInfo> attributes;           // the lines of a profile, by id
    std::map<int, std::vector<int>> attributesByArea;  // their ids, in the order in which they are shown

private:
    void readAttributes();
    void manWall();

    std::map<int, float> m_effects;
    std::map<std::string, std::map<std::string, int>> m_savedLevels;  // as the server has them, by general and skill
};

inline GeneralManager& generals() { return *GeneralManager::getInstance(); }
