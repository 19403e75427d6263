/*
 * Offers gold packs to the player and delivers what orders have paid for. `goldPacks` completes
 * the table's packs with what depends on player and time, above all "bought", and the rest works
 * on packs prepared that way. `deliverOrder` takes each order id once and gives the pack to the
 * buyer, or leaves it under the receiver's uid in the world's "gold_gifts" until `takeGoldGifts`
 * runs for him. Steps added by other parts then complete the verdict.
 */
#include "host/server/store/GoldPacks.h"

#include "game/base/text/Rows.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/models/items/RewardInfo.h"
#include "host/server/Downloads.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/store/Orders.h"

using namespace engine;

namespace {

struct VerdictSteps : std::vector<void (*)(PracticeServer&, Dictionary&)> {};

// Holds by pack id the run in which the player last bought the pack for himself. Gifts to others
// are not entered.
Dictionary& boughtPacks(PracticeServer& server) { return server.kept("gold_packs"); }

/// An offer "runs" for some days, and can then be bought again. Other packs have only one run.
int64_t runOf(const Dictionary& pack) {
    // With "runs" at 7, days 14 to 20 since the epoch are all run 2, because the division drops
    // the rest. "runs" must be above 0 where it is present.
    return pack.has("runs") ? ServerTime::now() / (pack.integer("runs") * ServerTime::day) : 1;
}

/// The first purchase of a plain pack brings its gold "price" times over.
int64_t goldOf(const Dictionary& pack) {
    // Relies on "bought" as `goldPacks` sets it. With 1000 gold and a "price" of 5, the first
    // purchase brings 5000 and later ones 1000. A "price" below 1 counts as 1.
    bool hasBonus = pack.text("type") == PackType::Plain && !pack.flag("bought");
    return pack.integer64("gold_doller") * (hasBonus ? std::max(pack.integer("price"), 1) : 1);
}

Array* contentsOf(const Dictionary& pack) {
    auto* rewards = Array::create();
    for (std::string_view list : {"item", "equipment"}) {
        for (auto& [id, count] : rowsIn<int, int64_t>(pack.text(list), "|;")) {
            // In the "item" list, an id up to `Resource::Power` is itself the reward type of a
            // resource; a greater one is an item of the bag.
            int type = list == "equipment" ? RewardType::Equipment : id <= Resource::Power ? id : Resource::Item;
            rewards->add(rewardOf(type, count, id));
        }
    }
    return rewards;
}

// Both tests count: a gift to another lord raises "payTotal" without entering the bought packs.
bool isFirstPurchase(PracticeServer& server) { return boughtPacks(server).empty() && userOf(server).integer64("payTotal") == 0; }

void addFirstPurchaseGifts(PracticeServer& server, Array& rewards) {
    // A gift with "num" is rebuilt as a reward of that type and amount; others are passed on as
    // they are.
    for (auto& gift : recordsIn(listAt(*server.player(), "firstPayReward")))
        rewards.add(gift->has("num") ? rewardOf(gift->integer("type"), gift->integer64("num")) : gift.get());
}

void startCard(Dictionary& card) {
    // A card that is still running keeps its "times" and "accepted"; buying it again does not
    // start it over.
    if (!card.flag("available")) update(card, *recordOf({{"available", 1}, {"times", 0}, {"accepted", 0}}));
}

// The first purchase has to be recognised before the pack is entered as bought, or its gifts would
// be lost. The pack is read again for "exchange" only after that, so the game sees it as bought.
void giveToBuyer(PracticeServer& server, const Dictionary& pack, Dictionary& verdict) {
    ServerCity(server).giveGold(goldOf(pack));
    auto* contents = contentsOf(pack);
    if (isFirstPurchase(server)) addFirstPurchaseGifts(server, *contents);
    verdict.set("reward", grant(server, *contents));
    boughtPacks(server).set(pack.text("id"), runOf(pack));
    if (pack.text("type") == PackType::MonthCard) startCard(monthCardOf(server, pack));
    if (pack.text("type") == PackType::Plain) verdict.set("exchange", goldPack(server, pack.text("id")));
}

/// Tells the receiver of a pack whom he owes it. He has what is in it when he is back.
void announceGift(PracticeServer& server, const std::string& receiver, const Dictionary& pack) {
    auto buyer = ownLord(server);
    auto contents = fmt::format("mail_pack_from_ally|{}|{}|{}|{}", buyer.name, tagOf(server, buyer.allianceId), pack.text("name"),
                                pack.text("dollar"));
    sendMailTo(server, receiver, recordOf({{"type", +MailType::FormattedNotice}, {"contents", contents}}));
}

void giveAway(PracticeServer& server, const Order& order, const Dictionary& pack, Dictionary& verdict) {
    // The list may name a pack several times, once for each gift.
    listAt(server.world("gold_gifts"), order.receiver).add(order.packId);
    announceGift(server, order.receiver, pack);
    auto* gift = recordOf(
        {{"uid", server.uid()}, {"receiverId", order.receiver}, {"exchangeId", order.packId}, {"sendTime", ServerTime::now()}});
    // The player's record keeps a copy made before the receiver's name is added, so the name goes
    // only into the verdict.
    listAt(*server.player(), "exchange_gift").add(copyOf(*gift));
    if (auto receiver = lordOf(server, order.receiver)) gift->set("receiverName", receiver->name);
    verdict.set("exchangegift", true);
    verdict.set("exchangeto", gift);
}

}  // namespace

