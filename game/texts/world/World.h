#pragma once

// Names of the texts in assets/texts/world/world.ini
namespace Text {

// Kinds of tiles
inline constexpr const char* openLand = "X000274";
inline constexpr const char* tileRuins = "X000083";
inline constexpr const char* kingdomThrone = "110070";
inline constexpr const char* tileVillage = "108639";
inline constexpr const char* tileFishingGround = "108619";
inline constexpr const char* placeBookmarked = "108871";

// The war for the throne
inline constexpr const char* throneWarInMinutes = "110003";
inline constexpr const char* throneWarInSeconds = "110004";
inline constexpr const char* throneWarHasBegun = "110095";

}  // namespace Text
