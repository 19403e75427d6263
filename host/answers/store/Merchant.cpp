/*
 * Sells goods from a stall that is kept for each player, together with the number of his
 * refreshes. Listing fills the stall whenever it is short of goods, so a refresh or a new day has
 * only to empty it. Buying takes the price, hands the good over and puts a newly drawn one in its
 * place.
 */
#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "host/server/Luck.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Paying.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

// The merchant shows a few goods, and another for each that is bought. New ones come each day, once more for free, then for gold.

namespace {

constexpr size_t goodsShown = 4;

Dictionary& stall(PracticeServer& server) { return server.kept("merchant"); }

/// A good that the merchant does not show yet.
Dictionary* drawGood(PracticeServer& server) {
    auto stock = recordsIn(*groupFor("merchant"));
    // Goods on show get a weight of 0 and are not left out, so that the index drawn from the
    // weights fits the stock too.
    std::vector<double> weights;
    for (auto& good : stock)
        weights.push_back(findRecord(*stall(server).array("goods"), "id", good->text("id")) ? 0 : good->number("weight"));
    auto* good = copyOf(*stock.at(drawOneOf(server, weights)),
                        {"id", "itemId", "itemNum", "type", "price", "priceType", "price_hot", "color"});
    // A purchase is matched by "num" among other values, so the good must have it from the start.
    good->set("num", 1);
    return good;
}

// The first refresh costs 0, the second 10, the third 20; from the eleventh on the price stays at
// 100.
int refreshPrice(PracticeServer& server) {
    constexpr int step = 10, highest = 100;
    return std::min(stall(server).integer("refreshes") * step, highest);
}

// Takes the last row of the group. It is only shown: it does not enter "goods", where purchases
// are looked up.
Dictionary* bestGood() {
    auto* best = copyOf(*recordsIn(*groupFor("merchant")).back(),
                        {"itemId", "itemNum", "type", "price", "priceType", "price_hot", "color"});
    best->set("goodsId", best->text("itemId") + ";" + best->text("itemNum"));
    return best;
}

void list(PracticeServer& server, const Dictionary&, Reply& reply) {
    // Only missing goods are drawn, so asking again shows the same ones.
    auto& goods = listAt(stall(server), "goods");
    while (goods.size() < goodsShown) goods.add(drawGood(server));
    reply.set("hotItem", goods.clone());
    reply.set("bestItem", bestGood());
    reply.set("goldCost", std::to_string(refreshPrice(server)));
    reply.set("refreshTime", std::to_string(beginningOf(Span::Today) + ServerTime::day));
}

void refresh(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    // The price depends on "refreshes", so it is taken before the count goes up; otherwise the
    // free refresh would cost 10.
    if (!city.takeGold(refreshPrice(server))) return reply.refuse(Refusal::NoGold);
    addTo(stall(server), "refreshes", 1);
    // With the list gone, nothing counts as shown, and goods that were just here may be drawn
    // again.
    stall(server).remove("goods");
    list(server, request, reply);
    reply.set("remainGold", city.gold());
}

void handOver(PracticeServer& server, const Dictionary& good, Reply& reply) {
    constexpr int equipment = 2;
    ServerCity city(server);
    int id = good.integer("itemId"), count = good.integer("itemNum");
    // Ids up to Silver are resources and go straight to the city; higher ones are items or, by
    // their type, equipment.
    if (id <= Resource::Silver) city.give(id, count);
    else if (good.integer("type") != equipment) reply.set("item", copyOf(city.addItem(id, count)));
    else reply.set("equip", totalsOf(*grant(server, *listOf({rewardOf(RewardType::Equipment, count, id)})))->array("equip"));
}

void buy(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto& goods = listAt(stall(server), "goods");
    // The whole offer must agree and not just the item, so a request from an outdated stall with
    // another price or amount finds nothing.
    auto* good = findRecord(goods, [&](auto& good) {
        auto isSame = [&](const char* key) { return good.integer(key) == request.integer(key); };
        return std::ranges::all_of(std::array{"itemId", "itemNum", "num", "price", "priceType"}, isSame);
    });
    if (!good) return reply.refuse(Refusal::NotFound);
    // A refusal ends the purchase here, before the stall or the player's goods are touched.
    if (auto* refusal = pay(server, good->integer("priceType"), good->integer64("price"))) return reply.refuse(refusal);
    handOver(server, *good, reply);
    // Drawn while the bought good is still in the list, which keeps its weight at 0, so it does
    // not follow itself.
    auto* next = drawGood(server);
    goods.replace(size_t(goods.indexOf(good)), next);
    tellDeed(server, {Deed::MerchantTraded});
    reply.set("hotItem", copyOf(*next));
    reply.set("resource", city.resources());
    reply.set("remainGold", city.gold());
    reply.set("remainCrystal", crystalsOf(server));
}

const Answers answers([](PracticeServer& server) {
    server.on("hot.item.v2.get", list);
    server.on("hot.item.refresh", refresh);
    server.on("hot.item.v2.buy", buy);
    // This clears "refreshes" along with the goods, which makes the day's first refresh free
    // again.
    server.onNewDay([](PracticeServer& server) { stall(server).clear(); });
});

}  // namespace
