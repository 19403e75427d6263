/*
 * Gives C++ code compile-time names for the string keys of the chat's texts, from shared battles
 * to bans and rooms. The values are keys, not wording, so the text has to be looked up before it
 * is shown. A misspelt name stops the build, while a misspelt key still compiles. Each constant is
 * an inline pointer to a literal that lives as long as the program, so many sources can include
 * the header and keep the pointer without copying.
 */
#pragma once

// Names of the texts in assets/texts/mail/chat.ini
namespace Text {

// The name of what the game itself writes
inline constexpr const char* heraldName = "3000002";

// A battle shared with the alliance
inline constexpr const char* sharedAttackWon = "115277";
inline constexpr const char* sharedAttackLost = "115278";
// Pick an outcome by name, since the keys keep no common step: from attack to defence it is 2 for
// won (115277 to 115279), but 1 for drawn (115283 to 115284).
inline constexpr const char* sharedAttackDrawn = "115283";
inline constexpr const char* sharedDefenceWon = "115279";
inline constexpr const char* sharedDefenceLost = "115280";
inline constexpr const char* sharedDefenceDrawn = "115284";
inline constexpr const char* reportIsShared = "115275";
inline constexpr const char* battleReportIsGone = "115282";
inline constexpr const char* scoutReportIsGone = "115299";

// Speaking
inline constexpr const char* chatTitle = "105316";
inline constexpr const char* chatNothingWritten = "105311";
inline constexpr const char* allianceSeeksMembers = "115261";
inline constexpr const char* recruitingCallHeard = "115264";
inline constexpr const char* chatInvitedPlayer = "115182";
inline constexpr const char* wordsDidNotArrive = "chat_words_did_not_arrive";

// Bans and blocks
inline constexpr const char* chatSilencedBy = "105201";
inline constexpr const char* hornIsForbidden = "105334";
inline constexpr const char* hornBanTimeLeft = "105335";
inline constexpr const char* playerIsSilenced = "105209";
inline constexpr const char* playerMaySpeakAgain = "chat_ban_lifted";
inline constexpr const char* blockPlayer = "105312";
inline constexpr const char* unblockPlayer = "105315";
inline constexpr const char* playerIsBlocked = "105319";
inline constexpr const char* playerIsUnblocked = "105320";

// Rooms
inline constexpr const char* chatYou = "105347";
inline constexpr const char* chatRoomInvited = "105337";
inline constexpr const char* chatRoomRemoved = "105338";
inline constexpr const char* chatRoomRemovedYou = "105340";
inline constexpr const char* chatRoomLeft = "105345";
inline constexpr const char* chatRoomRenamed = "105346";

// For the layouts
inline constexpr const char* dismissFromOffice = "110068";

}  // namespace Text
