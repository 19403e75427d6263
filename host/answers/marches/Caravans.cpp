#include "game/base/LocalController.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "host/answers/marches/Cargo.h"
#include "host/answers/marches/Errand.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"

using namespace engine;

// Caravans with gifts to allies.

namespace {

void accept(March& caravan, const Dictionary& city, const Dictionary& request, Reply& reply) {
    auto& server = caravan.server;
    auto* post = ServerCity(server).bestBuilding(BuildingType::TradingPost);
    bool isAlly = city.text("oid") != server.uid() && isFriend(server, caravan.owner(), city.text("oid"));
    if (typeOf(city) != WorldCityType::PlayerCity || !isAlly) return reply.refuse(Refusal::WrongTarget);
    if (!post) return reply.refuse(Refusal::BuildingMissing);
    loadUp(caravan, request, int64_t(post->number("para1") + bonusOf(server, Effect::CaravanLoad)), reply);
}

/// What reaches the player of a gift: his trading post keeps the tax low.
Cargo taxed(PracticeServer& server, Cargo cargo) {
    constexpr double taxWithoutPost = 30;
    auto* post = ServerCity(server).bestBuilding(BuildingType::TradingPost);
    double tax = (post ? post->number("para2") : taxWithoutPost) - bonusOf(server, Effect::TaxRelief);
    for (auto& [type, amount] : cargo) amount = std::llround(double(amount) * (100 - std::clamp(tax, 0.0, 100.0)) / 100);
    return cargo;
}

Dictionary* noticeOfGift(const March& caravan, const Cargo& received) {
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
                     {"reward", listResources(received)}});
}

void receiveGift(const March& caravan) {
    auto& server = caravan.server;
    auto received = taxed(server, resourcesIn(*caravan->array("res")));
    for (auto [type, amount] : received) ServerCity(server).give(type, amount);
    pushResources(server);
    sendMail(server, noticeOfGift(caravan, received));
}

void arrive(March& caravan, Dictionary&) {
    if (!caravan.isOwn()) receiveGift(caravan);
    else
        for (auto [type, amount] : resourcesIn(*caravan->array("res")))
            tellDeed(caravan.server, {Deed::ResourceSent, type, amount});
    caravan->remove("loot");
    caravan.turnBack(March::changed);
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, MethodResourceHelp, {.accept = accept, .arrive = arrive, .hasSoldiers = false});
});

}  // namespace
