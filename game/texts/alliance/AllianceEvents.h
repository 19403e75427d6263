/*
 * Lists the keys for the siege, the alliance boss, the magic stones and the prizes and ranks of
 * events. Names beginning with siege and names beginning with event stand side by side, for
 * example siegeAllianceRank and eventAllianceRank, and they are different texts. Comparing two of
 * these constants with == compares addresses and not letters, so code that has to compare keys
 * needs a string comparison.
 */
#pragma once

// Names of the texts in assets/texts/alliance/alliance_events.ini
namespace Text {

inline constexpr const char* siegeNotAnnounced = "105800";
inline constexpr const char* siegeBeginsIn = "105804";
// Stage, event and all prizes are 105821, 105822 and 105823. The last of them is allEventPrizes,
// in the group for the layouts.
inline constexpr const char* prizesOfStage = "105821";
inline constexpr const char* prizesOfEvent = "105822";
inline constexpr const char* siegeIntroduction = "133004";
inline constexpr const char* joinAllianceForSiege = "133006";
inline constexpr const char* siegeOwnKills = "133007";
inline constexpr const char* siegeAllianceKills = "133008";
inline constexpr const char* eventAllianceRank = "133009";
inline constexpr const char* siegeOwnRank = "133010";
inline constexpr const char* eventPrizePlayerRank = "133011";
inline constexpr const char* siegeRewardRules = "133015";
inline constexpr const char* siegeKillTargets = "133017";
inline constexpr const char* siegeOwnTarget = "133018";
inline constexpr const char* siegeAlliancePrizes = "133026";
inline constexpr const char* siegeAllianceTarget = "133027";
inline constexpr const char* siegeAllianceRank = "133028";
inline constexpr const char* siegeStart = "133030";
inline constexpr const char* siegeNeedsHigherRank = "133031";
inline constexpr const char* siegeEndsIn = "133033";
inline constexpr const char* siegeWaveMonsters = "133036";
inline constexpr const char* siegeLordPrizes = "133062";
// Easily confused with siegeOwnRank, 133010, and eventPrizePlayerRank, 133011, which have keys of
// their own.
inline constexpr const char* eventPlayerRank = "133063";
inline constexpr const char* siegeRewardsIn = "133082";
inline constexpr const char* siegeBestAlliances = "133085";
inline constexpr const char* siegeBestLords = "133086";
// Reached and not reached are two whole texts, 133087 and 133088, so the caller has to make the
// test itself and pick one.
inline constexpr const char* siegeTargetReached = "133087";
inline constexpr const char* siegeTargetNotReached = "133088";
inline constexpr const char* noRankingYet = "133089";
inline constexpr const char* siegeDefenceFailedTwice = "133090";
inline constexpr const char* siegeMissed = "133091";
inline constexpr const char* siegeRules = "133092";
inline constexpr const char* askToStartSiege = "133273";
// Texts about the boss are spread over three headers: AllianceWar.h has bossRallyIsFull, and
// Territory.h has summonAllianceBoss and the names beginning with bossCalls.
inline constexpr const char* bossAppearsIn = "137445";
inline constexpr const char* magicStone = "138074";
inline constexpr const char* greaterMagicStone = "138075";
inline constexpr const char* supremeMagicStone = "138076";

// For the layouts
inline constexpr const char* allEventPrizes = "105823";
inline constexpr const char* siegeRewards = "133005";
inline constexpr const char* siegeRewardsComeByMail = "133029";
inline constexpr const char* siegeAdvice = "133034";
inline constexpr const char* siegeBattles = "133040";
inline constexpr const char* allianceBossAdvice = "137443";
inline constexpr const char* allianceBossRallies = "137462";

}  // namespace Text
