/*
 * Takes work on a building from its price to its end. beginRaising checks and charges, then either
 * gives the next level to idle builders or, when gold pays for everything, applies it at once
 * through growTo. Work in a queue comes back later through finish or cancel, which are set for the
 * three building queues below. A queue holds a fresh record of the building at its coming level,
 * not the building itself, so the end of the work looks the real one up with buildingOf. The
 * building's "opType" tells a demolition from a raising at that point.
 */
#include "host/answers/city/BuildingWork.h"

#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/models/city/QueueInfo.h"
#include "game/texts/castle/Buildings.h"
#include "host/answers/troops/Wall.h"
#include "host/server/Levels.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"

using namespace engine;
using ServerTime::now;

namespace Refusal {
constexpr auto BuildersBusy = Text::allWorkersAreBusy;
}

namespace {

constexpr int demolition = 2;  // the "opType" of a building that is being taken down

/// Builders without work for the place where a building stands; null when all are busy.
Dictionary* freeBuilders(const ServerCity& city, const Dictionary& building, int64_t seconds) {
    // Dragon buildings are sorted out by type first, as their "pos" must not be read as a room or
    // a village place.
    if (DragonBuilding::isOne(building.integer("itemId"))) return city.idleQueue(QueueType::DragonBuilding, seconds);
    int pos = building.integer("pos");
    bool isVillage = pos >= FunBuildInfo::firstVillagePos;
    return isVillage ? city.idleQueue(QueueType::VillageBuilding, seconds, FunBuildController::villagePosOf(pos))
                     : city.idleQueue(QueueType::Building, seconds);
}

}  // namespace

// Takes over only what identifies the building and skips keys that are absent, so a bare request
// will do as a source. The level has to be set before describeBuilding fills in the rest.
Dictionary* atLevel(const Dictionary& building, int level) {
    auto* described = Dictionary::create();
    for (auto* key : {"itemId", "pos", "uuid"})
        if (building.has(key)) described->set(key, building.text(key));
    described->set("level", level);
    describeBuilding(*described);
    return described;
}

Dictionary* buildingAt(int type, int pos, int level) { return atLevel(*recordOf({{"itemId", type}, {"pos", pos}}), level); }

void putUp(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& buildings = ServerCity(server).listFor(request.integer("itemId"));
    Ref<Dictionary> building = atLevel(request, 0);
    // The building has to be listed before the work begins: with GoldMode::All, growTo runs at
    // once and does nothing for a building it cannot find. A refusal takes it off the list again.
    buildings.add(building);
    if (!beginRaising(server, *building, GoldMode(request.integer("gold")), reply)) buildings.remove(building);
}

// Everything that can refuse stands before the gold and resources are taken, and takeItems, which
// checks and takes in one step, is the last of them. A new refusal belongs above it, or the player
// pays for nothing.
bool beginRaising(PracticeServer& server, const Dictionary& building, GoldMode mode, Reply& reply) {
    ServerCity city(server);
    auto seconds = secondsWithBonus(server, building.number("time"), Effect::BuildingSpeed);
    // Work paid wholly in gold needs no builders, so it is possible while all are busy.
    auto* builders = mode == GoldMode::All ? nullptr : freeBuilders(city, building, seconds);
    if (mode != GoldMode::All && !builders) return reply.refuse<bool>(Refusal::BuildersBusy);
    if (!city.hasBuildings(building.text("building"))) return reply.refuse<bool>(Refusal::BuildingsFirst);
    if (mode == GoldMode::None && !city.canPay(building)) return reply.refuse<bool>(Refusal::NoResources);
    // With GoldMode::None nothing is charged in gold. Otherwise gold covers the missing resources,
    // and GoldMode::All adds the price of the time beyond the free part.
    int64_t gold = mode == GoldMode::None ? 0 : city.goldForMissing(building);
    if (mode == GoldMode::All) gold += goldBeyondFreeTime(server, seconds);
    if (city.gold() < gold) return reply.refuse<bool>(Refusal::NoGold);
    if (!city.takeItems(building.text("item"))) return reply.refuse<bool>(Refusal::NoItems);
    city.takeGold(gold);
    city.take(building);

    auto* next = atLevel(building, building.integer("level") + 1);
    if (builders) {
        city.start(*builders, next, seconds);
        reply.params = copyOf(*builders);
    } else {
        growTo(server, *next);
        reply.params = next;
    }
    if (gold > 0 || mode == GoldMode::All) reply.set("remainGold", city.gold());
    return true;
}

