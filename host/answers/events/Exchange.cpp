// The event in which tokens are exchanged. They are found on monsters and fields, and in cargo.

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/models/city/ResourceInfo.h"
#include "host/answers/events/Calendar.h"
#include "host/server/Luck.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

// The first are free each day; every further refresh costs this much gold.
constexpr int freeRefreshes = 2, refreshCost = 20;

/// An offer's type is its place here, from 1.
const struct {
    // How many token slots the offer has to be paid with; `prizes` are the items of which one is
    // drawn as its reward.
    int tokens;
    std::vector<int> prizes;
} offerKinds[] = {{2, {200201, 200401, 200411}}, {4, {200203, 200402, 200501}}, {6, {200204, 200502, 200503}}};

// Offers and the count of refreshes both live here, so a new run of the event begins without
// either.
Dictionary& stall(PracticeServer& server) { return keptDuring(server, runOf(server, EventId::Exchange)); }

// The id comes from the request in most calls, so it is checked along with the time.
bool isOpen(PracticeServer& server, int eventId) { return eventId == EventId::Exchange && runOf(server, eventId).isOn(); }

std::string anyToken(PracticeServer& server) {
    auto tokens = CCCommonUtils::splitString(rowFor(int(EventId::Exchange))->text("goods"), ";");
    return drawAnyOf(server, tokens);
}

Dictionary* newOffer(PracticeServer& server, int type) {
    auto& kind = offerKinds[type - 1];
    // One is added so that a draw of 0 still gives the reward once.
    int multiple = int(drawOneOf(server, {8, 3, 1})) + 1;
    int prize = drawAnyOf(server, kind.prizes);
    auto* offer = recordOf({{"type", type}, {"multiple", multiple}, {"reward", listOf({rewardOf(Resource::Item, 1, prize)})}});
    // Each slot is drawn by itself, so the same token may be asked for more than once.
    for (int slot = 0; slot < kind.tokens; ++slot) listAt(*offer, "id").add(anyToken(server));
    for (int other : kind.prizes) listAt(*offer, "allReward").add(listOf({rewardOf(Resource::Item, 1, other)}));
    return offer;
}

/// Describes the event and its offers, and draws those that are missing.
Dictionary* describeOffers(PracticeServer& server) {
    // Types follow from the size of the list: the first offer added to an empty list gets type 1,
    // the next 2, up to the number of kinds. A full list is left as it is, so asking again does
    // not change the offers.
    auto& offers = listAt(stall(server), "offers");
    while (offers.size() < std::size(offerKinds)) offers.add(newOffer(server, int(offers.size()) + 1));
    return recordOf({{"actId", int(EventId::Exchange)},
                     {"exchangeId", rowFor(int(EventId::Exchange))->text("goods")},
                     {"freeNum", freeRefreshes},
                     {"refresh", stall(server).integer("refresh")},
                     {"refreshCost", refreshCost},
                     {"info", &offers}});
}

void refresh(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!isOpen(server, request.integer("actId"))) return reply.refuse(Refusal::EventOver);
    // The count is compared before it is raised: at 0 and 1 the refresh is free, and from 2 on it
    // costs 20 gold. Without the gold it is refused before the count or the offers change.
    if (stall(server).integer("refresh") >= freeRefreshes) {
        if (!ServerCity(server).takeGold(refreshCost)) return reply.refuse(Refusal::NoGold);
        pushGold(server);
    }
    addTo(stall(server), "refresh", 1);
    // With the list gone, `describeOffers` finds all offers missing and draws each anew.
    stall(server).remove("offers");
    reply.set("flush", describeOffers(server));
}

void exchange(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!isOpen(server, request.integer("id"))) return reply.refuse(Refusal::EventOver);
    auto* offer = findRecord(*stall(server).array("offers"), "type", request.integer("type"));
    if (!offer) return reply.refuse(Refusal::NotFound);

    // Adds up equal tokens, so that each id stands in the price once with its full amount: slots
    // A, B, A become "A;2|B;1|".
    std::map<std::string, int> counts;
    for (size_t slot = 0; slot < offer->array("id")->size(); ++slot) ++counts[offer->array("id")->text(slot)];
    std::string price;
    for (auto& [id, count] : counts) price += fmt::format("{};{}|", id, count);
    if (!ServerCity(server).takeItems(price)) return reply.refuse(Refusal::NoItems);

    reply.set("actId", request.text("id"));
    // The reward must be granted before the update below, which overwrites both the reward and its
    // multiple with those of the next offer of the same type.
    reply.set("reward", grant(server, *offer->array("reward"), offer->integer("multiple")));
    update(*offer, *newOffer(server, offer->integer("type")));
    reply.set("exchange", offer);
}

// One token for each such deed, whatever its amount, and only while the event is on.
void dropToken(PracticeServer& server, const Deed& deed) {
    bool yields = deed.kind == Deed::MonsterBeaten || deed.kind == Deed::ResourceGathered || deed.kind == Deed::PortRewardTaken;
    if (!yields || !isOpen(server, EventId::Exchange)) return;
    auto token = anyToken(server);
    giveItem(server, intOf(token));
    server.push("push.common.notice",
                recordOf({{"msgId", "exchange_token_found"}, {"para", listOf({boxed(CCCommonUtils::getNameById(token))})}}));
}

const Answers answers([](PracticeServer& server) {
    server.on("act.exchange",
              [&server](const Dictionary&, Reply& reply) { reply.set("exchange", listOf({describeOffers(server)})); });
    server.on("act.ex.flush", refresh);
    server.on("act.ex.reward", exchange);
    // Only the count goes, so the free refreshes return while the offers drawn the day before
    // stay.
    server.onNewDay([](PracticeServer& server) { stall(server).remove("refresh"); });
    onDeed(server, dropToken);
});

}  // namespace
