/*
 * Holds the keys for the outcomes of a purchase, from a gift that was sent to a payment that
 * failed.
 */
#pragma once

// Names of the texts in assets/texts/items/purchase.ini
namespace Text {

inline constexpr const char* dollarsAfterNumber = "X000102";
inline constexpr const char* boughtGiftSent = "101004";
inline constexpr const char* boughtGiftLetter = "101005";
inline constexpr const char* friendHasGiftAlready = "101009";
inline constexpr const char* purchaseNeedsSignIn = "101296";
inline constexpr const char* purchaseNotConfirmed = "E100042";
// This key reads like a sentence. Its spaces, capitals and exclamation mark belong to it, so it
// has to stay the same character for character wherever it is matched.
inline constexpr const char* purchaseNotConfirmedYet = "Unknow Error!";
inline constexpr const char* purchaseNotKnown = "purchase_not_known";
inline constexpr const char* askToPayAgain = "ask_to_pay_again";
inline constexpr const char* purchaseArrived = "E100076";
inline constexpr const char* paymentStillRunning = "S000289";
inline constexpr const char* paymentCancelled = "S000290";
inline constexpr const char* paymentFailed = "S000291";
inline constexpr const char* paymentNotPossible = "S000292";
inline constexpr const char* channelLoginFailed = "channel_login_failed";

}  // namespace Text
