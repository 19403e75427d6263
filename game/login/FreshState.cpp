// How the game gets to agree with its server again when it may have missed something.

#include "game/initdata/InitData.h"
#include "game/login/InitCommand.h"
#include "game/models/GlobalData.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/NetController.h"

using namespace engine;

namespace {

bool asksForState(const CCSafeObject<CommandBase>& command) { return command->getCommand() == "login.init"; }

}  // namespace

void NetController::doubtState() {
    if (!GlobalData::shared()->isInitFinish) return;  // it is still to come
    m_isInDoubt = true;
    catchUpLater();
}

bool NetController::isAtRest() const { return isConnected() && m_sent.empty() && m_pending.empty() && !m_isInDoubt; }

/// Behind the failures that wait in the task queue: what they take back must not be taken from the fresh state.
void NetController::catchUpLater() {
    if (m_isInDoubt) CCAsyncTask::sharedTaskManager()->push(Callback::create(this, &NetController::catchUp));
}

void NetController::catchUp() {
    auto* state = GlobalData::shared();
    if (m_isLogout || !state->isInitFinish) m_isInDoubt = false;
    if (!m_isInDoubt || state->isPause || !isConnected() || !m_sent.empty()) return;
    if (m_pending.empty()) (new InitCommand)->sendAndRelease();
    else sendWaiting();
}

void NetController::takeFreshState(Dictionary* data) {
    if (std::ranges::none_of(m_sent, asksForState)) return;
    // The server knew nothing yet of later commands, which have changed the game ahead of their replies.
    bool isOutdated = !m_pending.empty() || !asksForState(m_sent.back());
    std::erase_if(m_sent, asksForState);
    m_isInDoubt = isOutdated || !m_sent.empty();
    if (!isOutdated) CCCommonUtils::refreshData(data);
}
