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

}  // namespace Text
