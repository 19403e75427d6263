#pragma once

// Names of the texts in assets/texts/legacy/old_streets.ini
namespace Text {

// What the old city's people say, and its special buildings.
inline constexpr const char* gossipNewsOfEvents = "105829";
inline constexpr const char* gossipRichRewards = "105830";
inline constexpr const char* gossipLordsTakePart = "105831";
inline constexpr const char* gossipOurLordShines = "105832";
inline constexpr const char* gossipTooLateComers = "105833";
inline constexpr const char* gossipKingdomsAtWar = "138040";
inline constexpr const char* noLuckyWheelHere = "111126";
inline constexpr const char* comingSoon = "119000";
inline constexpr const char* merchantNeedsCastleLevel = "106054";
inline constexpr const char* merchantIsTravelling = "104940";
inline constexpr const char* questsBeforeSignIn = "106046";

// For the layouts
inline constexpr const char* oldGoldMine = "107000";

}  // namespace Text
