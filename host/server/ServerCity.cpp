/*
 * Looks up and changes the buildings, queues, items, resources and gold in the record of the
 * server's present player. Lookups return pointers into that record, so a change made through one
 * is a change of the game itself. Payment goes through `addTo` on the resources or the user's
 * gold, and spent gold is also told as a deed. Work is a dictionary that `start` puts into a queue
 * as "itemObj"; `buildingOf` and `queueAt` match it with a building by "itemId" and "pos". A
 * caller is meant to find an idle queue and pay before it starts work.
 */
#include "host/server/ServerCity.h"

#include "game/base/text/Rows.h"
#include "game/common/prices/PriceCurves.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/models/city/QueueInfo.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

#include <algorithm>
#include <array>

using namespace engine;
using ServerTime::now, ServerTime::second;

namespace {

constexpr std::array resourceNames = {"wood", "stone", "iron", "food", "silver"};  // in the order of `Resource`

PriceCurve curveOf(const Dictionary& settings, const char* name) {
    PriceCurve curve;
    auto* values = settings.dictionary(name);
    for (auto& [key, value] : *values) curve[key] = float(values->number(key));
    return curve;
}

// Clamps instead of wrapping around: 3,000,000,000 becomes 2,147,483,647, where a plain cast would
// give a negative number.
int within32Bits(int64_t number) { return int(std::clamp<int64_t>(number, INT_MIN, INT_MAX)); }

/// The queues of villages are counted from 3 on.
int queueNumberOf(int villagePos) { return villagePos - FunBuildInfo::firstVillagePos + 3; }

// Position 0 stands for no village, and then the number of the queue doesn't matter.
bool serves(const Dictionary& queue, int villagePos) {
    return villagePos == 0 || queue.integer("qid") == queueNumberOf(villagePos);
}

// The work goes on the left: without a "pos" it is about no building, and must not match one.
bool isSameBuilding(const Dictionary& left, const Dictionary& right) {
    return left.has("pos") && left.integer("itemId") == right.integer("itemId") && left.integer("pos") == right.integer("pos");
}

}  // namespace

ServerCity::ServerCity(PracticeServer& server) : m_server(server) {}

// Puts the list into the player's record if it is missing, even from a const method, so that
// entries added to it are kept.
Array& ServerCity::list(const char* name) const { return listAt(*m_server.player(), name); }

Dictionary* ServerCity::building(const std::string& uuid) const {
    auto* found = findRecord(buildingsOf(m_server), "uuid", uuid);
    return found ? found : findRecord(*m_server.player()->array("dragonBuilding"), "uuid", uuid);
}

// A building must be looked for and added through this, as dragon buildings stand in a list of
// their own.
Array& ServerCity::listFor(int type) const { return list(DragonBuilding::isOne(type) ? "dragonBuilding" : "building"); }

Dictionary* ServerCity::buildingOf(const Dictionary& work) const {
    return findRecord(listFor(work.integer("itemId")), [&](auto& building) { return isSameBuilding(work, building); });
}

Dictionary* ServerCity::queue(const std::string& uuid) const { return findRecord(queuesOf(m_server), "uuid", uuid); }

Dictionary* ServerCity::item(int itemId) const { return findRecord(list("items"), "itemId", itemId); }

Dictionary* ServerCity::itemCalled(const std::string& uuid) const { return findRecord(list("items"), "uuid", uuid); }

Dictionary* ServerCity::queueOf(int type) const { return findRecord(queuesOf(m_server), "type", type); }

Array* ServerCity::contentsOf(int chestId) const {
    auto* chest = findRecord(list("store"), "id", chestId);
    return chest ? chest->array("reward") : nullptr;
}

// Asks for the building itself too, because `levelOf` gives 0 for none and a needed level of 0
// would then be met by nothing.
bool ServerCity::hasBuilding(int type, int level) const { return bestBuilding(type) && levelOf(type) >= level; }

bool ServerCity::hasBuildings(const std::string& requirements) const {
    return std::ranges::all_of(rowsIn<int, int>(requirements, "|;", rows::OrMore), [this](auto& needed) {
        auto [type, level] = needed;
        return hasBuilding(type, level);
    });
}

