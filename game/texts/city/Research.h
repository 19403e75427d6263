#pragma once

// Names of the texts in assets/texts/city/research.ini
namespace Text {

// What the city tells of research
inline constexpr const char* researchDone = "121984";
inline constexpr const char* researchReachedLevel = "121985";
inline constexpr const char* allianceResearchIsBusy = "115807";
inline constexpr const char* allianceRalliesAt = "115514";

}  // namespace Text
