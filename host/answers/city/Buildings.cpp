#include "game/texts/city/Buildings.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/DragonBuildingTypes.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/ui/effects/SpriteEffects.h"
#include "game/world/villages/Village.h"
#include "host/answers/city/Founding.h"
#include "host/answers/city/Harvest.h"
#include "host/answers/city/Places.h"
#include "host/answers/equipment/Artifacts.h"
#include "host/answers/troops/Wall.h"
#include "host/java/Values.h"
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

/// A building as it is or will be at a level.
Dictionary* atLevel(const Dictionary& building, int level) {
    auto* described = Dictionary::create();
    for (auto* key : {"itemId", "pos", "uuid"})
        if (building.has(key)) described->set(key, building.text(key));
    described->set("level", level);
    describeBuilding(*described);
    return described;
}

/// Gives a building the level that work on it brings.
void grow(PracticeServer& server, const Dictionary& work) {
    constexpr auto newcomersShield = "500003";  // a status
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

/// A building has its new level, or is gone when it was being demolished.
void finish(PracticeServer& server, const Dictionary& work, Reply&) {
    auto* building = ServerCity(server).buildingOf(work);
    if (!building || building->integer("opType") != demolition) return grow(server, work);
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

/// The castle's levels open one village after the other.
int villagesAllowed(PracticeServer& server) {
    int castle = ServerCity(server).levelOf(BuildingType::Main);
    auto* levels = server.settings().dictionary("village_count");
    return int(std::ranges::count_if(std::array{"k1", "k2", "k3"}, [&](auto* key) { return castle >= levels->integer(key); }));
}

Dictionary* freeQueue(const ServerCity& city, const Dictionary& building, int64_t seconds) {
    if (DragonBuilding::isOne(building.integer("itemId"))) return city.idleQueue(QueueType::DragonBuilding, seconds);
    int pos = building.integer("pos");
    bool isVillage = pos >= FunBuildInfo::firstVillagePos;
    return isVillage ? city.idleQueue(QueueType::VillageBuilding, seconds, FunBuildController::villagePosOf(pos))
                     : city.idleQueue(QueueType::Building, seconds);
}

/// Begins work on a building, which knows what its next level costs. False when the answer is a refusal.
bool raise(PracticeServer& server, const Dictionary& building, GoldMode mode, Reply& reply) {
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
        grow(server, *next);
        reply.params = next;
    }
    if (gold > 0 || mode == GoldMode::All) reply.set("remainGold", city.gold());
    return true;
}

Dictionary* buildingAt(int type, int pos, int level) {
    auto* place = Dictionary::create();
    place->set("itemId", type);
    place->set("pos", pos);
    return atLevel(*place, level);
}

int freeVillagePos(PracticeServer& server) {
    int pos = FunBuildInfo::firstVillagePos;
    while (ServerCity(server).hasBuildingAt(pos)) ++pos;
    return pos;
}

/// A village has builders who work for no other.
Ref<Dictionary> addVillage(PracticeServer& server, int point, int64_t time) {
    ServerCity city(server);
    int pos = freeVillagePos(server);
    auto* village = buildingAt(BuildingType::Village, pos, 0);
    update(*village, *recordOf({{"worldPointId", point}, {"properDegree", 100}, {"startOccupyTime", time}}));
    server.player()->array("building")->add(village);
    if (!city.idleQueue(QueueType::VillageBuilding, 0, pos)) city.hireVillageBuilders(pos);
    return village;
}

/// A village begins with all its parts. Answers it and them.
Array* addParts(PracticeServer& server, const Dictionary& village) {
    auto* told = listOf({copyOf(village)});
    for (int part = BuildingType::VillageFields; part <= BuildingType::VillageWatch; part += 1000) {
        auto* building = buildingAt(part, FunBuildController::keyOfVillagePart(part, village.integer("pos")) % 1000, 1);
        server.player()->array("building")->add(building);
        told->add(building->clone());
    }
    tellDeed(server, {Deed::VillageFounded});
    return told;
}

void found(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!mayFoundVillage(server)) return reply.refuse(Refusal::NoMoreVillages);
    auto village = addVillage(server, request.integer("pointId"), now());
    if (raise(server, *village, GoldMode(request.integer("gold")), reply)) reply.set("building", addParts(server, *village));
    else server.player()->array("building")->remove(village);
}

void putUp(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& buildings = ServerCity(server).listFor(request.integer("itemId"));
    Ref<Dictionary> building = atLevel(request, 0);
    buildings.add(building);
    if (!raise(server, *building, GoldMode(request.integer("gold")), reply)) buildings.remove(building);
}

void construct(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (request.integer("pointId") > 0) return found(server, request, reply);
    ServerCity city(server);
    auto type = request.text("itemId");
    int pos = request.integer("pos");
    if (city.hasBuildingAt(pos) || !mayStandAt(type, pos)) return reply.refuse(Refusal::NoPlace);
    putUp(server, request, reply);
}

