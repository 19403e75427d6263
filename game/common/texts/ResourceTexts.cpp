#include "game/common/texts/ResourceTexts.h"

#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"

std::string CCCommonUtils::getResourceNameByType(int type) {
    switch (type) {
        case Resource::Wood: return textFor("102209");
        case Resource::Stone: return textFor("102208");
        case Resource::Iron: return textFor("102210");
        case Resource::Food:
        case Resource::DragonFood: return textFor("102211");
        case Resource::Silver: return textFor("102212");
        case Resource::Gold:
        case Resource::DragonGold: return textFor("107518");
        case Resource::Experience: return textFor("111101");
        case Resource::Item: return textFor("111102");
        case Resource::Crystal: return textFor("111654");
        case Resource::Chip: return textFor("133260");
        default: return {};
    }
}

std::string CCCommonUtils::getResourceProductByType(int type) {
    switch (type) {
        case Resource::Wood: return textFor("108576");
        case Resource::Stone: return textFor("108577");
        case Resource::Iron: return textFor("108578");
        case Resource::Food: return textFor("108579");
        case Resource::Silver: return textFor("silver_mine");
        case Resource::Gold: return textFor("108581");
        default: return {};
    }
}

std::string CCCommonUtils::getResourceIconByType(int type) {
    constexpr int contribution = 10, honour = 11, dragonFood = 14, reserveSoldiers = 17;
    switch (type) {
        case Resource::Wood: return "ui_wood.png";
        case Resource::Stone: return "ui_stone.png";
        case Resource::Iron: return "ui_iron.png";
        case Resource::Food:
        case Resource::DragonFood:
        case dragonFood: return "ui_food.png";
        case Resource::Silver: return "ui_steel.png";
        case Resource::Gold:
        case Resource::DragonGold: return "ui_gold.png";
        case Resource::Experience: return "icon_exp.png";
        case Resource::Crystal: return "shuijing.png";
        case contribution: return "Contribution_icon.png";
        case honour: return "Contribution_icon1.png";
        case Resource::Chip: return "item626.png";
        case reserveSoldiers: return "yubeibing_big.png";
        default: return {};
    }
}
