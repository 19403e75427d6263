/*
 * Supplies the text keys for the lists of mails, their rows and the writing of a letter. Rows
 * depend on the kind of mail and, for places, on whether troops took or hold them, so code that
 * fills a row needs names from here and from Mail.h.
 */
#pragma once

// Names of the texts in assets/texts/mail/mailbox.ini
namespace Text {

// The lists
inline constexpr const char* mailTitle = "105513";
inline constexpr const char* mailTabNotices = "105569";
inline constexpr const char* mailTabStudio = "103731";
inline constexpr const char* mailTabModerators = "132000";
inline constexpr const char* timeAgo = "105593";
inline constexpr const char* pullForMore = "115189";
inline constexpr const char* releaseForMore = "105318";
inline constexpr const char* allMailsAreSaved = "S000169";
inline constexpr const char* askToDeleteMails = "105570";
inline constexpr const char* noMailSelected = "105599";
inline constexpr const char* cannotBeDoneHere = "E100008";

// Their rows
inline constexpr const char* mailAllianceInvitation = "103738";
inline constexpr const char* mailAllianceRemoval = "103783";
inline constexpr const char* mailApplicationRefused = "115464";
// Completes the scoutFindings names of Mail.h, which cover the general case, the throne and the
// trebuchet.
inline constexpr const char* scoutFindingsPalace = "S000188";
inline constexpr const char* scoutFindingsFortress = "115356";
inline constexpr const char* scoutFindingsBanner = "115539";
inline constexpr const char* reportScouted = "114101";
inline constexpr const char* troopsHoldThrone = "105712";
inline constexpr const char* troopsHoldTrebuchet = "105713";
// Taken and held palace are both here (S000189 and S000190), whereas for the throne only the held
// case is here and the taken one, 105710, is in Mail.h.
inline constexpr const char* troopsTookPalace = "S000189";
inline constexpr const char* troopsHoldPalace = "S000190";
inline constexpr const char* reportDiggingAt = "111506";
inline constexpr const char* reportCampAt = "105538";

// Writing
inline constexpr const char* giftThanksLetter = "101387";
inline constexpr const char* giftLetter = "101383";
// Differs from mailNeedsReceiver in Mail.h, whose key is 105509. Swapping the two names compiles,
// as both are const char*, but selects another entry.
inline constexpr const char* letterNeedsReceiver = "mail_needs_receiver";
inline constexpr const char* letterNeedsGift = "mail_needs_gift";
inline constexpr const char* letterNeedsWords = "mail_needs_words";
inline constexpr const char* notEnoughGifts = "101014";
inline constexpr const char* askToSendGift = "101385";

// For the layouts
inline constexpr const char* noMessagesHere = "105514";
inline constexpr const char* stopManagingMail = "111108";
inline constexpr const char* readAllMail = "S000342";
inline constexpr const char* manageMail = "S000343";
inline constexpr const char* mailTo = "105505";
inline constexpr const char* yourMessage = "105504";

}  // namespace Text
