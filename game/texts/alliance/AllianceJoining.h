/*
 * Names the keys for a player's way into an alliance, from the reasons to join through
 * applications, founding and search, together with those for reinforcing an ally. The search texts
 * for lords and for alliances are parallel sets, each with a name for too short, none found and
 * more found. A new outcome of a search therefore needs a text in both sets. The header includes
 * nothing, because const char* is built into the language.
 */
#pragma once

// Names of the texts in assets/texts/alliance/alliance_joining.ini
namespace Text {

// Why to join
inline constexpr const char* joinForFasterBuilding = "102386";
// The eight reasons run without a gap from 102386 to 102393. They are still separate constants, so
// code that picks one by index needs an array of its own.
inline constexpr const char* joinForReinforcements = "102387";
inline constexpr const char* joinForResearch = "102388";
inline constexpr const char* joinForRallies = "102389";
inline constexpr const char* joinForRareGoods = "102390";
inline constexpr const char* joinForResources = "102391";
inline constexpr const char* joinForTerritory = "102392";
inline constexpr const char* joinForFriends = "102393";

// The list and the card
inline constexpr const char* findAllianceToJoin = "115008";
inline constexpr const char* otherAlliances = "138062";
inline constexpr const char* applyToAlliance = "115019";
inline constexpr const char* applicantCastleLevel = "115509";
inline constexpr const char* applicantPower = "115510";
inline constexpr const char* tooWeakForAlliance = "115511";
inline constexpr const char* applicantRequirements = "115518";

// Applications
inline constexpr const char* allianceApplication = "115022";
inline constexpr const char* applicationSent = "115023";
inline constexpr const char* applicationMessageSent = "115513";
inline constexpr const char* applicantList = "115043";

// Founding
inline constexpr const char* allianceNameRule = "115010";
inline constexpr const char* youFoundedAlliance = "115012";
inline constexpr const char* iFoundedAlliance = "115217";
inline constexpr const char* foundingFreeFromLevel = "115241";
// Easily confused with foundingNeedsHigherCastle in Alliance.h, whose key, 115506, differs in the
// last digit. The names foundingFreeFromLevel and foundingCastleLevel also stand for texts of
// their own.
inline constexpr const char* foundingNeedsCastleLevel = "115507";
inline constexpr const char* foundingCastleLevel = "115515";
inline constexpr const char* allianceNameTooShort = "X000111";

// Search
inline constexpr const char* searchLordsAndAlliances = "113907";
inline constexpr const char* lordSearchTooShort = "113909";
inline constexpr const char* lordSearchFoundNone = "113910";
inline constexpr const char* lordSearchFoundMore = "113911";
inline constexpr const char* searchIsComplete = "113912";
// The three keys for alliances are each 88 above those for lords: 113909 becomes 113997, 113910
// becomes 113998 and 113911 becomes 113999.
inline constexpr const char* allianceSearchTooShort = "113997";
inline constexpr const char* allianceSearchFoundNone = "113998";
inline constexpr const char* allianceSearchFoundMore = "113999";
inline constexpr const char* foundLordWithoutAlliance = "search_no_alliance";

// Reinforcing an ally
inline constexpr const char* alliesSoldiersInCity = "115152";
// This name speaks of a city that takes no reinforcements. The neighbouring key, 115173, is
// noReinforcementsInCity in AllianceWar.h, which speaks of a city that has none.
inline constexpr const char* cityTakesNoReinforcements = "115174";

// For the layouts
inline constexpr const char* joinAllianceTitle = "115001";
inline constexpr const char* allianceBenefits = "115168";
inline constexpr const char* firstAllianceGift = "115170";
inline constexpr const char* shakeForOtherAlliance = "alliance_shake_again";
inline constexpr const char* searchAlliances = "115013";
inline constexpr const char* allianceCancel = "115021";
inline constexpr const char* writeToLeader = "115026";
inline constexpr const char* allianceIntroduction = "115054";
inline constexpr const char* appliedToAlliance = "115056";
inline constexpr const char* applicationMessageHint = "115501";
inline constexpr const char* applicationWithoutMessage = "115505";
inline constexpr const char* nobodyHasApplied = "115172";
inline constexpr const char* foundAlliance = "115007";
inline constexpr const char* searchTabLords = "search_players";
inline constexpr const char* searchTabAlliances = "search_alliances";
// Differs from the key of searchTabAlliances by the last letter alone. Adding an s here gives
// another existing key, and the compiler would not notice.
inline constexpr const char* foundLordsAlliance = "search_alliance";
inline constexpr const char* reinforcementExplained = "115153";
inline constexpr const char* sendReinforcementTroops = "115154";

}  // namespace Text
