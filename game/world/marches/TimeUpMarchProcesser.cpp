/*
 * Notices the player's outbound marches that have passed their end time and asks the server about
 * them. check() notes or drops marches, refresh() sends one request for all of them, and
 * requestDataBack() empties the notes and hands the answer to the world. Times are map time in
 * milliseconds.
 */
#include "game/world/marches/TimeUpMarchProcesser.h"

#include "engine/base/Log.h"
#include "game/base/PlayerObjects.h"
#include "game/models/State.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr double patience = 5000;  // in milliseconds
constexpr int mostRequests = 3;

}  // namespace

TimeUpMarchProcesser* TimeUpMarchProcesser::getInstance() { return PlayerObjects::get<TimeUpMarchProcesser>(); }

void TimeUpMarchProcesser::check(const MarchInfo& march) {
    if (!march.isOwn()) return;
    if (march.stateType != MarchState::Outbound) return removeTimeUpMarch(march.uuid);
    if (mapTime() <= march.endTime || timeUpMarches.contains(march.uuid)) return;
    logDebug("check march:{}{}", march.uuid, march.marchTag);
    addTimeUpMarch(march.uuid);
}

void TimeUpMarchProcesser::addTimeUpMarch(const std::string& uuid) { timeUpMarches.try_emplace(uuid, mapTime()); }

void TimeUpMarchProcesser::removeTimeUpMarch(const std::string& uuid) {
    if (timeUpMarches.erase(uuid) > 0) logDebug("remove march:{}", uuid);
}

void TimeUpMarchProcesser::clear() {
    timeUpMarches.clear();
    resetRetryTime();
}

void TimeUpMarchProcesser::refresh() {
    if (retryTime < mostRequests && isNeedSendRequest()) sendRequest();
}

bool TimeUpMarchProcesser::isNeedSendRequest() const {
    // One fresh note holds the request back for all: with marches noted at 0 and 4000, it waits
    // until after 9000.
    return !timeUpMarches.empty() &&
           std::ranges::all_of(timeUpMarches, [](auto& entry) { return entry.second < mapTime() - patience; });
}

void TimeUpMarchProcesser::sendRequest() {
    // Starting the wait anew keeps the next refresh() from asking again at once.
    for (auto& [uuid, time] : timeUpMarches) time = mapTime();
    (new WorldMarchTimeUpCheckCommand)->sendAndRelease();
    ++retryTime;
    logInfo("call time_up command.");
}

void TimeUpMarchProcesser::requestDataBack(const Dictionary* params) {
    // Clearing before the null test lets a refusal reset the count of requests too; check() can
    // then note marches that are still overdue.
    clear();
    if (!params) return;
    WorldController::countSoldiersAtHome(params->array("army"));
    world().replaceOwnMarches(params->array("m"));
}
