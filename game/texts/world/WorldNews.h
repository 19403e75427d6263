/*
 * Collects the keys for news from the world map: marches that arrive, places announced to an
 * alliance, sieges, and the changing fortunes of throne and palaces. Many events come in two
 * wordings, one for an alliance and one for a single lord, and the constants sit in pairs for that
 * reason. The caller picks the half that fits and fills in whatever the text needs.
 */
#pragma once

// Names of the texts in assets/texts/world/world_news.ini
namespace Text {

// Marches that arrive
inline constexpr const char* scoutsArrived = "136005";
inline constexpr const char* scoutsReachedTarget = "136006";
inline constexpr const char* troopsJoined = "136009";
inline constexpr const char* troopsJoinedAllies = "136010";
inline constexpr const char* caravanArrived = "136014";
inline constexpr const char* caravanDeliveredLoad = "136015";
inline constexpr const char* rivalMarchesThereToo = "137475";
// The key comes from a different range than the marches above it; the grouping here goes by
// subject and not by number.
inline constexpr const char* targetAlreadyTaken = "108896";

// Places told to the alliance
inline constexpr const char* fortressBeingBuiltAt = "X000175";
inline constexpr const char* bannerBeingRaisedAt = "X000176";
inline constexpr const char* monsterSummonedAt = "X000183";
inline constexpr const char* allianceBossWaitsAt = "X000264";
inline constexpr const char* tapToGoThere = "101207";

// Moving, and villages
inline constexpr const char* otherKingdomUnreachable = "server_change_failed";
inline constexpr const char* villageInspected = "X000051";
inline constexpr const char* villageFireIsOut = "X000052";

// Sieges and banners
inline constexpr const char* monstersBesiege = "133044";
inline constexpr const char* siegeWaveIsComing = "133047";
inline constexpr const char* fightIsOver = "133048";
inline constexpr const char* bannerTornDownBy = "115546";

// The throne
inline constexpr const char* allianceTookThrone = "110005";
// From here the alliance's text comes just before the lord's, as in 110005 and 110006, 110007 and
// 110008, 110096 and 110097.
inline constexpr const char* lordTookThrone = "110006";
inline constexpr const char* allianceWinsThroneIn = "110007";
inline constexpr const char* lordWinsThroneIn = "110008";
inline constexpr const char* allianceWonThroneWar = "110096";
inline constexpr const char* lordWonThroneWar = "110097";
inline constexpr const char* newKingOfAlliance = "110009";
inline constexpr const char* newKing = "110010";
inline constexpr const char* newForeignKing = "110012";
// Keys 110011 and 110012 stand in reverse order, because the two texts on naming a kingdom are
// kept together. Don't read the sequence as a numbering.
inline constexpr const char* kingNamedOurKingdom = "110011";
inline constexpr const char* kingRenamedOtherKingdom = "110013";
inline constexpr const char* kingChoseBanner = "110102";
inline constexpr const char* kingRebuiltThrone = "110103";
inline constexpr const char* kingFavoursResource = "110114";
inline constexpr const char* lordReceivedOffice = "110079";
inline constexpr const char* lordWasBranded = "110080";

// The palaces
inline constexpr const char* allianceTookPalace = "S000200";
inline constexpr const char* lordTookPalace = "S000201";
inline constexpr const char* allianceWinsPalaceIn = "S000202";
inline constexpr const char* lordWinsPalaceIn = "S000203";
// The texts for a palace that was won have lower keys, S000198 and S000199, than those for one
// that was taken, S000200 and S000201. Check the string and not the position when matching them to
// the ini file.
inline constexpr const char* allianceWonPalace = "S000198";
inline constexpr const char* lordWonPalace = "S000199";
inline constexpr const char* newForeignGuardian = "S000204";
inline constexpr const char* newGuardianOfAlliance = "S000205";
inline constexpr const char* newGuardian = "S000206";
inline constexpr const char* palaceGuardian = "S000194";

}  // namespace Text
