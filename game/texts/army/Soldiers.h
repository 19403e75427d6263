#pragma once

// Names of the texts in assets/texts/army/soldiers.ini
namespace Text {

// What the city tells when soldiers and traps are done
inline constexpr const char* trainingDone = "103673";
inline constexpr const char* trainedSoldiersReady = "103674";
inline constexpr const char* trapsAreSet = "103675";
inline constexpr const char* trapsReadyOnWall = "103676";
inline constexpr const char* healingDone = "103677";
inline constexpr const char* promotionDone = "X000087";
inline constexpr const char* promotedTo = "X000088";

// Saving who stands on the wall
inline constexpr const char* defenceNotSaved = "102271";
inline constexpr const char* nobodyDefendsWall = "102101";
inline constexpr const char* soldiersPrepareForBattle = "102199";

}  // namespace Text
