/*
 * Finds the target of a step by polling and then keeps the overlay on it. `start` seeks until a
 * node turns up, rooms and map tiles wait for the view to move there, and `follow` then compares
 * the target's place with the last one. When the target vanishes, `follow` calls `start` again, so
 * seeking and following take turns until `stop` ends both.
 */
#include "game/quests/tutorial/GuidePointer.h"

#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/GuideTargets.h"
#include "game/quests/tutorial/GuideView.h"
#include "game/ui/viewport/VqViewport.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr float pollSeconds = 0.05f;
constexpr float cityPanSeconds = 1, mapGlideSeconds = 1.1f;
constexpr float slack = 6;  // by which a target may sway within its hole

// Both corners must have moved less than the slack, so a target that grows in place is noticed as
// well as one that shifts.
bool isNear(const Rect& a, const Rect& b) {
    return a.origin.distance(b.origin) < slack && Vec2{a.maxX(), a.maxY()}.distance({b.maxX(), b.maxY()}) < slack;
}

}  // namespace

GuidePointer::GuidePointer(GuideStep step, GuideView* view) : m_step(std::move(step)), m_view(view) {}
// Defined here, where `GuideView` is complete; the header only declares it, and the smart pointer
// member has to release it.
GuidePointer::~GuidePointer() = default;

/// Seeks the target, also when it has gone: fresh data have it drawn anew.
void GuidePointer::start() {
    // Following must end before the search, which may set the target to null.
    Scheduler::shared().unschedule(this, &GuidePointer::follow);
    Scheduler::shared().schedule(this, &GuidePointer::getPositionNode, pollSeconds);
    getPositionNode();
}

void GuidePointer::stop() {
    Scheduler::shared().unscheduleAll(this);
    m_view = nullptr;
    GuideController::share()->isReady = true;
    if (auto* map = WorldMapView::instance()) map->getViewport()->setForceStopScroll(false);
}

// `m_place` is filled at the first placing and never emptied, so the first search does not count
// as a loss.
bool GuidePointer::hasLostTarget() const { return m_place && !m_guideNode && !m_step.area.isTile(); }

void GuidePointer::getPositionNode(float) {
    m_guideNode = GuideTargets::getNode(m_step.area);
    if (!m_guideNode || !m_view) return;
    Scheduler::shared().unschedule(this, &GuidePointer::getPositionNode);
    m_view->joinFront();
    if (!m_step.area.isRoom() && !m_step.area.isTile()) return addGuideView();

    // Taps are swallowed while the city or map moves; `movingCallBack` gives them back.
    m_view->swallowAll = true;
    Scheduler::shared().scheduleOnce(this, &GuidePointer::movingCallBack,
                                     m_step.area.isRoom() ? cityPanSeconds : mapGlideSeconds);
}

/// Ends the way to the target, and seeks it once more on the map, which has drawn its tiles anew.
void GuidePointer::movingCallBack(float) {
    m_view->swallowAll = false;
    if (m_step.area.isTile()) {
        m_guideNode = GuideTargets::getNode(m_step.area);
        GuideController::share()->isReady = true;
        if (!m_guideNode) return start();
    }
    m_view->revealCaption();
    addGuideView();
}

void GuidePointer::addGuideView() {
    Scheduler::shared().schedule(this, &GuidePointer::follow, pollSeconds);
    follow();
}

void GuidePointer::follow(float) {
    bool isShown = GuideTargets::isShown(m_guideNode);
    bool isReachable = isShown && !m_view->isCovered();
    m_view->setReachable(isReachable);
    if (!isShown) return start();
    Rect place = GuideTargets::rectOf(m_step.area, *m_guideNode);
    // The first placing always goes through, even under a cover. Later ones compare with the last
    // placed rectangle, so a drift of 4 is ignored, but another 4 the same way makes 8 and moves
    // the hole and arrow.
    if (m_place && (!isReachable || isNear(place, *m_place))) return;
    m_place = place;
    if (m_step.enforce) m_view->addCover(place, m_step.arrow != 0);
    m_view->setArrow(place, m_step.arrow);
}
