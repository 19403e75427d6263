#pragma once

#include "game/common/prices/Needs.h"
#include "game/troops/soldiers/SoldierTypes.h"

class AdvancePayment;

// What it takes to train and to promote soldiers, set against what the player has.

struct TrainingCost {
    TrainingCost(const ArmyInfo& type, int count);

    bool isShort() const;
    /// The price of all that is missing.
    int gold() const;
    /// Takes what the player has of it, for an order that is about to go out.
    AdvancePayment* pay() const;

    Need wood, food, iron, militia;
    std::vector<Need> gear;  // two kinds at most
};

/// The difference in wood, and the new gear less what the old is worth.
struct PromotionCost {
    PromotionCost(const ArmyInfo& source, const ArmyInfo& target, int64_t count);

    int goldForGear() const;
    int gold() const;
    AdvancePayment* pay() const;

    Need wood, gear;
};

/// The type of a rank in another's line; null when there is none.
const ArmyInfo* findRankInLine(const ArmyInfo& source, int rank);
/// The highest rank of a type's line that the barracks allow.
int highestRankInLine(const ArmyInfo& source);
/// How many of the soldiers at home the player can promote without gold.
int64_t affordablePromotions(const ArmyInfo& source, const ArmyInfo& target);

/// Remembers on the device the size of the last order of forts for which gold was paid.
void writeLastGoldBuyCount(const ArmyInfo& type, int count);

// Nothing in the game calls these.
/// How many forts the player's resources pay for.
int getFortResourceTrainMax(const ArmyInfo& type);
/// How many forts the workshops build in some hours.
int getFortCountByHour(const ArmyInfo& type, int hours);
inline int getFortRecommandCount(const ArmyInfo& type) { return getFortCountByHour(type, 4); }
/// The size of the last order of forts for which gold was paid, or `otherwise`.
int getLastGoldBuyCount(const ArmyInfo& type, int otherwise);
