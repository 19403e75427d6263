#pragma once

#include "engine/base/Values.h"

class ToolInfo;

/// What a resource item brings, beside the goods of `Resource`: its "type2".
namespace ResourceItem {
enum : int { Gold = 10, VipPoints = 11, Stamina = 13, MoreFood = 14, Chips = 15, Diamonds = 16 };
}

/// Takes the statuses and bonuses that an "itemEffectObj" starts, and ends the status that they replace.
void takeStatuses(const ToolInfo& item, const engine::Dictionary* effect);
/// Takes the stamina and the militia that it names.
void takeForces(const engine::Dictionary* effect);

/// Whether more stamina would be wasted.
bool isRested();
/// How many of an item the player can use at once. Of stamina that is no more than there is room for.
int usableCount(const ToolInfo& item);
