#pragma once

#include "engine/base/Values.h"

#include <string>
#include <unordered_map>
#include <vector>

class PracticeServer;

// Where the lords live.

int kingdomOf(const engine::Dictionary& player);
/// The kingdom where a player is at home, also while he fights in another.
int nativeKingdomOf(const engine::Dictionary& player);
/// The records of a player's villages, in the order of their "pos".
std::vector<engine::Ref<engine::Dictionary>> villagesOf(const engine::Dictionary& player);
/// The player's village on a place; null for none.
engine::Dictionary* ownVillageOn(PracticeServer& server, int index);
/// The `Resource` that a village yields.
int productOf(const engine::Dictionary& village);
/// The "pos" of a village's part of a type.
int posOfPart(const engine::Dictionary& village, int partType);
/// The figure of a village's fields, houses, barn, palisade or watch, as the castle furthers it.
double figureOfPart(PracticeServer& server, const engine::Dictionary& village, int partType);
/// When the shield over a lord's city and villages ends; 0 for none. A made-up lord has "shieldEnds" and "fireEnds" in
/// `changesOf`.
int64_t shieldEndOf(PracticeServer& server, const std::string& uid);
/// The status that shields a newcomer's city in his first days.
inline constexpr auto newcomersShield = "500003";
/// Ends the player's shield. False when he has none.
bool dropShield(PracticeServer& server);
/// What the player's city withstands while its wall is whole.
int64_t mostDefence(PracticeServer& server);

/// The cities, the players' villages and the alliances' buildings of a kingdom, by their main tile.
std::unordered_map<int, engine::Ref<engine::Dictionary>> settlementsOf(PracticeServer& server, int kingdom);

/// Adds to a thing of the map what all may know of its holder: name, alliance, office, shield and fire.
void nameHolder(PracticeServer& server, engine::Dictionary& tile);
