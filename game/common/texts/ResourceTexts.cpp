/*
 * Answers what a kind of resource is called, which place yields it and which picture stands for
 * it, all from one table. Each question goes through kindOf, which gives a blank entry for an
 * unknown type, so callers get an empty text and need no check of their own.
 */
#include "game/common/texts/ResourceTexts.h"

#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/texts/castle/Resources.h"

#include <algorithm>

namespace {

// Name and place are null where a kind has none, and textOrNothing turns that into an empty text.
// The icon is handed to std::string directly, so it must be "" and not null when there is no
// picture.
struct ResourceKind {
    int type;
    const char* icon;
    const char* name = nullptr;   // key of the text
    const char* place = nullptr;  // of the place on the map that yields it
};

// Searched from the top by type, so the order is free, but of two entries with the same type only
// the first would be found.
constexpr ResourceKind kinds[] = {
    {Resource::Wood, "ui_wood.png", Text::resourceWood, Text::placeForest},
    {Resource::Stone, "ui_stone.png", Text::resourceStone, Text::placeQuarry},
    {Resource::Iron, "ui_iron.png", Text::resourceIron, Text::placeIronVein},
    {Resource::Food, "ui_food.png", Text::resourceFood, Text::placeField},
    {Resource::Silver, "ui_steel.png", Text::resourceSilver, Text::placeSilverMine},
    {Resource::Gold, "ui_gold.png", Text::resourceGold, Text::placeGoldMine},
    // Where only resources are counted, these two numbers stand for the lotteries' money.
    {Resource::Experience, "icon_exp.png", Text::lotteryChips},
    {Resource::Item, "", Text::lotteryDiamonds},
    {Resource::Crystal, "shuijing.png", Text::resourceCrystal},
    {RewardType::Honour, "Contribution_icon.png"},
    {RewardType::AlliancePoints, "Contribution_icon1.png"},
    {Resource::Chip, "item626.png", Text::resourceChips},
    {ResourceItem::MoreFood, "ui_food.png"},
    {Resource::Militia, "yubeibing_big.png"},
    {Resource::DragonFood, "ui_food.png", Text::resourceFood},
    {Resource::DragonGold, "ui_gold.png", Text::resourceGold},
};

const ResourceKind& kindOf(int type) {
    // Static, because a reference to it is returned.
    static constexpr ResourceKind unknown{.type = -1, .icon = ""};
    auto* found = std::ranges::find(kinds, type, &ResourceKind::type);
    return found == std::end(kinds) ? unknown : *found;
}

std::string textOrNothing(const char* key) { return key ? textFor(key) : ""; }

}  // namespace

std::string CCCommonUtils::getResourceNameByType(int type) { return textOrNothing(kindOf(type).name); }
std::string CCCommonUtils::getResourceProductByType(int type) { return textOrNothing(kindOf(type).place); }
std::string CCCommonUtils::getResourceIconByType(int type) { return kindOf(type).icon; }
