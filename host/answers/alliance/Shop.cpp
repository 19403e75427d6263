/*
 * Runs an alliance's shop in two steps: stocking goods for the alliance's "alliancepoint", then
 * selling them from its "stock" to a member for his own "accPoint". Both steps take the price from
 * priceOf and must look for its refusal before they go on. Points and goods move only after the
 * last check, so a refused request costs nothing.
 */
#include "game/base/LocalController.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/player/Deeds.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace Refusal {
constexpr auto SoldOut = "alliance_sold_out";
}  // namespace Refusal

namespace {

void showStock(PracticeServer&, Dictionary& alliance, const Dictionary&, Reply& reply) {
    auto& stock = recordAt(alliance, "stock");
    auto& goods = listAt(*reply.params, "goods");
    for (auto& id : stock.keys()) goods.add(recordOf({{"goodsId", id}, {"count", stock.integer(id)}}));
    reply.set("alliancePoint", alliance.integer64("alliancepoint"));
}

/// What a request's goods cost, in funds or in contribution; it refuses those that this alliance's shop does not deal in.
int64_t priceOf(const Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto* item = rowFor(request.text("goodsId"));
    int64_t each = item->integer("price_all"), count = request.integer("num");
    // A negative count must not get through: its negative price would pass the check of funds and
    // then add points instead of taking them.
    if (each <= 0 || count <= 0 || item->integer("al_lv") > alliance.integer("allianceLevel")) reply.refuse(Refusal::BadRequest);
    // Returned even after a refusal, so callers have to ask the reply. Both factors have 64 bits:
    // 100000 * 100000 still fits.
    return each * count;
}

void stockUp(PracticeServer&, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    int64_t price = priceOf(alliance, request, reply);
    if (reply.isRefusal()) return;
    if (alliance.integer64("alliancepoint") < price) return reply.refuse(Refusal::NoFunds);
    auto id = request.text("goodsId");
    reply.set("goodsId", id);
    reply.set("num", addTo(recordAt(alliance, "stock"), id, request.integer("num")));
    reply.set("alliancePoint", addTo(alliance, "alliancepoint", -price));
}

void buy(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    int64_t price = priceOf(alliance, request, reply);
    if (reply.isRefusal()) return;
    auto& stock = recordAt(alliance, "stock");
    int id = request.integer("goodsId"), count = request.integer("num");
    // All or nothing: asking for 5 when 3 are in stock sells none.
    if (stock.integer(id) < count) return reply.refuse(Refusal::SoldOut);
    if (membership(server).integer64("accPoint") < price) return reply.refuse(Refusal::NoContribution);
    reply.set("point", addTo(membership(server), "accPoint", -price));
    reply.set("num", addTo(stock, id, -count));
    reply.set("goods", copyOf(ServerCity(server).addItem(id, count)));
    // Told last, so that only a completed purchase counts as a deed.
    tellDeed(server, {Deed::ItemBought, id, count});
}

const Answers answers([](PracticeServer& server) {
    onAlliance(server, "al.shop.show", showStock);
    onAlliance(server, "al.shop.buy.al", "alliancescience", stockUp);
    onAlliance(server, "al.shop.buy.usr", buy);
});

}  // namespace
