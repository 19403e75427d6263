#include "host/server/ServerCity.h"

#include "engine/system/Clock.h"
#include "game/base/Strings.h"
#include "game/common/Prices.h"
#include "game/models/BuildingInfo.h"
#include "game/models/QueueInfo.h"
#include "host/server/Levels.h"
#include "host/server/PracticeServer.h"

#include <algorithm>
#include <array>

using namespace engine;
using CCCommonUtils::splitString;

namespace {

constexpr std::array resourceNames = {"wood", "stone", "iron", "food"};  // in the order of `Resource`

int64_t now() { return Clock::shared().wallTime(); }

std::vector<std::pair<int, int>> itemsOf(const std::string& text) {
    std::vector<std::pair<int, int>> items;
    for (auto& item : splitString(text, "|")) {
        auto parts = splitString(item, ";");
        items.emplace_back(integerOf(parts.front()), integerOf(parts.back()));
    }
    return items;
}

void add(Dictionary& store, const DictionaryKey& name, int64_t amount) { store.set(name, store.integer64(name) + amount); }

/// The queues of villages are counted from 3 on.
int queueNumberOf(int villagePos) { return villagePos - FunBuildInfo::firstVillagePos + 3; }

bool serves(const Dictionary& queue, int villagePos) {
    return villagePos == 0 || queue.integer("qid") == queueNumberOf(villagePos);
}

/// The first entry of a list that fits; null for none.
template <class Fits>
Dictionary* find(const Array& list, Fits fits) {
    for (auto& object : list) {
        auto* entry = dynamic_cast<Dictionary*>(object.get());
        if (entry && fits(*entry)) return entry;
    }
    return nullptr;
}

bool isSameBuilding(const Dictionary& left, const Dictionary& right) {
    return left.has("pos") && left.integer("itemId") == right.integer("itemId") && left.integer("pos") == right.integer("pos");
}

/// Leaves a queue with nothing to do.
Ref<Dictionary> takeWork(Dictionary& queue) {
    Ref<Dictionary> work = queue.dictionary("itemObj");
    queue.remove("itemObj");
    queue.set("startTime", 0);
    queue.set("updateTime", 0);
    return work;
}

}  // namespace

ServerCity::ServerCity(PracticeServer& server) : m_server(server) {}

Array& ServerCity::list(const char* name) const { return *m_server.player()->array(name); }

Dictionary* ServerCity::building(const std::string& uuid) const {
    return find(list("building"), [&](auto& building) { return building.text("uuid") == uuid; });
}

Dictionary* ServerCity::buildingOf(const Dictionary& work) const {
    return find(list("building"), [&](auto& building) { return isSameBuilding(work, building); });
}

Dictionary* ServerCity::queue(const std::string& uuid) const {
    return find(list("queue"), [&](auto& queue) { return queue.text("uuid") == uuid; });
}

Dictionary* ServerCity::item(int itemId) const {
    return find(list("items"), [=](auto& item) { return item.integer("itemId") == itemId; });
}

Dictionary* ServerCity::itemCalled(const std::string& uuid) const {
    return find(list("items"), [&](auto& item) { return item.text("uuid") == uuid; });
}

Dictionary* ServerCity::queueOf(int type) const {
    return find(list("queue"), [=](auto& queue) { return queue.integer("type") == type; });
}

Array* ServerCity::contentsOf(int chestId) const {
    auto* chest = find(list("store"), [=](auto& chest) { return chest.integer("id") == chestId; });
    return chest ? chest->array("reward") : nullptr;
}

bool ServerCity::hasBuilding(int type, int level) const {
    return find(list("building"),
                [=](auto& building) { return building.integer("itemId") == type && building.integer("level") >= level; });
}

bool ServerCity::hasBuildingAt(int pos) const {
    return find(list("building"), [=](auto& building) { return building.integer("pos") == pos; });
}

Dictionary& ServerCity::store() const { return *m_server.player()->dictionary("resource"); }

bool ServerCity::canPay(const Dictionary& price) const {
    return std::ranges::all_of(resourceNames, [&](auto* name) { return store().integer64(name) >= price.integer64(name); });
}

void ServerCity::take(const Dictionary& price) {
    for (auto* name : resourceNames) add(store(), name, -std::min(store().integer64(name), price.integer64(name)));
}

void ServerCity::give(const Dictionary& resources) {
    for (auto* name : resourceNames) add(store(), name, resources.integer64(name));
}

void ServerCity::give(int type, int64_t amount) { add(store(), resourceNames.at(size_t(type)), amount); }

