/*
 * Holds the keys for the king's presents, the leaderboards and the royal court. The groups follow
 * the subject, not the number, and the last one, for the layouts, fills steps left open in the
 * groups before it. Because the constants are inline, sources that saw different values for one
 * name would break C++'s one-definition rule, which the compiler need not report. After a key is
 * changed, whatever includes this header has to be compiled again.
 */
#pragma once

// Names of the texts in assets/texts/lord/kingdom.ini
namespace Text {

// The king's presents
inline constexpr const char* lordHasKingsPresent = "110117";
inline constexpr const char* kingsPresentSent = "110131";

// Leaderboards
inline constexpr const char* allLeaderboards = "108100";
inline constexpr const char* leaderboardLords = "108101";
inline constexpr const char* leaderboardAlliances = "108102";
inline constexpr const char* leaderboardPower = "108103";
inline constexpr const char* leaderboardOwnPlace = "108104";
inline constexpr const char* leaderboardKills = "108108";
inline constexpr const char* leaderboardEnemiesKilled = "108109";
inline constexpr const char* leaderboardCastle = "108110";
// Two texts name a condition for the leaderboards: this one, 108111, and leaderboardsNeedAlliance,
// X000359. The caller has to test which condition is not met, as one text cannot stand in for the
// other.
inline constexpr const char* leaderboardsNeedCastleLevel = "108111";
inline constexpr const char* leaderboardLevel = "108112";
inline constexpr const char* leaderboardLordsAlliance = "108596";
inline constexpr const char* leaderboardAllianceLeader = "105403";
inline constexpr const char* leaderboardPlayGames = "137051";
inline constexpr const char* compareWithFriends = "137052";
inline constexpr const char* allianceDonations = "115823";
inline constexpr const char* donationsRestartIn = "115824";
inline constexpr const char* leaderboardTerritory = "S000093";
inline constexpr const char* leaderboardTerritorySize = "S000094";
inline constexpr const char* allianceNotRanked = "S000095";
inline constexpr const char* leaderboardCampaign = "S000265";
inline constexpr const char* leaderboardStage = "rank_stage";
// The letter decides here. X000227 is this text and S000227 is onlyKingAppoints; likewise X000265
// is lossesThisWeek and S000265 is leaderboardCampaign.
inline constexpr const char* killsThisWeek = "X000227";
inline constexpr const char* lossesThisWeek = "X000265";
inline constexpr const char* deadliestEnemies = "X000269";
inline constexpr const char* greediestEnemies = "X000270";
inline constexpr const char* warRankings = "X000276";
inline constexpr const char* throneWarKills = "X000277";
inline constexpr const char* throneWarLosses = "X000278";
inline constexpr const char* leaderboardsNeedAlliance = "X000359";
inline constexpr const char* bannerRankings = "110141";

// The king and his court
inline constexpr const char* chooseKing = "110016";
inline constexpr const char* kingdomCourt = "110021";
inline constexpr const char* kingdomWithName = "110023";
inline constexpr const char* courtOffices = "110026";
inline constexpr const char* courtServants = "110027";
// The texts for naming a kingdom are split between two groups. 110030, 110032, 110033 and 110035
// are here; 110029, 110031 and 110034 are with those for the layouts, so the run from 110029 to
// 110035 is full.
inline constexpr const char* kingdomNameLength = "110030";
inline constexpr const char* kingdomNameOnce = "110169";
inline constexpr const char* askToNameKingdom = "110032";
inline constexpr const char* askKingdomNameAgain = "110033";
inline constexpr const char* proclaimResource = "110035";
inline constexpr const char* officeIsVacant = "110065";
inline constexpr const char* courtAppointments = "110069";
// Not interchangeable with officeIsVacant in spite of the similar name: that key is 110065, this
// one 110077.
inline constexpr const char* vacantOffice = "110077";
inline constexpr const char* askToAppointLord = "110083";
inline constexpr const char* askToDismissLord = "110084";
inline constexpr const char* kingdomBanner = "110091";
inline constexpr const char* kingsPalace = "110112";
inline constexpr const char* buildThisPalace = "110113";
// This key is made of words, while buildThisPalace beside it has the number 110113. A lookup has
// to accept both forms.
inline constexpr const char* thisPalaceIsYours = "palace_own";
inline constexpr const char* kingsPresents = "110122";
inline constexpr const char* kingGavePresent = "110126";
inline constexpr const char* presentsLeft = "110127";
inline constexpr const char* officeIsBarred = "138156";
inline constexpr const char* appointmentIsBarred = "138159";
// The two questions askToAppointLord and askToDismissLord have neighbouring keys, 110083 and
// 110084. The two texts here do not: S000227 and S000235.
inline constexpr const char* onlyKingAppoints = "S000227";
inline constexpr const char* onlyKingDismisses = "S000235";

// For the layouts
inline constexpr const char* leaderboardWithoutAlliance = "108105";
inline constexpr const char* donatedThisWeek = "115300";
// 115811 to 115813 are consecutive, but the week's text above is 115300, so the four cannot be
// reached by counting from the first.
inline constexpr const char* donatedAmount = "115811";
inline constexpr const char* donatedToday = "115812";
inline constexpr const char* donatedAllTime = "115813";
inline constexpr const char* rankAndName = "115825";
inline constexpr const char* leaderboardsOfKingdom = "X000224";
inline constexpr const char* leaderboardsOfAlliance = "X000225";
// Continues from bannerRankings, 110141, in the group of leaderboards: 110142 to 110144 are the
// three constants from here on.
inline constexpr const char* bannerRank = "110142";
inline constexpr const char* bannerCountry = "110143";
inline constexpr const char* bannerThrones = "110144";
inline constexpr const char* newKingdomName = "110001";
inline constexpr const char* renameKingdomTitle = "110002";
inline constexpr const char* askForKingdomName = "110029";
inline constexpr const char* renameKingdom = "110031";
inline constexpr const char* favouredResource = "110034";
inline constexpr const char* royalHistory = "110110";
inline constexpr const char* givePresent = "110116";
inline constexpr const char* nobodyHasWonThrone = "S000246";
inline constexpr const char* noPresentsGiven = "no_presents_given";

}  // namespace Text
