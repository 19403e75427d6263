/*
 * Gives readable C++ names to the keys under which the texts of tile tips are filed. Each constant
 * holds a key and not the wording, so it has to pass through a lookup such as `textFor` before a
 * player can read it. The strings must match the ini file letter for letter, and the compiler
 * can't notice a wrong one.
 */
#pragma once

// Names of the texts in assets/texts/world/tile_tips.ini
namespace Text {

inline constexpr const char* tileTipsRuins = "108765";
inline constexpr const char* askToDestroyMap = "111501";
inline constexpr const char* gatheringSpeed = "115491";
// Keys mix plain digits, letter prefixes and whole words, so they have to stay strings.
inline constexpr const char* treasureMap = "rp800006";
inline constexpr const char* gatheringExplained = "S000050";
inline constexpr const char* tileTipsResourceSite = "S000051";
inline constexpr const char* tileTipsArmies = "S000052";
inline constexpr const char* tileTipsRemaining = "S000053";
inline constexpr const char* tileTipsGatherers = "S000054";
inline constexpr const char* tileTipsGathered = "S000055";
inline constexpr const char* wavesToCome = "S000299";
inline constexpr const char* treasureMapExplained = "S000303";
inline constexpr const char* ruinsDescription = "S000346";
inline constexpr const char* ruinsPossibleFinds = "S000347";
inline constexpr const char* ruinsRuleSendArmy = "Z000034";
inline constexpr const char* ruinsRuleLongerStay = "Z000035";
inline constexpr const char* ruinsRuleCallHome = "Z000036";
inline constexpr const char* ruinsRuleDailyLimit = "Z000037";
inline constexpr const char* tileTipsGathering = "tile_tips_gathering";

// For the layouts
inline constexpr const char* destroyTreasureMap = "111507";
inline constexpr const char* tileTipsTreasures = "tile_tips_treasures";

}  // namespace Text
