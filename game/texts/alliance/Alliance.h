/*
 * Collects the keys for alliance ranks and rights, territory buildings, history entries, languages
 * and messages about membership and shared work. The groups are marked by comments alone: the
 * names all land directly in the namespace Text, so prefixes such as rank, rightTo and history are
 * what tells them apart. No constant refers to another, so their order has no effect on the
 * program. The compiler catches a misspelt constant name, but not a misspelt key inside the
 * quotes.
 */
#pragma once

// Names of the texts in assets/texts/alliance/alliance.ini
namespace Text {

// Alliance levels
inline constexpr const char* allianceTitleReached = "S000092";

// Ranks and what they may do
inline constexpr const char* rankRecruit = "115100";
// The five ranks have consecutive keys, from 115100 for the recruit to 115104 for the leader. They
// are separate constants and not an array, so code that goes through the ranks needs a table of
// its own.
inline constexpr const char* rankMember = "115101";
inline constexpr const char* rankVeteran = "115102";
inline constexpr const char* rankOfficer = "115103";
inline constexpr const char* rankLeader = "115104";
// The rights mix three kinds of key: W000200 to W000210, numbers between 115900 and 115918, and
// X000133. A key therefore cannot be worked out from a right's place in this list.
inline constexpr const char* rightToNameRanks = "W000200";
inline constexpr const char* rightToChangeFlag = "W000201";
inline constexpr const char* rightToChangeTag = "115908";
inline constexpr const char* rightToChangeName = "115907";
inline constexpr const char* rightToDissolveAlliance = "115913";
inline constexpr const char* rightToTransferLead = "115916";
inline constexpr const char* rightToRemoveMembers = "115915";
inline constexpr const char* rightToChangeIntroduction = "115905";
inline constexpr const char* rightToOpenAlliance = "W000202";
inline constexpr const char* rightToInvitePlayers = "115912";
inline constexpr const char* rightToAnnounce = "W000203";
inline constexpr const char* rightToOpenSettings = "W000204";
inline constexpr const char* rightToStockShop = "W000205";
inline constexpr const char* rightToStartResearch = "W000206";
inline constexpr const char* rightToStartEvents = "W000207";
inline constexpr const char* rightToUseBoard = "W000208";
// Demotion stands before promotion here, yet has the higher key, 115918 against 115917. Keep each
// key with its name when sorting these lines.
inline constexpr const char* rightToDemote = "115918";
inline constexpr const char* rightToPromote = "115917";
inline constexpr const char* rightToLeaveAlliance = "115914";
inline constexpr const char* rightToSeeRights = "115904";
inline constexpr const char* rightToHelpAllies = "W000209";
inline constexpr const char* rightToTrade = "W000210";
inline constexpr const char* rightToSeeMembers = "115901";
inline constexpr const char* rightToMailMembers = "115900";
inline constexpr const char* rightToJoinRallies = "X000133";

// Buildings on the territory
inline constexpr const char* numberedFortress = "115312";
inline constexpr const char* allianceTerritoryName = "115357";
inline constexpr const char* allianceWarehouse = "115364";
// Farm, sawmill, iron mine and quarry run from 115376 to 115379. Territory.h has keys on both
// sides of this run, 115375 and 115382, so a new number has to be checked against that header too.
inline constexpr const char* allianceFarm = "115376";
inline constexpr const char* allianceSawmill = "115377";
inline constexpr const char* allianceIronMine = "115378";
inline constexpr const char* allianceQuarry = "115379";
inline constexpr const char* numberedTower = "115406";
inline constexpr const char* allianceBanner = "115534";

// What happened
inline constexpr const char* historyGathererDrivenOut = "115225";
inline constexpr const char* historyMemberAttacked = "115226";
inline constexpr const char* historyResearchFinished = "115227";
inline constexpr const char* historyMemberJoined = "115228";
inline constexpr const char* historyMemberLeft = "115229";
inline constexpr const char* historyPrizeWon = "133080";
inline constexpr const char* historyBuildingStarted = "X000155";
inline constexpr const char* historyBuildingRaised = "115402";
// Removed is 115401 and raised is 115402, the reverse of the order in which the two names stand
// here.
inline constexpr const char* historyBuildingRemoved = "115401";
inline constexpr const char* historyTerritoryAttacked = "S000119";
inline constexpr const char* historyTerritoryTaken = "S000120";
inline constexpr const char* historyTerritoryBurnt = "S000121";
inline constexpr const char* historyDrivenFromTerritory = "S000122";
inline constexpr const char* historyBattleLost = "S000123";
// The prefix of this key is in small letters, unlike the other lettered keys of this header. Keep
// it so, since a key with capitals is a different string.
inline constexpr const char* unnamedMonster = "rp500097";

// Languages
inline constexpr const char* allianceLanguageAny = "115600";
inline constexpr const char* allianceLanguageEnglish = "115601";

// Coming and going
inline constexpr const char* youJoinedAlliance = "115024";
inline constexpr const char* allianceWasDissolved = "115097";
inline constexpr const char* allianceHasRemovedYou = "115098";
// Leaving is 115186 and joining is 115188. The number between them is taken by memberRemoved in
// AllianceHome.h.
inline constexpr const char* iLeftAlliance = "115186";
inline constexpr const char* iJoinedAlliance = "115188";
inline constexpr const char* allianceIsFull = "115463";
inline constexpr const char* foundingNeedsHigherCastle = "115506";
inline constexpr const char* bannedFromAllianceBoard = "E100080";
inline constexpr const char* alreadyInAlliance = "E100081";

// Doing things together
inline constexpr const char* tradeNeedsTradingPost = "115075";
// Work, healing and building follow the same order as helpMeWithWork, helpMeWithHealing and
// helpMeWithBuilding in AllianceEconomy.h. Each key here is 12 above its request, as with 115080
// and 115092, so a new kind of help needs a text on both sides.
inline constexpr const char* allyHelpedWork = "115092";
inline constexpr const char* allyHelpedHealing = "115093";
inline constexpr const char* allyHelpedBuilding = "115094";
inline constexpr const char* helpRequestSent = "115095";
inline constexpr const char* rallyNeedsWarHall = "115127";
inline constexpr const char* moveInvitationSent = "115288";
inline constexpr const char* allianceHasNoTerritory = "115425";
inline constexpr const char* noPlaceOnTerritory = "115426";
inline constexpr const char* noPlaceNearLeader = "115427";
inline constexpr const char* allianceOrderSent = "115551";
inline constexpr const char* allianceShopStocked = "115829";

}  // namespace Text
