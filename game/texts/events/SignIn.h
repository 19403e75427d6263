#pragma once

// Names of the texts in assets/texts/events/sign_in.ini
namespace Text {

// A new player's seven days
inline constexpr const char* welcomeGifts = "106035";
inline constexpr const char* welcomeGiftDay = "106036";
inline constexpr const char* welcomeGiftsClaimed = "106038";

// The calendar
inline constexpr const char* signInWelcome = "sign_in_greeting";
inline constexpr const char* signInDay = "111058";
inline constexpr const char* calendarMayInvite = "111059";
inline constexpr const char* calendarDailyGift = "111060";
inline constexpr const char* calendarMissedDays = "111061";

// Inviting friends with it
inline constexpr const char* inviteComeAndPlay = "107077";
inline constexpr const char* inviteGoodNeighbours = "111062";
inline constexpr const char* keepInvitingFriends = "111065";
inline constexpr const char* doNotInviteFriends = "111066";
inline constexpr const char* askToSkipInviting = "111068";

}  // namespace Text
