// Views that come unasked, such as that of a new level, wait for their moment.

#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

bool isLevelUp(const CCSafeObject<PopupBaseView>& view) { return view->isLevelUp(); }

bool mayWaitingViewOpen() { return !isAnyViewOpen() && scenes().isAtRest() && !GuideController::share()->isInTutorial(); }

}  // namespace

void PopupViewController::pushPop(PopupBaseView* view, bool force) {
    if (!view || (m_open.empty() && !force)) return;
    m_queue.emplace_back(view);
    Scheduler::shared().schedule(this, &PopupViewController::awaitMoment);
}

/// Looks each frame for a moment to show what waits, and not as soon as a view has closed: the player may have closed it to go
/// elsewhere.
void PopupViewController::awaitMoment(float) {
    showPushPop();
    if (m_queue.empty()) Scheduler::shared().unschedule(this, &PopupViewController::awaitMoment);
}

void PopupViewController::showPushPop() {
    if (m_queue.empty() || !mayWaitingViewOpen()) return;
    auto levelUp = std::ranges::find_if(m_queue, isLevelUp);
    View next = levelUp == m_queue.end() ? m_queue.front() : *levelUp;
    if (next->isLevelUp()) std::erase_if(m_queue, isLevelUp);  // one tells of all levels
    else m_queue.erase(m_queue.begin());
    addPopupView(next);
}

void PopupViewController::forgetWaitingViews() { m_queue.clear(); }
