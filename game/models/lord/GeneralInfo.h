#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// The rules of generals, their formations and abilities.
struct GeneralConfig {
    int soulExchange1 = 0, soulExchange2 = 0, soulExchange3 = 0;  // "hero" k1 to k3: soul stones by colour
    int heroK4 = 0;
    float heroK5 = 0;
    float heroRuzodK8 = 0;                      // seconds that an upload ban grows by
    int heroRuzodK9 = 1;                        // castle level that allows pictures of one's own
    float heroUpAttack = 0, heroUpDefense = 0;  // "hero_up" k1, k2: growth by level
    float heroUpK3 = 0, heroUpK4 = 0;
    int heroMax = 0;  // "hero_max" k1
    int flushHeroK1 = 0, flushHeroK2 = 0, flushHeroK3 = 0;
    std::map<int, int> formationOpenLevels;  // "fight_number": player level to formations
    int heroNumberK1 = 0, heroNumberK3 = 0;
    int generalPositions = 3;               // "hero_number" k2
    std::map<int, int> positionOpenLevels;  // "hero_number" k4, numbered from 1
    std::array<int, 4> soulStones{};        // "hero_soulstone" k1 to k4
    std::map<int, int> abilityOpenLevels;   // "hero_ability" k1 to k6 as 0 to 5
    std::map<int, int> abilityCount;        // "ability_lv": level to abilities
    std::map<int, int> skillPoints;         // "hero_skillpoint" k1 to k6 as 0 to 5
    int abilityCostK1 = 0, abilityCostK2 = 0;
    int abilityResetCost = 0;  // "ability_cost" k3: gold
    int recruitedGeneralCount = 0;
    int flushAttrFreeTimes = 0, flushAttrGoldTimes = 0, flushAttrTime = 0;  // "flushAttr"
};

/// Where something stands in a tree that players see, and what it leads to.
struct TreePlace {
    float x = 0, y = 0;
    std::vector<std::string> next;
};

/// A skill of a general's ability tree and the points spent on it.
class GeneralSkillInfo : public engine::Object {
public:
    static GeneralSkillInfo* create(const std::string& skillId, int totalPoint, const std::string& generalUid,
                                    const std::string& abilityId);

    int getUpgradeSkillPointNeed() const { return 1; }
    bool isLocked() const;

    // Nothing in the game calls these.
    int getTotalSkillPoint() const { return totalPoint; }
    /// Whether nothing that this skill needs stops the line that leads to it from another skill.
    bool canConnect(const std::string& skillId) const;

    std::string skillId;
    int totalPoint = 0;
    std::string generalUid;
    std::string abilityId;
    TreePlace place;
    int maxLv = 0;
    int skillType = 0;
    int typeValue = 0;
    std::vector<float> baseValues;
    std::vector<float> addValues;
    std::vector<int> para1Values;
    std::vector<std::string> desValues;

private:
    void init();
};

/// The ability trees that every general has.
inline constexpr const char* abilityTrees[] = {"50000", "50001", "50002"};

/// A general: values, place and abilities.
class GeneralInfo : public engine::Object {
public:
    GeneralInfo() = default;
    explicit GeneralInfo(const engine::Dictionary* data);

    void updateGeneralData(const engine::Dictionary* data, bool isPush = false);
    /// Adds a tree of skills, none of them learnt.
    void addAbility(const std::string& abilityId);

    int getPower() const { return 0; }

    GeneralSkillInfo* getSkill(const std::string& abilityId, const std::string& skillId) const;
    int getUsePoint(const std::string& abilityId) const;
    bool checkHaveStudy(const std::string& skillId) const;
    /// The tree that a skill belongs to.
    std::string getAbilityBySkillId(const std::string& skillId) const;

    // Nothing in the game calls these.
    /// Makes this the general that the data table describes, as new.
    void setXMLGeneralInfo(const std::string& generalId);
    std::string getName() const;
    std::string getDesc() const;
    std::string getCostName(int type) const;
    int getAbilityIndex(const std::string& id) const;

    std::string uuid;
    std::string generalId;
    int level = -1;
    int att = -1;
    int defence = -1;
    int hp = 0;
    int64_t maxForces = -1;
    int64_t exp = -1;
    int64_t maxExp = -1;
    int pos = 0;
    int status = 0;  // see `GeneralStatus`
    int open = 0;
    int color = 0;
    int num = 0;
    int rank = 0;
    int costType = 0;  // "cost": "type;value"
    int64_t costValue = 0;
    std::string ability;
    std::string name;
    std::vector<std::string> abilityIds;
    std::vector<std::string> ids;                                                         // "ids" of an "ability" entry
    std::map<std::string, std::map<std::string, CCSafeObject<GeneralSkillInfo>>> skills;  // by tree, then by skill

private:
    void applyAbilities(const engine::Array* entries);
};

/// How long a lord skill still works and when it can be used again.
class SkillCDInfo : public engine::Object {
public:
    static SkillCDInfo* create() { return engine::make<SkillCDInfo>(); }
    void parse(const engine::Dictionary* data);

    std::string uuid;
    std::string ownerId;
    std::string skillId;
    double startTime = 0;  // game clock, like the other times
    double endTime = 0;
    int stat = 0;
    double actTime = 0;
};

/// What waits for the lord at a level, as its table has it.
struct LordLevelItem {
    std::string id;
    std::string name;
    std::string description;
    std::string micon;
    std::string icon;
    int unLockLevel = 0;
    int percent = 0;
    int count = 0;
    TreePlace place;  // set by the screen that shows the tree

protected:
    void read(const std::string& itemId, const engine::Dictionary* item);
};

/// A skill that the lord learns at a level.
class PlayerSkillInfo : public engine::Object, public LordLevelItem {
public:
    static PlayerSkillInfo* create(const std::string& id);
};

/// A gift for reaching a lord level.
class LeveUpInfo : public engine::Object, public LordLevelItem {
public:
    static LeveUpInfo* create(const std::string& id);

    std::string roleId;
};

/// What an attribute of equipment means and where it is shown.
class AttributeInfo : public engine::Object {
public:
    AttributeInfo() = default;
    explicit AttributeInfo(const engine::Dictionary* item);

    int id = 0;
    int area = 0;
    int type = 0;
    std::string effect;
    int show = 0;
    int buff = 0;
    std::string name;
    std::string icon;
    std::string description;
    bool showInMail = false;  // "where" names "mail"
    int mailOrder = 0;        // "mail_order"
    bool isAttack = false;    // "attack_defend" names "attack"
    bool isDefend = false;    // "attack_defend" names "defend"
};
