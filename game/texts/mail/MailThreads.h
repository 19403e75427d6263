#pragma once

// Names of the texts in assets/texts/mail/mail_threads.ini
namespace Text {

// Conversations
inline constexpr const char* allAllies = "105564";

// Lists of reports
inline constexpr const char* reportRowCoordinates = "105521";

// Monsters
inline constexpr const char* nextMonsterLevelUnlocked = "103759";
inline constexpr const char* monsterWasTooStrong = "103757";
inline constexpr const char* monsterWasGone = "103787";
inline constexpr const char* monthCardRemark = "S000304";

// Gathering
inline constexpr const char* allianceTookGround = "S000057";

// For the layouts
inline constexpr const char* monsterReportRewards = "114131";
inline constexpr const char* reportGrowStronger = "105811";
inline constexpr const char* replayReport = "zdhf";

}  // namespace Text
