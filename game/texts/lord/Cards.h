/*
 * Holds the keys for a player's card, the dialogs that change name and portrait, gift codes and
 * rewards. The checks on a name and on a gift code have one text for each result, so the caller
 * must know which check failed before it picks a constant.
 */
#pragma once

// Names of the texts in assets/texts/lord/cards.ini
namespace Text {

// A player's card and menu
inline constexpr const char* lordCard = "105000";
inline constexpr const char* lordKills = "105001";
inline constexpr const char* lordAchievements = "137409";
inline constexpr const char* lordMedals = "137410";
inline constexpr const char* lordWithoutAlliance = "X000010";
inline constexpr const char* renamedLordNotFound = "105716";
inline constexpr const char* mailMissesRenamedLord = "105717";
inline constexpr const char* tellWhoYouAre = "113186";

// Name, signature and portrait
inline constexpr const char* typeLordName = "105214";
inline constexpr const char* askToBuyName = "105219";
inline constexpr const char* yourLordName = "105220";
inline constexpr const char* renameLord = "105221";
inline constexpr const char* buyAndRename = "101263";
inline constexpr const char* lineBreaksNotAllowed = "105222";
inline constexpr const char* nameIsTooShort = "105223";
// The run that begins with askToBuyName, 105219, goes on in other places: 105225 is
// askToBuyPortrait in Profile.h, 105226 is yourPortrait below, and 105227 is lordHasNewName in
// Items.h.
inline constexpr const char* charactersLeft = "105224";
inline constexpr const char* nameIsTaken = "105251";
inline constexpr const char* inputIsTooLong = "113988";
inline constexpr const char* nameBeginsWithBracket = "113995";
inline constexpr const char* signProfile = "X000192";
inline constexpr const char* askToFlyBanner = "110092";

// Gift codes
inline constexpr const char* giftCodeRedeemed = "101279";
inline constexpr const char* giftCodeUnknown = "101276";
// Here the order departs from the numbers: this one is 101278 and giftCodeExpired, declared next,
// is 101277. Sorting the names without their values would exchange the two answers.
inline constexpr const char* giftCodeUsed = "101278";
inline constexpr const char* giftCodeExpired = "101277";
inline constexpr const char* giftCodeKindUsed = "101299";
inline constexpr const char* giftCodeWrongKingdom = "113013";

// Packs, chests and pieces
inline constexpr const char* buyMissingItems = "104910";
inline constexpr const char* itemOwnedAndNeeded = "104911";
inline constexpr const char* rewardsToCome = "101303";
inline constexpr const char* rewardsReceived = "115216";
inline constexpr const char* rewardsOfDay = "106051";
inline constexpr const char* notEnoughPieces = "137554";

// For the layouts
inline constexpr const char* verifiedPlayer = "113183";
inline constexpr const char* yourPortrait = "105226";
inline constexpr const char* portraitOwnPhoto = "portrait_photo";
inline constexpr const char* giftCodeTitle = "101272";
inline constexpr const char* typeGiftCode = "101273";
inline constexpr const char* giftCodeExplained = "101280";
// One below notEnoughPieces, 137554, which is declared in the group above.
inline constexpr const char* lordCardPiecesNeeded = "137553";

}  // namespace Text
