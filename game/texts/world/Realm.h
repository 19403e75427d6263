#pragma once

// Names of the texts in assets/texts/world/realm.ini
namespace Text {

// What the practice server says about the world map
inline constexpr const char* notEnoughAlliancePoints = "world_no_alliance_points";
inline constexpr const char* onlySmallCastlesMove = "108751";

}  // namespace Text
