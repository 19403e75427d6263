/*
 * Holds the keys for the dragon battle, from signing up through the leagues and teams to the score
 * and the history. The first group and the one for the layouts draw on the same range of numbers,
 * so a number skipped in one may be taken in the other: 140002 is missing between the first two
 * constants and turns up as dragonBattleExplained.
 */
#pragma once

// Names of the texts in assets/texts/legacy/dragon_battle.ini
namespace Text {

inline constexpr const char* dragonBattle = "140001";
inline constexpr const char* dragonBattleBegan = "140003";
inline constexpr const char* dragonSignUpEnded = "140004";
inline constexpr const char* dragonBattleDate = "140016";
inline constexpr const char* dragonBattleAlliancesCount = "140017";
inline constexpr const char* askForDragonBattle = "140019";
inline constexpr const char* dragonBattleBeginsIn = "140022";
inline constexpr const char* dragonBattleRank = "140023";
// The six leagues take 140024 to 140029 in the order they are declared. The next number, 140030,
// is dragonBattlePower, so a league's key computed from an index must stay within 0 to 5.
inline constexpr const char* dragonLeagueBronze = "140024";
inline constexpr const char* dragonLeagueSilver = "140025";
inline constexpr const char* dragonLeagueGold = "140026";
inline constexpr const char* dragonLeaguePlatinum = "140027";
inline constexpr const char* dragonLeagueDiamond = "140028";
inline constexpr const char* dragonLeagueLords = "140029";
inline constexpr const char* dragonBattlePower = "140030";
inline constexpr const char* dragonBattleKingdom = "140031";
inline constexpr const char* dragonBattleMembers = "140032";
inline constexpr const char* dragonBattleWins = "140033";
inline constexpr const char* dragonBattleHistory = "140034";
inline constexpr const char* dragonTeamManagement = "140044";
inline constexpr const char* dragonTeamSize = "140045";
inline constexpr const char* dragonTeamMinimum = "140046";
// 140046 is followed by 140049 because 140047 and 140048, the team's rank and state, are declared
// with the texts for the layouts.
inline constexpr const char* dragonTeamPutIn = "140049";
inline constexpr const char* dragonTeamTakeOut = "140050";
inline constexpr const char* dragonLeaguePromotion = "140052";
inline constexpr const char* dragonBattleTimeLeft = "140060";
inline constexpr const char* dragonHistoryLeague = "140070";
inline constexpr const char* dragonHistoryRank = "140071";
// Unlike the rest of this group, this key begins with 138, so a search for keys beginning with 140
// misses it.
inline constexpr const char* dragonBattleFromTo = "138037";

// For the layouts
inline constexpr const char* dragonBattleExplained = "140002";
inline constexpr const char* dragonSignUp = "140005";
inline constexpr const char* dragonBattleHelp = "140006";
inline constexpr const char* dragonHistoryTitle = "140007";
inline constexpr const char* dragonBattleOpponent = "140010";
inline constexpr const char* enterDragonBattle = "140013";
inline constexpr const char* chooseDragonBattleTime = "140015";
inline constexpr const char* dragonSignedUp = "140018";
inline constexpr const char* yourDragonOpponent = "140021";
inline constexpr const char* dragonTeamNameAndPower = "140038";
inline constexpr const char* dragonRewardsByLeague = "140041";
inline constexpr const char* dragonTeamRank = "140047";
inline constexpr const char* dragonTeamState = "140048";
inline constexpr const char* dragonScoreWins = "140055";
inline constexpr const char* dragonScoreDefeats = "140056";
inline constexpr const char* dragonScoreKills = "140057";
// Not the same text as dragonBattleBuildings below: this one is 140058 and that one 140064.
inline constexpr const char* dragonScoreBuildings = "140058";
inline constexpr const char* dragonBattleScore = "140062";
inline constexpr const char* dragonBattleTroops = "140063";
inline constexpr const char* dragonBattleBuildings = "140064";
inline constexpr const char* dragonScoringExplained = "140181";
// The second key outside the range that begins with 140, after dragonBattleFromTo.
inline constexpr const char* dragonHistoryRewards = "138003";

}  // namespace Text
