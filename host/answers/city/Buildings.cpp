#include "host/answers/city/Buildings.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/DragonBuildingTypes.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/KeptBuildings.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/texts/city/Buildings.h"
#include "host/answers/city/Founding.h"
#include "host/answers/city/Places.h"
#include "host/answers/troops/Wall.h"
#include "host/server/Levels.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"

#include <algorithm>

using namespace engine;
using ServerTime::now;

namespace Refusal {
constexpr auto BuildersBusy = Text::allWorkersAreBusy;
constexpr auto NoPlace = "building_no_place";
constexpr auto BuildingBusy = "building_busy";
constexpr auto HighestLevel = "building_highest";
constexpr auto BuildingNeeded = "building_needed";
}  // namespace Refusal

namespace {

constexpr int demolition = 2;  // the "opType" of a building that is being taken down

Dictionary* freeQueue(const ServerCity& city, const Dictionary& building, int64_t seconds) {
    if (DragonBuilding::isOne(building.integer("itemId"))) return city.idleQueue(QueueType::DragonBuilding, seconds);
    int pos = building.integer("pos");
    bool isVillage = pos >= FunBuildInfo::firstVillagePos;
    return isVillage ? city.idleQueue(QueueType::VillageBuilding, seconds, FunBuildController::villagePosOf(pos))
                     : city.idleQueue(QueueType::Building, seconds);
}

/// A building has its new level, or is gone when it was being demolished.
void finish(PracticeServer& server, const Dictionary& work, Reply&) {
    auto* building = ServerCity(server).buildingOf(work);
    if (!building || building->integer("opType") != demolition) return growTo(server, work);
    addPower(server, Power::Buildings, -building->integer64("exp"));
    ServerCity(server).listFor(work.integer("itemId")).remove(building);
}

/// A building stays as it is, or goes when it was being constructed. Half its price comes back.
void cancel(PracticeServer& server, const Dictionary& work, Reply&) {
    ServerCity city(server);
    auto* building = city.buildingOf(work);
    if (!building) return;
    if (building->integer("opType") != demolition) city.refundHalf(*building);
    building->set("opType", 0);
    if (building->integer("level") == 0) city.listFor(work.integer("itemId")).remove(building);
}

void putUp(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& buildings = ServerCity(server).listFor(request.integer("itemId"));
    Ref<Dictionary> building = atLevel(request, 0);
    buildings.add(building);
    if (!beginRaising(server, *building, GoldMode(request.integer("gold")), reply)) buildings.remove(building);
}

void construct(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (request.integer("pointId") > 0) return foundVillage(server, request, reply);
    ServerCity city(server);
    auto type = request.text("itemId");
    int pos = request.integer("pos");
    if (city.hasBuildingAt(pos) || !mayStandAt(type, pos)) return reply.refuse(Refusal::NoPlace);
    putUp(server, request, reply);
}

bool hasDragonPlace(const Array& village, const Dictionary& request) {
    int type = request.integer("itemId"), pos = request.integer("pos"), most = itemFor(type)->integer("num");
    auto built = std::ranges::count(recordsIn(village), type, [](auto& building) { return building->integer("itemId"); });
    auto allowed = CCCommonUtils::splitString(KeptBuildings::ofDragons().typesAt(pos), ";");
    return !findRecord(village, "pos", pos) && std::ranges::count(allowed, std::to_string(type)) && (most < 1 || built < most);
}

void constructForDragons(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!hasDragonPlace(*server.player()->array("dragonBuilding"), request)) return reply.refuse(Refusal::NoPlace);
    putUp(server, request, reply);
}

/// The dragons' buildings yield nothing.
void collectForDragons(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    if (!city.building(request.text("uuid"))) return reply.refuse(Refusal::BuildingMissing);
    reply.params = city.resources();
}

void upgrade(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* building = city.building(request.text("uuid"));
    if (!building) return reply.refuse(Refusal::BuildingMissing);
    if (city.queueAt(*building)) return reply.refuse(Refusal::BuildingBusy);
    int highest = server.settings().dictionary("player_max")->integer("k3");
    if (building->integer("level") >= highest) return reply.refuse(Refusal::HighestLevel);
    beginRaising(server, *building, GoldMode(request.integer("gold")), reply);
}

void demolish(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* building = city.building(request.text("uuid"));
    if (!building) return reply.refuse(Refusal::BuildingMissing);
    if (city.queueAt(*building)) return reply.refuse(Refusal::BuildingBusy);
    if (itemFor(building->integer("itemId"))->integer("num") <= 1) return reply.refuse(Refusal::BuildingNeeded);
    auto* queue = freeQueue(city, *building, building->integer64("destroy_time"));
    if (!queue) return reply.refuse(Refusal::BuildersBusy);
    building->set("opType", demolition);
    city.start(*queue, atLevel(*building, 0), building->integer64("destroy_time"));
    reply.params = copyOf(*queue);
}

