/*
 * Applies the rewards of a reply and translates between types, keys, names and pictures. A list is
 * put in order, the caller's array is emptied, and each entry is first read as a Reward and then
 * given, since an item's gain can depend on what the bag held before. Names and pictures of
 * resources and things are asked for elsewhere, the others come from the table of kinds. Two more
 * methods turn a text or a dictionary into arrays of records without giving anything.
 */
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
#include "game/models/News.h"
#include "game/texts/castle/Resources.h"
#include "game/ui/hints/Hints.h"

#include <algorithm>

using namespace engine;
using namespace CCCommonUtils;

namespace {

/// How a type of reward is written in texts of the server, and what it is called. Resources and things have names elsewhere.
struct RewardKind {
    int type;
    // Empty for a type that has no word of its own, so an empty key must not be searched for.
    std::string_view key;
    const char* name = nullptr;  // key of the text
    const char* picture = "";
};

// The first eight rows need no name or picture, because getNameByType and getPicByType deal with
// those types before they look here. Searches take the first row that fits.
constexpr RewardKind kinds[] = {
    {Resource::Wood, "wood"},
    {Resource::Stone, "stone"},
    {Resource::Iron, "iron"},
    {Resource::Food, "food"},
    {Resource::Silver, "silver"},
    {Resource::Gold, "gold"},
    {Resource::Item, "goods"},
    {RewardType::Equipment, "equip"},

    {Resource::Experience, "exp", Text::resourceExperience, "icon_exp.png"},
    {RewardType::General, "general", nullptr, "item800.png"},
    {Resource::Power, "power", Text::resourcePower, "icon_combat.png"},
    {RewardType::Honour, "honor", Text::allianceContribution, "Contribution_icon.png"},
    {RewardType::AlliancePoints, "alliance_point", Text::alliancePoints, "Contribution_icon1.png"},
    {RewardType::Chip, "chip", Text::lotteryChips, "item626.png"},
    {RewardType::Diamond, "diamond", Text::lotteryDiamonds, "item410.png"},
    {RewardType::DragonFood, "dragonFood", Text::resourceFood, "ui_food.png"},
    {RewardType::DragonGold, "dragonGold", Text::resourceGold, "ui_gold.png"},
    {RewardType::WinPoints, "", Text::winPoints, "icon_liansheng.png"},
    {RewardType::Crystal, "crystal", Text::resourceCrystal, "shuijing.png"},
    {RewardType::Militia, "man", Text::resourceMilitia, "yubeibing_big.png"},
};

/// Null for an unknown type.
const RewardKind* findKind(int type) {
    auto* found = std::ranges::find(kinds, type, &RewardKind::type);
    return found == std::end(kinds) ? nullptr : found;
}

/// Wood, stone, iron, food, silver and gold are named and pictured as such.
bool isResource(int type) { return type <= Resource::Gold; }
bool isThing(int type) { return type == Resource::Item || type == RewardType::Equipment; }

// Generals lie within the range but are not given here, and three more types are let in by name. A
// new type has to pass this test, or retReward skips it and leaves it out of the line of gains.
bool isApplied(int type) {
    bool isUsual = type >= Resource::Wood && type <= RewardType::DragonGold && type != RewardType::General;
    return isUsual || type == RewardType::WinPoints || type == RewardType::Crystal || type == RewardType::Militia;
}

void give(const Reward& reward, const Dictionary* entry) {
    // Only items and equipment use this record; for counted types "value" is a number.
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
    // The ordered list has to be an array of its own, as the caller's is cleared next. Clearing it
    // means that handing in the same array again gives nothing twice, and it also drops the
    // entries that are skipped below.
    auto* ordered = rewardsInOrder(rewards);
    rewards->clear();

    std::string gains;
    for (auto* entry : recordsOf(ordered)) {
        // Must come before give. With 9 of an item held and a "count" of 12 the line says 3; read
        // afterwards, the comparison would be with the new number in the bag.
        auto reward = Reward::granted(entry);
        if (!isApplied(reward.type)) continue;
        give(reward, entry);
        gains += reward.name() + " + " + CC_CMDITOA(reward.amount) + "  ";
    }
    // Posted once after the whole list, even if each entry was skipped.
    post(News::resourcesChanged);
    return gains;
}

// Shows no banner when there is nothing to tell, as for null, an empty list or one with only
// skipped types.
void giveAndTell(Array* rewards) {
    if (auto gains = rewardKeeper().retReward(rewards); !gains.empty()) flyWarning(gains);
}

// The tests for resources and things must come before the table, whose rows for them have no name.
// A general is in the table without a name and gives an empty string.
std::string RewardController::getNameByType(int type, int value) const {
    if (isResource(type)) return getResourceNameByType(type);
    if (isThing(type)) return CCCommonUtils::getNameById(std::to_string(value));
    auto* kind = findKind(type);
    return kind && kind->name ? textFor(kind->name) : "";
}

std::string RewardController::getPicByType(int type, int value) const {
    if (isResource(type)) return getResourceIconByType(type);
    if (isThing(type)) return getIcon(value);
    auto* kind = findKind(type);
    return kind ? kind->picture : "";
}

int RewardController::getTypeByName(std::string_view key) {
    auto* found = std::ranges::find(kinds, key, &RewardKind::key);
    // The empty key is ruled out because the row of WinPoints has one and would match. Silver is
    // also the answer for an unknown key, so a caller that must tell them apart has to check the
    // key first.
    return key.empty() || found == std::end(kinds) ? Resource::Silver : found->type;
}

// WinPoints gives an empty key too, so an empty answer does not prove that the type is unknown.
std::string_view RewardController::keyOf(int type) {
    auto* kind = findKind(type);
    return kind ? kind->key : "";
}

Array* RewardController::getBossReward(std::string_view text) const {
    constexpr std::string_view keys[] = {"exp", "power", "silver", "stone", "wood", "iron", "food", "goods"};
    auto* rewards = Array::create();
    // Rows are parted by "|" and their fields by ",". In "goods,200101,3|exp,0,500" the first row
    // gives "id" 200101 and "v" 3, the second "id" 0 and "v" 500.
    for (auto& [key, id, count] : rowsIn<std::string, std::string, std::string>(text, "|,", rows::OrMore)) {
        // Drops other keys here, since getTypeByName would turn an unknown one into silver.
        if (!std::ranges::count(keys, key)) continue;
        auto* reward = Dictionary::create();
        reward->set("t", std::to_string(getTypeByName(key)));
        reward->set("v", count);
        reward->set("id", id);
        rewards->add(reward);
    }
    return rewards;
}

// The records follow the order of the keys below, not that of the dictionary, and a key that is
// absent gets no record.
Array* RewardController::getRewardArr(const Dictionary* amounts) const {
    auto* rewards = Array::create();
    for (std::string key :
         {"exp", "power", "wood", "stone", "iron", "food", "silver", "chip", "diamond", "dragonFood", "dragonGold"}) {
        if (!amounts->has(key)) continue;
        auto* reward = Dictionary::create();
        reward->set("type", std::to_string(getTypeByName(key)));
        reward->set("value", std::to_string(amounts->integer64(key)));
        // The second amount has a key made from the first, such as "wood_not_collected" for
        // "wood".
        reward->set("notCollect", std::to_string(amounts->integer64(key + "_not_collected")));
        rewards->add(reward);
    }
    return rewards;
}
