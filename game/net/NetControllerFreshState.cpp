// How the game gets to agree with its server again when it may have missed something.

#include "game/base/DeviceTime.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/login/InitCommand.h"
#include "game/models/ServerClock.h"
#include "game/models/State.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/NetController.h"

using namespace engine;

namespace {

/// Whether the game has data, or is reading them just now.
bool hasState() { return state().isInitFinish || state().isInitRunning; }

/// Data that were long on their way may answer an earlier request.
bool isOld(const Dictionary* data) {
    constexpr int longestWay = 10;  // in seconds
    int64_t sentAt = data->integer64(serverTimeKey);
    return sentAt > 0 && sentAt < unixTime() - longestWay;
}

}  // namespace

void NetController::doubtState() {
    if (!hasState()) return;  // it is still to come
    if (!m_doubtedAt) m_doubtedAt = deviceTime();
    catchUpLater();
}

/// A reply names no request, so one of several with the same name may have taken another's. It matters when one of them was
/// refused, or had been given up.
void NetController::doubtIfMistaken(const std::string& name, const Dictionary* reply) {
    bool isRefusal = !reply->dictionary("params")->text("errorCode").empty();
    bool isMistakable = m_overdue.erase(name) > 0 || (isRefusal && m_crowded.contains(name));
    if (!isOpen(name)) m_crowded.erase(name);
    if (isMistakable) doubtState();
}

bool NetController::isAtRest() const {
    return isConnected() && countUnderWay() == 0 && !isInDoubt() && CCAsyncTask::sharedTaskManager()->isIdle();
}

/// Behind the failures that wait in the task queue: what they take back must not be taken from the fresh state.
void NetController::catchUpLater() {
    if (isInDoubt()) CCAsyncTask::sharedTaskManager()->push(Callback::create(this, &NetController::catchUp));
}

/// The data are best fetched when nothing else is under way, but on a bad line that moment may never come.
void NetController::catchUp() {
    constexpr int patience = 15;
    if (getIsLogout() || !hasState()) m_doubtedAt.reset();
    bool isAsleep = state().isPause && !ChatServiceVantor::isOverGame;
    if (!m_doubtedAt || !state().isInitFinish || isAsleep || !isConnected()) return;
    bool hopesForPeace = !m_sent.empty() && secondsSince(*m_doubtedAt) < patience;
    if (hopesForPeace || std::ranges::any_of(m_sent, opensTheWay)) return;
    if (!m_pending.empty()) return sendWaiting();
    constexpr int longestPauseForOrders = 5;  // whoever has ordered something waits to read what has come of it
    int pause = m_orders.doubtful().empty() ? m_pause : std::min(m_pause, longestPauseForOrders);
    if (secondsSince(m_caughtUpAt) < pause) return;  // `checkSendTimeout` comes back to it
    lengthenPause();
    (new InitCommand)->sendAndRelease();
}

/// What the game asks for by itself it asks for again after fresh data, and the server may refuse it each time. So it catches up
/// less and less often, until there has been peace for a while.
void NetController::lengthenPause() {
    constexpr int longest = 60, peace = 2 * longest;
    m_pause = secondsSince(m_caughtUpAt) > peace ? 0 : std::clamp(2 * m_pause, 1, longest);
    m_caughtUpAt = deviceTime();
}

bool NetController::takeFreshState(Dictionary* data) {
    if (std::ranges::none_of(m_sent, asksForState)) return false;
    // The server knew nothing yet of later commands, which have changed the game ahead of their replies.
    bool isOutdated = !m_pending.empty() || !asksForState(m_sent.back());
    std::erase_if(m_sent, asksForState);
    bool isTrue = !isLate(data) && !isOutdated;
    if (isTrue) endDoubts();
    if (!isTrue || !m_sent.empty()) doubtState();
    return !isOutdated;
}

/// Whoever hears that his order failed doubts the state, though these data settle it. What has been doubted since they were asked
/// for remains.
void NetController::endDoubts() {
    auto doubtedSince = m_doubtedAt;
    m_orders.endDoubts();
    m_doubtedAt = doubtedSince;
}

/// Late data must not set the game's clock back: the next late ones would pass for fresh. When all seem late it is the device's
/// clock that is wrong.
bool NetController::isLate(Dictionary* data) {
    constexpr int mostInARow = 4;
    m_lateStates = isOld(data) ? m_lateStates + 1 : 0;
    if (m_lateStates == 0 || m_lateStates > mostInARow) return false;
    data->set(serverTimeKey, unixTime());
    return true;
}
