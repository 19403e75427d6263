#pragma once

// Names of the texts in assets/texts/world/world_tiles.ini
namespace Text {

// Signatures over cities
inline constexpr const char* defaultCitySignature = "X000191";

// The states of an alliance's buildings
inline constexpr const char* stateUnfinished = "115306";
inline constexpr const char* stateGarrisoned = "115307";
inline constexpr const char* stateNotGarrisoned = "115308";
inline constexpr const char* stateDamaged = "115309";
inline constexpr const char* stateUnderAttack = "115311";
inline constexpr const char* stateReadyToGather = "115381";
inline constexpr const char* stateOnGuard = "115409";
inline constexpr const char* stateOpen = "115448";

// The wars for the throne and the palaces
inline constexpr const char* mapWarEndsIn = "110085";
inline constexpr const char* mapWarBeginsIn = "110086";
inline constexpr const char* throneOpeningSoon = "110087";
inline constexpr const char* throneIsVacant = "110140";
inline constexpr const char* palaceOpeningSoon = "S000196";
inline constexpr const char* palaceUnoccupied = "S000197";
inline constexpr const char* mapTimeToAppoint = "S000222";
inline constexpr const char* searchFoundNothing = "X000084";
inline constexpr const char* myFishermen = "X000346";

}  // namespace Text
