#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

// The settings that the server sends with each log-in, by subject. Where a comment names only "k3", the group is the one
// named at the top of the block.

/// How far things grow and from which level they open.
struct LevelConfig {
    int playerMaxK1 = 99999;  // "player_max" k1: lord
    int playerMaxK2 = 99999;  // k2: generals
    int playerMaxK3 = 99999;  // k3: castle
    int playerMaxK4 = 99999;  // k5: the gold that a missing militiaman costs

    int shieldBase2 = 0;  // "shield_base_2": castle level that ends the newcomers' protection
    int shieldBase = 0;   // "shield_base" k3: minutes without a shield before the next

    int villageOpenLevel1 = 0, villageOpenLevel2 = 0, villageOpenLevel3 = 0;  // "village_count" k1 to k3: castle levels
    int monsterMaxLevel = 30;                                                 // "monsterLvObj" "ordinaryMaxLv"
    int monsterMaxLevel2 = 8;                                                 // "monsterLvObj" "gblMaxLv"

    std::map<std::string, int> functionOpenLevels;  // "lv_restrict": feature to level, such as "collection"
};

/// What time and resources cost in gold.
struct PriceConfig {
    int64_t freeSpdT = 0;                            // seconds that a queue is finished for free
    std::map<std::string, float> speedUpPriceCurve;  // "cd_gold"
    std::map<std::string, float> resPriceCurve1;     // "resource_num1"
    std::map<std::string, float> resPriceCurve2;     // "resource_num2"
    std::map<std::string, float> resPriceCurve3;     // "resource_num3"
    std::map<std::string, float> resPriceCurve4;     // "resource_cost"

    // What one unit weighs on a march: "resources_weight", by kind of resource from wood
    int resourcesWeightK1 = 0, resourcesWeightK2 = 0, resourcesWeightK3 = 0, resourcesWeightK4 = 0;
    int resourcesWeightK5 = 0, resourcesWeightK6 = 0;
};

/// What alliances pay, and the limits of their rallies, wars and gifts.
struct AllianceConfig {
    // "alliance_cost"
    int allianceCostK1 = 0;  // new name
    int allianceCostK2 = 0;  // new tag
    int allianceCostK3 = 0;  // new flag
    int allianceCostK5 = 0;  // founding
    int allianceCostK6 = 0;  // castle level that founds for free
    int allianceCostK7 = 0;  // replacing the leader
    int allianceCostK8 = 0;  // castle level that may found

    int allianceScienceK3 = 0, allianceScienceK4 = 0, allianceScienceK6 = 0;  // "alliance_science": donations to research
    int worldAllianceWarK2 = 0;  // "world_alliancewar" k2: places in a rally or a garrison

    // "world_rally": the times to gather, k5 to k8 on another kingdom's server
    int worldRallyK1 = 0, worldRallyK2 = 0, worldRallyK3 = 0, worldRallyK4 = 0;
    int worldRallyK5 = 0, worldRallyK6 = 0, worldRallyK7 = 0, worldRallyK8 = 0;

    int inviteCost = 0;      // "invite_cost" k1: gold
    int allianceGiftK2 = 0;  // "alliance_gift" k2: the highest castle level that can be asked of applicants
    int allianceGiftK3 = 0;  // "alliance_gift" k3: the highest power

    std::array<std::string, 8> allianceLevelTexts;  // "alliance_level" k1 to k7 and k9
    int64_t delayShareTime = 0;                     // seconds between two places shared with the alliance, from the data table
};

/// Villages: their prosperity and what they may grow to.
struct VillageConfig {
    // "village_properDegree"
    int villageProperDegreeK2 = 0;   // seconds of fire that cost one point
    int villageProperDegreeK4 = 0;   // the highest prosperity
    int villageProperDegreeK5 = 0;   // the prosperity from which a village yields anything
    int villageProperDegreeK9 = 0;   // seconds between two inspections
    int villageProperDegreeK11 = 0;  // the highest village level
    int villageProperDegreeK12 = 0;  // the highest level of its buildings

    double villagePercent = 0;  // from the data table: how full a village has to be to be worth collecting
    std::string militiaTimes;   // "building_about" k1: when militia can be called, as "480-540|1200-1260" in minutes
};

/// What may be sent, kept and moved: mailboxes, accounts and the social gold mine.
struct AccountConfig {
    int mailMaxK1 = 0;  // "mail" k1: personal mails
    int mailMaxK2 = 0;  // k2: other mails
    int mailMaxK3 = 0;  // k3: saved mails