/// All buildings, with the end of the work on them. In a village's record the start of its artifact stands in that place.
Array* buildings(PracticeServer& server) {
    ServerCity city(server);
    auto* told = Array::create();
    for (auto& object : *server.player()->array("building")) {
        auto* building = dynamic_cast<Dictionary*>(dynamic_cast<Dictionary&>(*object).clone());
        auto* queue = city.queueAt(*building);
        if (queue && building->integer("itemId") != BuildingType::Village)
            building->set("updateTime", queue->integer64("updateTime"));
        told->add(building);
    }
    return told;
}

const Answers answers([](PracticeServer& server) {
    defineWork(server, {QueueType::Building, QueueType::VillageBuilding, QueueType::DragonBuilding},
               {.finish = finish, .cancel = cancel, .endsByItself = true, .goldForRest = goldBeyondFreeTime});
    server.on("build.info", [&server](const Dictionary&, Reply& reply) {
        ServerCity city(server);
        reply.set("gold", city.gold());
        reply.set("resource", city.resources());
        reply.set("building", buildings(server));
    });
    server.on("build.create", construct);
    server.on("build.upgrade", upgrade);
    server.on("d.build.create", constructForDragons);
    server.on("d.build.upgrade", upgrade);
    for (auto* name : {"dFood.collect", "dGold.collect"}) server.on(name, collectForDragons);
    server.on("build.destroy", demolish);
});

}  // namespace

Dictionary* atLevel(const Dictionary& building, int level) {
    auto* described = Dictionary::create();
    for (auto* key : {"itemId", "pos", "uuid"})
        if (building.has(key)) described->set(key, building.text(key));
    described->set("level", level);
    describeBuilding(*described);
    return described;
}

Dictionary* buildingAt(int type, int pos, int level) {
    auto* place = Dictionary::create();
    place->set("itemId", type);
    place->set("pos", pos);
    return atLevel(*place, level);
}

void growTo(PracticeServer& server, const Dictionary& work) {
    auto* building = ServerCity(server).buildingOf(work);
    if (!building) return;
    int64_t powerBefore = building->integer64("exp"), defenceBefore = building->integer64("para2");
    bool beginsToYield = building->integer("level") == 0 && building->integer("itemId") != BuildingType::Village;
    if (beginsToYield) building->set("refreshTime", now());
    building->set("level", work.integer("level"));
    describeBuilding(*building);
    if (building->integer("itemId") == BuildingType::Wall) raiseDefence(server, building->integer64("para2") - defenceBefore);
    bool outgrowsShield = building->integer("level") == server.settings().integer("shield_base_2");
    if (building->integer("itemId") == BuildingType::Main && outgrowsShield)
        recordAt(*server.player(), "effectState").remove(newcomersShield);
    addPower(server, Power::Buildings, building->integer64("exp") - powerBefore);
    tellDeed(server, {Deed::BuildingRaised, building->integer("itemId")});
}

bool beginRaising(PracticeServer& server, const Dictionary& building, GoldMode mode, Reply& reply) {
    ServerCity city(server);
    auto refuse = [&](const char* reason) {
        reply.refuse(reason);
        return false;
    };
    auto seconds = secondsWithBonus(server, building.number("time"), Effect::BuildingSpeed);
    auto* queue = mode == GoldMode::All ? nullptr : freeQueue(city, building, seconds);
    if (mode != GoldMode::All && !queue) return refuse(Refusal::BuildersBusy);
    if (!city.hasBuildings(building.text("building"))) return refuse(Refusal::BuildingsFirst);
    if (mode == GoldMode::None && !city.canPay(building)) return refuse(Refusal::NoResources);
    int64_t gold = mode == GoldMode::None ? 0 : city.goldForMissing(building);
    if (mode == GoldMode::All) gold += goldBeyondFreeTime(server, seconds);
    if (city.gold() < gold) return refuse(Refusal::NoGold);
    if (!city.takeItems(building.text("item"))) return refuse(Refusal::NoItems);
    city.takeGold(gold);
    city.take(building);

    auto* next = atLevel(building, building.integer("level") + 1);
    if (queue) {
        city.start(*queue, next, seconds);
        reply.params = copyOf(*queue);
    } else {
        growTo(server, *next);
        reply.params = next;
    }
    if (gold > 0 || mode == GoldMode::All) reply.set("remainGold", city.gold());
    return true;
}
