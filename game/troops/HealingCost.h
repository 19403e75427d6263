#pragma once

#include "game/common/prices/Needs.h"
#include "game/troops/ArmyController.h"

#include <array>

class AdvancePayment;

/// What it takes to heal some of the wounded, set against what the player has. In a fight between kingdoms it only takes time.
struct HealingCost {
    explicit HealingCost(const SoldierCounts& chosen);

    bool isShort() const;
    /// The price of the resources that are missing.
    int goldForMissing() const;
    /// The price of the missing resources and of the time.
    int goldAtOnce() const;
    /// Takes the resources that the player has of it, for an order that is about to go out.
    AdvancePayment* pay() const;

    int64_t soldiers = 0;
    int seconds = 0;
    std::array<Need, 4> needs;  // by resource, from wood to food
};
