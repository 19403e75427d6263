/*
 * Applies rewards from two shapes of reply and tells the gains as names and amounts in turn. One
 * path reads new totals by key and works out each gain from what the player had; the other reads a
 * list of typed entries that state their gains. The table of counted rewards serves both, and its
 * uses decide which path knows a type. Pictures fly in two groups, pairs to the resources and
 * records of items to the bag, and flyingIn reads both.
 */
#include "game/items/rewards/GCMRewardController.h"

#include "game/app/GameController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/Generals.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/rewards/RewardFlight.h"
#include "game/items/ToolController.h"
#include "game/lord/GeneralManager.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/News.h"
#include "game/texts/quests/Quests.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;

namespace {

constexpr auto appTooOld = Text::rewardNeedsNewVersion;

/// Where a type of reward that is counted comes up.
enum Use { InTotals = 1, InLists = 2, InFlights = 4, Everywhere = InTotals | InLists | InFlights };

// The name is both the key in a reply of totals and the word in a list of pairs. `uses` is a set
// of `Use` bits.
struct CountedReward {
    std::string_view name;
    int type;
    int uses;
};

constexpr CountedReward countedRewards[] = {
    {"money", Resource::Silver, Everywhere},
    {"wood", Resource::Wood, Everywhere},
    {"food", Resource::Food, Everywhere},
    {"iron", Resource::Iron, Everywhere},
    {"stone", Resource::Stone, Everywhere},
    {"gold", Resource::Gold, Everywhere},
    {"crystal", RewardType::Crystal, InTotals | InLists},
    {"chip", RewardType::Chip, Everywhere},
    {"diamond", RewardType::Diamond, Everywhere},
    {"dragonFood", RewardType::DragonFood, Everywhere},
    {"dragonGold", RewardType::DragonGold, Everywhere},
    {"honor", RewardType::Honour, InTotals | InLists},
    {"exp", Resource::Experience, InLists},
    {"winPoint", RewardType::WinPoints, InLists | InFlights},
    {"militiaMan", RewardType::Militia, InLists},
};

// Gives null both for a type that is not in the table and for one that is not meant for this use.
// Crystal has uses 1 | 2 = 3, so asking for InFlights finds 3 & 4 = 0 and gives null.
const CountedReward* findCounted(int type, Use use) {
    auto* found = std::ranges::find(countedRewards, type, &CountedReward::type);
    return found != std::end(countedRewards) && found->uses & use ? found : nullptr;
}

void addPair(Array& pairs, std::string_view name, int64_t amount) {
    pairs.add(name);
    pairs.add(amount);
}

// A general has no amount, so each one gets a pair of its own with its id in the second place.
void giveGenerals(const Array* list, Array& pairs) {
    for (auto* general : recordsOf(list)) {
        generals().addGeneral(general);
        addPair(pairs, "general", general->integer("generalId"));
    }
}

// The gain must be read first, while the bag still holds the old number, and addTool must get the
// record before its "count" is overwritten. With 9 held and a "count" of 12 the gain is 3;
// afterwards both "rewardAdd" and "count" say 3, so the record can still fly correctly once the
// item is in the bag.
void giveListedItem(Dictionary* item, Array& items) {
    auto gain = std::to_string(Reward::gainOf(item));
    tools().addTool(item);
    item->set("rewardAdd", gain);
    item->set("count", gain);
    items.add(item);
}

// The second half of a pair is an id for generals and equipment, and must not be shown as an
// amount. A general gets no caption and a piece of equipment counts as 1.
std::string captionOf(std::string_view name, int64_t amount) {
    if (name == "general") return {};
    return changeText(name == "equip" ? 1 : amount);
}

// Reads pairs, records of items, or both mixed in one list; null gives no pictures. A record takes
// one place in the list and a pair takes two.
std::vector<FlyingReward> flyingIn(const Array* list) {
    std::vector<FlyingReward> flying;
    for (size_t at = 0; list && at < list->size(); ++at) {
        if (auto* item = list->as<Dictionary>(at)) {
            flying.push_back({.itemId = item->integer("itemId"), .caption = captionOf("goods", Reward::gainOf(item))});
            continue;
        }
        // The step inside the loop moves from the name to its amount. In "wood", 800, "gold", 5
        // the name is read at 0 and the amount at 1, and the loop then goes on to 2. A name
        // without an amount after it would put this out of step.
        auto name = list->text(at++);
        flying.push_back(
            {.picture = rewardFlights().getPicByType(name, list->integer(at)), .caption = captionOf(name, list->integer64(at))});
    }
    return flying;
}

}  // namespace

