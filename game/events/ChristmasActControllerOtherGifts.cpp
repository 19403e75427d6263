// Nothing in the game calls these: no screen shows the winter holidays. Only the push of the stocking is heard.

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/text/RefusalText.h"
#include "game/common/Resources.h"
#include "game/events/ChristmasActController.h"
#include "game/events/News.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// Says whether a reply is a refusal, which the player is then told.
bool tellIfRefused(const Dictionary* params) {
    // The refusal is shown here, so callers need only return.
    if (params->has("errorCode")) CCCommonUtils::flyWarning(refusalText(params->text("errorCode")));
    return params->has("errorCode");
}

}  // namespace

void ChristmasActController::endGetActTime(const Dictionary* params) {
    for (auto* moment : {"entireStartPreviewTime", "snowBallStartPreviewTime", "snowBallStartTime", "snowBallEndTime",
                         "checkInStartTime", "checkInEndTime", "sockStartTime", "sockEndTime", "entireEndPreviewTime"})
        readPresent(params, {{moment, gameClock(schedule[moment])}});
}

int ChristmasActController::checkActState() const {
    int stage = 1;
    // The moments must stand in the order in which they come, because counting stops at the first
    // that is still ahead. If the first three have passed, the result is 4.
    for (auto* moment : {"entireStartPreviewTime", "checkInStartTime", "snowBallStartPreviewTime", "snowBallStartTime",
                         "entireEndPreviewTime", "checkInEndTime"}) {
        // A moment counts as passed from its very second on, and an unknown one, being 0, holds
        // nothing back.
        if (gameTime() < timeOf(moment)) break;
        ++stage;
    }
    return stage;
}

void ChristmasActController::endGetExchangeData(const Dictionary* params, bool notify) {
    // A reply without "sock" leaves the level and the exchange list as they were.
    if (auto* sock = params->as<Dictionary>("sock")) {
        readPresent(sock, {{"refreshTime", gameClock(sockRefreshTime)}, {"level", sockLevel}});
        // Emptied first, so that levels the server no longer lists do not linger.
        sockRewards.clear();
        for (auto* step : recordsOf(sock->array("rewards"))) {
            int level = step->integer("level");
            sockRewards[level] = {level, step->integer("needNum"), step->text("rewardId"), step->array("reward")};
        }
    }
    // Replaces the whole history, whereas a push only adds to it.
    sockHistory = params->text("history");
    if (notify) post(News::socksExchanged);
}

void ChristmasActController::endExchange(const Dictionary* params) {
    if (tellIfRefused(params)) return;
    readPresent(params, {{"level", sockLevel}});
    // Passes false because the news is posted once below, after the reward is given. A level
    // inside "sock" overrides the one just read.
    if (params->has("sock")) endGetExchangeData(params, false);
    giveAndTell(params->array("reward"));
    post(News::socksExchanged);
}

void ChristmasActController::endGetLogin14Day(const Dictionary* params) {
    if (!params) return;
    readPresent(params, {{"currentDay", loginDay}, {"isValid", loginValid}});
    // The data are fresh again, which takes back what the day change had set.
    dayChanged = false;
    // Days that are not listed keep their rewards; startGetLogin14Day is what empties the map.
    for (auto* entry : recordsOf(params->array("loginReward"))) loginRewards[entry->integer("day")] = entry->array("reward");
}

void ChristmasActController::endGetLogin14RD(const Dictionary* params) {
    constexpr int lastDay = 14;
    if (tellIfRefused(params)) return;
    readPresent(params, {{"day", loginDay}});
    giveAndTell(params->array("reward"));
    // Keeps the day within the calendar: 15 becomes 14. This comes before the news, which carries
    // the day.
    loginDay = std::min(loginDay, lastDay);
    loginValid = 1;
    post(News::christmasSignInClaimed, boxed(loginDay));
}

void ChristmasActController::endGetSnowActData(const Dictionary* params) {
    readPresent(params, {{"refreshTime", snowRefreshTime},
                         {"maxThrowCount", maxThrowCount},
                         {"goldCostRecover", goldCostRecover},
                         {"goldThrowMultiply", goldThrowMultiply},
                         {"goldCostThrow", goldCostThrow},
                         {"resourceType", snowResourceType},
                         {"resourceNum", snowResourceNum},
                         {"remainGold", snowRemainGold},
                         {"m_exp", snowMyExp},
                         {"free", snowFree}});
    readPresent(params->dictionary("snowBall"), {{"todayThrowCount", todayThrowCount}, {"curLevel", snowLevel}});
    // Fills the array backwards, so 10, 20, 30, 40, 50 is stored as 50, 40, 30, 20, 10. A list of
    // another length is ignored and the old values stay.
    if (auto* steps = params->array("expArr"); steps->size() == snowExp.size())
        for (size_t at = 0; at < snowExp.size(); ++at) snowExp[at] = steps->integer(snowExp.size() - 1 - at);

    takeResources(params);
    player().readGold(params, "remainGold");
    post(News::snowmanGrew);
    // The kind is used up by one reply, so a later one posts this news only after another
    // startGetSnowActData(1).
    if (std::exchange(snowRequestKind, 0) == 1) post(News::christmasDataCame, boxed(2));
}
