#pragma once

// Names of the texts in assets/texts/world/march_map.ini
namespace Text {

// The menu of a march
inline constexpr const char* recallMarch = "108556";
inline constexpr const char* troopsHeading = "108557";
inline constexpr const char* marchWithSupplies = "102280";
inline constexpr const char* marchScouting = "108539";
inline constexpr const char* marchFetchingGoods = "105577";
inline constexpr const char* marchOnItsWay = "108562";
inline constexpr const char* marchTarget = "march_target";
inline constexpr const char* troopDetails = "108585";
inline constexpr const char* troopsTotal = "108638";

// Its row in the HUD
inline constexpr const char* viewRally = "115137";
inline constexpr const char* askSpeedUpInstead = "138153";
inline constexpr const char* marchNeedsStamina = "137490";

}  // namespace Text
