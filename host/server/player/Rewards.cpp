/*
 * Turns promised rewards into changes of the player's data and into the list that tells the game
 * of them. grant sends each promise to the function for its type, which changes the data and
 * returns an entry; the steps registered for that type then run on the entry before it joins the
 * list. totalsOf reads such a list afterwards and changes nothing of the player's.
 */
#include "host/server/player/Rewards.h"

#include "game/base/text/Rows.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

// A type may have several steps; a multimap keeps those of equal key in the order they were added.
struct RewardSteps : std::multimap<int, std::function<void(PracticeServer&, Dictionary&)>> {};

/// Where the player's data count a type of reward, and what a dictionary of totals calls it.
struct RewardCounter {
    const char* record;
    const char* key;
    // Null keeps the type out of totalsOf, as with experience.
    const char* total = nullptr;
};

// The names can differ between the data and the totals: silver is stored as "silver" but totalled
// as "money". A type of plain amount, other than power, needs a row here before it can be given.
const std::map<int, RewardCounter> counters = {
    {Resource::Wood, {"resource", "wood", "wood"}},
    {Resource::Stone, {"resource", "stone", "stone"}},
    {Resource::Iron, {"resource", "iron", "iron"}},
    {Resource::Food, {"resource", "food", "food"}},
    {Resource::Silver, {"resource", "silver", "money"}},
    {Resource::Gold, {"user", "gold", "gold"}},
    {Resource::Experience, {"user", "exp"}},
    {RewardType::Honour, {"alliance", "accPoint", "honor"}},
    {RewardType::AlliancePoints, {"alliance", "alliancepoint"}},
    {RewardType::Chip, {"resource", "chip", "chip"}},
    {RewardType::Diamond, {"resource", "diamond", "diamond"}},
    {RewardType::DragonFood, {"resource", "dragonFood", "dragonFood"}},
    {RewardType::DragonGold, {"resource", "dragonGold", "dragonGold"}},
    {RewardType::WinPoints, {"assets", "winPoint"}},
    {RewardType::Crystal, {"user", "crystal", "crystal"}},
    {RewardType::Militia, {"world", "militia_man"}},
};

// These types carry a dictionary with "id" and "num" as their promised value; the others carry a
// bare number.
bool hasId(int type) { return type == Resource::Item || type == RewardType::Equipment || type == RewardType::General; }

Dictionary* giveItems(PracticeServer& server, int id, int count) {
    // A copy, so that "rewardAdd" goes to the game without entering the player's own item.
    auto* item = copyOf(ServerCity(server).addItem(id, count));
    item->set("rewardAdd", count);
    return recordOf({{"type", int(Resource::Item)}, {"value", item}});
}

Dictionary* giveEquipment(PracticeServer& server, int id) {
    auto* piece = recordOf({{"uuid", server.newId("equip")}, {"itemId", id}, {"on", 0}});
    piecesOf(server).add(piece);
    return recordOf({{"type", int(RewardType::Equipment)}, {"value", copyOf(*piece)}});
}

Dictionary* giveGeneral(PracticeServer& server, int id) {
    // The game takes the general whose uuid sorts first for the lord himself. His begins with "general": others must follow it.
    auto* general = recordOf({{"uuid", server.newId("recruit")}, {"generalId", id}, {"level", 1}, {"exp", 0}, {"status", 0}});
    generalsOf(server).add(general);
    return recordOf({{"type", int(RewardType::General)}, {"general", listOf({copyOf(*general)})}});
}

/// Null for what this player can't be given: an alliance's points without an alliance.
Dictionary* giveAmount(PracticeServer& server, int type, int64_t amount) {
    // "value" is what was gained, "total" what the player has after it.
    auto told = [&](int64_t total) { return recordOf({{"type", type}, {"value", amount}, {"total", total}}); };
    // Power has no row among the counters; it is added to the share that comes from quests.
    if (type == Resource::Power) {
        addPower(server, Power::Quests, amount);
        return told(powerOf(server, Power::Quests));
    }
    auto found = counters.find(type);
    if (!expect(found != counters.end(), "a reward is of a known type")) return nullptr;
    auto& counter = found->second;
    // An empty "alliance" record means that he has none. Leaving before addTo keeps points from
    // being written into it.
    if (counter.record == std::string_view("alliance") && server.player()->dictionary("alliance")->empty()) return nullptr;
    return told(addTo(recordAt(*server.player(), counter.record), counter.key, amount));
}

/// Does what follows from a reward that the player has got, such as a new level.
void takeSteps(PracticeServer& server, Dictionary& reward) {
    auto [first, end] = server.part<RewardSteps>().equal_range(reward.integer("type"));
    for (auto& [type, step] : std::ranges::subrange(first, end)) step(server, reward);
}

}  // namespace

Dictionary* rewardOf(int type, int64_t amount, int id) {
    return recordOf({{"type", type}, {"value", hasId(type) ? recordOf({{"id", id}, {"num", amount}}) : boxed(amount)}});
}

Array* rewardsOf(std::string_view text) {
    auto* rewards = Array::create();
    // The text puts the id before the amount, while rewardOf takes it last. For types without an
    // id the middle number is dropped: "0,0,500" promises 500 of type 0.
    for (auto& [type, id, count] : rowsIn<int, int, int64_t>(text, "|,")) rewards->add(rewardOf(type, count, id));
    return rewards;
}

Array* grant(PracticeServer& server, const Array& promised, int times) {
    auto* granted = Array::create();
    for (auto& reward : recordsIn(promised)) {
        int type = reward->integer("type");
        // Passes over what could not be given. Steps run first, but on the very entry that is
        // added, so their changes reach the game.
        auto add = [&](Dictionary* entry) {
            if (!entry) return;
            takeSteps(server, *entry);
            granted->add(entry);
        };
        int id = reward->dictionary("value")->integer("id");
        // A missing or zero "num" counts as one: with times at 3 it gives 3, and a "num" of 2
        // gives 6. Plain amounts don't use this count.
        int count = std::max(reward->dictionary("value")->integer("num"), 1) * times;
        // Items make one entry for the whole count. Equipment and generals make one for each
        // piece, since each has its own uuid, and their steps run as often.
        if (!hasId(type)) add(giveAmount(server, type, reward->integer64("value") * times));
        else if (type == Resource::Item) add(giveItems(server, id, count));
        else
            while (count-- > 0) add(type == RewardType::General ? giveGeneral(server, id) : giveEquipment(server, id));
    }
    return granted;
}

// Totals are set, not added up: if wood was granted twice, the later entry's total already
// includes the first and replaces it. Types without a total name, and power, are left out.
Dictionary* totalsOf(const Array& granted) {
    auto* totals = Dictionary::create();
    for (auto& entry : recordsIn(granted)) {
        int type = entry->integer("type");
        if (type == Resource::Item) listAt(*totals, "goods").add(entry->dictionary("value"));
        else if (type == RewardType::Equipment) listAt(*totals, "equip").add(entry->dictionary("value"));
        else if (type == RewardType::General) listAt(*totals, "general").add(entry->array("general")->object(0));
        else if (auto counter = counters.find(type); counter != counters.end() && counter->second.total)
            totals->set(counter->second.total, entry->integer64("total"));
    }
    return totals;
}

// Applies to rewards granted from now on; entries already in a list are not visited again.
void afterReward(PracticeServer& server, int type, std::function<void(PracticeServer&, Dictionary&)> step) {
    server.part<RewardSteps>().emplace(type, std::move(step));
}
