// How the game gets to agree with its server again when it may have missed something.

#include "engine/system/Clock.h"
#include "game/base/DeviceTime.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/login/InitCommand.h"
#include "game/models/ServerClock.h"
#include "game/models/State.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/NetController.h"

#include <ranges>

using namespace engine;

namespace {

/// Whether the game has data, or is reading them just now.
bool hasState() { return state().isInitFinish || state().isInitRunning; }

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
    auto askedAt = takeQuestion();
    auto request = std::ranges::find_if(m_sent, asksForState);
    if (request == m_sent.end()) return false;
    // The server knew nothing yet of later orders, which have changed the game ahead of their replies.
    bool isOutdated = std::any_of(request, m_sent.end(), [](auto& command) { return command->changesGame(); });
    bool isTrue = !isOutdated && !answersEarlierRequest(askedAt ? correctClockBy(data, *askedAt) : 0);
    std::erase_if(m_sent, asksForState);
    if (isTrue) {
        endDoubts();
        sendWaiting();
    }
    if (!isTrue || std::ranges::any_of(m_sent, &CommandBase::changesGame)) doubtState();
    return !isOutdated;
}

/// Ends all doubts, but for what has been doubted since the data were asked for. Each order that ends now as failed raises a
/// doubt, though the fresh data settle it.
void NetController::endDoubts() {
    auto doubtedSince = m_doubtedAt;
    m_orders.endDoubts();
    m_doubtedAt = doubtedSince;
}

void NetController::noteQuestion() {
    constexpr int64_t longestWay = 120'000;  // what is on its way for longer has been lost
    int64_t now = Clock::shared().steadyTime();
    while (!m_questions.empty() && now - m_questions.front() > longestWay) m_questions.pop_front();
    m_questions.push_back(now);
}

/// Says when the data that have just come were asked for. The server answers in turn, and may do so twice at once: by a reply and
/// a push.
std::optional<int64_t> NetController::takeQuestion() {
    constexpr int64_t atOnce = 500;
    int64_t now = Clock::shared().steadyTime(), before = std::exchange(m_toldAt, now);
    bool isAskedSince = !m_questions.empty() && m_questions.front() >= before;
    if (now - before < atOnce && !isAskedSince) return m_question;
    m_question.reset();
    if (m_questions.empty()) return {};
    m_question = m_questions.front();
    m_questions.pop_front();
    return m_question;
}

/// Has fresh data set the clock right, by the time at which the server has sent them. They have been on their way for no longer
/// than the game has waited: a clock that fits that is kept, or each slow answer would set it back. Returns how old the data are.
int64_t NetController::correctClockBy(Dictionary* data, int64_t askedAt) {
    int64_t sentAt = data->integer64(serverTimeKey);
    if (sentAt <= 0) return 0;
    int64_t longestWay = (Clock::shared().steadyTime() - askedAt) / 1000 + 1;
    int64_t now = std::clamp(unixTime(), sentAt, sentAt + longestWay);
    data->set(serverTimeKey, now);
    return now - sentAt;
}

/// Whether data of this age answer a request that was given up. They know nothing of what has been doubted since.
bool NetController::answersEarlierRequest(int64_t age) const {
    constexpr int64_t differenceOfClocks = 2;
    auto request = std::ranges::find_if(m_sent | std::views::reverse, asksForState);
    return age > secondsSince((*request)->getTimeSended()) + differenceOfClocks;
}
