/*
 * Holds the text keys for the chat window, its lines and the menu of a line. The names live in the
 * same namespace Text as those of the other headers, so a name taken here can't stand for a
 * different key there.
 */
#pragma once

// Names of the texts in assets/texts/mail/chat_window.ini
namespace Text {

// The window
inline constexpr const char* commentBoard = "115929";
inline constexpr const char* chatTooFast = "105307";
inline constexpr const char* hornIsHeardEverywhere = "105332";
inline constexpr const char* askGoldForHorn = "105333";
inline constexpr const char* joinAlliance = "115020";

// A line
inline constexpr const char* translatedFrom = "105321";
inline constexpr const char* originalWording = "105322";
inline constexpr const char* chatJoinAlliance = "115262";
inline constexpr const char* blockedListIsFull = "105314";

// Its menu
inline constexpr const char* chatInvite = "108584";
// Not interchangeable with blockPlayer in Chat.h: that name holds 105312 and this one 115922, so
// each leads to its own entry.
inline constexpr const char* boardBlockPlayer = "115922";
inline constexpr const char* boardBlockAlliance = "115923";
inline constexpr const char* askToBarPlayer = "115925";
inline constexpr const char* askToBarAlliance = "115926";
inline constexpr const char* copyMessage = "105304";
inline constexpr const char* writeMail = "105308";
inline constexpr const char* viewProfile = "105309";
inline constexpr const char* silencePlayer = "105207";
inline constexpr const char* askSilenceDuration = "105210";

// For the layouts
inline constexpr const char* chatOfKingdom = "105300";
inline constexpr const char* loadingOlderMessages = "105502";
// The leading E is part of the key, so this key can't be held as an integer.
inline constexpr const char* joinAllianceToChat = "E100068";

}  // namespace Text
