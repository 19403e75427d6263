/*
 * Holds the keys for short messages on the world map, such as why a move is prevented or that
 * troops are already on their way.
 */
#pragma once

// Names of the texts in assets/texts/world/world_map.ini
namespace Text {

// The world map
inline constexpr const char* kilometres = "108653";
inline constexpr const char* alreadyMarchingToRuins = "108668";
inline constexpr const char* troopsOutPreventMove = "108744";
inline constexpr const char* enemiesNearPreventMove = "108745";
inline constexpr const char* markPlace = "115414";
inline constexpr const char* removePlaceMark = "115415";
inline constexpr const char* placeLiesAtHome = "place_lies_at_home";
inline constexpr const char* placeLiesInKingdomWar = "place_lies_in_kingdom_war";
inline constexpr const char* lordFromOtherKingdom = "138088";
// The same notice for ruins is `alreadyMarchingToRuins`, whose key 108668 belongs to another
// number range.
inline constexpr const char* alreadyMarchingToFish = "X000320";

}  // namespace Text
