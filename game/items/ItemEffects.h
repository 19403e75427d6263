#pragma once

#include "engine/base/Values.h"

#include <string>

class ToolInfo;

/// Takes all that an "itemEffectObj" tells: what the use of an item has changed.
void takeEffect(const ToolInfo& item, const engine::Dictionary* effect);
/// Takes the statuses and bonuses that an "itemEffectObj" starts, and ends the status that they replace.
void takeStatuses(const ToolInfo& item, const engine::Dictionary* effect);
/// Takes the stamina and the militia that an "itemEffectObj" names.
void takeForces(const engine::Dictionary* effect);

/// Whether the player can't use an item now, or couldn't if he had one. He is told why.
bool tellIfUnusable(const ToolInfo& item);
/// Whether the lord has all the stamina that he can have.
bool isRested();
/// How much of some new stamina the lord has no room for.
int64_t staminaLostOf(int64_t amount);
/// The question whether the player wants stamina though so much of it is lost.
std::string warningOfLostStamina(int64_t lost);
/// How many of an item the player can use at once. Of stamina that is no more than there is room for.
int usableCount(const ToolInfo& item);
