/*
 * Reckons from the last collection, the interval and the day's counts how many collections are
 * ready and when the next one is. take stores a reply's gold, resources, rewards and times, then
 * calls announce, which needs the new times to plan or cancel the notice.
 */
#include "game/buildings/income/Taxes.h"

#include "game/base/LocalController.h"
#include "game/common/PushSettings.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/army/Care.h"

using namespace engine;

namespace {

double secondsSinceLast() { return (mapTime() - state().lastImposeTime) / 1000; }

}  // namespace

int Taxes::leftToday() { return std::max(state().canImposeCount - state().imposeCount, 0); }

int Taxes::readyCount(int mostPiledUp) {
    double most = std::clamp(mostPiledUp, 0, leftToday()), interval = state().imposeTimeInterval;
    // At an interval of 3600 seconds, 9000 seconds give 2.5, cut to 2, if most is at least 2.
    // Without an interval, as many are ready as may pile up.
    return int(interval > 0 ? std::clamp(secondsSinceLast() / interval, 0.0, most) : most);
}

int64_t Taxes::secondsToNext() {
    // Keeps the conversion to int64_t within range.
    constexpr double longest = 1e9;
    double wait = state().imposeTimeInterval - secondsSinceLast();
    return wait > 0 ? int64_t(std::min(wait, longest)) : 0;
}

bool Taxes::canCollectNow() { return leftToday() > 0 && secondsToNext() == 0 && hasLevelFor("collection"); }

int Taxes::goldForEarlyOne() {
    auto* decree = tools().findTool(decreeItem);
    return decree && decree->getCNT() < 1 ? int(decree->price) : 0;
}

void Taxes::take(const Dictionary* reply) {
    player().readGold(reply, "gold");
    state().resourceInfo.setResourceData(reply);
    rewardFlights().retReward2(reply->array("reward"), true);
    readAll(reply, {{"lastImposeTime", state().lastImposeTime},
                    {"imposeTimeInterval", state().imposeTimeInterval},
                    {"imposeCount", state().imposeCount}});
    announce();
}

void Taxes::announce() {
    constexpr int notice = 1000286, mostAnnounced = 3;
    int64_t wait = secondsToNext();
    // Three collections in a day end the notices, even if more are left.
    bool isAnyLeft = leftToday() > 0 && state().imposeCount < mostAnnounced;
    if (wait > 0 && isAnyLeft && hasLevelFor("collection"))
        CCCommonUtils::planNotice(NoticeKind::Work, notice, wait, textFor(Text::taxesAreReady));
    else CCCommonUtils::cancelNotice(notice);
}