// On equal levels the one listed first wins.
Dictionary* ServerCity::bestBuilding(int type) const {
    Dictionary* best = nullptr;
    for (auto& building : recordsIn(listFor(type)))
        if (building->integer("itemId") == type && (!best || building->integer("level") > best->integer("level")))
            best = building;
    // The references held for the walk end here; from now on the player's list keeps the building
    // alive.
    return best;
}

int ServerCity::levelOf(int type) const {
    auto* building = bestBuilding(type);
    return building ? building->integer("level") : 0;
}

bool ServerCity::hasBuildingAt(int pos) const { return findRecord(buildingsOf(m_server), "pos", pos); }

// Throws for a number outside the list, unlike `priceOf`, which skips such a row.
const char* ServerCity::nameOf(int resource) { return resourceNames.at(size_t(resource)); }

// "0;300|3;300" taken twice gives 600 wood and 600 food. Rows for the same resource add up. The
// cast turns a negative type into a huge one, so a single comparison rejects both ends.
Dictionary* ServerCity::priceOf(const std::string& text, int64_t times) {
    auto* price = Dictionary::create();
    for (auto [type, amount] : rowsIn<int, int>(text, "|;", rows::OrMore))
        if (size_t(type) < resourceNames.size()) addTo(*price, resourceNames[size_t(type)], amount * times);
    return price;
}

bool ServerCity::canPay(const Dictionary& price) const {
    return std::ranges::all_of(resourceNames,
                               [&](auto* name) { return resourcesOf(m_server).integer64(name) >= price.integer64(name); });
}

// With 100 wood and a price of 300, this takes 100 and leaves 0. `payWithGoldFor` relies on that,
// having paid for the other 200 in gold.
void ServerCity::take(const Dictionary& price) {
    auto& store = resourcesOf(m_server);
    for (auto* name : resourceNames) addTo(store, name, -std::min(store.integer64(name), price.integer64(name)));
}

void ServerCity::give(const Dictionary& resources) {
    for (auto* name : resourceNames) addTo(resourcesOf(m_server), name, resources.integer64(name));
}

// Each resource is halved by itself and rounded down: 301 wood gives back 150.
void ServerCity::refundHalf(const Dictionary& price) {
    for (auto* name : resourceNames) addTo(resourcesOf(m_server), name, price.integer64(name) / 2);
}

void ServerCity::give(int type, int64_t amount) { addTo(resourcesOf(m_server), nameOf(type), amount); }

// Each shortage is priced alone, and plenty of one resource doesn't make up for another. For a
// price of 300 wood and 300 food, a player with 100 wood and 500 food pays for 200 wood.
int64_t ServerCity::goldForMissing(const Dictionary& price) const {
    auto& settings = m_server.settings();
    ResourcePrices prices{curveOf(settings, "resource_cost"), curveOf(settings, "resource_num1"),
                          curveOf(settings, "resource_num2"), curveOf(settings, "resource_num3")};
    int64_t gold = 0;
    for (int type = 0; type < int(resourceNames.size()); ++type) {
        int64_t missing = price.integer64(resourceNames[type]) - resourcesOf(m_server).integer64(resourceNames[type]);
        if (missing > 0) gold += goldForResource(prices, type, within32Bits(missing));
    }
    return gold;
}

// The gold goes first, as it is the only step that can fail; the shortage must be counted before
// `take` changes the stores.
bool ServerCity::payWithGoldFor(const Dictionary& price, int64_t moreGold) {
    if (!takeGold(goldForMissing(price) + moreGold)) return false;
    take(price);
    return true;
}

int64_t ServerCity::gold() const { return userOf(m_server).integer64("gold"); }

int64_t ServerCity::goldForTime(int64_t seconds) const {
    return goldForSeconds(curveOf(m_server.settings(), "cd_gold"), within32Bits(seconds));
}

void ServerCity::giveGold(int64_t amount) { addTo(userOf(m_server), "gold", amount); }

