#include "host/answers/city/Harvest.h"

#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/player/Deeds.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/ServerCity.h"

#include <limits>
#include <map>

using namespace engine;
using ServerTime::now;

namespace {

constexpr int64_t betweenDeliveries = ServerTime::hour / 4;

/// So much an hour, until its store is full.
int64_t yielded(const Dictionary& building) {
    double hours = double(now() - building.integer64("refreshTime")) / ServerTime::hour;
    return int64_t(std::min(building.number("para1") * hours, building.number("para2")));
}

/// The king lets all his kingdom's rooms yield a tenth more of one resource.
bool isFavoured(PracticeServer& server, int resource) {
    auto& kingdom = server.world("kingdom");
    return kingdom.has("resIndex") && kingdom.integer("resIndex") == resource;
}

/// The castle's rooms have no button to collect with: farms and sawmills deliver by themselves.
void deliver(PracticeServer& server) {
    if (takePeriods(server.kept("harvest"), "delivered", betweenDeliveries) == 0) return;
    auto* emptied = Array::create();
    for (auto& object : *server.player()->array("building")) {
        auto& building = dynamic_cast<Dictionary&>(*object);
        int type = building.integer("itemId");
        bool delivers = (type == BuildingType::Food || type == BuildingType::Wood) && building.integer("level") > 0;
        if (delivers && emptyProducer(server, building)) emptied->add(building.clone());
    }
    if (emptied->empty()) return;
    server.push("push.city.refresh", ServerCity(server).resources());
    server.push("resource.time.refresh", recordOf({{"refreshBuildings", emptied}}));
}

const Answers answers([](PracticeServer& server) { server.onTime(deliver); });

}  // namespace

void stopDeliveries(PracticeServer& server) { server.kept("harvest").set("delivered", std::numeric_limits<int64_t>::max()); }

bool emptyProducer(PracticeServer& server, Dictionary& building) {
    static const std::map<int, int> products = {{BuildingType::Wood, Resource::Wood},
                                                {BuildingType::Stone, Resource::Stone},
                                                {BuildingType::Iron, Resource::Iron},
                                                {BuildingType::Food, Resource::Food}};
    auto product = products.find(building.integer("itemId"));
    if (product == products.end()) return false;
    int64_t amount = yielded(building);
    if (isFavoured(server, product->second)) amount += amount / 10;
    ServerCity(server).give(product->second, amount);
    tellDeed(server, {Deed::ResourceCollected, product->second, amount});
    building.set("refreshTime", now());
    return true;
}
