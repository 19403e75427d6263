/*
 * Names the short texts that rooms show about their work, their gifts and their cargo, with keys
 * in several styles that have to be copied exactly as they stand.
 */
#pragma once

// Names of the texts in assets/texts/city/rooms.ini
namespace Text {

// What the rooms of the castle say
inline constexpr const char* workBuilding = "102352";
inline constexpr const char* workUpgrading = "102353";
inline constexpr const char* workHealing = "102354";
inline constexpr const char* workResearching = "102355";
inline constexpr const char* workTraining = "102356";
// The kinds of work above run from 102352 to 102356. This one is 137552, so a sixth kind cannot be
// reached by adding 5 to the first key.
inline constexpr const char* workMaking = "137552";
// This key and the next are words without digits. Changing a letter leaves the build intact and
// breaks the match with the ini file.
inline constexpr const char* roomAtWork = "gongzuozhong";
inline constexpr const char* roomReadyToWork = "kongxianzhong";
inline constexpr const char* freeInMinutes = "S000167";
inline constexpr const char* collectTaxes = "X000100";
inline constexpr const char* roomHealWounded = "133127";
inline constexpr const char* militiaTomorrow = "X000275";
inline constexpr const char* militiaAtHour = "X000316";
inline constexpr const char* roomDailyGift = "101306";
inline constexpr const char* toTheCampaign = "S000305";
inline constexpr const char* sweepingCampaign = "S000306";
// Differs from sweepingCampaign by more than word order: that key is S000306, this one S000269.
inline constexpr const char* campaignSweep = "S000269";
inline constexpr const char* alreadyDone = "133109";
inline constexpr const char* cargoIsHere = "105081";
// The three cargo texts have unrelated keys, 105081, 111094 and 111090, and the later state has
// the lower number of the last two.
inline constexpr const char* cargoNotArrivedYet = "111094";
inline constexpr const char* cargoHasArrived = "111090";
inline constexpr const char* allAlliesHelped = "115215";
inline constexpr const char* buildingSite = "S000247";
// Contains capital letters inside the word; keep them, because a comparison of C strings tells
// upper from lower case.
inline constexpr const char* upperFloorsAreOpen = "showUpCastle";

}  // namespace Text
