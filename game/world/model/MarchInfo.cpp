/*
 * Fills a march from the server's records and works out where it is at the current map time. A
 * full read takes the plain fields first, then hands the rest to the methods for statuses,
 * soldiers and legs. Line and position rest on startTime, endTime and timeSegments: with two or
 * more legs the running one is looked up, otherwise the whole way is one straight line.
 */
#include "game/world/model/MarchInfo.h"

#include "game/base/Lists.h"
#include "game/base/text/Strings.h"
#include "game/models/Fields.h"
#include "game/models/GlobalData.h"
#include "game/models/State.h"
#include "game/world/model/MarchRoutes.h"

using namespace engine;
using CCCommonUtils::castDict;

namespace {

// A kind that comes twice keeps its last entry.
std::map<int, MarchSoldierInfo> soldiersOf(const Array* army) {
    std::map<int, MarchSoldierInfo> soldiers;
    for (auto* entry : recordsOf(army)) {
        auto id = int(entry->integer("armId") + int64_t(1));  // the server counts kinds from 0
        soldiers[id] = {id, entry->integer("total"), entry->integer("dead")};
    }
    return soldiers;
}

/// Takes a start and a duration, where the start is named.
void readPeriod(const Dictionary* data, const char* startKey, const char* durationKey, double& start, double& end) {
    if (data->readIfPresent(startKey, start)) end = start + data->number(durationKey);
}

struct Leg {
    int index = 0;
    double timeLeft = 1;  // never 0: the way left is divided by it
};

// Adds up the legs from the start until one ends after now. With a start at 1000 and legs of 300
// and 500, time 1400 is past 1300 but before 1800, so leg 1 has 400 left. An ended march, or legs
// that run out early, give leg 0 with 1 left.
Leg currentLegOf(const MarchInfo& march) {
    double time = mapTime(), end = march.startTime;
    if (time >= march.endTime) return {};
    for (size_t i = 0; i < march.timeSegments.size(); ++i) {
        end += march.timeSegments[i];
        if (end > time) return {int(i), end - time};
    }
    return {};
}

}  // namespace

void GatheringInfo::read(const Dictionary* data) {
    readAll(data, {{"q", digQuantity},
                   {"spd", digSpeed},
                   {"sdt", digStartTime},
                   {"collected", collected},
                   {"changeCollectSpdTime", changeCollectSpdTime}});
}

// The speed is per second and the times are milliseconds: 5 a second for 60000 gives 300. After a
// change of speed, only the time since then is added to what was collected.
double GatheringInfo::gatheredBy(double time) const {
    return changeCollectSpdTime != 0 ? collected + digSpeed * (time - changeCollectSpdTime) / 1000
                                     : digSpeed * (time - digStartTime) / 1000;
}

void MarchInfo::read(const Dictionary* data) {
    readAll(data, {{"uuid", uuid},
                   {"ouid", ouid},
                   {"monsterLevel", monsterLevel},
                   {"monsterCount", monsterCount},
                   {"sp", startIndex},
                   {"dp", targetIndex},
                   {"oType", ownerType},
                   {"sType", stateType},
                   {"color", color},
                   {"o", owner},
                   {"st", startTime},
                   {"et", endTime},
                   {"ut", gameClock(updateTime)},
                   {"team", team},
                   {"tali", alliance},
                   {"asn", allianceShortName},
                   {"treasureMapFinishTime", treasureMapFinishTime},
                   {"treasureMapTime", treasureMapTime},
                   {"slowDown", slowDown}});
    targetType = WorldCityType(data->integer("tType"));
    marchType = MarchMethodType(data->integer("mType"));
    // The fallback needs both times, so it must come after they are read.
    marchTime = data->has("mt") ? data->number("mt") : endTime - startTime;
    tct = data->has("tct") ? data->number("tct") : -1;

    // readStatuses only adds or replaces, so old statuses would outlive a full read without this.
    effectStatus.clear();
    readStatuses(data);
    updateSoldiers(data);
    parseMarchTime(data->array("mt2"));
}

void MarchInfo::readStatuses(const Dictionary* data) {
    for (auto& [id, period] : *data->dictionary("es"))
        effectStatus[id] = {castDict(period)->number("st"), castDict(period)->number("et")};
}

