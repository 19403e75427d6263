/*
 * Answers the commands that construct dragon buildings and collect from them. Only the check of
 * the place is special here: after it, putUp charges and starts the work as it does for the
 * castle.
 */
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/buildings/KeptBuildings.h"
#include "host/answers/city/BuildingWork.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <algorithm>

using namespace engine;

namespace {

bool hasPlaceFor(const Array& village, int type, int pos) {
    int most = rowFor(type)->integer("num");
    auto built = std::ranges::count(recordsIn(village), type, [](auto& building) { return building->integer("itemId"); });
    auto allowed = numbersIn<int>(KeptBuildings::ofDragons().typesAt(pos), ";");
    // The place must be empty, be listed for the type, and the type must not be used up. A "num"
    // below 1 sets no limit, while with 2 a third building is refused.
    return !findRecord(village, "pos", pos) && std::ranges::count(allowed, type) && (most < 1 || built < most);
}

void construct(PracticeServer& server, const Dictionary& request, Reply& reply) {
    int type = request.integer("itemId");
    if (!hasPlaceFor(ServerCity(server).listFor(type), type, request.integer("pos"))) return reply.refuse(Refusal::NoPlace);
    putUp(server, request, reply);
}

/// Collects nothing, as the dragons' buildings yield nothing.
void collect(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    if (!city.building(request.text("uuid"))) return reply.refuse(Refusal::BuildingMissing);
    reply.params = city.resources();
}

const Answers answers([](PracticeServer& server) {
    server.on("d.build.create", construct);
    for (auto* name : {"dFood.collect", "dGold.collect"}) server.on(name, collect);
});

}  // namespace