Array* goldPacks(PracticeServer& server) {
    auto* packs = Array::create();
    for (auto& pack : recordsIn(*server.answerTo("exchange.info")->array("exchange"))) {
        if (pack->flag("scripted")) {
            pack->set("md5", server.part<Downloads>().checksumOfGoldLayout(pack->text("popup_image")));
            // A scripted pack without a checksum is not offered. `goldPack` does not find it
            // either, so an order for it is not delivered.
            if (pack->text("md5").empty()) continue;
        }
        // The end is the start of the next run: for run 2 of 7 days, (2 + 1) * 7 = day 21.
        if (pack->has("runs")) pack->set("end", (runOf(*pack) + 1) * pack->integer("runs") * ServerTime::day);
        // A purchase counts only for the run it was made in: bought in run 2, the pack is open
        // again in run 3. Packs without "runs" are always in run 1 and so stay bought.
        pack->set("bought", int(boughtPacks(server).has(pack->text("id")) &&
                                boughtPacks(server).integer64(pack->text("id")) == runOf(*pack)));
        packs->add(pack.get());
    }
    return packs;
}

Dictionary* goldPack(PracticeServer& server, const std::string& id) { return findRecord(*goldPacks(server), "id", id); }

Dictionary* deliverOrder(PracticeServer& server, const Order& order) {
    auto& delivered = server.world("orders");
    auto* pack = goldPack(server, order.packId);
    if (!pack || delivered.has(order.id())) return nullptr;
    // The order is noted in the world's record, not the player's, so its id is used up for every
    // lord. This happens before anything is given.
    delivered.set(order.id(), server.uid());

    auto* verdict = recordOf({{"status", 0}, {"orderId", order.id()}, {"itemId", order.packId}});
    if (order.receiver.empty()) giveToBuyer(server, *pack, *verdict);
    else giveAway(server, order, *pack, *verdict);
    int64_t paidFor = pack->integer64("gold_doller");
    tellDeed(server, {Deed::GoldBought, 0, paidFor});
    // This must come after `giveToBuyer`, which takes a "payTotal" of 0 as a sign of the first
    // purchase.
    verdict->set("payTotal", addTo(userOf(server), "payTotal", paidFor));
    verdict->set("gold", ServerCity(server).gold());
    verdict->set("Token", "purchase");
    verdict->set("cost", pack->text("dollar"));
    for (auto* step : server.part<VerdictSteps>()) step(server, *verdict);
    return verdict;
}

void addToVerdicts(PracticeServer& server, void (*step)(PracticeServer&, Dictionary&)) {
    server.part<VerdictSteps>().push_back(step);
}

void takeGoldGifts(PracticeServer& server) {
    auto& waiting = server.world("gold_gifts");
    for (auto& packId : *waiting.array(server.uid())) {
        auto* pack = goldPack(server, static_cast<Value&>(*packId).text());
        if (!pack) continue;
        // The receiver gets the plain amount without the first purchase's multiple, and nothing is
        // entered as bought, so his own first purchase still brings it.
        ServerCity(server).giveGold(pack->integer64("gold_doller"));
        grant(server, *contentsOf(*pack));
    }
    // This clears the whole list, including packs that were skipped because they are no longer
    // offered.
    waiting.remove(server.uid());
}

Dictionary& monthCardOf(PracticeServer& server, const Dictionary& pack) {
    auto& cards = listAt(*server.player(), "monthLyCards");
    auto* card = findRecord(cards, "itemId", pack.text("id"));
    // A new record starts as a card that does not run. "count" and "reward" are written on each
    // call, so a card follows changes of its pack.
    if (!card) cards.add(card = recordOf({{"itemId", pack.text("id")}, {"available", 0}, {"times", 0}, {"accepted", 0}}));
    card->set("count", pack.integer("days"));
    card->set("reward", rewardsOf(pack.text("daily")));
    return *card;
}
