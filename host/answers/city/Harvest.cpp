#include "host/answers/city/Harvest.h"

#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/ServerCity.h"

#include <limits>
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

/// Since it was last emptied. Those count twice in which the building is boosted.
double hoursOfWork(const Dictionary& building) {
    int64_t since = building.integer64("refreshTime"), all = std::max<int64_t>(now() - since, 0);
    return double(all + std::clamp<int64_t>(building.integer64("effectTime") - since, 0, all)) / ServerTime::hour;
}

/// The king lets all his kingdom's rooms yield more of one resource.
double favourOf(PracticeServer& server, int resource) {
    constexpr double percent = 10;
    auto& kingdom = server.world("kingdom");
    return kingdom.has("resIndex") && kingdom.integer("resIndex") == resource ? percent : 0;
}

/// So much an hour, until its store is full.
int64_t yielded(PracticeServer& server, const Dictionary& building, const Product& product) {
    auto with = [&](const char* figure, double bonus) { return building.number(figure) * std::max(1 + bonus / 100, 0.0); };
    double perHour = with("para1", bonusOf(server, product.effect) + favourOf(server, product.resource));
    return int64_t(std::min(perHour * hoursOfWork(building), with("para2", bonusOf(server, Effect::StoreCapacity))));
}

/// The castle's rooms have no button to collect with: what they yield comes by itself.
void deliver(PracticeServer& server) {
    if (takePeriods(server.kept("harvest"), "delivered", betweenDeliveries) == 0) return;
    auto* emptied = Array::create();
    for (auto& building : recordsIn(*server.player()->array("building")))
        if (building->integer("level") > 0 && emptyProducer(server, *building)) emptied->add(building->clone());
    if (emptied->empty()) return;
    server.push("push.city.refresh", ServerCity(server).resources());
    server.push("resource.time.refresh", recordOf({{"refreshBuildings", emptied}}));
}

const Answers answers([](PracticeServer& server) { server.onTime(deliver); });

}  // namespace

void stopDeliveries(PracticeServer& server) { server.kept("harvest").set("delivered", std::numeric_limits<int64_t>::max()); }

bool emptyProducer(PracticeServer& server, Dictionary& building) {
    auto product = products.find(building.integer("itemId"));
    if (product == products.end()) return false;
    int resource = product->second.resource;
    int64_t amount = yielded(server, building, product->second);
    ServerCity(server).give(resource, amount);
    tellDeed(server, {Deed::ResourceCollected, resource, amount});
    building.set("refreshTime", now());
    return true;
}
