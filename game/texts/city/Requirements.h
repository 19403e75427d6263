/*
 * Names the keys of texts on what a building or research still needs, as constants that take no
 * work at start-up.
 */
#pragma once

// Names of the texts in assets/texts/city/requirements.ini
namespace Text {

// What something needs
inline constexpr const char* levelNumber = "102272";
inline constexpr const char* myVillage = "wodecz";
inline constexpr const char* researchAtLevel = "121989";
inline constexpr const char* improvingBuilding = "102273";
inline constexpr const char* constructingBuilding = "102274";
inline constexpr const char* getMoreItems = "102153";
inline constexpr const char* goToBuilding = "103658";
inline constexpr const char* silverSourcesExplained = "Z000025";
// Separate from allWorkersAreBusy in Buildings.h, which has 102152.
inline constexpr const char* allBuildersAreBusy = "102120";
inline constexpr const char* askToFinishResearch = "121986";

}  // namespace Text
