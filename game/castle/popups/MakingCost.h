#pragma once

#include "game/common/prices/Needs.h"

class AdvancePayment;
struct _MAKE_LEVEL_INFO;

/// What it takes to make some of an item in a room of the castle, set against what the player has.
struct MakingCost {
    MakingCost(const _MAKE_LEVEL_INFO& recipe, int count);

    /// The gold that makes up for missing wood, and for nothing else: 1 at least while some is missing.
    int goldForWood() const;
    int goldAtOnce() const;
    /// Takes what the player has of it, for an order that is about to go out.
    AdvancePayment* pay() const;

    int seconds = 0;
    Need wood, food, iron, silver;
};

/// Whether the player's building is too low for it.
bool isLocked(const _MAKE_LEVEL_INFO& recipe);
