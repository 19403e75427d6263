#include "host/server/world/Wars.h"

#include "game/models/world/OfficeInfo.h"
#include "game/world/model/WorldActivities.h"
#include "host/server/people/Lords.h"
#include "host/server/people/Offices.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Wilds.h"

using namespace engine;
using enum WorldCityType;
using ServerTime::week;

namespace {

constexpr int64_t fight = 8 * ServerTime::hour;

/// When the first war of a kind ends. A world that has lost this time awaits its first war anew, not all since 1970.
int64_t firstEndOf(PracticeServer& server, WorldCityType type) {
    auto& wars = server.world("wars");
    auto* key = type == ZodiacBuilding ? "palacesEnd" : "throneEnds";
    if (!wars.has(key)) wars.set(key, ServerTime::now() + week);
    return wars.integer64(key);
}

}  // namespace

int64_t nextWarEndOf(PracticeServer& server, WorldCityType type, int64_t moment) {
    int64_t first = firstEndOf(server, type);
    return moment < first ? first : first + ((moment - first) / week + 1) * week;
}

int64_t lastWarEndOf(PracticeServer& server, WorldCityType type) {
    int64_t next = nextWarEndOf(server, type, ServerTime::now());
    return next == firstEndOf(server, type) ? 0 : next - week;
}

Dictionary* warTimesOf(PracticeServer& server, WorldCityType type) {
    using namespace ServerTime;
    constexpr int64_t preparation = day;
    int64_t end = nextWarEndOf(server, type, now());
    int64_t opening = firstEndOf(server, type) - fight - preparation;
    if (type != ZodiacBuilding) opening -= week;  // the throne has its king already
    return recordOf({{"opt", opening / second}, {"st", (end - fight) / second}, {"et", end / second}});
}

std::vector<Dictionary*> describeTimesOf(PracticeServer& server, WorldCityType war) {
    auto describe = [&](WorldActivityType activity, int index) {
        auto* times = warTimesOf(server, war);
        update(*times, *recordOf({{"t", int(activity)}, {"i", index}}));
        return times;
    };
    if (war != ZodiacBuilding) return {describe(WorldActivityType::ThroneWar, 0)};
    std::vector<Dictionary*> all;
    for (int number = 1; number <= palaces; ++number)
        all.push_back(describe(WorldActivityType::ZodiacWar, placeOfPalace(homeKingdom, number).index()));
    return all;
}

bool isWarOn(PracticeServer& server, WorldCityType type) {
    using namespace ServerTime;
    if (now() < server.world("wars").integer64(settledKeyOf(type))) return false;
    return (nextWarEndOf(server, type, now()) - fight) / second <= now() / second;
}

Dictionary& chronicleOf(PracticeServer& server, Place place) {
    return recordAt(recordAt(server.world("chronicles"), place.kingdom), place.index());
}

std::string holderOfSeat(PracticeServer& server, int kingdom, const Dictionary& building) {
    bool isKings = !building.has("oid") && typeOf(building) == Throne && kingdom == homeKingdom;
    return isKings ? holderOf(server, OfficeInfo::king) : building.text("oid");
}

std::string rulerOf(PracticeServer& server, Place place) {
    return chronicleOf(server, place).array("rulers")->dictionary(0)->text("uid");
}
