#include "host/server/world/Wars.h"

#include "host/server/PracticeServer.h"

using namespace engine;
using enum WorldCityType;

bool isWarBuilding(WorldCityType type) { return type == Throne || type == Trebuchet || type == ZodiacBuilding; }

Dictionary* warTimesOf(PracticeServer& server, WorldCityType type) {
    using namespace ServerTime;
    constexpr int64_t week = 7 * day, fight = 8 * hour, preparation = day;
    int64_t firstEnd = server.world("wars").integer64(type == ZodiacBuilding ? "palacesEnd" : "throneEnds");
    int64_t end = now() < firstEnd ? firstEnd : firstEnd + ((now() - firstEnd) / week + 1) * week;
    return recordOf({{"opt", (end - fight - preparation) / second}, {"st", (end - fight) / second}, {"et", end / second}});
}

bool isWarOn(PracticeServer& server, WorldCityType type) {
    return warTimesOf(server, type)->integer64("st") * ServerTime::second <= ServerTime::now();
}

Dictionary& chronicleOf(PracticeServer& server, Place place) {
    return recordAt(recordAt(server.world("chronicles"), place.kingdom), place.index());
}
