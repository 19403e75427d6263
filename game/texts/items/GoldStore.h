/*
 * Gives C++ code named constants for the keys of the store's texts, so that a mistyped name fails
 * to compile where a mistyped string would not. A caller passes one of these pointers to whatever
 * looks a text up. The constants are inline, so sources that include the header share one object
 * for each, and they point to string literals that last as long as the program and must not be
 * freed. Other headers reopen namespace Text, so a new name must be unique across them too. The
 * compiler cannot check that a key exists in the ini.
 */
#pragma once

// Names of the texts in assets/texts/items/gold_store.ini
namespace Text {

// The store for money
inline constexpr const char* treasuryTitle = "X000129";
inline constexpr const char* packBought = "X000157";
inline constexpr const char* packOnceDaily = "X000158";
inline constexpr const char* packGoldForPrice = "X000363";
// The letter before the digits is part of the key. S000192 here and X000192, which is signProfile
// in Cards.h, are two texts that share their digits.
inline constexpr const char* packFirstPurchaseFactor = "S000192";
inline constexpr const char* packSpecialOffer = "101237";
inline constexpr const char* packEventBonus = "101238";
inline constexpr const char* firstPurchase = "101227";
inline constexpr const char* firstPurchaseGifts = "101228";
inline constexpr const char* noOffersNow = "101242";
inline constexpr const char* buyForPrice = "101245";
// Some keys are words with underscores instead of a number, so code that handles keys must keep
// them as strings; pack_worth has no value as an integer.
inline constexpr const char* packWorth = "pack_worth";

// Month cards
inline constexpr const char* monthCardTitle = "101281";
inline constexpr const char* monthCardMissedDays = "101021";
inline constexpr const char* monthCardRewardsLeft = "101024";
// The keys do not rise in the order of the declarations: this one is 101287, the next 101286, then
// come 101289 and 101288. Match a constant with its text by the key, not by its place in the
// group.
inline constexpr const char* monthCardDailyRewards = "101287";
inline constexpr const char* monthCardPrice = "101286";
inline constexpr const char* monthCardNoRenewal = "101289";
inline constexpr const char* monthCardTakeRewards = "101288";
inline constexpr const char* rewardTaken = "101312";
inline constexpr const char* claimReward = "107516";

// The HUD's buttons
inline constexpr const char* eventsTitle = "105383";
inline constexpr const char* hudOffers = "qsd0057";
inline constexpr const char* hudMonthCard = "qsd0058";
inline constexpr const char* hudFirstGift = "X000338";
inline constexpr const char* hudSevenDays = "X000350";

// Purchase rewards
inline constexpr const char* purchaseGiftsTitle = "133246";
inline constexpr const char* purchaseGiftsPoints = "133247";
inline constexpr const char* purchaseGiftsPointsMissing = "133248";
inline constexpr const char* purchaseGiftsRules = "133249";
inline constexpr const char* purchaseGiftsComplete = "133265";
inline constexpr const char* purchaseGiftsGoldCounts = "101017";
inline constexpr const char* purchaseGiftsStep = "X000141";
inline constexpr const char* purchaseGiftsAtPoints = "X000142";
inline constexpr const char* seventhDayGift = "X000242";
inline constexpr const char* weekTasksGift = "X000228";
// Easy to mix up with the captions below. This key is jc104171, while plain 104171 is
// newYearTasksCaption, so dropping the prefix jc would name another text of the same group.
inline constexpr const char* newYearGift = "jc104171";
inline constexpr const char* newYearTasksGift = "jc104172";
inline constexpr const char* seventhDayCaption = "104315";
inline constexpr const char* weekTasksCaption = "104319";
inline constexpr const char* newYearCaption = "104170";
inline constexpr const char* newYearTasksCaption = "104171";

// The merchant
inline constexpr const char* merchantNewGoodsIn = "102164";
inline constexpr const char* merchantNewGoods = "104932";
inline constexpr const char* merchantWelcome = "104934";
inline constexpr const char* merchantOnlyToday = "104935";
inline constexpr const char* merchantNothingCheaper = "104936";
inline constexpr const char* merchantTiredMules = "104937";
inline constexpr const char* merchantGoodDay = "104938";
inline constexpr const char* merchantTomorrow = "104945";
inline constexpr const char* merchantAnotherCrate = "104946";
inline constexpr const char* merchantWhatShines = "104947";
inline constexpr const char* askForOtherGoods = "104939";
inline constexpr const char* askToLoseBest = "104951";
inline constexpr const char* merchantRules = "104952";
inline constexpr const char* freeOfCharge = "115062";

// Gifts for levels
inline constexpr const char* levelGifts = "X000348";
inline constexpr const char* lowerLevelGiftsFirst = "X000347";
inline constexpr const char* takeLevelGift = "133251";
inline constexpr const char* rewardNotYet = "133268";

// VIP
inline constexpr const char* vipTitle = "103000";
inline constexpr const char* vipNotActive = "103011";
inline constexpr const char* vipRulesTitle = "103030";
// 103031 and 103032 are followed by 103045. The twelve keys between them, 103033 to 103044, are
// declared in Vip.h, so the numbers skipped here are already in use.
inline constexpr const char* vipPointsRule = "103031";
inline constexpr const char* vipActiveRule = "103032";
inline constexpr const char* vipPointsTomorrow = "103045";
inline constexpr const char* vipLevelGift = "X000205";

// For the layouts
inline constexpr const char* offersTab = "X000130";
inline constexpr const char* monthCardTab = "X000120";
inline constexpr const char* packAlsoHolds = "X000135";
inline constexpr const char* goldPacksTitle = "101026";
inline constexpr const char* packOnlyOnce = "101236";
inline constexpr const char* monthCardDailyGifts = "qsd0032";
inline constexpr const char* everyPurchaseCounts = "X000139";
inline constexpr const char* welcomeOffer = "101232";
inline constexpr const char* firstPurchaseOnly = "101233";
inline constexpr const char* firstPurchaseBringsMore = "101235";
inline constexpr const char* packSoldOut = "pack_sold_out";
// The key cannot be worked out from the constant: toTreasury stands for to_the_store, and
// moreOffers below for offer_more. Look the key up here before searching the ini for it.
inline constexpr const char* toTreasury = "to_the_store";
inline constexpr const char* moreOffers = "offer_more";
inline constexpr const char* monthCardExplained = "S000295";
inline constexpr const char* purchaseRewards = "105848";
inline constexpr const char* merchantBargain = "104933";
inline constexpr const char* merchantBestOfDay = "104950";
inline constexpr const char* vipTimeExplained = "103053";
inline constexpr const char* activateVipLater = "103054";
inline constexpr const char* getVipPoints = "qsd0016";
inline constexpr const char* activateVipTime = "qsd0017";
inline constexpr const char* vipGiftComesWithLevel = "X000206";
inline constexpr const char* lookAtVipGift = "X000132";

}  // namespace Text
