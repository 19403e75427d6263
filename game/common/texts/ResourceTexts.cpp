#include "game/common/texts/ResourceTexts.h"

#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/texts/castle/Resources.h"

std::string CCCommonUtils::getResourceNameByType(int type) {
    switch (type) {
        case Resource::Wood: return textFor(Text::resourceWood);
        case Resource::Stone: return textFor(Text::resourceStone);
        case Resource::Iron: return textFor(Text::resourceIron);
        case Resource::Food:
        case Resource::DragonFood: return textFor(Text::resourceFood);
        case Resource::Silver: return textFor(Text::resourceSilver);
        case Resource::Gold:
        case Resource::DragonGold: return textFor(Text::resourceGold);
        // Where only resources are counted, these two numbers stand for the lotteries' money.
        case Resource::Experience: return textFor(Text::lotteryChips);
        case Resource::Item: return textFor(Text::lotteryDiamonds);
        case Resource::Crystal: return textFor(Text::resourceCrystal);
        case Resource::Chip: return textFor(Text::resourceChips);
        default: return {};
    }
}

std::string CCCommonUtils::getResourceProductByType(int type) {
    switch (type) {
        case Resource::Wood: return textFor(Text::placeForest);
        case Resource::Stone: return textFor(Text::placeQuarry);
        case Resource::Iron: return textFor(Text::placeIronVein);
        case Resource::Food: return textFor(Text::placeField);
        case Resource::Silver: return textFor(Text::placeSilverMine);
        case Resource::Gold: return textFor(Text::placeGoldMine);
        default: return {};
    }
}

std::string CCCommonUtils::getResourceIconByType(int type) {
    switch (type) {
        case Resource::Wood: return "ui_wood.png";
        case Resource::Stone: return "ui_stone.png";
        case Resource::Iron: return "ui_iron.png";
        case Resource::Food:
        case Resource::DragonFood:
        case ResourceItem::MoreFood: return "ui_food.png";
        case Resource::Silver: return "ui_steel.png";
        case Resource::Gold:
        case Resource::DragonGold: return "ui_gold.png";
        case Resource::Experience: return "icon_exp.png";
        case Resource::Crystal: return "shuijing.png";
        case RewardType::Honour: return "Contribution_icon.png";
        case RewardType::AlliancePoints: return "Contribution_icon1.png";
        case Resource::Chip: return "item626.png";
        case Resource::Militia: return "yubeibing_big.png";
        default: return {};
    }
}
