#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Warehouse.h"
#include "host/java/Values.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Territory.h"

using namespace engine;
using enum WorldCityType;

// A caravan has its cargo in "res", and as its loot until it is delivered: one that turns back brings it home. What the player
// has in his alliance's warehouse stands in `kept("warehouse")` by resource; his "storage" is the weight that he has
// brought today. A warehouse's "stores" are those of the made-up members.

namespace Refusal {
constexpr auto Overloaded = "march_overloaded";
}

namespace {

constexpr int taxReliefEffect = 139, caravanLoadEffect = 140, dailyStorageEffect = 13;

/// Empty for a list that no sound game sends.
Battle::Resources resourcesIn(const Array& list) {
    Battle::Resources resources;
    for (auto& entry : recordsIn(list)) {
        int type = entry->integer("t"), amount = entry->integer("v");
        if (type < Resource::Wood || type > Resource::Silver || amount < 0) return {};
        if (amount > 0) resources[type] += amount;
    }
    return resources;
}

int64_t weightOfAll(PracticeServer& server, const Battle::Resources& resources) {
    int64_t weight = 0;
    for (auto [type, amount] : resources) weight += amount * weightOf(server, type);
    return weight;
}

void loadUp(March& caravan, const Dictionary& request, int64_t mostWeight, Reply& reply) {
    ServerCity city(caravan.server);
    auto cargo = resourcesIn(*request.array("res"));
    auto* price = Dictionary::create();
    for (auto [type, amount] : cargo) update(*price, *ServerCity::priceOf(fmt::format("{};{}", type, amount)));
    if (cargo.empty()) return reply.refuse(Refusal::BadRequest);
    if (weightOfAll(caravan.server, cargo) > mostWeight) return reply.refuse(Refusal::Overloaded);
    if (!city.canPay(*price)) return reply.refuse(Refusal::NoResources);
    city.take(*price);
    caravan->set("res", listResources(cargo));
    for (auto [type, amount] : cargo) caravan.carry(type, amount);
    reply.params = city.resources();
}

void acceptHelp(March& caravan, const Dictionary& city, const Dictionary& request, Reply& reply) {
    auto& server = caravan.server;
    auto* post = ServerCity(server).bestBuilding(BuildingType::TradingPost);
    bool isAlly = city.text("oid") != server.uid() && isFriend(server, caravan.owner(), city.text("oid"));
    if (typeOf(city) != PlayerCity || !isAlly) return reply.refuse(Refusal::WrongTarget);
    if (!post) return reply.refuse(Refusal::BuildingMissing);
    loadUp(caravan, request, int64_t(post->number("para1") + bonusOf(server, caravanLoadEffect)), reply);
}

/// What reaches the player of a gift: his trading post keeps the tax low.
Battle::Resources taxed(PracticeServer& server, Battle::Resources cargo) {
    constexpr double taxWithoutPost = 30;
    auto* post = ServerCity(server).bestBuilding(BuildingType::TradingPost);
    double tax = (post ? post->number("para2") : taxWithoutPost) - bonusOf(server, taxReliefEffect);
    for (auto& [type, amount] : cargo) amount = std::llround(double(amount) * (100 - std::clamp(tax, 0.0, 100.0)) / 100);
    return cargo;
}

void receiveHelp(const March& caravan) {
    auto& server = caravan.server;
    auto received = taxed(server, resourcesIn(*caravan->array("res")));
    for (auto [type, amount] : received) ServerCity(server).give(type, amount);
    pushResources(server);
    auto sender = caravan.owner();
    sendMail(server, recordOf({{"type", +MailType::ResourceHelpFolder},
                               {"title", textFor("mail_resources_arrived")},
                               {"createTime", caravan.moment()},
                               {"fromName", sender.name},
                               {"pic", sender.pic},
                               {"level", sender.level},
                               {"pointId", sender.point},
                               {"alliance", caravan->text("asn")},
                               {"traderAlliance", caravan->text("asn")},
                               {"reward", listResources(received)}}));
}

void deliverHelp(March& caravan, Dictionary&) {
    if (!caravan.isOwn()) receiveHelp(caravan);
    else
        for (auto [type, amount] : resourcesIn(*caravan->array("res")))
            tellDeed(caravan.server, {Deed::ResourceSent, type, amount});
    caravan->remove("loot");
    caravan.turnBack(March::changed);
}

int64_t weightInWarehouse(PracticeServer& server) {
    int64_t weight = 0;
    for (int type = Resource::Wood; type <= Resource::Silver; ++type)
        weight += server.kept("warehouse").integer64(type) * weightOf(server, type);
    return weight;
}

/// What the player's castle still allows him to store today, besides what is on its way.
int64_t roomInWarehouse(PracticeServer& server) {
    constexpr int firstRole = 100100;
    auto* role = itemFor(firstRole + ownLord(server).castleLevel);
    auto daily = int64_t(role->number("storage") + bonusOf(server, dailyStorageEffect));
    int64_t room = std::min(daily - server.player()->integer64("storage"),
                            role->integer64("content") - weightInWarehouse(server));
    for (auto& march : March::all(server))
        if (march.isOwn() && march.kind() == MethodWarehouse && march.isOutbound())
            room -= weightOfAll(server, resourcesIn(*march->array("res")));
    return room;
}

void pushStorage(PracticeServer& server, const char* push) {
    server.push(push,
                recordOf({{"storage", server.player()->integer64("storage")}, {"storageTotal", weightInWarehouse(server)}}));
}

void beginStorageDay(PracticeServer& server) {
    if (server.player()->integer64("storage") == 0) return;
    server.player()->set("storage", 0);
    pushStorage(server, "push.warehouse.store");
}

void acceptStorage(March& caravan, const Dictionary& tile, const Dictionary& request, Reply& reply) {
    auto& server = caravan.server;
    bool isOwn = typeOf(tile) == AllianceWarehouse && tile.text("taid") == caravan.owner().allianceId;
    if (!isOwn || tile.integer("twstat") <= Territory::Unfinished) return reply.refuse(Refusal::WrongTarget);
    if (!request.has("retrieveRes")) return loadUp(caravan, request, roomInWarehouse(server), reply);

    auto wanted = resourcesIn(*request.array("retrieveRes"));
    auto isMissing = [&](auto& some) { return some.second > server.kept("warehouse").integer64(some.first); };
    if (wanted.empty() || std::ranges::any_of(wanted, isMissing)) return reply.refuse(Refusal::NoResources);
    caravan->set("retrieveRes", listResources(wanted));
    reply.params = ServerCity(server).resources();
}

void callAtWarehouse(March& caravan, Dictionary&) {
    auto& server = caravan.server;
    auto& stored = server.kept("warehouse");
    auto brought = resourcesIn(*caravan->array("res"));
    caravan->remove("loot");
    for (auto [type, amount] : brought) addTo(stored, type, amount);
    addTo(*server.player(), "storage", weightOfAll(server, brought));
    for (auto [type, wanted] : resourcesIn(*caravan->array("retrieveRes"))) {
        int64_t amount = std::min(wanted, stored.integer64(type));
        addTo(stored, type, -amount);
        caravan.carry(type, amount);
    }
    pushStorage(server, brought.empty() ? "push.warehouse.retrieve" : "push.warehouse.store");
    caravan.turnBack(March::changed);
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, MethodResourceHelp, {.accept = acceptHelp, .arrive = deliverHelp, .hasSoldiers = false});
    defineErrand(server, MethodWarehouse, {.accept = acceptStorage, .arrive = callAtWarehouse, .hasSoldiers = false});
    server.onNewDay(beginStorageDay);
    server.onLogIn([](PracticeServer& server, Dictionary& data) { data.set("storageTotal", weightInWarehouse(server)); });
});

}  // namespace

Array* listStores(PracticeServer& server, const Dictionary& warehouse) {
    constexpr std::array keys = {"wood", "stone", "iron", "food"};
    auto* list = Array::create();
    for (auto& member : membersOf(server, warehouse.text("allianceId"))) {
        auto* goods = member.uid == server.uid() ? &server.kept("warehouse")
                                                 : warehouse.dictionary("stores")->dictionary(member.uid);
        auto* entry = Dictionary::create();
        for (int type = 0; type < std::ssize(keys); ++type)
            if (goods->integer64(type) > 0) entry->set(keys[size_t(type)], goods->integer64(type));
        if (entry->empty()) continue;
        update(*entry, *copyOf(*describeLord(server, member), {"uid", "name", "pic", "picVer"}));
        list->add(entry);
    }
    return list;
}