GCMRewardController* GCMRewardController::getInstance() { return PlayerObjects::get<GCMRewardController>(); }

Array* GCMRewardController::retReward(const Dictionary* totals) {
    auto* pairs = Array::create();
    if (!totals) return pairs;
    // A reply with an error changes nothing, and the caller gets an empty list just as for null.
    if (totals->has("errorCode")) {
        if (totals->text("errorCode") == appTooOld) YesNoDialog::show(textFor(appTooOld), [] { theGame().updateVersion(); });
        return pairs;
    }

    for (auto [name, type, uses] : countedRewards) {
        if (!(uses & InTotals) || !totals->has(name)) continue;
        // The gain has to be worked out before the new total is stored. With 1200 wood held and a
        // total of 2000 the pair is "wood", 800; after setTotal the difference would be 0.
        addPair(*pairs, name, totals->integer64(name) - Reward::totalOf(type));
        Reward::setTotal(type, totals->integer64(name));
    }
    // Only counted types are in the pairs so far, so a reply with nothing but goods, generals or
    // equipment does not post this news from here.
    if (!pairs->empty()) post(News::resourcesChanged);

    // Items go into the bag but not into the pairs that are returned.
    for (auto* item : recordsOf(totals->array("goods"))) tools().addTool(item);
    giveGenerals(totals->array("general"), *pairs);
    if (auto* pieces = totals->as<Array>("equip")) {
        equipment().addEquip(pieces);
        for (auto* piece : recordsOf(pieces)) addPair(*pairs, "equip", piece->integer("itemId"));
    }
    return pairs;
}

// Items and equipment are given but are not among the returned pairs; items can still fly, from a
// list of their own.
Array* GCMRewardController::retReward2(const Array* rewards, bool fly) {
    auto* pairs = Array::create();
    if (!rewards || rewards->empty()) return pairs;

    auto* items = Array::create();
    for (auto* entry : recordsOf(rewards)) {
        int type = entry->integer("type");
        if (auto* counted = findCounted(type, InLists)) {
            // "total" is optional and "value" is the gain. Without a total the gain is still
            // listed, but the player's number stays as it was.
            if (entry->has("total")) Reward::setTotal(type, entry->integer64("total"));
            addPair(*pairs, counted->name, entry->integer64("value"));
        } else if (type == Resource::Item) {
            giveListedItem(entry->dictionary("value"), *items);
        } else if (type == RewardType::General) {
            giveGenerals(entry->array("general"), *pairs);
        } else if (type == RewardType::Equipment) {
            equipment().addEquip(listOfOne(entry->dictionary("value")));
        }
    }
    post(News::resourcesChanged);
    if (fly) {
        // The items are in the bag by now. Their flight shows the right numbers only because
        // giveListedItem has written "rewardAdd" into the records.
        flyToolReward(items);
        flyReward(pairs);
    }
    return pairs;
}

// Gives the player nothing. Pairs and records of items come out mixed, in the order of the
// entries; equipment and counted types without InFlights, such as experience, are left out.
Array* GCMRewardController::getFlyArr(const Array* rewards) const {
    auto* flying = Array::create();
    for (auto* entry : recordsOf(rewards)) {
        int type = entry->integer("type");
        if (auto* counted = findCounted(type, InFlights)) addPair(*flying, counted->name, entry->integer64("value"));
        else if (type == Resource::Item) flying->add(entry->dictionary("value"));
        else if (type == RewardType::General)
            for (auto* general : recordsOf(entry->array("general"))) addPair(*flying, "general", general->integer("generalId"));
    }
    return flying;
}

void GCMRewardController::flyReward(const Array* pairs) { flyRewards(flyingIn(pairs), RewardFlight::ToResources); }

void GCMRewardController::flyToolReward(const Array* items) { flyRewards(flyingIn(items), RewardFlight::ToBag); }

// `value` matters only for generals and equipment, where it is an id. "honor" is in the table as
// well, so its own picture must be chosen before the table is searched. An unknown name gives an
// empty string.
std::string GCMRewardController::getPicByType(std::string_view name, int value) const {
    if (name == "general") return CCCommonUtils::getGeneralPicById(std::to_string(value));
    if (name == "equip") return CCCommonUtils::getIcon(value);
    if (name == "honor") return "lingdi_rongyao.png";
    auto* counted = std::ranges::find(countedRewards, name, &CountedReward::name);
    return counted != std::end(countedRewards) ? rewardKeeper().getPicByType(counted->type) : "";
}
