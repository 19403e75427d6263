/*
 * Names the text keys for a new player's gifts, the sign-in calendar and the invitations tied to
 * it. Related texts are split between the groups, so their numbers interleave.
 */
#pragma once

// Names of the texts in assets/texts/events/sign_in.ini
namespace Text {

// A new player's seven days
inline constexpr const char* welcomeGifts = "106035";
inline constexpr const char* welcomeGiftDay = "106036";
// Jumps from 106036 to 106038 because 106037 is welcomeGiftsExplained, listed further down.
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
// The invitation keys 111062 to 111068 are shared between this group and the last one: 111064 and
// 111067 are found there. A gap here does not mean that a number is free.
inline constexpr const char* keepInvitingFriends = "111065";
inline constexpr const char* doNotInviteFriends = "111066";
inline constexpr const char* askToSkipInviting = "111068";

// For the layouts
inline constexpr const char* welcomeGiftsExplained = "106037";
inline constexpr const char* timeGifts = "port_time";
inline constexpr const char* giftForEachDay = "X000128";
inline constexpr const char* dailyGiftsClaimed = "qsd0046";
// A key of its own, qsd0047, beside qsd0046. The two constants are pointers, so they cannot be
// joined with a plus sign; each text has to be fetched by its key.
inline constexpr const char* dailyGiftsClaimedEnd = "qsd0047";
inline constexpr const char* claimDailyGift = "111052";
inline constexpr const char* comeEveryDay = "111072";
inline constexpr const char* tapDayToSeeGift = "111073";
inline constexpr const char* inviteFriends = "111064";
inline constexpr const char* noFriendsToInvite = "111067";

}  // namespace Text
