// How the game gets to agree with its server again when it may have missed something.

#include "engine/system/Clock.h"
#include "game/app/GameController.h"
#include "game/base/DeviceTime.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/login/InitCommand.h"
#include "game/models/ServerClock.h"
#include "game/models/State.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/NetController.h"
#include "game/world/WorldController.h"

#include <ranges>
#include <utility>

using namespace engine;

namespace {

/// Whether the game has data, or is reading them just now.
bool hasState() { return state().isInitFinish || state().isInitRunning; }

void setClocks(int64_t serverTime) {
    state().setWorldTime(serverTime, state().timeZone);
    world().resetTime(double(serverTime) * 1000);
}

}  // namespace

void NetController::doubtState() {
    if (!hasState()) return;  // the data are still to come
    if (!m_doubtedAt) m_doubtedAt = deviceTime();
    catchUpLater();
}

/// Doubts the state when a reply may have been taken for another's: it names no request. That matters when one of several with
/// the same name is refused, and when one had been given up, which the server has done after all. A refusal of the data raises a
/// doubt, too: the server may have them in a moment.
void NetController::doubtIfMistaken(const std::string& name, const Dictionary* reply) {
    bool isRefusal = !reply->dictionary("params")->text("errorCode").empty();
    bool hasNoData = isRefusal && name == "login.init" && std::erase_if(m_sent, asksForState) > 0;
    bool isMistakable = m_overdue.erase(name) > 0 || (isRefusal && m_crowded.contains(name));
    if (!isOpen(name)) m_crowded.erase(name);
    if (isMistakable || hasNoData) doubtState();
}

bool NetController::isAtRest() const {
    return isConnected() && countUnderWay() == 0 && !isInDoubt() && CCAsyncTask::sharedTaskManager()->isIdle();
}

/// Catches up after the failures that wait in the task queue: what they take back must not be taken from the fresh state.
void NetController::catchUpLater() {
    if (isInDoubt()) CCAsyncTask::sharedTaskManager()->push(Callback::create(this, &NetController::catchUp));
}

/// Fetches the data once nothing else is under way, or after a while: on a bad line that moment may never come.
void NetController::catchUp() {
    constexpr int patience = 15;
    if (getIsLogout() || !hasState()) m_doubtedAt.reset();
    bool isAsleep = state().isPause && !ChatServiceVantor::isOverGame;
    if (!m_doubtedAt || !state().isInitFinish || isAsleep || !isConnected()) return;
    bool hopesForPeace = std::ranges::any_of(m_sent, &CommandBase::changesGame) && secondsSince(*m_doubtedAt) < patience;
    if (hopesForPeace || std::ranges::any_of(m_sent, opensTheWay)) return;
    constexpr int longestPauseForOrders = 5;  // whoever has ordered something waits to read what has come of it
    bool isOrderInDoubt = !m_orders.doubtful().empty();
    if (!m_pending.empty()) sendWaiting();
    if (!m_pending.empty() && !isOrderInDoubt) return;
    int pause = isOrderInDoubt ? std::min(m_pause, longestPauseForOrders) : m_pause;
    if (secondsSince(m_caughtUpAt) < pause) return;  // `checkSendTimeout` comes back to it
    lengthenPause();
    (new InitCommand)->sendAndRelease();
}

/// Lengthens the pause before the game catches up again, until there has been peace for a while. What it asks for by itself it
/// asks for again after fresh data, and the server may refuse it each time.
void NetController::lengthenPause() {
    constexpr int longest = 60, peace = 2 * longest;
    m_pause = secondsSince(m_caughtUpAt) > peace ? 0 : std::clamp(2 * m_pause, 1, longest);
    m_caughtUpAt = deviceTime();
}

bool NetController::takeFreshState(Dictionary* data) {
    bool isAnswer = checkTime(data);
    auto request = std::ranges::find_if(m_sent, asksForState);
    if (!isAnswer || request == m_sent.end()) return false;
    // The server knew nothing yet of later orders, which have changed the game ahead of their replies.
    bool isOutdated = std::any_of(request, m_sent.end(), [](auto& command) { return command->changesGame(); });
    std::erase_if(m_sent, asksForState);
    if (!isOutdated) {
        endDoubts();
        sendWaiting();
    }
    if (isOutdated || std::ranges::any_of(m_sent, &CommandBase::changesGame)) doubtState();
    return !isOutdated;
}

/// Ends all doubts, but for what has been doubted since the data were asked for. Each order that ends now as failed raises a
/// doubt, though the fresh data settle it.
void NetController::endDoubts() {
    auto doubtedSince = m_doubtedAt;
    m_orders.endDoubts();
    m_doubtedAt = doubtedSince;
}

/// Notes when the game asks for its data. The first ones come with the log-in, and are no younger when they are asked for again.
void NetController::noteQuestion(const CommandBase* command) {
    if (isLogin(command) || hasState()) m_askedAt = Clock::shared().steadyTime();
    if (asksForState(command)) m_doubtedAt.reset();  // what comes to be doubted from now on, the answer may not know yet
}

/// The time at which the server has sent the data says how old they are. An answer may be lost, refused, given twice, or have
/// waited for a player who was away: none can be told by its place in their order. Where no time is named, the clock goes on as
/// it does.
bool NetController::checkTime(Dictionary* data) {
    constexpr int64_t differenceOfClocks = 2;
    theGame().followDeviceClock();
    int64_t sentAt = data->integer64(serverTimeKey), now = std::max(unixTime(), sentAt);  // nothing comes from the future
    int64_t longestWay = (Clock::shared().steadyTime() - m_askedAt) / 1000;
    if (sentAt > 0 && now - sentAt > longestWay + differenceOfClocks) {
        auto first = std::ranges::find_if(m_sent, asksForState);
        bool answersEarlierRequest = first != m_sent.end() &&
                                     now - sentAt <= secondsSince((*first)->getTimeSended()) + differenceOfClocks;
        if (answersEarlierRequest || !isClockAhead(sentAt, longestWay + differenceOfClocks)) return false;
        now = sentAt + longestWay;
    }
    m_lateData.reset();
    data->set(serverTimeKey, now);
    if (now != unixTime()) setClocks(now);
    return true;
}

/// Whether data seem late because the clock is ahead: so it is when others, sent some seconds apart, say the same of it.
bool NetController::isClockAhead(int64_t sentAt, int64_t longestWay) {
    constexpr int64_t apart = 5;
    if (m_lateData && std::abs(sentAt - m_lateData->sentAt) < apart) return false;  // the same answer once more
    int64_t lead = sentAt - Clock::shared().steadyTime() / 1000;
    LateData now{sentAt, lead, lead + longestWay};
    auto before = std::exchange(m_lateData, now);
    return before && before->leastLead <= now.mostLead && now.leastLead <= before->mostLead;
}
