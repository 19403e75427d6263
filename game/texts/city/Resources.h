/*
 * Holds the text keys for resources and for the places that yield them, as plain constants without
 * any table that links the two groups.
 */
#pragma once

// Names of the texts in assets/texts/city/resources.ini
namespace Text {

// What there is to win and to spend
inline constexpr const char* resourceStone = "102208";
inline constexpr const char* resourceWood = "102209";
inline constexpr const char* resourceIron = "102210";
inline constexpr const char* resourceFood = "102211";
// Stone to silver run from 102208 to 102212, but gold is 107518, so the run cannot be extended by
// counting.
inline constexpr const char* resourceSilver = "102212";
inline constexpr const char* resourceGold = "107518";
inline constexpr const char* resourceExperience = "107509";
inline constexpr const char* resourcePower = "107510";
inline constexpr const char* lotteryChips = "111101";
inline constexpr const char* lotteryDiamonds = "111102";
inline constexpr const char* resourceCrystal = "111654";
// Not the same text as lotteryChips: that key is 111101, this one 133260. Swapping the two
// compiles without a warning.
inline constexpr const char* resourceChips = "133260";
inline constexpr const char* allianceContribution = "115810";
inline constexpr const char* alliancePoints = "115815";
inline constexpr const char* winPoints = "138155";
inline constexpr const char* resourceMilitia = "104120";

// Places that yield a resource
inline constexpr const char* placeForest = "108576";
// Places do not follow the order of the resources. Stone comes before wood above, yet the forest,
// 108576, comes before the quarry, 108577, so one index cannot serve both lists.
inline constexpr const char* placeQuarry = "108577";
inline constexpr const char* placeIronVein = "108578";
inline constexpr const char* placeField = "108579";
inline constexpr const char* placeOfResource = "108580";
// A word key that stands between 108580 and 108581; the gold mine is therefore not two numbers
// after placeOfResource but one.
inline constexpr const char* placeSilverMine = "silver_mine";
inline constexpr const char* placeGoldMine = "108581";

}  // namespace Text