void MarchInfo::readStay(const Dictionary* data) {
    if (data->has("q")) GatheringInfo::read(data);
    readPeriod(data, "exploreSt", "exploreTime", exploreStart, exploreEnd);
    readPeriod(data, "fishSt", "fishTime", fishStart, fishEnd);
    readPresent(data, {{"territoryStartTime", territoryStartTime},
                       {"territoryUpdateTime", territoryUpdateTime},
                       {"territoryStat", territoryStat}});
}

void MarchInfo::updateSoldiers(const Dictionary* data) {
    // A record without an army keeps the soldiers known so far.
    if (!data || data->array("army")->empty()) return;
    soldiers = soldiersOf(data->array("army"));
    auto* leaders = data->array("leaderArmy");
    // Without an army of the leader's own, all soldiers count as his.
    leaderSoldiers = leaders->empty() ? soldiers : soldiersOf(leaders);
}

void MarchInfo::parseMarchTime(const Array* legs) {
    timeSegments.clear();
    for (auto* leg : recordsOf(legs)) timeSegments.push_back(leg->integer("mt"));
}

// The legs describe the way out, so they are dropped: the march goes home in one straight line,
// timed by startTime and endTime alone. A second call would swap the tiles back.
void MarchInfo::turnBack(double start, double duration) {
    std::swap(startIndex, targetIndex);
    stateType = MarchState::Returning;
    startTime = start;
    endTime = start + duration;
    marchTime = duration;
    timeSegments.clear();
}

// 255128000 gives 255, 128 and 0.
Color3 MarchInfo::getMarchColor() const {
    auto digits = unsigned(color);
    return {uint8_t(digits / 1'000'000), uint8_t(digits / 1000 % 1000), uint8_t(digits % 1000)};
}

// A load of 1000 at 5 a second takes 200000 from digStartTime. If 400 were collected when the
// speed became 10, the other 600 take 60000 from that change. Without speed the stay has no end of
// its own.
double MarchInfo::getDigEndTime() const {
    if (!(digSpeed > 0)) return getDigResourceEndTime();
    if (changeCollectSpdTime == 0) return digStartTime + double(digQuantity) / digSpeed * 1000;
    return changeCollectSpdTime + (double(digQuantity) - collected) / digSpeed * 1000;
}

bool MarchInfo::isStatus(const std::string& id) const {
    auto* status = findIn(effectStatus, id);
    return status && status->start < mapTime() && mapTime() < status->end;
}

int MarchInfo::getCurrentLineIndex() const { return currentLegOf(*this).index; }

double MarchInfo::getCurrentLineTimeLeft() const {
    return timeSegments.size() < 2 ? endTime - mapTime() : currentLegOf(*this).timeLeft;
}

double MarchInfo::getCurrentLineTotalTime() const {
    return timeSegments.size() < 2 ? endTime - startTime : timeSegments[size_t(getCurrentLineIndex())];
}

MarchInfo::Line MarchInfo::calculateCurrentLine(Vec2 from, Vec2 to) const {
    if (timeSegments.size() < 2) return {from, to};
    auto points = MarchRoutes::getCrossPointAtRelicGround(from, to);
    auto leg = size_t(getCurrentLineIndex());
    // Leg n runs from point n to point n + 1. With too few crossing points for the leg, the whole
    // way is used.
    return leg + 1 < points.size() ? Line{points[leg], points[leg + 1]} : Line{from, to};
}

Vec2 MarchInfo::calculateCurrentLineLeft(Vec2 from, Vec2 to, Vec2 current) const {
    return calculateCurrentLine(from, to).end - current;
}

Vec2 MarchInfo::getCurrentPos(Vec2 from, Vec2 to) const {
    auto [start, end] = calculateCurrentLine(from, to);
    double total = getCurrentLineTotalTime();
    // An ended march must stop here: currentLegOf falls back to leg 0 for it, which would put it
    // at the end of the first leg.
    if (mapTime() >= endTime || !(total > 0)) return to;
    // With 400 left of 500 it stands a fifth along the leg. Before startTime the clamp holds it at
    // the start.
    return start + (end - start) * float(std::clamp(1 - getCurrentLineTimeLeft() / total, 0.0, 1.0));
}
