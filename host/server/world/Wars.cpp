#include "host/server/world/Wars.h"

#include "host/server/PracticeServer.h"

using namespace engine;
using enum WorldCityType;

bool isWarBuilding(WorldCityType type) { return type == Throne || type == Trebuchet || type == ZodiacBuilding; }

Dictionary* warTimesOf(WorldCityType type) {
    using namespace ServerTime;
    constexpr int64_t week = 7 * day, fight = 8 * hour, preparation = day;
    constexpr int64_t saturday = 2 * day, wednesday = 6 * day;  // 1970 began on a Thursday
    int64_t firstEnd = (type == ZodiacBuilding ? wednesday : saturday) + 20 * hour;
    int64_t end = firstEnd + ((now() - firstEnd) / week + 1) * week;
    return recordOf({{"opt", (end - fight - preparation) / second}, {"st", (end - fight) / second}, {"et", end / second}});
}

bool isWarOn(WorldCityType type) { return warTimesOf(type)->integer64("st") * ServerTime::second <= ServerTime::now(); }

Dictionary& chronicleOf(PracticeServer& server, Place place) {
    return recordAt(recordAt(server.world("chronicles"), place.kingdom), place.index());
}
