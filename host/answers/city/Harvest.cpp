#include "host/answers/city/Harvest.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/ToolInfo.h"
#include "host/answers/equipment/Artifacts.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/ServerCity.h"

#include <map>

using namespace engine;
using ServerTime::now;

namespace {

constexpr int64_t betweenDeliveries = ServerTime::hour / 4;

struct Product {
    int resource, effect;
};
const std::map<int, Product> products = {{BuildingType::Wood, {Resource::Wood, Effect::WoodOutput}},
                                         {BuildingType::Stone, {Resource::Stone, Effect::StoneOutput}},
                                         {BuildingType::Iron, {Resource::Iron, Effect::IronOutput}},
                                         {BuildingType::Food, {Resource::Food, Effect::FoodOutput}}};

/// The hours since a building was last emptied. Those in which it was boosted count twice.
double hoursOfWork(const Dictionary& building) {
    int64_t since = building.integer64("refreshTime"), all = std::max<int64_t>(now() - since, 0);
    return double(all + std::clamp<int64_t>(building.integer64("effectTime") - since, 0, all)) / ServerTime::hour;
}

// `kept("harvest")` has what has been "counted" of each building's yield since that was last emptied, by its "uuid"; the time
// until which it was "delivered" or counted; and "isFull" when there is no room for more.

/// What a building has made since it was last emptied, until its store was full.
double storedIn(PracticeServer& server, const Dictionary& building, const Product& product) {
    auto with = [&](const char* figure, double bonus) { return building.number(figure) * std::max(1 + bonus / 100, 0.0); };
    double perHour = with("para1", bonusOf(server, product.effect));
    double made = server.kept("harvest").dictionary("counted")->number(building.text("uuid")) + perHour * hoursOfWork(building);
    return std::min(made, with("para2", bonusOf(server, Effect::StoreCapacity)));
}

void tellEmptied(PracticeServer& server, Array* buildings) {
    server.push("resource.time.refresh", recordOf({{"refreshBuildings", buildings}}));
}

int64_t nextCount(PracticeServer& server) {
    auto& harvest = server.kept("harvest");
    return harvest.flag("isFull") ? ServerTime::never : endOfPeriod(harvest, "delivered", betweenDeliveries);
}

/// Counts what has been made so far, by the bonuses of that time: a boost may end before the player comes back.
void countYield(PracticeServer& server) {
    auto& harvest = server.kept("harvest");
    if (takePeriods(harvest, "delivered", betweenDeliveries) == 0) return;
    auto& counted = recordAt(harvest, "counted");
    bool isFull = true;
    for (auto& building : recordsIn(buildingsOf(server))) {
        auto product = products.find(building->integer("itemId"));
        if (product == products.end() || building->integer("level") == 0) continue;
        double stored = storedIn(server, *building, product->second);
        isFull &= stored == counted.number(building->text("uuid"));
        counted.set(building->text("uuid"), stored);
        building->set("refreshTime", now());
    }
    harvest.set("isFull", isFull);
}

/// Delivers what the castle's rooms yield while the player is there: they have no button to collect with.
void deliver(PracticeServer& server) {
    auto& harvest = server.kept("harvest");
    if (!harvest.has("counted")) return;
    takePeriods(harvest, "delivered", betweenDeliveries);  // nothing was counted while the stores were full
    harvest.remove("isFull");
    auto* emptied = Array::create();
    for (auto& building : recordsIn(buildingsOf(server)))
        if (building->integer("level") > 0 && emptyProducer(server, *building)) emptied->add(building->clone());
    harvest.remove("counted");
    if (emptied->empty()) return;
    pushResources(server);
    tellEmptied(server, emptied);
}

void collect(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* building = city.building(request.text("uuid"));
    if (!building || !emptyProducer(server, *building)) return reply.refuse(Refusal::BuildingMissing);
    reply.params = city.resources();
    tellEmptied(server, listOf({building->clone()}));
}

/// Lets a building yield more from now on. What it has made until now counts as it was made.
void boostFor(PracticeServer& server, Dictionary& building, int64_t seconds, Reply& reply) {
    if (emptyProducer(server, building)) {
        pushResources(server);
        tellEmptied(server, listOf({building.clone()}));
    }
    building.set("effectTime", now() + seconds * ServerTime::second);
    reply.set("effectTime", building.integer64("effectTime"));
}

/// Boosts a building for gold, if it names a price. No other can be boosted without an item.
void boostForGold(PracticeServer& server, Dictionary& building, Reply& reply) {
    ServerCity city(server);
    int64_t price = building.integer64("para3");
    int64_t seconds = server.settings().dictionary("building_base")->integer64("k6");
    if (price <= 0) return reply.refuse(Refusal::NoItems);
    if (!city.takeGold(price)) return reply.refuse(Refusal::NoGold);
    boostFor(server, building, seconds, reply);
    reply.set("gold", city.gold());
}

/// Lets a building yield more, for as long as the item that is used says.
void boost(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* building = city.building(request.text("uuid"));
    if (!building) return reply.refuse(Refusal::BuildingMissing);
    if (!request.has("goods") && !request.has("itemId")) return boostForGold(server, *building, reply);
    auto* item = request.has("goods") ? city.itemCalled(request.text("goods")) : city.item(request.integer("itemId"));
    auto* kind = rowFor(item ? item->integer("itemId") : 0);
    if (kind->integer("type") == ToolType::Artifact) return setUpArtifact(server, *building, *item, reply);
    if (!useUp(server, kind->integer("type") == ToolType::Boost ? item : nullptr, reply)) return;
    boostFor(server, *building, integerOf(CCCommonUtils::splitString(kind->text("para"), ";").back()), reply);
    reply.set("goods", item->clone());
}

/// Has a village's people work for another resource.
void changeResource(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* village = city.building(request.text("uuid"));
    if (!village || village->integer("itemId") != BuildingType::Village) return reply.refuse(Refusal::BuildingMissing);
    village->set("starNum", request.integer("res"));
    village->set("refreshTime", now());
    reply.params = city.resources();
    for (auto* key : {"uuid", "starNum", "refreshTime"}) reply.set(key, village->text(key));
}

const Answers answers([](PracticeServer& server) {
    server.on("build.collect", collect);
    server.on("building.addOutPut", boost);
    server.on("build.change.res", changeResource);
    server.onDue(nextCount, countYield);
    server.onTime(deliver);
});

}  // namespace

void stopDeliveries(PracticeServer& server) { server.kept("harvest").set("delivered", ServerTime::never); }

bool emptyProducer(PracticeServer& server, Dictionary& building) {
    auto product = products.find(building.integer("itemId"));
    if (product == products.end()) return false;
    int resource = product->second.resource;
    auto amount = int64_t(storedIn(server, building, product->second));
    server.kept("harvest").dictionary("counted")->remove(building.text("uuid"));
    ServerCity(server).give(resource, amount);
    tellDeed(server, {Deed::ResourceCollected, resource, amount});
    building.set("refreshTime", now());
    return true;
}
