/*
 * Turns entries of reward lists into plain values, and reads and writes the player's totals by
 * type. A granted reward starts as a promised one, and its amount is then corrected, for items by
 * comparing the reply with the bag. That comparison holds only until the reply is applied, so
 * reading has to come before giving. Totals are reached through a single switch, which hands the
 * variable itself to the code that reads or changes it.
 */
#include "game/items/rewards/Reward.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/ToolController.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/State.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// Hands a function the variable that counts a type of reward, if there is one.
template <class Use>
void withCounter(int type, Use use) {
    auto& store = state().resourceInfo;
    // A type without a case never calls `use`. For such a type totalOf gives 0 and setTotal stores
    // nothing.
    switch (type) {
        case Resource::Wood: return use(store.wood);
        case Resource::Stone: return use(store.stone);
        case Resource::Iron: return use(store.iron);
        case Resource::Food: return use(store.food);
        case Resource::Silver: return use(store.silver);
        case Resource::Gold: return use(player().gold);
        case Resource::Experience: return use(player().exp);
        case Resource::Power: return use(player().questpower);
        case RewardType::Honour: return use(ownAlliance().accPoint);
        case RewardType::AlliancePoints: return use(ownAlliance().alliancepoint);
        case RewardType::Chip: return use(store.chip);
        case RewardType::Diamond: return use(store.diamond);
        case RewardType::DragonFood: return use(store.dragonFood);
        case RewardType::DragonGold: return use(store.dragonGold);
        case RewardType::WinPoints: return use(player().winPoint);
        case RewardType::Crystal: return use(player().crystal);
        case RewardType::Militia: return use(world().militiaMan);
    }
}

}  // namespace

Reward Reward::promised(const Dictionary* entry) {
    Reward reward{.type = entry->integer("type"), .amount = entry->integer64("value")};
    // "value" is a plain number for counted types and a record for things, which then replaces the
    // amount read above.
    if (auto* thing = entry->as<Dictionary>("value")) {
        reward.id = thing->integer(thing->has("itemId") ? "itemId" : "id");
        reward.amount = 1;
        // A later key wins over an earlier one, and a record with none of them counts as 1. A
        // "count" of 12 beside a "rewardAdd" of 3 gives 3.
        for (auto* key : {"count", "rewardAdd", "num"}) thing->readIfPresent(key, reward.amount);
    }
    return reward;
}

Reward Reward::granted(const Dictionary* entry) {
    auto reward = promised(entry);
    if (reward.type == Resource::Item) reward.amount = gainOf(entry->dictionary("value"));
    if (reward.type == RewardType::Equipment) reward.amount = 1;
    return reward;
}

// Things keep the order in which they first appear. Counted types have the id 0, so all entries of
// one such type fall together.
std::vector<Reward> Reward::allGranted(const Array* list) {
    std::vector<Reward> rewards;
    for (auto* entry : recordsOf(list)) {
        auto reward = granted(entry);
        auto same = std::ranges::find_if(rewards,
                                         [&](auto& other) { return other.type == reward.type && other.id == reward.id; });
        // The bag does not change while the list is read, so each "count" is compared with the
        // same number held. With 9 held, entries with counts 12 and 15 give 3 and 6, and the 6
        // already includes the 3, so it replaces it. Entries with "rewardAdd" 3 and 2 are separate
        // gains and add up to 5.
        bool countsEarlierOnes = reward.type == Resource::Item && !entry->dictionary("value")->has("rewardAdd");
        if (same == rewards.end()) rewards.push_back(reward);
        else same->amount = countsEarlierOnes ? reward.amount : same->amount + reward.amount;
    }
    return rewards;
}

std::vector<Reward> Reward::allPromised(const Array* list) {
    std::vector<Reward> rewards;
    for (auto* entry : recordsOf(list)) rewards.push_back(promised(entry));
    return rewards;
}

// "rewardAdd" states the gain and needs no look at the bag. Otherwise the gain is "count" less
// what is held, 12 - 9 = 3, which is right only before the item is added. A record with neither
// key gains 0.
int64_t Reward::gainOf(const Dictionary* item) {
    if (item->has("rewardAdd")) return item->integer64("rewardAdd");
    if (!item->has("count")) return 0;
    auto* held = tools().findTool(item->integer("itemId"));
    return int64_t(item->integer("count")) - (held ? held->getCNT() : 0);
}

int64_t Reward::totalOf(int type) {
    int64_t total = 0;
    withCounter(type, [&](auto counter) { total = int64_t(counter); });
    return total;
}

void Reward::setTotal(int type, int64_t total) {
    // The old total must be kept before the counter is overwritten, because takeAgain is given it
    // afterwards.
    int64_t known = totalOf(type);
    withCounter(type, [=]<class Number>(Number& counter) { counter = Number(total); });
    AdvancePayment::takeAgain(type, known);
}

std::string Reward::name() const { return rewardKeeper().getNameByType(type, id); }

std::string Reward::fullName() const { return type == RewardType::Equipment ? nameAndLevel(equipment().getKind(id)) : name(); }

std::string Reward::picture() const { return rewardKeeper().getPicByType(type, id); }

std::string Reward::description() const {
    if (type == Resource::Item) return toolOf(id).getDescription();
    // This is the key of a text, not the text itself; an empty key is answered without looking one
    // up.
    auto key = type == RewardType::Equipment ? equipment().getKind(id).description : "";
    return key.empty() ? "" : textFor(key);
}
