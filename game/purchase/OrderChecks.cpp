/*
 * Paces the repeated checks of unsettled orders. A missing answer schedules another round through
 * `payments().checkLostOrders()` after a growing pause; an answer or a new connection makes the
 * next pause short again.
 */
#include "game/purchase/OrderChecks.h"

#include "engine/scene/Scheduler.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/net/NetController.h"
#include "game/net/News.h"
#include "game/purchase/OrderCache.h"
#include "game/purchase/PayController.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/hints/Hints.h"

using engine::Scheduler;

/// A new line may lead to a server that is well again.
OrderChecks::OrderChecks() { observe(this, News::connected, &OrderChecks::endPauses); }

void OrderChecks::begin(const std::string& order) {
    m_new.insert(order);
    // After a new purchase the player may read the notice once more.
    m_hasTold = false;
}

void OrderChecks::missAnswer(const std::string& order) {
    if (!OrderCache::isOpen(order)) return;  // a push has settled it
    if (!std::exchange(m_hasTold, true)) CCCommonUtils::flyText(textFor(Text::purchaseNotConfirmedYet));
    m_unanswered.insert(order);
    bool isCheckedSoon = transport().isInDoubt();  // as when the line was lost: `GameController` has it done after fresh data
    // Several orders can go unanswered in one round. The first schedules the next round and the
    // others find it waiting, so the pause doubles once per round, not once per order.
    if (isCheckedSoon || isResting()) return;

    constexpr int shortest = 10, longest = 1800;
    // Starting from 0 the pauses are 10, 20, 40 and so on up to 1280 seconds, then 1800 each time.
    m_pause = std::clamp(2 * m_pause, shortest, longest);
    Scheduler::shared().scheduleOnce(this, &OrderChecks::checkAgain, float(m_pause));
}

bool OrderChecks::isResting() const { return Scheduler::shared().isScheduled(this, &OrderChecks::checkAgain); }

void OrderChecks::hearAnswer(const std::string& order) {
    // A round that is already scheduled still runs; only the pause after it starts from the
    // shortest again.
    m_pause = 0;
    if (m_unanswered.erase(order) > 0) transport().doubtState();
}

void OrderChecks::endPauses() {
    m_pause = 0;
    Scheduler::shared().unschedule(this, &OrderChecks::checkAgain);
}

void OrderChecks::checkAgain(float) { payments().checkLostOrders(); }
