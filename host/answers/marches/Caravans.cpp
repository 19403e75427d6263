/*
 * Brings resources from a lord to an ally, less a tax. Accepting the order takes the goods and
 * fixes the tax; on arrival the rest is handed over and the caravan turns back empty. The notice
 * of a gift is both the mail and the record of what to pay out, so it can wait in "gifts" while
 * the receiver is away. Where the sender is away instead, his march is found in his own record and
 * unloaded there. "loot" marks a delivery that is still owed, and its removal keeps a gift from
 * being paid twice.
 */
#include "game/base/LocalController.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "host/answers/marches/Cargo.h"
#include "host/answers/marches/Errand.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/Players.h"
#include "host/server/ServerCity.h"

using namespace engine;

// Caravans with gifts to allies.

namespace {

/// The tax on what the player sends, in percent. A trading post keeps it low.
int taxOf(PracticeServer& server) {
    // Without a post, a relief of 5 leaves 25 percent. The clamp keeps a relief above the tax from
    // adding to the gift.
    constexpr double taxWithoutPost = 30;
    auto* post = ServerCity(server).bestBuilding(BuildingType::TradingPost);
    return std::clamp(int((post ? post->number("para2") : taxWithoutPost) - bonusOf(server, Effect::TaxRelief)), 0, 100);
}

void accept(March& caravan, const Dictionary& city, const Dictionary& request, Reply& reply) {
    auto& server = caravan.server;
    auto* post = ServerCity(server).bestBuilding(BuildingType::TradingPost);
    // `isFriend` also holds for a lord and himself, so the player's own city has to be ruled out
    // first.
    bool isAlly = city.text("oid") != server.uid() && isFriend(server, caravan.owner(), city.text("oid"));
    if (typeOf(city) != WorldCityType::PlayerCity || !isAlly) return reply.refuse(Refusal::WrongTarget);
    if (!post) return reply.refuse(Refusal::BuildingMissing);
    loadUp(caravan, request, int64_t(post->number("para1") + bonusOf(server, Effect::CaravanLoad)), reply);
    // Noted now, so that a post improved while the caravan travels does not change what arrives.
    caravan->set("tax", taxOf(server));
}

/// What reaches the receiver: as much as the sender was told. Made-up lords have no trading post, so there his own one counts.
Cargo taxed(const March& caravan) {
    int tax = caravan->has("tax") ? caravan->integer("tax") : taxOf(caravan.server);
    auto cargo = resourcesIn(*caravan->array("res"));
    // The result is rounded, with halves going up: 1005 at a tax of 30 gives 703.5, so 704 arrive.
    // "res" itself stays untaxed.
    for (auto& [type, amount] : cargo) amount = std::llround(double(amount * (100 - tax)) / 100);
    return cargo;
}

// `receiveGift` pays out what "reward" says, so the tax has to be off by now. "createTime" is also
// what `nextGift` goes by.
Dictionary* noticeOfGift(const March& caravan) {
    auto sender = caravan.owner();
    return recordOf({{"type", +MailType::ResourceHelpFolder},
                     {"title", textFor("mail_resources_arrived")},
                     {"createTime", ServerTime::now()},
                     {"fromName", sender.name},
                     {"pic", sender.pic},
                     {"level", sender.level},
                     {"pointId", sender.point},
                     {"alliance", caravan->text("asn")},
                     {"traderAlliance", caravan->text("asn")},
                     {"reward", listResources(taxed(caravan))}});
}

void receiveGift(PracticeServer& server, Dictionary* notice) {
    for (auto [type, amount] : resourcesIn(*notice->array("reward"))) ServerCity(server).give(type, amount);
    pushResources(server);
    sendMail(server, notice);
}

// Lords of one device: whoever of them is away gets his gifts when he is back, as of the moment at which they came.

int64_t nextGift(PracticeServer& server) {
    // New gifts are added at the end, so the first is the one that has waited longest.
    auto* gifts = server.kept("caravans").array("gifts");
    return gifts->empty() ? ServerTime::never : gifts->dictionary(0)->integer64("createTime");
}

void receiveNextGift(PracticeServer& server) {
    auto& gifts = listAt(server.kept("caravans"), "gifts");
    // The reference keeps the notice alive once the list has let go of it.
    Ref<Dictionary> notice = gifts.dictionary(0);
    gifts.removeAt(0);
    receiveGift(server, notice);
}

/// The first caravan that comes to the player while the lord who has sent it is away. Its loot is what it still has to deliver.
std::optional<March> caravanOfAbsentLord(PracticeServer& server) {
    std::optional<March> first;
    int city = worldOf(server).integer("point");
    for (auto& lord : playerRecords(server)) {
        if (lord == server.player()) continue;
        for (auto& record : recordsIn(*lord->dictionary("world")->array("m"))) {
            March march(server, record);
            bool comes = march.kind() == MethodResourceHelp && march.isOutbound() && march.targetIndex() == city &&
                         march->has("loot");
            if (!comes || !isFriend(server, ownLord(server), march->text("ouid"))) continue;
            // The earliest arrival wins; of two at the same moment, the one found first stays.
            if (!first || march->integer64("et") < (*first)->integer64("et")) first.emplace(march);
        }
    }
    return first;
}

int64_t nextArrival(PracticeServer& server) {
    auto caravan = caravanOfAbsentLord(server);
    return caravan ? (*caravan)->integer64("et") : ServerTime::never;
}

// Expects a caravan to be there, so it may run only after `nextArrival` has named a time. Without
// "loot" the next search passes this march over and comes to the one after it.
void unloadNextArrival(PracticeServer& server) {
    auto caravan = caravanOfAbsentLord(server);
    receiveGift(server, noticeOfGift(*caravan));
    (*caravan)->remove("loot");
}

// The deed counts what was sent before tax. "loot" is gone if the receiver has already unloaded
// the caravan in its sender's absence; then the deed still counts, but no second gift is left. For
// a receiver who is no player of this device nothing is kept.
void deliver(const March& caravan, const std::string& uid) {
    auto& server = caravan.server;
    for (auto [type, amount] : resourcesIn(*caravan->array("res"))) tellDeed(server, {Deed::ResourceSent, type, amount});
    if (caravan->has("loot") && playerRecordOf(server, uid))
        listAt(server.players().keptOf(uid, "caravans"), "gifts").add(noticeOfGift(caravan));
}

void arrive(March& caravan, Dictionary& city) {
    if (caravan.isOwn()) deliver(caravan, city.text("oid"));
    else receiveGift(caravan.server, noticeOfGift(caravan));
    // Has to come before the turn, or the caravan would bring home what it has just delivered.
    caravan->remove("loot");
    caravan.turnBack(March::changed);
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, MethodResourceHelp, {.accept = accept, .arrive = arrive, .hasSoldiers = false});
    server.onDue(nextGift, receiveNextGift);
    server.onDue(nextArrival, unloadNextArrival);
});

}  // namespace
