/*
 * Holds the keys for the messages that follow when an item is used or bought, or when a condition
 * stands in the way. The constants are independent of each other, and the caller picks the one
 * that fits its case.
 */
#pragma once

// Names of the texts in assets/texts/items/items.ini
namespace Text {

// What crystals bring
inline constexpr const char* crystalHiddenPower = "111655";

// Using and buying items
inline constexpr const char* itemUsedTitle = "104908";
inline constexpr const char* itemUsed = "104909";
// The numbers around this one are spread over headers: 104910 and 104911 are in Cards.h and 104919
// is in ItemUse.h.
inline constexpr const char* itemReceived = "104913";
inline constexpr const char* itemBought = "104918";
inline constexpr const char* resourceItemWood = "104116";
inline constexpr const char* resourceItemVipPoints = "104121";
inline constexpr const char* resourceItemStamina = "X000352";
inline constexpr const char* resourceItemFood = "X000353";
// Keep the S: X000277 is throneWarKills in Kingdom.h.
inline constexpr const char* itemNeedsLevel = "S000277";
inline constexpr const char* itemNeedsCastleLevel = "104917";
inline constexpr const char* shieldNeedsArmiesHome = "101439";
inline constexpr const char* staminaIsFull = "103746";
inline constexpr const char* askToLoseStamina = "stamina_lost";
inline constexpr const char* askToEndEffect = "101463";
inline constexpr const char* itemNeedsNewVersion = "104956";
inline constexpr const char* itemRepairedWall = "104965";
inline constexpr const char* lordHasNewName = "105227";
inline constexpr const char* workshopMadeItem = "102381";

// For the layouts
inline constexpr const char* allianceTeleport = "item_200008";

}  // namespace Text
