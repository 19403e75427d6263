/*
 * Runs a lottery in two stages. A turn of the wheel gives a prize or, by chance, a chest that
 * opens a game of cards; when the cards end or are given up, the wheel is back. The stage, the
 * deck and the cards drawn are in the player's "lottery" record, while the positions turned and
 * the waiting factor are in `kept("cards")`, so both must be reset together. Each draw is paid for
 * before anything is drawn.
 */
#include "game/base/text/Rows.h"
#include "game/events/LotteryController.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/Luck.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

/// What the cards hide: ids and amounts. 200 and 201 multiply the next card.
constexpr auto deck = "3:20000|4:2000|5:50|12:200|200204:2|200403:1|200503:1|200:1|201:1";
constexpr double chanceOfChest = 0.25;

Dictionary& lotteryOf(PracticeServer& server) { return recordAt(*server.player(), "lottery"); }

const Dictionary& cardPrices(PracticeServer& server) { return *server.settings().dictionary("lottery_cost2"); }

// Ids above the chest are items; the lower ones are kinds of resource and serve as the reward's
// type themselves.
bool isItem(const LotteryPrize& prize) { return prize.id > LotteryPrize::chest; }

Array* give(PracticeServer& server, const LotteryPrize& prize, int times = 1) {
    return grant(server, *listOf({rewardOf(isItem(prize) ? Resource::Item : prize.id, prize.count, prize.id)}), times);
}

/// Takes chips or diamonds, and gold for those that are missing if the player agrees; else it refuses.
bool payDraw(PracticeServer& server, const char* money, int64_t price, double goldEach, const Dictionary& request, Reply& reply) {
    // With a price of 100 and 60 owned, 40 are missing. At 2.5 gold each that costs 100 gold, and
    // the 40 - 100 = -60 added below brings the balance to 0, not under it.
    int64_t missing = std::max<int64_t>(price - resourcesOf(server).integer64(money), 0);
    bool isPaid = missing == 0 ||
                  (request.flag("useGold") && ServerCity(server).takeGold(int64_t(std::ceil(double(missing) * goldEach))));
    if (isPaid) addTo(resourcesOf(server), money, missing - price);
    else reply.refuse(request.flag("useGold") ? Refusal::NoGold : Refusal::NoResources);
    return isPaid;
}

// Also drops a factor that no card has used yet.
void endCardGame(PracticeServer& server) {
    update(lotteryOf(server), *recordOf({{"type", int(LotteryActInfo::Wheel)}, {"lotteryInfo", ""}, {"rewards", ""}}));
    server.kept("cards").clear();
}

void turnWheel(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& lottery = lotteryOf(server);
    auto prizes = LotteryPrize::allIn(lottery.text("normal"));
    if (prizes.empty()) return reply.refuse(Refusal::NotFound);  // a damaged saved game has none
    // The first turn of a day is free. A paid turn sets the time as well, but the free one has
    // always gone before it.
    bool isFree = lottery.integer64("updatetime") < beginningOf(Span::Today);
    int price = isFree ? 0 : server.settings().dictionary("lottery_cost")->integer("k1");
    if (!payDraw(server, "chip", price, cardPrices(server).number("k10"), request, reply)) return;
    lottery.set("updatetime", ServerTime::now());
    reply.set("updatetime", ServerTime::now());
    addTo(lottery, "times1", 1);

    // The chest takes the place of a prize. Changing the type here makes `draw` send the next
    // request to `turnCard`.
    if (drawLot(server) < chanceOfChest) {
        update(lottery, *recordOf({{"type", int(LotteryActInfo::Cards)}, {"lotteryInfo", deck}}));
        reply.set("rewards", recordOf({{"rewardId", LotteryPrize::chest}}));
        return reply.set("lottery", deck);
    }
    auto prize = drawAnyOf(server, prizes);
    auto* given = give(server, prize);
    reply.set("rewards", isItem(prize) ? recordOf({{"rewardId", prize.id}, {"items", given}}) : given->dictionary(0));
}

/// Gives what a card shows, or has the next ones count more. Returns the card as the game reads it.
Dictionary* playCard(PracticeServer& server, const LotteryPrize& prize) {
    auto& game = server.kept("cards");
    // `times` is what earlier cards have piled up, at least 1. After cards with factors 2 and 3
    // the game keeps 2, then 6, and the next ordinary card is given six times; its own factor of 0
    // then resets the count.
    int factor = LotteryPrize::factorOf(prize.id), times = std::max(game.integer("factor"), 1);
    auto* card = factor ? Dictionary::create() : give(server, prize, times)->dictionary(0);
    update(*card, *recordOf({{"rewardId", prize.id}, {"multiple", factor ? 1 : times}}));
    game.set("factor", factor * times);
    return card;
}

void turnCard(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& lottery = lotteryOf(server);
    auto& turned = recordAt(server.kept("cards"), "turned");  // by position
    int position = request.integer("position");
    if (turned.has(position)) return reply.refuse(Refusal::AlreadyDone);
    // What is left is the deck without the cards noted in "rewards". `std::erase` removes every
    // equal entry, so the deck must not hold the same id and amount twice.
    auto left = LotteryPrize::allIn(lottery.text("lotteryInfo"));
    for (auto& [id, count, place] : rowsIn<int, int64_t, int>(lottery.text("rewards"), "|:", rows::OrMore))
        std::erase(left, LotteryPrize{id, count});
    if (left.empty()) {
        endCardGame(server);  // or a damaged one would bar the wheel for ever
        return reply.refuse(Refusal::NotFound);
    }
    // The price depends on how many cards are turned: the first costs "k1", the third "k3". The
    // nine cards of the deck end at "k9"; a tenth would read "k10", which is the gold for a chip.
    int price = cardPrices(server).integer(fmt::format("k{}", turned.size() + 1));
    if (!payDraw(server, "diamond", price, cardPrices(server).number("k11"), request, reply)) return;

    // The card is drawn only now; the position merely records where it lies.
    auto prize = drawAnyOf(server, left);
    reply.set("rewards", playCard(server, prize));
    turned.set(position, prize.id);
    addTo(lottery, "times2", 1);
    auto before = lottery.text("rewards");
    lottery.set("rewards", fmt::format("{}{}{}:{}:{}", before, before.empty() ? "" : "|", prize.id, prize.count, position));
    // `left` still includes the card just drawn, so 1 means that it was the last. This comes at
    // the end because it empties the records written above.
    if (left.size() == 1) endCardGame(server);
}

void draw(PracticeServer& server, const Dictionary& request, Reply& reply) {
    int type = request.integer("type");
    // Keeps the wheel from being turned during a card game, and cards from being turned without
    // one.
    if (type != lotteryOf(server).integer("type")) return reply.refuse(Refusal::NotAllowed);
    (type == LotteryActInfo::Wheel ? turnWheel : turnCard)(server, request, reply);
    if (reply.isRefusal()) return;

    // Read after the draw, so that the amounts include both the payment and the prize.
    auto* money = copyOf(resourcesOf(server), {"chip", "diamond"});
    money->set("gold", ServerCity(server).gold());
    reply.set("resource", money);
    update(*reply.params, *copyOf(lotteryOf(server), {"times1", "times2"}));
    tellDeed(server, {Deed::LotteryPlayed});
}

const Answers answers([](PracticeServer& server) {
    server.on("lottery.start", draw);
    server.on("lottery.cancel", [&server](const Dictionary&, Reply&) { endCardGame(server); });
});

}  // namespace
