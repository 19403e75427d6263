/*
 * Answers the commands that list, construct, upgrade and demolish buildings. Each one checks only
 * whether the building and its place allow the work. Payment and builders are left to
 * BuildingWork, or to Founding for a village, and either may still refuse through the same reply.
 */
#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "host/answers/city/BuildingWork.h"
#include "host/answers/city/Founding.h"
#include "host/answers/city/Places.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace Refusal {
constexpr auto BuildingBusy = "building_busy";
constexpr auto HighestLevel = "building_highest";
constexpr auto BuildingNeeded = "building_needed";
}  // namespace Refusal

namespace {

void construct(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // A tile on the world map means a village. It is sorted out first because a village gets its
    // place from Founding, and the request's "pos" is not used for it.
    if (request.integer("pointId") > 0) return foundVillage(server, request, reply);
    int pos = request.integer("pos");
    if (ServerCity(server).hasBuildingAt(pos) || !mayStandAt(request.text("itemId"), pos)) return reply.refuse(Refusal::NoPlace);
    putUp(server, request, reply);
}

/// The building that a request names, when nobody works on it; else it refuses and returns null.
Dictionary* idleBuilding(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // The result goes by the reply, so this has to be called before anything else could have
    // refused.
    ServerCity city(server);
    auto* building = city.building(request.text("uuid"));
    if (!building) reply.refuse(Refusal::BuildingMissing);
    else if (city.queueAt(*building)) reply.refuse(Refusal::BuildingBusy);
    return reply.isRefusal() ? nullptr : building;
}

void upgrade(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* building = idleBuilding(server, request, reply);
    if (!building) return;
    int highest = server.settings().dictionary("player_max")->integer("k3");
    // The limit itself can be reached: with a limit of 30, a building at 29 may still rise and one
    // at 30 may not.
    if (building->integer("level") >= highest) return reply.refuse(Refusal::HighestLevel);
    beginRaising(server, *building, GoldMode(request.integer("gold")), reply);
}

void demolish(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* building = idleBuilding(server, request, reply);
    if (!building) return;
    // Goes by how many of the type are allowed, not by how many stand: a type with "num" 4 can be
    // demolished down to the last one, a type with 1 or 0 not at all.
    if (rowFor(building->integer("itemId"))->integer("num") <= 1) return reply.refuse(Refusal::BuildingNeeded);
    beginDemolition(server, *building, reply);
}

/// Tells of each building with the end of the work on it, "updateTime". In a village's record that is the start of its artifact.
void listAll(PracticeServer& server, const Dictionary&, Reply& reply) {
    ServerCity city(server);
    reply.set("gold", city.gold());
    reply.set("resource", city.resources());
    auto& list = listAt(*reply.params, "building");
    for (auto& building : recordsIn(buildingsOf(server))) {
        // The end of the work is written into a copy, which keeps it out of the player's own
        // record.
        auto* told = copyOf(*building);
        auto* queue = city.queueAt(*building);
        if (queue && building->integer("itemId") != BuildingType::Village)
            told->set("updateTime", queue->integer64("updateTime"));
        list.add(told);
    }
}

const Answers answers([](PracticeServer& server) {
    server.on("build.info", listAll);
    server.on("build.create", construct);
    server.on("build.destroy", demolish);
    // Both names share one answer, as the building is found by its "uuid" and BuildingWork picks
    // the builders by its type.
    for (auto* name : {"build.upgrade", "d.build.upgrade"}) server.on(name, upgrade);
});

}  // namespace
