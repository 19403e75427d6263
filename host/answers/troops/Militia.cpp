#include "game/base/text/Rows.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;
using ServerTime::now;

namespace {

/// Goes by the player's clock, as the game does: this server runs on his device.
int minuteOfDay() {
    auto seconds = std::time_t(now() / ServerTime::second);
    std::tm time{};
    localtime_r(&seconds, &time);
    return time.tm_hour * 60 + time.tm_min;
}

/// When the hours in which militia can be called are over; 0 outside of them.
int64_t endOfMuster(PracticeServer& server) {
    int minute = minuteOfDay();
    for (auto& [first, last] : rowsIn<int, int>(server.settings().dictionary("building_about")->text("k1"), "|-")) {
        int64_t left = last + 1 - minute;
        if (minute >= first && left > 0) return now() - now() % ServerTime::minute + left * ServerTime::minute;
    }
    return 0;
}

/// Calls the militia, which comes once in each span of these hours.
void callMilitia(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* building = ServerCity(server).bestBuilding(BuildingType::Iron);  // which gathers them
    auto& world = worldOf(server);
    int64_t end = endOfMuster(server);
    if (!building || building->integer("level") == 0) return reply.refuse(Refusal::BuildingMissing);
    if (end == 0 || world.integer64("lastMilitiaManTime") >= end) return reply.refuse(Refusal::NotYet);
    addTo(world, "militia_man", int64_t(building->number("para4") * (1 + bonusOf(server, Effect::MilitiaGrowth) / 100)));
    world.set("lastMilitiaManTime", end);
    reply.params = copyOf(world, {"militia_man", "lastMilitiaManTime"});
}

const Answers answers([](PracticeServer& server) { server.on("world.militiaMan.collect", callMilitia); });

}  // namespace