// A negative amount is refused, since taking it would add gold.
bool ServerCity::takeGold(int64_t amount) {
    if (amount < 0 || gold() < amount) return false;
    giveGold(-amount);
    tellDeed(m_server, {Deed::GoldSpent, 0, amount});
    return true;
}

// An item that is used up stays in the list with a count of 0, so having a record doesn't mean
// owning one.
bool ServerCity::takeItem(Dictionary& item, int count) {
    if (count <= 0 || item.integer("count") < count) return false;
    addTo(item, "count", -count);
    return true;
}

Dictionary* ServerCity::spendItem(int itemId, int count) {
    auto* owned = item(itemId);
    return owned && takeItem(*owned, count) ? owned : nullptr;
}

// The uuid follows from the id, "item_200370" for 200370, so there is one record for each kind of
// item.
Dictionary& ServerCity::addItem(int itemId, int count) {
    auto* owned = item(itemId);
    if (!owned) list("items").add(owned = recordOf({{"itemId", itemId}, {"uuid", fmt::format("item_{}", itemId)}}));
    addTo(*owned, "count", count);
    return *owned;
}

// Checks all rows before it takes anything, so one item that is short leaves the others untouched.
bool ServerCity::takeItems(const std::string& text) {
    auto items = rowsIn<int, int>(text, "|;", rows::OrMore);
    bool isEnough = std::ranges::all_of(items, [this](auto& needed) {
        auto [id, count] = needed;
        auto* owned = item(id);
        return owned && owned->integer("count") >= count;
    });
    if (isEnough)
        for (auto& [id, count] : items) addTo(*item(id), "count", -count);
    return isEnough;
}

Dictionary* ServerCity::resources() const {
    auto* told = Dictionary::create();
    for (auto* name : resourceNames) told->set(name, resourcesOf(m_server).integer64(name));
    return told;
}

// "endTime" is when the queue itself runs out, with 0 for no end. Work of 60 seconds needs a queue
// that lasts at least 60,000 milliseconds from now.
Dictionary* ServerCity::idleQueue(int type, int64_t seconds, int villagePos) const {
    return findRecord(queuesOf(m_server), [=, this](auto& queue) {
        int64_t end = queue.integer64("endTime");
        bool lasts = end == 0 || end >= now() + seconds * second;
        return queue.integer("type") == type && !isBusy(queue) && serves(queue, villagePos) && lasts;
    });
}

Dictionary& ServerCity::openQueue(int type) {
    if (!queueOf(type)) queuesOf(m_server).add(recordOf({{"type", type}, {"qid", 1}, {"uuid", m_server.newId("queue")}}));
    return *queueOf(type);
}

// Call it once for a village: it doesn't look for an earlier queue, and the uuid depends on the
// position alone. The first village gets "qid" 3, the next position 4, which is what `idleQueue`
// looks for.
void ServerCity::hireVillageBuilders(int villagePos) {
    queuesOf(m_server).add(recordOf({{"type", int(QueueType::VillageBuilding)},
                                     {"qid", queueNumberOf(villagePos)},
                                     {"uuid", fmt::format("queue_village_{}", villagePos)}}));
}

Dictionary* ServerCity::queueAt(const Dictionary& building) const {
    return findRecord(queuesOf(m_server), [&](auto& queue) { return isSameBuilding(*queue.dictionary("itemObj"), building); });
}

// Both times are cut to whole seconds first: an end at 10,100 seen at 9,900 is 10 - 9 = 1 second
// away. The result is negative once the end has passed by a second or more.
int64_t ServerCity::secondsLeft(const Dictionary& queue) const { return queue.integer64("updateTime") / second - now() / second; }

// Replaces whatever work the queue has, so it must be idle. "updateTime" is when the work ends;
// "type", "qid" and "endTime" stay as they are.
void ServerCity::start(Dictionary& queue, Dictionary* work, int64_t seconds) {
    update(queue,
           *recordOf({{"itemObj", work}, {"isHelped", 0}, {"startTime", now()}, {"updateTime", now() + seconds * second}}));
}
