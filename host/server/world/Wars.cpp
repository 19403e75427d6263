#include "host/server/world/Wars.h"

#include "host/server/PracticeServer.h"

using namespace engine;
using enum WorldCityType;
using ServerTime::week;

namespace {

int64_t firstEndOf(PracticeServer& server, WorldCityType type) {
    return server.world("wars").integer64(type == ZodiacBuilding ? "palacesEnd" : "throneEnds");
}

}  // namespace

int64_t lastWarEndOf(PracticeServer& server, WorldCityType type) {
    int64_t first = firstEndOf(server, type);
    return ServerTime::now() < first ? 0 : first + (ServerTime::now() - first) / week * week;
}

Dictionary* warTimesOf(PracticeServer& server, WorldCityType type) {
    using namespace ServerTime;
    constexpr int64_t fight = 8 * hour, preparation = day;
    int64_t first = firstEndOf(server, type), last = lastWarEndOf(server, type);
    int64_t end = last == 0 ? first : last + week;
    int64_t opening = first - fight - preparation - (type == ZodiacBuilding ? 0 : week);  // the throne has its king already
    return recordOf({{"opt", opening / second}, {"st", (end - fight) / second}, {"et", end / second}});
}

bool isWarOn(PracticeServer& server, WorldCityType type) {
    return warTimesOf(server, type)->integer64("st") * ServerTime::second <= ServerTime::now();
}

Dictionary& chronicleOf(PracticeServer& server, Place place) {
    return recordAt(recordAt(server.world("chronicles"), place.kingdom), place.index());
}

std::string rulerOf(PracticeServer& server, Place place) {
    return chronicleOf(server, place).array("rulers")->dictionary(0)->text("uid");
}
