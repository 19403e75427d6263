/*
 * Counts down the fall of the player's city and clears falls that have run out. A filled fallUid
 * is what marks the own city as fallen.
 */
#include "game/buildings/status/CityFall.h"

#include "game/lord/LordCommands.h"
#include "game/models/State.h"

#include <algorithm>

int64_t CityFall::secondsLeft() {
    auto& fall = player().fallInfo;
    if (fall.fallUid.empty()) return 0;
    return std::max<int64_t>(int64_t(secondsUntil(fall.fallUpdateTime)), 0);
}

void CityFall::endWhatIsOver() {
    auto isOver = [now = mapTime()](const UserFallInfo& fall) { return fall.fallUpdateTime < now; };
    if (auto& own = player().fallInfo; isOver(own) && !own.fallUid.empty()) {
        // Cleared before the command goes out, so that the next call finds no uid and does not
        // send again.
        own.fallUpdateTime = 0;
        own.fallUid.clear();
        (new UserFallUpdate(player().uid))->sendAndRelease();
    }
    std::erase_if(player().fallInfoMap, [=](auto& entry) { return isOver(entry.second); });
}
