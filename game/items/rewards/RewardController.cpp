#include "game/items/rewards/RewardController.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Rows.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/rewards/Reward.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/texts/castle/Resources.h"
#include "game/ui/hints/Hints.h"

#include <map>

using namespace engine;
using namespace CCCommonUtils;

namespace {

const std::map<std::string_view, int> typesByKey = {
    {"exp", Resource::Experience},
    {"power", Resource::Power},
    {"silver", Resource::Silver},
    {"stone", Resource::Stone},
    {"wood", Resource::Wood},
    {"iron", Resource::Iron},
    {"food", Resource::Food},
    {"goods", Resource::Item},
    {"general", RewardType::General},
    {"gold", Resource::Gold},
    {"honor", RewardType::Honour},
    {"alliance_point", RewardType::AlliancePoints},
    {"chip", RewardType::Chip},
    {"diamond", RewardType::Diamond},
    {"equip", RewardType::Equipment},
    {"dragonFood", RewardType::DragonFood},
    {"dragonGold", RewardType::DragonGold},
    {"crystal", RewardType::Crystal},
    {"man", RewardType::Militia},
};

bool isApplied(int type) {
    bool isUsual = type >= Resource::Wood && type <= RewardType::DragonGold && type != RewardType::General;
    return isUsual || type == RewardType::WinPoints || type == RewardType::Crystal || type == RewardType::Militia;
}

void give(const Reward& reward, const Dictionary* entry) {
    auto* thing = entry->dictionary("value");
    if (reward.type == Resource::Item) {
        tools().addTool(thing);
    } else if (reward.type == RewardType::Equipment) {
        equipment().addEquip(listOfOne(thing));
    } else if (entry->has("total")) {
        Reward::setTotal(reward.type, entry->integer64("total"));
    }
}

}  // namespace

RewardController* RewardController::getInstance() { return PlayerObjects::get<RewardController>(); }

std::string RewardController::retReward(Array* rewards) {
    if (!rewards || rewards->empty()) return {};
    auto* ordered = rewardsInOrder(rewards);
    rewards->clear();

    std::string gains;
    for (auto* entry : recordsOf(ordered)) {
        auto reward = Reward::granted(entry);
        if (!isApplied(reward.type)) continue;
        give(reward, entry);
        gains += reward.name() + " + " + CC_CMDITOA(reward.amount) + "  ";
    }
    post("city_resources_update");
    return gains;
}

void giveAndTell(Array* rewards) {
    if (auto gains = rewardKeeper().retReward(rewards); !gains.empty()) flyWarning(gains);
}

std::string RewardController::getNameByType(int type, int value) const {
    switch (type) {
        case Resource::Wood:
        case Resource::Stone:
        case Resource::Iron:
        case Resource::Food:
        case Resource::Silver: return getResourceNameByType(type);
        case Resource::Gold: return textFor(Text::resourceGold);
        case Resource::Experience: return textFor(Text::resourceExperience);
        case Resource::Item:
        case RewardType::Equipment: return CCCommonUtils::getNameById(std::to_string(value));
        case Resource::Power: return textFor(Text::resourcePower);
        case RewardType::Honour: return textFor(Text::allianceContribution);
        case RewardType::AlliancePoints: return textFor(Text::alliancePoints);
        case RewardType::Chip: return textFor(Text::lotteryChips);
        case RewardType::Diamond: return textFor(Text::lotteryDiamonds);
        case RewardType::DragonFood: return getResourceNameByType(Resource::DragonFood);
        case RewardType::DragonGold: return getResourceNameByType(Resource::DragonGold);
        case RewardType::WinPoints: return textFor(Text::winPoints);
        case RewardType::Crystal: return textFor(Text::resourceCrystal);
        case RewardType::Militia: return textFor(Text::resourceMilitia);
        default: return {};
    }
}

std::string RewardController::getPicByType(int type, int value) const {
    switch (type) {
        case Resource::Wood:
        case Resource::Stone:
        case Resource::Iron:
        case Resource::Food:
        case Resource::Silver: return getResourceIconByType(type);
        case Resource::Gold: return "ui_gold.png";
        case Resource::Experience: return "icon_exp.png";
        case Resource::Item:
        case RewardType::Equipment: return getIcon(value);
        case RewardType::General: return "item800.png";
        case Resource::Power: return "icon_combat.png";
        case RewardType::Honour: return "Contribution_icon.png";
        case RewardType::AlliancePoints: return "Contribution_icon1.png";
        case RewardType::Chip: return "item626.png";
        case RewardType::Diamond: return "item410.png";
        case RewardType::DragonFood: return getResourceIconByType(Resource::DragonFood);
        case RewardType::DragonGold: return getResourceIconByType(Resource::DragonGold);
        case RewardType::WinPoints: return "icon_liansheng.png";
        case RewardType::Crystal: return "shuijing.png";
        case RewardType::Militia: return "yubeibing_big.png";
        default: return {};
    }
}

int RewardController::getTypeByName(std::string_view key) {
    auto* found = findIn(typesByKey, key);
    return found ? *found : Resource::Silver;
}

std::string_view RewardController::keyOf(int type) {
    auto found = std::ranges::find(typesByKey, type, [](auto& entry) { return entry.second; });
    return found != typesByKey.end() ? found->first : "";
}

Array* RewardController::getBossReward(std::string_view text) const {
    constexpr std::string_view keys[] = {"exp", "power", "silver", "stone", "wood", "iron", "food", "goods"};
    auto* rewards = Array::create();
    for (auto& [key, id, count] : rowsIn<std::string, std::string, std::string>(text, "|,")) {
        if (!std::ranges::count(keys, key)) continue;
        auto* reward = Dictionary::create();
        reward->set("t", std::to_string(getTypeByName(key)));
        reward->set("v", count);
        reward->set("id", id);
        rewards->add(reward);
    }
    return rewards;
}

Array* RewardController::getRewardArr(const Dictionary* amounts) const {
    auto* rewards = Array::create();
    for (std::string key :
         {"exp", "power", "wood", "stone", "iron", "food", "silver", "chip", "diamond", "dragonFood", "dragonGold"}) {
        if (!amounts->has(key)) continue;
        auto* reward = Dictionary::create();
        reward->set("type", std::to_string(getTypeByName(key)));
        reward->set("value", std::to_string(amounts->integer64(key)));
        reward->set("notCollect", std::to_string(amounts->integer64(key + "_not_collected")));
        rewards->add(reward);
    }
    return rewards;
}
