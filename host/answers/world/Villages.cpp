#include "game/base/LocalController.h"
#include "game/items/ItemId.h"
#include "host/server/player/ItemUses.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"

using namespace engine;
using ServerTime::now;

namespace {

const Dictionary& rulesOf(PracticeServer& server) { return *server.settings().dictionary("village_properDegree"); }

/// The player's village on a request's "villageId". Refuses and returns null when he has none there.
Dictionary* villageNamedIn(PracticeServer& server, const Dictionary& request, Reply& reply) {
    int point = request.integer("villageId");
    reply.set("point", point);
    auto* village = point > 0 ? ownVillageOn(server, point) : nullptr;
    if (!village) reply.refuse(Refusal::BuildingMissing);
    return village;
}

/// Takes what has burnt until now off a village's prosperity, and lets the fire that is left begin anew.
void bookFire(PracticeServer& server, Dictionary& village) {
    int64_t until = std::min(village.integer64("stopFireTime"), now());
    int64_t burning = std::max<int64_t>(until - village.integer64("startFireTime"), 0);
    int64_t burnt = burning / (std::max<int64_t>(rulesOf(server).integer64("k2"), 1) * ServerTime::second);
    village.set("properDegree", std::max<int64_t>(village.integer64("properDegree") - burnt, 0));
    village.set("startFireTime", until);
}

/// Makes a village prosper by the lord's visit.
void inspect(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* village = villageNamedIn(server, request, reply);
    if (!village) return;
    auto& rules = rulesOf(server);
    if (now() < village->integer64("lastDetectTime") + rules.integer64("k9") * ServerTime::second)
        return reply.refuse(Refusal::NotYet);
    bookFire(server, *village);
    village->set("properDegree", std::min(village->integer("properDegree") + rules.integer("k7"), rules.integer("k4")));
    village->set("lastDetectTime", now());
    update(*reply.params, *copyOf(*village, {"lastDetectTime", "startFireTime", "stopFireTime", "properDegree"}));
}

void putOutFire(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* village = villageNamedIn(server, request, reply);
    if (!village) return;
    if (village->integer64("stopFireTime") <= now()) return reply.refuse(Refusal::AlreadyDone);
    if (request.flag("useDiamond")) {
        if (!city.takeGold(rowFor(+ItemId::VillageFireFighters)->integer64("price"))) return reply.refuse(Refusal::NoGold);
        reply.set("gold", city.gold());
    } else if (!useUp(server, city.item(ItemId::VillageFireFighters), reply)) {
        return;
    }
    village->set("stopFireTime", now());  // what has burnt is still in "properDegree": the game takes it off by itself
    update(*reply.params, *copyOf(*village, {"stopFireTime", "properDegree"}));
    auto* fireFighters = city.item(ItemId::VillageFireFighters);
    reply.set("itemId", +ItemId::VillageFireFighters);
    reply.set("count", fireFighters ? fireFighters->integer("count") : 0);
}

const Answers answers([](PracticeServer& server) {
    server.on("world.village.detect", inspect);
    server.on("world.village.outfire", putOutFire);
});

}  // namespace
