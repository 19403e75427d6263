/*
 * Gathers the keys for dealing with places on the world map: moving a city, visiting kingdoms,
 * entering coordinates, keeping bookmarks, searching and reading what a village yields. The long
 * last group serves the layouts, so a constant there can be in use although no C++ source mentions
 * it. As in the other headers of `Text`, the value is only a key, and renaming a constant leaves
 * the shown text as it is while changing its string selects another text.
 */
#pragma once

// Names of the texts in assets/texts/world/world_places.ini
namespace Text {

// Moving and placing
inline constexpr const char* askToTeleportHere = "108761";
inline constexpr const char* askToPlaceItem = "111524";
// This and the other placing texts come from several number ranges, so there is no common base
// from which to compute them.
inline constexpr const char* placeNearLeaderFixed = "115443";
inline constexpr const char* allianceMonsterPlacingRule = "X000187";
inline constexpr const char* askToPlaceFortress = "X000365";
inline constexpr const char* bannerPlacingRule = "S000128";
inline constexpr const char* takeCare = "105261";
inline constexpr const char* askToAbandonResources = "104959";

// A lost city
inline constexpr const char* cityWasDrivenOff = "108679";
inline constexpr const char* kingdomWarCityFell = "138112";
inline constexpr const char* cityNotSettled = "city_not_settled";
// Belongs with the lost city by subject, though its key is nearer to those of other map messages.
inline constexpr const char* cityNowStandsAt = "108877";

// The minimap and the kingdoms
inline constexpr const char* kingdomCaption = "108755";
inline constexpr const char* unknownKingdom = "108758";
inline constexpr const char* kingOfKingdom = "110025";
inline constexpr const char* kingdomHasNoKing = "108714";
inline constexpr const char* askToVisitKingdom = "108899";
inline constexpr const char* alliesTitle = "110099";
inline constexpr const char* minimapLeader = "103756";
inline constexpr const char* minimapLowLevels = "X000116";
// Levels 5 and 6 have a key each, X000117 and X000118, while the levels below share
// `minimapLowLevels`. Another level on the minimap would need a constant of its own.
inline constexpr const char* minimapLevel5 = "X000117";
inline constexpr const char* minimapLevel6 = "X000118";

// Coordinates
inline constexpr const char* kingdomWarBattlefield = "138038";
inline constexpr const char* noSuchKingdom = "108757";
// A key in words does the same job as a numeric one; lookups treat both as plain strings.
inline constexpr const char* coordinatesOutsideMap = "goto_outside_map";

// Bookmarks
inline constexpr const char* bookmarkList = "bookmarks_title";
inline constexpr const char* deleteEntry = "108523";
// The name is very general, so write it as `Text::share`; a `using namespace Text` could make it
// clash with other names.
inline constexpr const char* share = "107098";
inline constexpr const char* askToDeleteBookmark = "108526";
inline constexpr const char* bookmarkCoordinates = "108763";
inline constexpr const char* lookAtPlace = "S000170";
inline constexpr const char* placeSharedWithAlliance = "S000171";
inline constexpr const char* sharePlaceAgainIn = "S000172";
inline constexpr const char* sharingPlacesNeedsAlliance = "S000177";

// Searching
inline constexpr const char* searchMonster = "X000082";
inline constexpr const char* searchFishingGround = "X000355";

// Welfare towns
inline constexpr const char* welfareGoodsLeft = "X000292";

// What a village yields
inline constexpr const char* levelColumn = "108634";
// Villages.h has `villageOwnerTitle` with key 108549 as well. The two are separate texts, and a
// change to one doesn't reach the other.
inline constexpr const char* villageOwner = "Z000010";
inline constexpr const char* villageHoldsAtMost = "Z000009";
inline constexpr const char* placeCapacity = "108870";
// The keys run downwards here: capacity is 108870, yield per hour 108869 and gathered amount
// 108868. Pasting them in rising order would swap the captions.
inline constexpr const char* placeYieldPerHour = "108869";
inline constexpr const char* gatheredAmount = "108868";
inline constexpr const char* conqueredVillageExplained = "108629";
inline constexpr const char* goldGatheringExplained = "108631";
inline constexpr const char* goldHasNoBoost = "135011";
inline constexpr const char* gatheringBoostEndsIn = "102361";
inline constexpr const char* marchesGatherFaster = "101448";

// What villages are
inline constexpr const char* villagesHowItWorks = "Z000019";

// For the layouts
inline constexpr const char* placeIsRefused = "place_refused";
inline constexpr const char* askToChangeKingdom = "108750";
inline constexpr const char* cityLostTitle = "city_lost_title";
inline constexpr const char* settleLostCity = "108680";
inline constexpr const char* allKingdomsTitle = "108746";
inline constexpr const char* newKingdomMark = "108753";
inline constexpr const char* youAreEntering = "108756";
inline constexpr const char* coordinatesTitle = "qsd0044";
inline constexpr const char* askWhereToLook = "108528";
// X and Y have neighbouring keys, 108529 and 108530, and both differ from the heading's, which has
// a prefix of its own.
inline constexpr const char* coordinateX = "108529";
inline constexpr const char* coordinateY = "108530";
inline constexpr const char* goToCoordinates = "119069";
inline constexpr const char* bookmarkTitle = "108501";
inline constexpr const char* chooseBookmarkKind = "108504";
inline constexpr const char* bookmarkFavourite = "108505";
inline constexpr const char* bookmarkFriend = "108506";
// The three kinds of bookmark have the keys 108505, 108506 and 108520. The gap before the last
// means that a kind can't be turned into a key by adding it to the first; it takes an explicit
// choice.
inline constexpr const char* bookmarkEnemy = "108520";
inline constexpr const char* bookmarksAll = "108522";
inline constexpr const char* editBookmark = "108524";
inline constexpr const char* noBookmarksYet = "102378";
inline constexpr const char* searchWorldTitle = "S000349";
inline constexpr const char* findOnWorldMap = "S000350";
inline constexpr const char* searchedLevel = "search_level";
inline constexpr const char* merchantsTownExplained = "X000290";
inline constexpr const char* villageIsProtected = "village_protected";
inline constexpr const char* readyToBeFetched = "village_to_fetch";
inline constexpr const char* yieldBonusesExplained = "135010";
inline constexpr const char* speedUpGathering = "102359";
inline constexpr const char* hamletTitle = "Z000018";
inline constexpr const char* hamletDefenders = "Z000020";
// The hamlet's explanations start at Z000014, below its title Z000018, so the keys don't follow
// the order of the constants.
inline constexpr const char* hamletExplained = "Z000014";
inline constexpr const char* defeatHamletDefenders = "Z000015";
inline constexpr const char* hamletLevelExplained = "Z000016";
inline constexpr const char* guardVillagesAdvice = "Z000017";
inline constexpr const char* worldIntroductionTitle = "world_introduction_title";

}  // namespace Text