void beginDemolition(PracticeServer& server, Dictionary& building, Reply& reply) {
    ServerCity city(server);
    int64_t seconds = building.integer64("destroy_time");
    auto* builders = freeBuilders(city, building, seconds);
    if (!builders) return reply.refuse(Refusal::BuildersBusy);
    // Marked only once builders are found, so a refused demolition leaves no mark that a later
    // finish would act on.
    building.set("opType", demolition);
    city.start(*builders, atLevel(building, 0), seconds);
    reply.params = copyOf(*builders);
}

void growTo(PracticeServer& server, const Dictionary& work) {
    auto* building = ServerCity(server).buildingOf(work);
    if (!building) return;
    // Both figures are read before describeBuilding replaces them, as only the difference is
    // passed on: "exp" going from 100 to 160 adds 60 power.
    int64_t powerBefore = building->integer64("exp"), defenceBefore = building->integer64("para2");
    // Leaving level 0 starts the clock from which Harvest counts the yield. This has to be tested
    // before the new level is set.
    bool beginsToYield = building->integer("level") == 0 && building->integer("itemId") != BuildingType::Village;
    if (beginsToYield) building->set("refreshTime", now());
    building->set("level", work.integer("level"));
    describeBuilding(*building);
    if (building->integer("itemId") == BuildingType::Wall) raiseDefence(server, building->integer64("para2") - defenceBefore);
    // Equality makes this happen on the one raise that reaches the level: with a setting of 6, the
    // step from 5 to 6 ends the shield and the step to 7 leaves it alone.
    bool outgrowsShield = building->integer("level") == server.settings().integer("shield_base_2");
    if (building->integer("itemId") == BuildingType::Main && outgrowsShield) statusEndsOf(server).remove(newcomersShield);
    addPower(server, Power::Buildings, building->integer64("exp") - powerBefore);
    tellDeed(server, {Deed::BuildingRaised, building->integer("itemId")});
}

namespace {

/// Gives a building its new level, or removes it when it was being demolished.
void finish(PracticeServer& server, const Dictionary& work, Reply&) {
    auto* building = ServerCity(server).buildingOf(work);
    if (!building || building->integer("opType") != demolition) return growTo(server, work);
    // The whole "exp" goes, and it is read while the building is still listed.
    addPower(server, Power::Buildings, -building->integer64("exp"));
    ServerCity(server).listFor(work.integer("itemId")).remove(building);
}

/// Calls off the work on a building, which stays as it is, or goes when it was being constructed. Half its price comes back.
void cancel(PracticeServer& server, const Dictionary& work, Reply&) {
    ServerCity city(server);
    auto* building = city.buildingOf(work);
    if (!building) return;
    // A demolition was never charged, so nothing comes back for it. For other work the building
    // still has its old level, and so the price that was paid.
    if (building->integer("opType") != demolition) city.refundHalf(*building);
    building->set("opType", 0);
    if (building->integer("level") == 0) city.listFor(work.integer("itemId")).remove(building);
}

const Answers answers([](PracticeServer& server) {
    // goldBeyondFreeTime prices the rest of queued work just as beginRaising prices an instant
    // raise.
    defineWork(server, {QueueType::Building, QueueType::VillageBuilding, QueueType::DragonBuilding},
               {.finish = finish, .cancel = cancel, .endsByItself = true, .goldForRest = goldBeyondFreeTime});
});

}  // namespace
