#pragma once

// Names of the texts in assets/texts/legacy/old_city.ini
namespace Text {

// The old city: its help character asks the two together.
inline constexpr const char* needHelpFirstPart = "101230";
inline constexpr const char* needHelpSecondPart = "101231";

}  // namespace Text
