/*
 * Keeps the wall's defence, the fire that eats it and the line-up that mans it. A fire lives in
 * two places: its end is "ft" in the world record, and "since" in the kept "fire" tells up to when
 * its damage has been taken. nextLoss works out from both when burn has to run, and burn clears
 * "since" once the end has come. Repairs by command and by item both go through raiseDefence,
 * which stops at the most the wall can hold.
 */
#include "host/answers/troops/Wall.h"

#include "game/items/ItemId.h"
#include "game/models/city/GridType.h"
#include "game/models/lord/GeneralStatus.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Settlements.h"

using namespace engine;
using ServerTime::now;

namespace Refusal {
constexpr auto WallIsWhole = "wall_is_whole";
constexpr auto NoFire = "wall_no_fire";
}  // namespace Refusal

namespace {

/// The time in which the fire takes one point of the wall's defence.
int64_t timeForPoint(PracticeServer& server) {
    bool isNearThrone = worldOf(server).integer("gridType") == GridType::NearThrone;
    int64_t perHour = server.settings().dictionary("world_fire2")->integer64(isNearThrone ? "k3" : "k1");
    // At 60 points an hour, a point takes one minute. The lower bound prevents a division by zero,
    // the upper one a time of 0.
    return ServerTime::hour / std::clamp<int64_t>(perHour, 1, ServerTime::hour);
}

/// When the fire takes the next point. What it has taken up to the time "since" in `kept("fire")` is off the wall already.
int64_t nextLoss(PracticeServer& server) {
    auto& fire = server.kept("fire");
    int64_t end = worldOf(server).integer64("ft");
    // A fire that has an end ahead but no "since" is due at once; without a fire nothing is.
    if (!fire.has("since")) return end > now() ? now() : ServerTime::never;
    // The end counts as due even if no full period is over by then, so that burn runs and clears
    // "since".
    return std::min(endOfPeriod(fire, "since", timeForPoint(server)), end);
}

void burn(PracticeServer& server) {
    auto &wall = worldOf(server), &fire = server.kept("fire");
    int64_t burnt = takePeriods(fire, "since", timeForPoint(server));
    // Takes no more than is left: if 5 points burnt and the wall has 3, it ends at 0.
    addTo(wall, "cityDefValue", -std::min(burnt, wall.integer64("cityDefValue")));
    // Without "since", and with the end past, nextLoss has nothing more to report.
    if (wall.integer64("ft") <= now()) fire.remove("since");
}

void repair(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& wall = worldOf(server);
    if (wall.integer64("cityDefValue") >= mostDefence(server)) return reply.refuse(Refusal::WallIsWhole);
    // "cityDefInterval" is in minutes and counts from the last repair by this command.
    if (now() < wall.integer64("lastCityDefTime") + server.settings().integer64("cityDefInterval") * ServerTime::minute)
        return reply.refuse(Refusal::NotYet);
    raiseDefence(server, server.settings().dictionary("world_fire1")->integer64("k3"));
    wall.set("lastCityDefTime", now());
    reply.params = copyOf(wall, {"cityDefValue", "lastCityDefTime"});
}

bool repairWithItem(PracticeServer& server, ItemUse& use) {
    auto& wall = worldOf(server);
    if (wall.integer64("cityDefValue") >= mostDefence(server)) return use.reply.refuse<bool>(Refusal::WallIsWhole);
    // The item neither heeds nor moves "lastCityDefTime", so it works during the wait between two
    // repairs, too.
    raiseDefence(server, use.row.integer64("para") * use.count);
    for (auto* key : {"cityDefValue", "lastCityDefTime"}) use.effect.set(key, wall.integer64(key));
    return true;
}

void putFireOut(PracticeServer& server, const Dictionary&, Reply& reply) {
    ServerCity city(server);
    auto& wall = worldOf(server);
    if (wall.integer64("ft") <= now()) return reply.refuse(Refusal::NoFire);
    // Gold is taken only after it is certain that there is a fire to put out.
    if (!city.takeGold(server.settings().dictionary("world_fire1")->integer64("k4"))) return reply.refuse(Refusal::NoGold);
    // Moving the end to now is enough: nextLoss then reports it as due, and burn takes the last
    // points and clears "since".
    wall.set("ft", now());
    reply.set("cityDef", wall.integer64("cityDefValue"));
    reply.set("lastCityDefTime", wall.integer64("lastCityDefTime"));
    reply.set("remainGold", city.gold());
}

/// Finds a new place for a city that has no defence left, or no place.
void rebuild(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& world = worldOf(server);
    // A "point" of 0 means that the city has no place, in which case its defence doesn't matter.
    if (world.integer("point") != 0 && world.integer64("cityDefValue") > 0) return reply.refuse(Refusal::NotAllowed);
    auto refuge = randomPlaceForCity(server);
    if (!refuge) return reply.refuse(Refusal::NotFound);
    // The place is found before the city moves, so a failed search changes nothing. The reply is
    // filled afterwards and shows the new place.
    moveCity(server, *refuge);
    reply.params = copyOf(world, {"point", "cityDefValue", "lastCityDefTime"});
}

/// Puts soldiers on the wall, and generals who are at home: all of them, or those who are named.
void man(PracticeServer& server, const Dictionary& request, bool takesAll, Reply& reply) {
    auto* lineUp = Dictionary::create();
    for (auto& general : recordsIn(generalsOf(server))) {
        // Generals on the march keep their status. All others get a new one, so those who aren't
        // named leave the wall.
        if (general->integer("status") == GeneralStatus::Marching) continue;
        bool stands = takesAll || request.integer(general->text("uuid")) > 0;
        general->set("status", int(stands ? GeneralStatus::OnWall : GeneralStatus::Idle));
        if (stands) lineUp->set(general->text("uuid"), 1);
    }
    // Soldiers come from the request even when all generals are taken. Asking for 500 with 300 at
    // home puts 300 on the wall, and types with none are left out.
    for (auto& soldiers : recordsIn(*server.player()->array("army")))
        if (int count = std::min(request.integer(soldiers->text("id")), soldiers->integer("free")); count > 0)
            lineUp->set(soldiers->text("id"), count);
    recordAt(*server.player(), "wall").set("defense", lineUp);
    reply.set("defense", copyOf(*lineUp));
}

void saveLineUp(PracticeServer& server, const Dictionary& request, Reply& reply) {
    update(recordAt(*server.player(), "wall"), *copyOf(request, {"autoType"}));
    man(server, request, false, reply);
}

void switchAutomatic(PracticeServer& server, const Dictionary& request, Reply& reply) {
    recordAt(*server.player(), "wall").set("autoType", request.integer("autoType"));
    // Any other value leaves the line-up as it was.
    if (request.integer("autoType") == 1) man(server, request, true, reply);
}

/// Adds the most that the wall can hold to the settings, where some screens read it. Others work it out.
void addMostDefence(PracticeServer& server, Dictionary& data) {
    auto *settings = copyOf(*data.dictionary("dataConfig")), *fire = settings->dictionary("world_fire2");
    fire->set("k4", mostDefence(server));
    data.set("dataConfig", settings);
}

const Answers answers([](PracticeServer& server) {
    server.onDue(nextLoss, burn);
    server.onLogIn(addMostDefence);
    server.on("world.user.rcd", repair);
    defineItemUse(server, {.id = ItemId::WallRepair}, repairWithItem);
    server.on("buy.citydef", putFireOut);
    server.on("world.user.rcr", rebuild);
    server.on("wall.defence", saveLineUp);
    server.on("wall.auto.def", switchAutomatic);
});

}  // namespace

void setWallOnFire(PracticeServer& server, int64_t end) {
    // A wall that burns already keeps its "since"; resetting it would forgive the time burnt since
    // the last point. Only the end is replaced.
    if (!server.kept("fire").has("since")) server.kept("fire").set("since", now());
    worldOf(server).set("ft", end);
}

void raiseDefence(PracticeServer& server, int64_t points) {
    auto& wall = worldOf(server);
    // With a limit of 1,000, a wall at 980 that gets 50 points ends at 1,000.
    wall.set("cityDefValue", std::min(wall.integer64("cityDefValue") + points, mostDefence(server)));
}
