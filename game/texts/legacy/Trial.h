/*
 * Holds the keys for the trial's dialogs, buttons and messages. Its title, trialTitle, is in
 * OldBuildings.h, so code that shows both needs both headers.
 */
#pragma once

// Names of the texts in assets/texts/legacy/trial.ini
namespace Text {

inline constexpr const char* trialBegin = "137527";
inline constexpr const char* trialGoOn = "137528";
inline constexpr const char* askTrialEntry = "137529";
inline constexpr const char* trialFree = "137530";
inline constexpr const char* trialEnter = "137531";
inline constexpr const char* trialAttacksLeft = "137532";
inline constexpr const char* askMoreTrialAttacks = "137534";
inline constexpr const char* trialGiveUp = "137536";
inline constexpr const char* trialTrophiesOfMonsters = "137537";
inline constexpr const char* trialAttacksUsedUp = "137538";
inline constexpr const char* askFirstTrialAttacks = "137546";

// For the layouts
inline constexpr const char* trialExplained = "137526";
// 137533 fills the step between trialAttacksLeft, 137532, and askMoreTrialAttacks, 137534, in the
// group above.
inline constexpr const char* trialStrongAttack = "137533";
inline constexpr const char* trialMonster = "trial_monster";
// The words stand in another order in the key, trial_tap_chest.
inline constexpr const char* tapTrialChest = "trial_tap_chest";

}  // namespace Text
