/*
 * Holds the keys for the benefits of VIP. Together the two groups use 103033 to 103044 without a
 * gap.
 */
#pragma once

// Names of the texts in assets/texts/items/vip.ini
namespace Text {

// What it brings
inline constexpr const char* minutesAfterNumber = "103033";
inline constexpr const char* vipSoldiersInTraining = "103041";
// After 103034 the list jumps to 103040, and 103035 comes last in this group, so the order of
// declaration says nothing about the key.
inline constexpr const char* vipFreeSpeedUp = "103034";
inline constexpr const char* vipDamageDealt = "103040";
inline constexpr const char* vipTroopAttack = "103037";
inline constexpr const char* vipTroopDefence = "103038";
inline constexpr const char* vipTroopHealth = "103039";
inline constexpr const char* vipMarchSpeed = "103036";
inline constexpr const char* vipMonsterMarchSpeed = "103042";
inline constexpr const char* vipStaminaRecovery = "103043";
inline constexpr const char* vipWoodOutput = "103035";

// For the layouts
inline constexpr const char* logInDailyForVipPoints = "103044";

}  // namespace Text
