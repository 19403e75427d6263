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

int64_t nextWarEndOf(PracticeServer& server, WorldCityType type, int64_t time) {
    int64_t first = firstEndOf(server, type);
    return time < first ? first : first + ((time - first) / week + 1) * week;
}

Dictionary* warTimesOf(PracticeServer& server, WorldCityType type) {
    using namespace ServerTime;
    constexpr int64_t fight = 8 * hour, preparation = day;
    int64_t first = firstEndOf(server, type), end = nextWarEndOf(server, type, now());
    int64_t opening = first - fight - preparation - (type == ZodiacBuilding ? 0 : week);  // the throne has its king already
    return recordOf({{"opt", opening / second}, {"st", (end - fight) / second}, {"et", end / second}});
}

bool isWarOn(PracticeServer& server, WorldCityType type) {
    using namespace ServerTime;
    auto* war = warTimesOf(server, type);
    bool isSettled = server.world("wars").integer64(keyOfSettledEnd(type)) >= war->integer64("et") * second;
    return war->integer64("st") * second <= now() && !isSettled;
}

Dictionary& chronicleOf(PracticeServer& server, Place place) {
    return recordAt(recordAt(server.world("chronicles"), place.kingdom), place.index());
}
