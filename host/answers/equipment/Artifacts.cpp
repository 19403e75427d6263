/*
 * Lets an artifact work in a village for a time, and pays what it has yielded to the castle. The
 * village's own record holds the state: "goodsId" is 0 when none works, "updateTime" is the start
 * and "effectTime" the end. setUpArtifact writes these fields; takeAway pays and clears them,
 * either when another artifact comes in or when endArtifacts finds the time over.
 */
#include "host/answers/equipment/Artifacts.h"

#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "host/server/player/Goods.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/User.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"

using namespace engine;
using ServerTime::now;

namespace {

/// Removes an artifact that is taken away, or whose time is over. What it has yielded comes to the castle.
void takeAway(PracticeServer& server, Dictionary& village) {
    auto* artifact = rowFor(village.integer("goodsId"));
    int64_t worked = std::min(now(), village.integer64("effectTime")) - village.integer64("updateTime");
    // Work stops counting at the end time, however late this runs. The division comes last: speed
    // 600 for half an hour gives 300, where dividing the time first would give 0.
    ServerCity(server).give(artifact->integer("kind"), artifact->integer64("speed") * worked / ServerTime::hour);
    for (auto* key : {"goodsId", "effectTime", "updateTime"}) village.set(key, 0);
    pushResources(server);
}

int64_t nextEndOfArtifact(PracticeServer& server) {
    int64_t next = ServerTime::never;
    for (auto& building : recordsIn(buildingsOf(server)))
        if (building->integer("goodsId") > 0) next = std::min(next, building->integer64("effectTime"));
    return next;
}

void endArtifacts(PracticeServer& server) {
    for (auto& building : recordsIn(buildingsOf(server)))
        if (building->integer("goodsId") > 0 && building->integer64("effectTime") <= now()) takeAway(server, *building);
}

const Answers answers([](PracticeServer& server) { server.onDue(nextEndOfArtifact, endArtifacts); });

}  // namespace

void setUpArtifact(PracticeServer& server, Dictionary& village, Dictionary& item, Reply& reply) {
    int itemId = item.integer("itemId");
    if (village.integer("itemId") != BuildingType::Village) return reply.refuse(Refusal::BuildingMissing);
    // The item is spent before the old artifact goes, so a refusal leaves that one working.
    if (!useUp(server, &item, reply)) return;
    // Must come before the update below, which overwrites the fields that the yield is reckoned
    // from.
    if (village.integer("goodsId") > 0) takeAway(server, village);

    auto extraTime = int64_t(figureOfPart(server, village, BuildingType::VillageHouses)) * ServerTime::second;
    int64_t end = now() + rowFor(itemId)->integer64("time") * ServerTime::minute + extraTime;
    update(village, *recordOf({{"goodsId", itemId}, {"updateTime", now()}, {"effectTime", end}}));
    reply.params = recordOf({{"goodsId", itemId}, {"artifactTime", now()}, {"effectTime", end}, {"goods", copyOf(item)}});
}
