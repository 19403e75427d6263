#include "game/base/text/Strings.h"
#include "game/models/city/BuildingInfo.h"
#include "host/server/player/Strength.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;
using CCCommonUtils::splitString;
using ServerTime::now;

namespace {

constexpr int militiaEffect = 107;

/// When the hours in which militia can be called are over; 0 outside of them.
int64_t endOfMuster(PracticeServer& server) {
    int64_t midnight = now() - now() % ServerTime::day;
    for (auto& hours : splitString(server.settings().dictionary("building_about")->text("k1"), "|")) {
        auto minutes = splitString(hours, "-");  // "480-540"
        int64_t end = midnight + (integerOf(minutes.back()) + 1) * ServerTime::minute;
        if (now() >= midnight + integerOf(minutes.front()) * ServerTime::minute && now() < end) return end;
    }
    return 0;
}

/// They come once in each of these hours.
void callMilitia(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* building = ServerCity(server).bestBuilding(BuildingType::Iron);
    auto& world = recordAt(*server.player(), "world");
    int64_t end = endOfMuster(server);
    if (!building) return reply.refuse(Refusal::BuildingMissing);
    if (end == 0 || world.integer64("lastMilitiaManTime") >= end) return reply.refuse(Refusal::NotYet);
    addTo(world, "militia_man", int64_t(building->number("para4") * (1 + bonusOf(server, militiaEffect) / 100)));
    world.set("lastMilitiaManTime", end);
    reply.params = copyOf(world, {"militia_man", "lastMilitiaManTime"});
}

const Answers answers([](PracticeServer& server) { server.on("world.militiaMan.collect", callMilitia); });

}  // namespace
