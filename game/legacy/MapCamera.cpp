/*
 * Works out where the map node must stand so that a point of the map appears at a chosen spot in
 * the window, and glides it there through the viewport. `glideLocked` lets one timed move run at a
 * time; `centre` and the creeping zoom go round that lock. `cameraLeavesPlace` saves position and
 * scale, and `cameraMayReturn` uses that save up.
 */
#include "game/legacy/MapCamera.h"

#include "game/base/Observing.h"
#include "game/base/WindowSize.h"
#include "game/legacy/News.h"
#include "game/ui/News.h"

using namespace engine;

namespace {

Vec2 truncated(Vec2 point) { return {std::trunc(point.x), std::trunc(point.y)}; }

Vec2 pointOfAnchor(MapCamera::Anchor anchor) {
    Size window = windowSize();
    if (anchor == MapCamera::Centre || anchor == MapCamera::CentreAtSameZoom) return {window.width / 2, window.height / 2};
    return {window.width * 0.31f, window.height * (anchor == MapCamera::BesideList ? 0.63f : 0.55f)};
}

}  // namespace

MapCamera::MapCamera(Node& map) : m_target(map) {
    m_viewport->setViewPortTarget(&map);
    m_viewport->setSceneSize(int(map.getContentSize().width), int(map.getContentSize().height));
    addChild(m_viewport);
    observe(this, News::cameraLeavesPlace, &MapCamera::onSaveCurPos);
    observe(this, News::cameraMayReturn, &MapCamera::onGoBackOldPos);
    observe(this, News::cameraSent, [this](Dictionary& move) {
        onMoveToPos({float(move.number("x")), float(move.number("y"))}, Centre, float(move.number("time")),
                    float(move.number("scale")), true);
    });
}

void MapCamera::onMoveToPos(Vec2 point, Anchor anchor, float duration, float zoom, bool bounded) {
    // Keeps the present scale, and is bounded from y = 1000 upwards even if the caller asked for
    // no bounds. A forced zoom still wins, as it is applied afterwards.
    if (anchor == CentreAtSameZoom) {
        zoom = m_target.getScale();
        bounded |= point.y >= 1000;
    }
    if (m_forcedZoom > 0) zoom = m_forcedZoom;
    glideLocked(positionFor(point, pointOfAnchor(anchor), zoom), zoom, duration, bounded);
}

void MapCamera::onMoveToPosDir(Vec2 point, Vec2 inWindow, float duration, bool bounded) {
    // Unlike in `onMoveToPos`, a locked camera drops even a move without duration, and a forced
    // zoom is not used.
    if (!m_locked) glideLocked(positionFor(point, inWindow, m_target.getScale()), m_target.getScale(), duration, bounded);
}

void MapCamera::centre(Vec2 point, float zoom) {
    m_posSaved = false;
    glide(positionFor(point, pointOfAnchor(Centre), zoom), zoom, 1, true);
}

// The delay of 1.05 seconds outlasts the one-second glide of `centre`, so the two do not change
// the scale together.
void MapCamera::zoomInLater() { schedule(&MapCamera::showAttention1, 0.01f, Scheduler::forever, 1.05f); }

void MapCamera::showAttention1(float) {
    if (m_target.getScale() > 1.35f) return unschedule(&MapCamera::showAttention1);
    m_viewport->setWSZoomCenter(pointOfAnchor(Centre));
    m_viewport->setNSZoomCenter(m_viewport->getCurrentCenterGridPoint());
    m_viewport->applyZoom(m_target.getScale() + 0.04f);
}

Vec2 MapCamera::positionFor(Vec2 point, Vec2 inWindow, float zoom) const {
    Size size = m_target.getContentSize();
    Vec2 pivot{size.width * m_target.getAnchorPoint().x, size.height * m_target.getAnchorPoint().y};
    // Scaling happens about the pivot, which shifts the map by pivot * (1 - zoom). Along one axis,
    // with pivot 500, zoom 2, point 600 and window spot 300: 300 - 1200 + 500 = -400.
    return truncated(inWindow - truncated(point) * zoom - pivot * (1 - zoom));
}

void MapCamera::glide(Vec2 position, float zoom, float duration, bool bounded) {
    float before = m_target.getScale();
    // The final scale is set first because the viewport must bound the position for that zoom. A
    // timed move then puts the old scale back and animates it over the same duration.
    m_target.setScale(zoom);
    m_viewport->updatePosition(position, duration > 0, duration, bounded);
    if (duration <= 0 || zoom == before) return;
    m_target.setScale(before);
    m_target.runAction(actions::scaleTo(duration, zoom));
}

void MapCamera::glideLocked(Vec2 position, float zoom, float duration, bool bounded) {
    if (duration > 0) {
        if (m_locked) return;
        setLocked(true);
        // Drops the timer of an earlier move, which could otherwise unlock the camera in the
        // middle of this one.
        unschedule(&MapCamera::onEnableMoveScence);
        scheduleOnce(&MapCamera::onEnableMoveScence, duration + 0.1f);
    }
    glide(position, zoom, duration, bounded);
}

void MapCamera::setLocked(bool locked) {
    m_locked = locked;
    m_viewport->setTouchesOff(locked);
}

void MapCamera::onSaveCurPos() {
    m_posSaved = true;
    m_savedScale = m_target.getScale();
    m_savedPosition = m_target.getPosition();
}

void MapCamera::onGoBackOldPos() {
    // The save is spent even when the view is kept, so a later `cameraMayReturn` does nothing
    // until a new save.
    if (!std::exchange(m_posSaved, false) || keepsView()) return;
    // Without this, a move still under way would hold the lock and `glideLocked` would drop the
    // return.
    setLocked(false);
    glideLocked(m_savedPosition, m_savedScale, 0.15f, true);
}
