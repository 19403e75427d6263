#pragma once

/// Numbers that name what a bonus changes.
namespace Effect {
enum : int {
    MarchSizePercent = 8,
    DailyStorage = 13,  // in the alliance's warehouse
    WoodOutput = 50,
    StoneOutput = 51,
    IronOutput = 52,
    FoodOutput = 53,
    EmbassyOutput = 54,
    Marches = 55,
    MarchSize = 56,
    WoundedCapacityPercent = 57,
    ReinforcingSpeed = 58,
    HuntingSpeed = 59,
    MarchingSpeed = 60,
    GatheringOnTerritory = 65,
    TrainingSpeed = 66,
    FortSpeed = 67,
    BuildingSpeed = 68,
    ResearchSpeed = 69,
    WoundedCapacity = 73,
    CaravanSpeed = 74,
    JoiningSpeed = 75,  // of those who join a rally
    Load = 78,
    FortCapacity = 88,
    StaminaGrowth = 106,
    MilitiaGrowth = 107,
    HealingDiscount = 108,
    FirstArmTrainingSpeed = 113,  // up to 116
    HealingSpeed = 121,
    CityDefence = 125,
    StoreCapacity = 132,
    TaxRelief = 139,  // on gifts to allies
    CaravanLoad = 140,
    EmbassyRoom = 141,
    RallyHelpers = 143,
    AllianceMembers = 500,
    VillageCapacity = 1166,
};
}

// Bonuses by the number of what they change: a percentage, or an amount that is added.
namespace CCCommonUtils {

/// What a lord's bonuses add up to: of research, VIP, office, territory, equipment, alliance, states in force and, when asked,
/// generals and talents. What his level brings is not among them.
float getEffectValueByNum(int effect, bool withGenerals = true);

// The single shares of `getEffectValueByNum`
float getVipEffectValueByNum(int effect);
float getOfficerValueByNum(int effect);
float getTerritoryEffectValueByNum(int effect);

/// What the alliance's ground does to its members' harm, such as to a burning wall. `getEffectValueByNum` does not count it.
float getTerritoryNegativeEffectValueByNum(int effect);

/// Whether an item speeds a kind of queue up at present, and for how many more seconds.
bool hasSpeedEffect(int queueType);
double getSpeedEffectTime(int queueType);

// Nothing in the game calls these.
/// What the lord's level grants. It does not count in the sum.
float getLevelEffectValueByNum(int effect);

}  // namespace CCCommonUtils
