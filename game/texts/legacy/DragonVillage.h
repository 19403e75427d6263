#pragma once

// Names of the texts in assets/texts/legacy/dragon_village.ini
namespace Text {

inline constexpr const char* dragonNestTooLow = "dragon_nest_too_low";
inline constexpr const char* askTearDownBuilding = "102182";
inline constexpr const char* askToCancelUpgrade = "135005";
inline constexpr const char* askToCancelConstruction = "135007";

// For the layouts
inline constexpr const char* noDragonEggs = "dragon_no_eggs";

}  // namespace Text
