/*
 * Answers the collection of militia, which is possible once in each call. The room's best building
 * sets the rate, the limit and the extra men. Storing the end of the call as the last collection
 * both bars a second one and lets new men gather only from then on.
 */
#include "game/base/Strings.h"
#include "game/models/BuildingInfo.h"
#include "game/models/RewardInfo.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <ctime>

using namespace engine;
using ServerTime::now;

namespace {

/// When the call that is open now ends; 0 between calls. Their hours, "480-540|1200-1260", are minutes of the player's own day.
int64_t endOfCall(PracticeServer& server) {
    std::time_t seconds = now() / ServerTime::second;
    std::tm local{};
    localtime_r(&seconds, &local);
    int minute = local.tm_hour * 60 + local.tm_min;
    for (auto& call : CCCommonUtils::splitString(server.settings().dictionary("building_about")->text("k1"), "|")) {
        auto bounds = CCCommonUtils::split(call, "-");
        int64_t first = integerOf(bounds.front()), last = integerOf(bounds.back());
        // The last minute counts in full: at minute 500 of "480-540", 41 minutes are added to the
        // start of the current minute, which gives minute 541.
        if (first <= minute && minute <= last) return (now() / ServerTime::minute + last - minute + 1) * ServerTime::minute;
    }
    return 0;
}

/// Once a call: those who have gathered since the last one, and those whom the call brings.
void collect(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* room = ServerCity(server).bestBuilding(BuildingType::Iron);
    auto& world = recordAt(*server.player(), "world");
    int64_t end = endOfCall(server), last = world.integer64("lastMilitiaManTime");
    if (!room) return reply.refuse(Refusal::BuildingMissing);
    if (end == 0 || last >= now()) return reply.refuse(Refusal::NotYet);

    // Multiplies before it divides, so little is lost to rounding: 130 seconds at 5 men per 60
    // seconds give 10.
    int64_t gathered = (now() - last) / ServerTime::second * room->integer64("para2") / std::max(room->integer("para3"), 1);
    // The limit "para1" holds for the waiting men, and "para4" comes on top of it.
    int64_t waiting = std::min(world.integer64("kitchenMilitiaMan") + gathered, room->integer64("para1"));
    reply.set("reward", grant(server, *listOf({rewardOf(RewardType::Militia, waiting + room->integer64("para4"))})));
    update(world, *recordOf({{"kitchenMilitiaMan", 0}, {"lastMilitiaManTime", end}}));
    update(*reply.params, *copyOf(world, {"militia_man", "kitchenMilitiaMan", "lastMilitiaManTime"}));
}

const Answers answers([](PracticeServer& server) { server.on("world.militiaMan.collect", collect); });

}  // namespace