    // "account"
    int accountK1 = 0;      // accounts on one device
    int accountK2 = 0;      // 1: the game looks after new lords
    int accountK3 = 0;      // castle level from which a lord looks after himself
    double accountK4 = 0;   // hours for which a lord is new
    int accountK5 = 0;      // 1: a city takes only some resources to another kingdom
    int64_t accountK6 = 0;  // the most food, and the most wood, that it takes

    int facebookGiftK7 = 0;  // "facebook_gift" k7; 1: offers the daily sign-in

    bool isEvaluationOn = false;  // "mixedInfo" "scoreSwitch": asks for a rating
    int mixedInfoValue = 7;       // "mixedInfo" "popupTimes": how often events have greeted the player

    bool gameSetK1 = false;    // "game_set" k1: offers the players' group
    std::string gameSetText1;  // k3: the group
    bool gameSetK5 = false;    // k5: gift codes can be entered
};

/// What the server switches on and off.
struct FeatureSwitches {
    bool isTranslationOn = false;      // "translation": chat
    bool isMailTranslationOn = false;  // "mail_translation"
    int android_native_chat = 0;       // "function_on" k2; 1: the app's own screens show chat and mail

    // "function_on3"
    bool isShowTaiwanFlag = false;  // k4: to players from China
    int territoryTowerSwitch = 0;   // k7; 1: alliances have towers
    int marshallingMax = 0;         // k11; 2: formations can be kept
    bool anniversaryFlag = false;   // k12

    // "function_on4"
    bool inviteSwitch = false;      // k1
    int anniversaryValue = 0;       // k3
    std::string inviteUrl;          // k4
    int shakeK7 = 0;                // k7: the guide to shaking the world map
    int shakeK8 = 0;                // k8: shaking the world map finds monsters
    int territoryBannerSwitch = 0;  // k9; 1: alliances have banners

    // "function_on5"
    int allianceShakeSwitch = 0;       // k1: shaking finds an alliance
    int headUploadSwitch = 0;          // k2; 0: new portraits are reviewed first
    int asyncSceneResources = 0;       // k3: a scene's sheets are loaded after its packages
    int chinaFlagK12 = 0;              // k4; 1: China has a second flag
    std::string equipShareText = "0";  // k7: whether equipment can be shown to the alliance, and from which colour
    int roleInfoSwitch = 0;            // k10; 1: celebrities are marked

    std::string generalConfigText = "0";  // "dragonglass_control" k1 while its k2 is "1": the seventh place for equipment
    int shakeK5 = 0;                      // "shake" k5: seconds between two searches
    std::string shakeGuideText;           // "shake" k7: the guide's pictures

    std::map<std::string, int> testSwitches;  // "switches"
};

/// What the server sends as well, but no rule or screen of the game asks for.
struct UnusedSettings {
    int villageOpenLevel4 = 0;             // "village_count" k4
    std::vector<int> cdTimeCurve;          // "cd_time", ascending
    std::vector<int> cdCostCurve;          // "cd_cost", ascending
    std::array<float, 4> cdCostFactors{};  // "cd_cost" k1 to k4
    int resourcesWeightK7 = 0;             // "resources_weight" k7

    // "alliance_science"
    int allianceScienceK1 = 0, allianceScienceK2 = 0, allianceScienceK5 = 0, allianceScienceK7 = 0, allianceScienceK8 = 0;
    int allianceScienceK9 = 0, allianceScienceK10 = 0, allianceScienceK11 = 0, allianceScienceK12 = 0;
    int worldAllianceWarK1 = 0;  // "world_alliancewar" k1

    // "village_properDegree"
    int villageProperDegreeK1 = 0, villageProperDegreeK7 = 0, villageProperDegreeK8 = 0, villageProperDegreeK10 = 0;

    int accountK7 = 0;                                                           // "account" k7
    int goldmineFbK1 = 0, goldmineFbK2 = 0, goldmineFbK3 = 0, goldmineFbK4 = 0;  // "goldmine_fb" k1 to k4
    std::string gameSetK2, gameSetK4;                                            // "game_set" k2, k4
    std::array<int, 3> essence{};                                                // "essence" k1 to k3
    int quickEndBattle = 0;

    bool functionOnK5 = false, functionOnK11 = false;  // "function_on" k5, k11
    int functionOn3K5 = 0;                             // "function_on3" k5
    bool functionOn3K10 = false;                       // "function_on3" k10
    int functionOn4K11 = 0, functionOn4K12 = 0;        // "function_on4" k11, k12
    std::string hdVersion;                             // "function_on5" k11: the version that shows fine pictures
    int hdSwitch = 0;                                  // whether the app has it
};

/// All settings. GlobalData has them as its own members.
struct ServerSettings : LevelConfig,
                        PriceConfig,
                        AllianceConfig,
                        VillageConfig,
                        AccountConfig,
                        FeatureSwitches,
                        UnusedSettings {};
