/*
 * Sells items for gold, for alliance contribution, or as daily hot offers for gold. Each way first
 * checks the request and takes the payment, and only then does handOver add the item and tell the
 * deed. The two ways behind buy report failure through the reply alone, so the reply must be asked
 * before the goods are given. Hot offers are worked out afresh from the item's row and from a
 * count of what was bought that day.
 */
#include "game/base/LocalController.h"
#include "game/items/ItemTerms.h"
#include "game/models/items/ToolInfo.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace Refusal {
constexpr auto NotSold = "item_not_sold";
constexpr auto SoldOut = "item_sold_out";
}  // namespace Refusal

namespace {

/// What the store does not list, the material workshop may sell. Packs have prices of their own, unless the player has chosen
/// the count himself.
int64_t goldPriceOf(int itemId, int count, bool isChosenCount) {
    // With a price of 10 and a pack of 10 for 80, a count of 10 costs 80, but 100 if the player
    // chose the count. A count of 5 matches no pack and costs 50.
    ToolInfo item(rowFor(itemId));
    for (auto& pack : packsIn(item.sales))
        if (pack.count == count && !isChosenCount) return pack.price;
    // The cast makes both branches 64 bits wide, so the product is not worked out as an int.
    return (item.price > 0 ? int64_t(item.price) : item.make3) * count;
}

void handOver(PracticeServer& server, int itemId, int count, Reply& reply) {
    reply.set("item", copyOf(ServerCity(server).addItem(itemId, count)));
    tellDeed(server, {Deed::ItemBought, itemId, count});
}

/// Takes from the alliance's stock, which is sold first.
void takeFromStock(PracticeServer& server, Dictionary& alliance, int itemId, int count) {
    auto& stock = recordAt(alliance, "stock");
    if (!stock.has(itemId)) return;
    // The stock stops at 0 without stopping the purchase: five bought with three in stock leave 0,
    // and the buyer gets all five.
    stock.set(itemId, std::max(stock.integer(itemId) - count, 0));
    server.push("al.shop.update", recordOf({{"allianceId", alliance.text("uid")},
                                            {"goodsId", itemId},
                                            {"num", stock.integer(itemId)},
                                            {"alliancePoint", alliance.integer64("alliancepoint")}}));
}

void payWithGold(PracticeServer& server, int itemId, int count, bool isChosenCount, Reply& reply) {
    ServerCity city(server);
    int64_t price = goldPriceOf(itemId, count, isChosenCount);
    // Refuses a count of zero or less as well as an item without any price, before any gold is
    // touched.
    if (count <= 0 || price <= 0) return reply.refuse(Refusal::NotSold);
    if (!city.takeGold(price)) return reply.refuse(Refusal::NoGold);
    reply.set("remainGold", city.gold());
}

/// Takes a member's contribution for what his alliance sells.
void payWithContribution(PracticeServer& server, int itemId, int count, Reply& reply) {
    auto *alliance = ownAlliance(server), *item = rowFor(itemId);
    int64_t price = item->integer64("price_all") * count;
    if (count <= 0 || price <= 0) return reply.refuse(Refusal::NotSold);
    // The test for no alliance must come first, as the level is read through the same pointer.
    if (!alliance || alliance->integer("allianceLevel") < item->integer("al_lv")) return reply.refuse(Refusal::NotAllowed);
    if (membership(server).integer64("accPoint") < price) return reply.refuse(Refusal::NoContribution);
    // Contribution is taken only after the level and the balance have passed, and the reply gets
    // what remains.
    reply.set("accPoint", addTo(membership(server), "accPoint", -price));
    takeFromStock(server, *alliance, itemId, count);
}

void buy(PracticeServer& server, const Dictionary& request, Reply& reply) {
    int itemId = request.integer("itemId"), count = request.integer("num");
    if (request.integer("gold") != 0) payWithGold(server, itemId, count, request.flag("batch"), reply);
    else payWithContribution(server, itemId, count, reply);
    // Hands over only what was paid for; a refusal from either way ends here.
    if (!reply.isRefusal()) handOver(server, itemId, count, reply);
}

/// A few of each hot item are cheaper every day. Null for other items.
Dictionary* hotOfferOf(PracticeServer& server, int itemId) {
    constexpr int dailyStock = 5, percentOfPrice = 80;
    auto* item = rowFor(itemId);
    if (item->integer("pagehot") <= 0) return nullptr;
    // The price is rounded down: 99 gives 7920 / 100 = 79. The number left is 5 less what was
    // bought today, so a sold-out item still has an offer, with 0 left.
    return recordOf({{"itemId", itemId},
                     {"price", item->integer("price") * percentOfPrice / 100},
                     {"num", dailyStock - server.kept("hotItemsBought").integer(itemId)}});
}

void listHotOffers(PracticeServer& server, const Dictionary&, Reply& reply) {
    for (auto& id : groupFor("goods")->keys())
        if (auto* offer = hotOfferOf(server, intOf(id))) listAt(*reply.params, "hotItem").add(offer);
}

void buyHotOffer(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    int itemId = request.integer("itemId"), count = request.integer("num");
    auto* offer = hotOfferOf(server, itemId);
    if (!offer || count <= 0) return reply.refuse(Refusal::NotSold);
    if (offer->integer("num") < count) return reply.refuse(Refusal::SoldOut);
    // The price the player saw must be the present one, so he never pays an amount he was not
    // shown.
    if (offer->integer("price") != request.integer("price")) return reply.refuse(Refusal::PriceChanged);
    if (!city.takeGold(offer->integer64("price") * count)) return reply.refuse(Refusal::NoGold);
    addTo(server.kept("hotItemsBought"), itemId, count);
    // The offer is made again after the count has risen, so the reply shows what is left.
    reply.set("hotItem", hotOfferOf(server, itemId));
    reply.set("remainGold", city.gold());
    handOver(server, itemId, count, reply);
}

const Answers answers([](PracticeServer& server) {
    server.on("item.buy", buy);
    server.on("hot.item.get", listHotOffers);
    server.on("hot.item.buy", buyHotOffer);
    // An empty record means nothing bought, which puts each hot item back to its full daily stock.
    server.onNewDay([](PracticeServer& server) { server.kept("hotItemsBought").clear(); });
});

}  // namespace
