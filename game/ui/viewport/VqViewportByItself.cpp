// Nothing in the game calls these: ways in which a map scrolls and zooms without the player.

#include "engine/base/Log.h"
#include "game/base/WindowSize.h"
#include "game/ui/viewport/VqViewport.h"

using namespace engine;

// Two made-up fingers, 50 units to either side of the place, start the zoom as a pinch would, with
// the place midway between them. After that `autoZoom` does the work frame by frame.
void VqViewport::doAutoZoom(Vec2 place) {
    if (!expect(m_target, "doAutoZoom: a target")) return;
    unscheduleAll();
    beginZoom(place - Vec2{50, 0}, place + Vec2{50, 0});
    m_mode = VqTouchMode::ZoomingByItself;  // no finger is to end it
    // The first step is a nineteenth of the way, and each later one is 0.95 of the one before.
    // From 1.5 to 1 the first is 0.5 / 19, about 0.026, and the next about 0.025.
    m_zoomStep = std::abs(m_zoomAtStart - getResolutionRate()) / zoomSteps;
    // The map also drifts towards position zero, at first by a thirtieth of the distance a frame:
    // from x = -300 that is 10 units. Where it can't scroll, the drift is zero and only the zoom
    // runs.
    m_autoZoomMove = canScroll() ? -m_target->getPosition() / 30 : Vec2{};
    schedule(&VqViewport::autoZoom);
}

void VqViewport::autoZoom(float) {
    if (!m_target) return unschedule(&VqViewport::autoZoom);
    float scale = m_target->getScale(), goal = getResolutionRate();
    if (scale != goal) {
        // Clamping to the goal keeps the last step from passing it, and makes the exact comparison
        // with `goal` below hold.
        scale = scale < goal ? std::min(scale + m_zoomStep, goal) : std::max(scale - m_zoomStep, goal);
        applyZoom(scale);
        m_zoomStep *= zoomSlowing;
    }
    if (!isSlow(m_autoZoomMove)) {
        moveBounded(m_target->getPosition() + m_autoZoomMove);
        m_autoZoomMove = m_autoZoomMove * friction;
    } else if (scale == goal || !m_zoomable) {
        // Zoom and drift end separately, and the schedule stops only when both are done. A
        // viewport that isn't zoomable ends with the drift, whatever its scale.
        unschedule(&VqViewport::autoZoom);
        m_mode = VqTouchMode::Idle;
    }
}

void VqViewport::changeSceneZoom() {
    if (!expect(m_target, "changeSceneZoom: a target")) return;
    Vec2 position = m_target->getPosition();
    float scale = m_target->getScale(), goal = scale - 0.2f;
    // A target at scale 0.2 or less stays as it is, since the goal would be zero or negative.
    if (goal <= 0) return;
    m_target->setPosition(position * (goal / scale));
    applyZoom(goal);
    Vec2 goalPosition = m_target->getPosition();
    // The end state was reached by really applying it, to learn the position that `applyZoom`
    // gives. Scale and position go back to the start here, so that the actions can move between
    // the two.
    m_target->setScale(scale);
    m_target->setPosition(position);
    m_target->runAction(actions::parallel({actions::moveTo(0.2f, goalPosition), actions::scaleTo(0.2f, goal)}));
}

void VqViewport::alignWithTargetCenter() {
    if (!expect(m_target, "alignWithTargetCenter: a target")) return;
    m_target->setScale(m_zoom);
    m_target->setPosition(windowMiddle() - Vec2{m_sceneSize.width, m_sceneSize.height} / 2);
}

void VqViewport::scrollTo(Vec2 position, Callback* callback, bool animate) {
    if (!expect(m_target, "scrollTo: a target")) return;
    unscheduleAll();
    position = withinScene(position);
    if (animate) runScroll(actions::easeOut(actions::moveTo(0.4f, position), 3), callback);
    else m_target->setPosition(position);
}

void VqViewport::scrollToSmooth(Vec2 position, Callback* callback, float duration) {
    if (!expect(m_target, "scrollToSmooth: a target")) return;
    unscheduleAll();
    runScroll(actions::moveTo(duration, withinScene(position)), callback);
}

void VqViewport::scrollBy(Vec2 offset, Callback* callback, float duration) {
    if (!expect(m_target, "scrollBy: a target")) return;
    unscheduleAll();
    // The target moves against the scroll: from x = -200, scrolling by 100 takes it to -300. A
    // duration of 0 still runs an action, and so the callback.
    Vec2 position = withinScene(m_target->getPosition() - offset);
    if (duration >= 0) runScroll(actions::easeOut(actions::moveTo(duration, position), 3), callback);
    else m_target->setPosition(position);
}

void VqViewport::runScroll(TimedAction* move, Callback* callback) {
    m_mode = VqTouchMode::Rolling;
    auto* scroll = callback ? actions::sequence({move, actions::call(callback)}) : move;
    scroll->setTag(scrollTag);
    m_target->runAction(scroll);
}

Vec2 VqViewport::withinScene(Vec2 position) const {
    Size window = windowSize();
    Vec2 now = m_target->getPosition();
    if (position.x > 0) position.x = now.x;
    if (position.y > 0) position.y = now.y;
    return {std::max(position.x, window.width - m_sceneSize.width * m_target->getScaleX()),
            std::max(position.y, window.height - m_sceneSize.height * m_target->getScaleY())};
}
