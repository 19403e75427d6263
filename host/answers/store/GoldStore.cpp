/*
 * Sends the gold packs on request and at log-in, and hands out the rewards of month cards. A
 * card's "accepted" bars a second reward until the new day clears it, while "times" counts the
 * rewards taken.
 */
#include "game/models/items/PurchaseInfo.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/store/GoldPacks.h"

using namespace engine;

namespace {

void listPacks(PracticeServer& server, const Dictionary&, Reply& reply) { reply.set("exchange", goldPacks(server)); }

void takeCardReward(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* card = findRecord(*server.player()->array("monthLyCards"), "itemId", request.text("itemId"));
    if (!card || !card->flag("available")) return reply.refuse(Refusal::NotFound);
    if (card->flag("accepted")) return reply.refuse(Refusal::AlreadyDone);
    reply.set("reward", grant(server, *card->array("reward")));
    // With a "count" of 30, the first 29 rewards only close the card for the day; the 30th makes
    // it unavailable and sets "times" back to 0.
    if (addTo(*card, "times", 1) < card->integer("count")) card->set("accepted", 1);
    else update(*card, *recordOf({{"available", 0}, {"times", 0}}));
}

void openCardRewards(PracticeServer& server) {
    for (auto& pack : recordsIn(*goldPacks(server)))
        if (pack->text("type") == PackType::MonthCard) monthCardOf(server, *pack).set("accepted", 0);
}

const Answers answers([](PracticeServer& server) {
    server.on("exchange.info", listPacks);
    server.on("mCard.reward", takeCardReward);
    server.onNewDay(openCardRewards);
    server.onLogIn([](PracticeServer& server, Dictionary& data) { data.set("exchange", goldPacks(server)); });
});

}  // namespace
