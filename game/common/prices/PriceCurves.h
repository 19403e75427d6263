#pragma once

#include <map>
#include <string>

// The formulas of prices in gold, apart from whose numbers they are given.

using PriceCurve = std::map<std::string, float>;  // by "k1", "k2" …

struct ResourcePrices {
    PriceCurve bands;    // "resource_cost": the amounts at which the next formula begins
    PriceCurve inBands;  // "resource_num1"
    PriceCurve beyond;   // "resource_num2"
    PriceCurve weights;  // "resource_num3"
};

/// The gold for skipping a time; 0 only for none.
int goldForSeconds(const PriceCurve& curve, int seconds);
/// The gold for skipping a time in which the wounded are healed.
int goldForHealingSeconds(int seconds);
/// The gold for so much of a resource, from wood to silver.
int goldForResource(const ResourcePrices& prices, int type, int amount);
