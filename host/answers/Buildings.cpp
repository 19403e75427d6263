/*
 * Answers the game's commands about buildings by changing the player's data on the practice
 * server. Building, upgrading and founding a village share raise, which makes its checks, takes
 * the payment and then either starts a queue or lets the building grow at once. Handlers refuse by
 * writing a reason into the reply and otherwise put the changed data there. Most of them return
 * clones, so the reply does not change along with the stored data. They are registered by the
 * constant at the end.
 */
#include "engine/system/Clock.h"
#include "game/base/LocalController.h"
#include "game/base/Strings.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/common/Prices.h"
#include "game/models/GlobalData.h"
#include "host/server/Levels.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <algorithm>

using namespace engine;

namespace {

// In milliseconds, which the factor 1000 and the divisor 3'600'000 further down rely on.
int64_t now() { return Clock::shared().wallTime(); }

/// A building as it is or will be at a level.
Dictionary* atLevel(const Dictionary& building, int level) {
    auto* described = Dictionary::create();
    // Copies what identifies the building and nothing of its state. A place made by buildingAt has
    // no uuid, hence the test.
    for (auto* key : {"itemId", "pos", "uuid"})
        if (building.has(key)) described->set(key, building.text(key));
    described->set("level", level);
    describeBuilding(*described);
    return described;
}

/// Whether the buildings stand that a text such as "402000;8|400000;9" asks for.
bool areThere(const ServerCity& city, const std::string& requirements) {
    // The text "402000;8|400000;9" is cut at the bars, then at the semicolons, and asks for type
    // 402000 at level 8 and type 400000 at level 9. A single one that is missing makes the answer
    // false.
    return std::ranges::all_of(CCCommonUtils::splitString(requirements, "|"), [&](auto& requirement) {
        auto parts = CCCommonUtils::splitString(requirement, ";");
        return city.hasBuilding(int(integerOf(parts.front())), int(integerOf(parts.back())));
    });
}

// A place in the table takes just the types of its list, compared as whole entries and not as
// parts of a text. A place that is not in the table is allowed from the first village place
// onwards.
bool mayStandAt(const std::string& type, int pos) {
    for (auto& [id, place] : *groupFor("position")) {
        auto& room = dynamic_cast<Dictionary&>(*place);
        if (room.integer("position") == pos)
            return std::ranges::count(CCCommonUtils::splitString(room.text("building"), ";"), type) > 0;
    }
    return pos >= FunBuildInfo::firstVillagePos;
}

// A village has builders of its own, found by its place; all other buildings share those of the
// city. Null when none of them is idle.
Dictionary* freeQueue(const ServerCity& city, int pos, int64_t seconds) {
    bool isVillage = pos >= FunBuildInfo::firstVillagePos;
    return isVillage ? city.idleQueue(QueueType::VillageBuilding, seconds, FunBuildController::villagePosOf(pos))
                     : city.idleQueue(QueueType::Building, seconds);
}

/// Begins work on a building, which knows what its next level costs. False when the answer is a refusal.
bool raise(ServerCity& city, const Dictionary& building, GoldMode mode, Reply& reply) {
    auto refuse = [&](const char* reason) {
        reply.refuse(reason);
        return false;
    };
    // The bonus is a percentage that shortens the time: with 25, a time of 1000 seconds becomes
    // 1000 / 1.25 = 800.
    auto seconds = int64_t(building.number("time") / (1 + CCCommonUtils::getEffectValueByNum(Effect::BuildingSpeed) / 100));
    // Work that is paid entirely in gold is done at once and needs no queue, so null is a refusal
    // only in the other modes.
    auto* queue = mode == GoldMode::All ? nullptr : freeQueue(city, building.integer("pos"), seconds);
    if (mode != GoldMode::All && !queue) return refuse("102152");
    if (!areThere(city, building.text("building"))) return refuse("102196");
    if (mode == GoldMode::None && !city.canPay(building)) return refuse("102197");
    // Without gold the resources must cover all costs, as checked above; in the other modes gold
    // makes up for what is missing. GoldMode::All also buys the time beyond the free part: of 800
    // seconds with 300 free, 500 are charged.
    int64_t gold = mode == GoldMode::None ? 0 : city.goldForMissing(building);
    if (mode == GoldMode::All) gold += CCCommonUtils::getGoldByTime(int(seconds - GlobalData::shared()->freeSpdT));
    if (city.gold() < gold) return refuse("E100001");
    // The last check, because it already takes the items. A refusal after this line would leave
    // the player without them.
    if (!city.takeItems(building.text("item"))) return refuse("102198");
    city.takeGold(gold);
    city.take(building);

    // The stored building keeps its level for now. The next level is described separately and goes
    // to the queue, or is applied at once.
    auto* next = atLevel(building, building.integer("level") + 1);
    if (queue) {
        city.start(*queue, next, seconds);
        reply.params = dynamic_cast<Dictionary*>(queue->clone());
    } else {
        city.grow(*next);
        reply.params = next;
    }
    // Has to follow the assignment of reply.params above, which replaces everything in it. An
    // instant upgrade reports the gold even if it cost none.
    if (gold > 0 || mode == GoldMode::All) reply.set("remainGold", city.gold());
    return true;
}

Dictionary* buildingAt(int type, int pos, int level) {
    auto* place = Dictionary::create();
    place->set("itemId", type);
    place->set("pos", pos);
    return atLevel(*place, level);
}

/// A village begins with all its parts, and builders who work for no other.
void found(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto& buildings = *server.player()->array("building");
    int pos = FunBuildInfo::firstVillagePos;
    while (city.hasBuildingAt(pos)) ++pos;
    if (pos - FunBuildInfo::firstVillagePos >= GlobalData::getVillageMaxSize()) return reply.refuse("S000046");

    // Starts at level 0, which raise then takes to 1. The Ref keeps the village alive when a
    // refusal removes it from the list.
    Ref<Dictionary> village = buildingAt(BuildingType::Village, pos, 0);
    village->set("worldPointId", request.integer("pointId"));
    village->set("properDegree", 100);
    village->set("startOccupyTime", now());
    buildings.add(village);
    // Unless all is paid in gold, raise needs an idle queue of this very village, so the builders
    // are hired before it. Those left from a refused attempt are found here and not hired twice.
    if (!city.idleQueue(QueueType::VillageBuilding, 0, pos)) city.hireVillageBuilders(pos);
    if (!raise(city, *village, GoldMode(request.integer("gold")), reply)) return buildings.remove(village);

    auto* told = Array::create();
    told->add(village->clone());
    // Relies on the part types lying 1000 apart. The parts stand at level 1 at once, without cost
    // or queue; only the village itself passes through raise.
    for (int part = BuildingType::VillageFields; part <= BuildingType::VillageWatch; part += 1000) {
        // The last three digits of the part's key are its place.
        auto* building = buildingAt(part, FunBuildController::keyOfVillagePart(part, pos) % 1000, 1);
        buildings.add(building);
        told->add(building->clone());
    }
    // Added after raise, which has replaced reply.params.
    reply.set("building", told);
}

void construct(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // A point on the map means a new village; without one the request is for a building in the
    // city.
    if (request.integer("pointId") > 0) return found(server, request, reply);
    ServerCity city(server);
    city.catchUp();
    auto type = request.text("itemId");
    int pos = request.integer("pos");
    if (city.hasBuildingAt(pos) || !mayStandAt(type, pos)) return reply.refuse("building_no_place");
    // Level 0, so that the work leads to level 1 and is charged accordingly.
    Ref<Dictionary> building = atLevel(request, 0);
    server.player()->array("building")->add(building);
    // raise expects a building that is in the list already, as it is for an upgrade. A refusal
    // therefore takes the new one out again.
    if (!raise(city, *building, GoldMode(request.integer("gold")), reply)) server.player()->array("building")->remove(building);
}

void upgrade(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    city.catchUp();
    auto* building = city.building(request.text("uuid"));
    if (!building) return reply.refuse("building_missing");
    if (city.queueAt(*building)) return reply.refuse("building_busy");
    int highest = server.player()->dictionary("dataConfig")->dictionary("player_max")->integer("k3");
    if (building->integer("level") >= highest) return reply.refuse("building_highest");
    // The result can be dropped: a refusal is already in the reply, and nothing was added that
    // would have to be removed.
    raise(city, *building, GoldMode(request.integer("gold")), reply);
}

// Demolition uses the same queues as building work, but aims at level 0 and takes its length from
// destroy_time.
void demolish(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    city.catchUp();
    auto* building = city.building(request.text("uuid"));
    if (!building) return reply.refuse("building_missing");
    if (city.queueAt(*building)) return reply.refuse("building_busy");
    if (itemFor(building->integer("itemId"))->integer("num") <= 1) return reply.refuse("building_needed");
    auto* queue = freeQueue(city, building->integer("pos"), building->integer64("destroy_time"));
    if (!queue) return reply.refuse("102152");
    // Marked only after the last possible refusal, so a building that stays is never left with
    // this mark.
    building->set("opType", ServerCity::demolition);
    city.start(*queue, atLevel(*building, 0), building->integer64("destroy_time"));
    reply.params = dynamic_cast<Dictionary*>(queue->clone());
}

/// All buildings, with the end of the work on them.
Array* buildings(ServerCity& city, PracticeServer& server) {
    auto* told = Array::create();
    for (auto& object : *server.player()->array("building")) {
        // The end of the work is written into a copy, so the stored building does not get an
        // updateTime from being listed.
        auto* building = dynamic_cast<Dictionary*>(dynamic_cast<Dictionary&>(*object).clone());
        if (auto* queue = city.queueAt(*building)) building->set("updateTime", queue->integer64("updateTime"));
        told->add(building);
    }
    return told;
}

/// What a producer has yielded since it was last emptied: so much an hour, until its store is full.
int64_t yielded(const Dictionary& building) {
    // With 600 an hour and one and a half hours gone this gives 900; a store of 800 limits it to
    // 800. Fractions are dropped.
    double hours = double(now() - building.integer64("refreshTime")) / 3'600'000;
    return int64_t(std::min(building.number("para1") * hours, building.number("para2")));
}

void collect(PracticeServer& server, const Dictionary& request, Reply& reply) {
    static const std::map<int, const char*> products = {
        {BuildingType::Wood, "wood"}, {BuildingType::Stone, "stone"}, {BuildingType::Iron, "iron"}, {BuildingType::Food, "food"}};
    ServerCity city(server);
    auto* building = city.building(request.text("uuid"));
    // A missing building and one that produces nothing both end up at end(), so one refusal covers
    // both.
    auto product = building ? products.find(building->integer("itemId")) : products.end();
    if (product == products.end()) return reply.refuse("building_missing");
    auto* gain = Dictionary::create();
    gain->set(product->second, yielded(*building));
    city.give(*gain);
    // Must follow the call of yielded, which counts from the old refreshTime; the other way round
    // the gain would be about 0.
    building->set("refreshTime", now());
    reply.params = city.resources();

    auto* news = Dictionary::create();
    auto* emptied = Array::create();
    // Cloned after the new refreshTime is set, so the news tells of the emptied store.
    emptied->add(building->clone());
    news->set("refreshBuildings", emptied);
    reply.push("resource.time.refresh", news);
}

/// Lets a building yield more, for as long as the item that is used says.
void boost(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int boosts = 8;  // the kind of such items
    ServerCity city(server);
    auto* building = city.building(request.text("uuid"));
    if (!building) return reply.refuse("building_missing");
    auto* kind = itemFor(request.integer("itemId"));
    auto* item = kind->integer("type") == boosts ? city.item(request.integer("itemId")) : nullptr;
    // Taking the item is part of the test and comes last in it, so a refusal costs nothing.
    if (!item || !city.takeItem(*item, 1)) return reply.refuse("102198");
    // The last part of para is a number of seconds: 3600 gives an end one hour from now. The time
    // runs from now, so what was left of an earlier boost is not added.
    building->set("effectTime", now() + integerOf(CCCommonUtils::splitString(kind->text("para"), ";").back()) * 1000);
    reply.set("effectTime", building->integer64("effectTime"));
    reply.set("goods", item->clone());
}

void changeResource(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* village = city.building(request.text("uuid"));
    if (!village || village->integer("itemId") != BuildingType::Village) return reply.refuse("building_missing");
    village->set("starNum", request.integer("res"));
    // The count starts anew, so hours spent on the old resource do not yield the new one.
    village->set("refreshTime", now());
    reply.params = city.resources();
    for (auto* key : {"uuid", "starNum", "refreshTime"}) reply.set(key, village->text(key));
}

// Registers the handlers through its constructor, so no function here has to be called for it. The
// first handler holds a reference to the server, which must outlive it; the others are given the
// server with each request.
const Answers answers([](PracticeServer& server) {
    server.on("build.info", [&server](const Dictionary&, Reply& reply) {
        ServerCity city(server);
        city.catchUp();
        reply.set("gold", city.gold());
        reply.set("resource", city.resources());
        reply.set("building", buildings(city, server));
    });
    server.on("build.create", construct);
    server.on("build.upgrade", upgrade);
    server.on("build.destroy", demolish);
    server.on("build.collect", collect);
    server.on("build.change.res", changeResource);
    server.on("building.addOutPut", boost);
});

}  // namespace
