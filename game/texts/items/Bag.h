/*
 * Holds the text keys for buying, selling, using and boosting items, among them the questions put
 * before a use and the reasons that speak against one. The constants carry no conditions: which
 * reason applies is decided by the code that picks the text.
 */
#pragma once

// Names of the texts in assets/texts/items/bag.ini
namespace Text {

// The mall and the bag
inline constexpr const char* itemsTitle = "102160";
inline constexpr const char* itemsBag = "104901";
inline constexpr const char* boostTitle = "104953";
inline constexpr const char* exchangeItem = "133076";
inline constexpr const char* combineItems = "119028";

// Buying and selling
inline constexpr const char* buyItemTitle = "S000174";
inline constexpr const char* sellItemTitle = "S000175";
// The title for buying is S000174, this one 102148. Selling is split in the same way, S000175 and
// 111658, so each place needs its matching constant.
inline constexpr const char* buyGoods = "102148";
inline constexpr const char* sellGoods = "111658";
inline constexpr const char* askToBuyGoods = "104954";
inline constexpr const char* askToStockShop = "115817";
inline constexpr const char* allianceLacksPoints = "115827";
inline constexpr const char* notEnoughToBuy = "104957";
inline constexpr const char* resourceIsShort = "111656";
// So short a name is easily hidden: in code that drops the Text:: prefix, a local variable called
// ok takes precedence over this constant.
inline constexpr const char* ok = "101274";
inline constexpr const char* askToGetMore = "104943";
inline constexpr const char* getResource = "104944";

// Choosing a count
inline constexpr const char* askHowManyPacks = "101032";
inline constexpr const char* askCountToGive = "104958";

// Statuses
inline constexpr const char* timeLeft = "105805";
inline constexpr const char* usualCityLook = "101458";
// Skips 101459, which is askToEndLook. Adding 1 to usualCityLook, 101458, would therefore bring up
// a question and not the effect.
inline constexpr const char* usualCityLookEffect = "101460";
inline constexpr const char* cancelButton = "108532";
inline constexpr const char* askToEndLook = "101459";
inline constexpr const char* nextShieldMustWait = "X000366";
inline constexpr const char* askToRepeatEffect = "101432";

// What speaks against a use
inline constexpr const char* itemNeedsAlliance = "101016";
// A second text about needing an alliance, 115428 beside 101016. Changing the wording of one
// leaves the other as it was.
inline constexpr const char* joinAllianceFirst = "115428";
inline constexpr const char* notDuringKingdomWar = "138064";
inline constexpr const char* onlyInOwnKingdom = "104948";
inline constexpr const char* wallNeedsNoRepair = "104964";
inline constexpr const char* buildingsMoveInCity = "108895";
inline constexpr const char* noBuildingToBoost = "104925";
// The key before the range's noBuildingToBoost: 104920 asks, 104925 reports that there is nothing
// to boost.
inline constexpr const char* askToBoostBuilding = "104920";

// For the layouts
inline constexpr const char* storeTitle = "104900";
inline constexpr const char* hotOffer = "101224";
inline constexpr const char* warItems = "104902";
inline constexpr const char* otherItems = "104905";
inline constexpr const char* purchaseBrings = "S000179";

}  // namespace Text