int64_t ServerCity::goldForMissing(const Dictionary& price) const {
    int64_t gold = 0;
    for (int type = 0; type < int(resourceNames.size()); ++type) {
        int64_t missing = price.integer64(resourceNames[type]) - store().integer64(resourceNames[type]);
        if (missing > 0) gold += CCCommonUtils::getResGlodByType(type, int(missing));
    }
    return gold;
}

int64_t ServerCity::gold() const { return m_server.player()->dictionary("user")->integer64("gold"); }

bool ServerCity::takeGold(int64_t amount) {
    if (gold() < amount) return false;
    add(*m_server.player()->dictionary("user"), "gold", -amount);
    return true;
}

bool ServerCity::takeItem(Dictionary& item, int count) {
    if (count <= 0 || item.integer("count") < count) return false;
    add(item, "count", -count);
    return true;
}

Dictionary& ServerCity::addItem(int itemId, int count) {
    auto* owned = item(itemId);
    if (!owned) {
        owned = Dictionary::create();
        owned->set("itemId", itemId);
        owned->set("uuid", "item_" + std::to_string(itemId));
        list("items").add(owned);
    }
    add(*owned, "count", count);
    return *owned;
}

bool ServerCity::takeItems(const std::string& text) {
    auto items = itemsOf(text);
    bool isEnough = std::ranges::all_of(items, [this](auto& needed) {
        auto* owned = item(needed.first);
        return owned && owned->integer("count") >= needed.second;
    });
    if (isEnough)
        for (auto& [id, count] : items) add(*item(id), "count", -count);
    return isEnough;
}

Dictionary* ServerCity::resources() const {
    auto* told = Dictionary::create();
    for (auto* name : resourceNames) told->set(name, store().integer64(name));
    return told;
}

Dictionary* ServerCity::idleQueue(int type, int64_t seconds, int villagePos) const {
    return find(list("queue"), [=, this](auto& queue) {
        int64_t end = queue.integer64("endTime");
        bool lasts = end == 0 || end >= now() + seconds * 1000;
        return queue.integer("type") == type && !isBusy(queue) && serves(queue, villagePos) && lasts;
    });
}

void ServerCity::hireVillageBuilders(int villagePos) {
    auto* queue = Dictionary::create();
    queue->set("type", int(QueueType::VillageBuilding));
    queue->set("qid", queueNumberOf(villagePos));
    queue->set("uuid", "queue_village_" + std::to_string(villagePos));
    list("queue").add(queue);
}

Dictionary* ServerCity::queueAt(const Dictionary& building) const {
    return find(list("queue"), [&](auto& queue) { return isSameBuilding(*queue.dictionary("itemObj"), building); });
}

int64_t ServerCity::secondsLeft(const Dictionary& queue) const { return queue.integer64("updateTime") / 1000 - now() / 1000; }

void ServerCity::start(Dictionary& queue, Dictionary* work, int64_t seconds) {
    queue.set("itemObj", work);
    queue.set("isHelped", 0);
    queue.set("startTime", now());
    queue.set("updateTime", now() + seconds * 1000);
}

void ServerCity::grow(const Dictionary& work) {
    auto* building = buildingOf(work);
    if (!building) return;
    int64_t before = building->integer64("exp");
    building->set("level", work.integer("level"));
    describeBuilding(*building);
    addPower(building->integer64("exp") - before);
}

void ServerCity::addPower(int64_t power) {
    auto* record = m_server.player()->dictionary("playerInfo");
    add(*record, "buildingPower", power);
    auto* news = Dictionary::create();
    news->set("buildingPower", record->integer64("buildingPower"));
    m_server.push("player.info", news);
}

void ServerCity::finish(Dictionary& queue) {
    auto work = takeWork(queue);
    auto* building = buildingOf(*work);
    if (building && building->integer("opType") == demolition) {
        addPower(-building->integer64("exp"));
        list("building").remove(building);
    } else grow(*work);
}

void ServerCity::cancel(Dictionary& queue) {
    auto* building = buildingOf(*takeWork(queue));
    if (!building) return;
    bool isDemolition = building->integer("opType") == demolition;
    for (int type = 0; type < int(resourceNames.size()) && !isDemolition; ++type)
        give(type, building->integer64(resourceNames[type]) / 2);
    building->set("opType", 0);
    if (building->integer("level") == 0) list("building").remove(building);
}

void ServerCity::catchUp() {
    auto isOver = [this](auto& queue) { return queue.dictionary("itemObj")->has("pos") && secondsLeft(queue) <= 0; };
    while (auto* queue = find(list("queue"), isOver)) finish(*queue);
}