bool hasDragonPlace(const Array& village, const Dictionary& request) {
    int type = request.integer("itemId"), pos = request.integer("pos"), most = itemFor(type)->integer("num");
    auto built = std::ranges::count(recordsIn(village), type, [](auto& building) { return building->integer("itemId"); });
    auto allowed = CCCommonUtils::splitString(DragonBuilding::typesAt(pos), ";");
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
    raise(server, *building, GoldMode(request.integer("gold")), reply);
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
Array* buildings(ServerCity& city, PracticeServer& server) {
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

void tellEmptied(const Dictionary& building, Reply& reply) {
    reply.push("resource.time.refresh", recordOf({{"refreshBuildings", listOf({building.clone()})}}));
}

void collect(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* building = city.building(request.text("uuid"));
    if (!building || !emptyProducer(server, *building)) return reply.refuse(Refusal::BuildingMissing);
    reply.params = city.resources();
    tellEmptied(*building, reply);
}

/// Lets a building yield more from now on. What it has made until now counts as it was made.
void boostFor(PracticeServer& server, Dictionary& building, int64_t seconds, Reply& reply) {
    if (emptyProducer(server, building)) {
        reply.push("push.city.refresh", ServerCity(server).resources());
        tellEmptied(building, reply);
    }
    building.set("effectTime", now() + seconds * ServerTime::second);
    reply.set("effectTime", building.integer64("effectTime"));
}

/// Only a building that names a price can be boosted without an item.
void boostForGold(PracticeServer& server, Dictionary& building, Reply& reply) {
    ServerCity city(server);
    int64_t price = building.integer64("para3");
    if (price <= 0) return reply.refuse(Refusal::NoItems);
    if (!city.takeGold(price)) return reply.refuse(Refusal::NoGold);
    boostFor(server, building, server.settings().dictionary("building_base")->integer64("k6"), reply);
    reply.set("gold", city.gold());
}

/// Lets a building yield more, for as long as the item that is used says.
void boost(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int boosts = 8;  // the kind of such items
    ServerCity city(server);
    auto* building = city.building(request.text("uuid"));
    if (!building) return reply.refuse(Refusal::BuildingMissing);
    if (!request.has("goods") && !request.has("itemId")) return boostForGold(server, *building, reply);
    auto* item = request.has("goods") ? city.itemCalled(request.text("goods")) : city.item(request.integer("itemId"));
    auto* kind = itemFor(item ? item->integer("itemId") : 0);
    if (kind->integer("type") == ToolType::Artifact) return setUpArtifact(server, *building, *item, reply);
    if (kind->integer("type") != boosts || !city.takeItem(*item, 1)) return reply.refuse(Refusal::NoItems);
    boostFor(server, *building, integerOf(CCCommonUtils::splitString(kind->text("para"), ";").back()), reply);
    reply.set("goods", item->clone());
    tellDeed(server, {Deed::ItemUsed, item->integer("itemId")});
}

void changeResource(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* village = city.building(request.text("uuid"));
    if (!village || village->integer("itemId") != BuildingType::Village) return reply.refuse(Refusal::BuildingMissing);
    village->set("starNum", request.integer("res"));
    village->set("refreshTime", now());
    reply.params = city.resources();
    for (auto* key : {"uuid", "starNum", "refreshTime"}) reply.set(key, village->text(key));
}

const Answers answers([](PracticeServer& server) {
    defineWork(server, {QueueType::Building, QueueType::VillageBuilding, QueueType::DragonBuilding},
               {.finish = finish, .cancel = cancel, .endsByItself = true, .goldForRest = goldBeyondFreeTime});
    server.on("build.info", [&server](const Dictionary&, Reply& reply) {
        ServerCity city(server);
        reply.set("gold", city.gold());
        reply.set("resource", city.resources());
        reply.set("building", buildings(city, server));
    });
    server.on("build.create", construct);
    server.on("build.upgrade", upgrade);
    server.on("d.build.create", constructForDragons);
    server.on("d.build.upgrade", upgrade);
    for (auto* name : {"dFood.collect", "dGold.collect"}) server.on(name, collectForDragons);
    server.on("build.destroy", demolish);
    server.on("build.collect", collect);
    server.on("build.change.res", changeResource);
    server.on("building.addOutPut", boost);
});

}  // namespace

bool mayFoundVillage(PracticeServer& server) {
    return freeVillagePos(server) - FunBuildInfo::firstVillagePos < villagesAllowed(server);
}

Dictionary* takeOverVillage(PracticeServer& server, int point, int level, int64_t time) {
    auto village = addVillage(server, point, time);
    grow(server, *atLevel(*village, level));
    auto* builders = ServerCity(server).idleQueue(QueueType::VillageBuilding, 0, village->integer("pos"));
    return recordOf({{"building", addParts(server, *village)}, {"queue", listOf({copyOf(*builders)})}});
}
