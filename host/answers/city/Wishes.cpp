#include "host/server/Luck.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

/// By `Resource`: what the pool calls it, and the key of its new total.
constexpr struct {
    const char *inPool, *total;
} goods[] = {{"wood", "WOOD"}, {"silver", "STONE"}, {"iron", "IRON"}, {"food", "FOOD"}, {"steel", "SILVER"}};

Dictionary& poolOf(PracticeServer& server) {
    if (!server.player()->has("pray")) server.player()->set("pray", server.answerTo("user.pray.info"));
    return *server.player()->dictionary("pray");
}

/// Takes what a wish costs: one of the day's free wishes, one that an item has brought, or else gold. Refuses when the player
/// does not pay.
void payFor(PracticeServer& server, const std::string& good, bool mayUseGold, Reply& reply) {
    auto& pool = poolOf(server);
    bool isOfDay = pool.integer("prayCount") < pool.integer("prayCountFree");
    if (!isOfDay && pool.integer("freeFromItem") > 0) {
        addTo(pool, "freeFromItem", -1);
        return;
    }
    if (!isOfDay && !mayUseGold) return reply.refuse(Refusal::PriceChanged);
    if (!isOfDay && !ServerCity(server).takeGold(pool.integer("gold" + good))) return reply.refuse(Refusal::NoGold);
    addTo(pool, "prayCount", 1);
}

void wish(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int factors[] = {1, 2, 5, 10};
    ServerCity city(server);
    auto& pool = poolOf(server);
    int resource = request.integer("resource");
    if (resource < 0 || resource >= std::ssize(goods)) return reply.refuse(Refusal::BadRequest);
    if (pool.integer("prayCount") >= pool.integer("prayCountMax")) return reply.refuse(Refusal::LimitReached);
    auto& good = goods[resource];
    payFor(server, good.inPool, request.integer("gold") != 0, reply);
    if (reply.isRefusal()) return;

    pool.set("isFirstFree", 0);
    int factor = factors[drawOneOf(server, {80, 14, 5, 1})];
    int64_t amount = pool.integer64(good.inPool);
    city.give(resource, amount * factor);
    reply.params = copyOf(pool);
    update(*reply.params, *recordOf({{"hit", factor}, {"resource", resource}, {"num", amount}, {"goldRemain", city.gold()}}));
    reply.set(good.total, resourcesOf(server).integer64(ServerCity::nameOf(resource)));
    tellDeed(server, {Deed::Wished});
}

const Answers answers([](PracticeServer& server) {
    server.on("user.pray.info", [&server](const Dictionary&, Reply& reply) { reply.params = copyOf(poolOf(server)); });
    server.on("user.pray", wish);
    server.onNewDay([](PracticeServer& server) {
        // The player's files tell how his first day stands.
        if (addTo(server.kept("pool"), "daysPlayed", 1) > 1) poolOf(server).set("prayCount", 0);
    });
});

}  // namespace
