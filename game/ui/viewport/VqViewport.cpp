#include "game/ui/viewport/VqViewport.h"

#include "engine/base/Log.h"
#include "engine/input/EventDispatcher.h"
#include "engine/system/Clock.h"
#include "game/base/WindowSize.h"

using namespace engine;

namespace {

constexpr float tapReach = 15;          // a finger that stays this close to where it landed, taps
constexpr float dragReach = 20;         // one that goes further has moved the map on purpose
constexpr float tremble = 1;            // shorter moves tell nothing about a finger's speed
constexpr float closestFingers = 10;    // fingers closer than this tell no scale
constexpr double longestPause = 0.079;  // a finger that rests longer before it lifts does not throw the map
constexpr float friction = 0.97f;
constexpr float slowest = 0.5f;  // units a frame
constexpr int scrollTag = 10000;

// Shares of the largest and the smallest zoom: beyond these, the map springs back.
constexpr float softLargest = 0.8f, softSmallest = 1.2f;

// Steps that shrink by this factor add up to the whole way in 59 frames.
constexpr float zoomSlowing = 0.95f;
constexpr float zoomSteps = 19;

bool isNear(Vec2 a, Vec2 b) { return std::abs(a.x - b.x) < tapReach && std::abs(a.y - b.y) < tapReach; }

bool isSlow(Vec2 velocity) { return std::abs(velocity.x) <= slowest && std::abs(velocity.y) <= slowest; }

float clampedSpeed(float speed, float limit) { return limit > 0 ? std::clamp(speed, -limit, limit) : speed; }

/// As `std::clamp`, but the upper limit wins where the map is smaller than the window.
float between(float lowest, float value, float highest) { return std::min(std::max(value, lowest), highest); }

}  // namespace

VqViewport::VqViewport() {
    auto* listener = MultiTouchListener::create();
    listener->onBegan = [this](auto& touches) { onTouchesBegan(touches); };
    listener->onMoved = [this](auto& touches) { onTouchesMoved(touches); };
    listener->onEnded = [this](auto& touches) { onTouchesEnded(touches); };
    listener->onCancelled = [this](auto& touches) { onTouchesCancelled(touches); };
    EventDispatcher::shared().addListener(listener, this);
}

void VqViewport::setMovable(bool movable) {
    m_movable = movable;
    if (!movable) m_scrollBegan = false;
}

// Fingers

void VqViewport::onTouchesBegan(const Touches& touches) {
    if (!m_target) return;
    unscheduleAll();
    if (m_fingers.size() >= 2) {
        m_moved = true;
        return;
    }
    for (auto& touch : touches) {
        if (m_fingers.size() < 3) m_fingers[touch->getId()] = touch->getLocation();
    }
    if (m_fingers.size() == 1) {
        m_mode = VqTouchMode::Drag;
        m_leftPlace = m_scrollBegan = false;
        m_touchBegan = touches.front()->getLocation();
        if (!canScroll()) return;
        Vec2 place = m_target->toNode(m_touchBegan);
        return tell([&](ITouchDelegate& delegate) {
            delegate.onSingleTouchBegin(place);
            delegate.onSingleTouchBegin(touches.front());
        });
    }
    m_moved = true;
    if (m_fingers.size() == 2) {
        m_mode = VqTouchMode::Zoom;
        if (m_zoomable) beginZoom(m_fingers.begin()->second, m_fingers.rbegin()->second);
    } else {
        logDebug("begin:Touch not support with {} fingers", touches.size());
    }
}

void VqViewport::onTouchesMoved(const Touches& touches) {
    if (m_touchesOff || !m_target) return;
    bool ours = false;
    for (auto& touch : touches) {
        auto finger = m_fingers.find(touch->getId());
        if (finger == m_fingers.end()) continue;
        finger->second = touch->getLocation();
        ours = true;
    }
    if (!ours) return;
    if (m_fingers.size() == 1) {
        drag(m_fingers.begin()->second);
    } else if (m_fingers.size() == 2) {
        if (m_zoomBegan) zoom(m_fingers.begin()->second, m_fingers.rbegin()->second);
    } else {
        logDebug("move:Touch not support with {} fingers", touches.size());
        m_fingers.clear();
    }
}

void VqViewport::onTouchesEnded(const Touches& touches) {
    size_t fingers = m_fingers.size();
    if (!lift(touches) || !m_target) return;
    if (fingers > 1) {
        logDebug("end zoom------- end {}, finger(s)", touches.size());
        m_scrollBegan = false;
    }
    if (!m_fingers.empty()) return;  // the zoom ends with the last finger
    if (m_zoomBegan) endZoom();
    else if (fingers > 1) m_mode = VqTouchMode::Idle;
    else if (!m_leftPlace) tap(touches.front());
    else if (m_scrollBegan) endDrag(touches.front()->getLocation());
}

/// The player has not let go by himself: the map neither rolls on nor takes it for a tap.
void VqViewport::onTouchesCancelled(const Touches& touches) {
    if (!lift(touches) || !m_target || !m_fingers.empty()) return;
    m_velocity = {};
    Vec2 place = touches.front()->getLocation();
    if (m_zoomBegan) endZoom();
    else if (m_scrollBegan) endDrag(place);
    else tell([&](ITouchDelegate& delegate) { delegate.onEndScroll(m_target->toNode(place)); });  // it knows of the landing
}

bool VqViewport::lift(const Touches& touches) {
    size_t known = 0;
    for (auto& touch : touches) known += m_fingers.erase(touch->getId());
    return known > 0;
}

// One finger

void VqViewport::drag(Vec2 place) {
    if (!m_leftPlace && isNear(place, m_touchBegan)) return;
    m_leftPlace = true;
    if (m_mode != VqTouchMode::Drag || !canScroll()) return;

    if (!m_scrollBegan) beginDrag(place);
    m_scrolling = true;
    if (place.distance(m_scrollStart) > dragReach) m_moved = true;
    Vec2 way = place - m_scrollStart;
    tell([&](ITouchDelegate& delegate) { delegate.onStepScroll(m_target->toNode(place), way / m_target->getScale()); });
    if (!m_target) return;
    moveBounded(m_targetStart + way);

    m_lastMoveTime = Clock::shared().frameTime();
    Vec2 step = place - m_lastMove;
    if (step.length() < tremble) return;
    m_velocity = step;
    m_lastMove = place;
}

void VqViewport::beginDrag(Vec2 place) {
    m_scrollBegan = true;
    m_scrollStart = m_lastMove = place;
    m_velocity = {};
    m_targetStart = m_target->getPosition();
    logDebug("beginScroll mScrollStartPoint=({:f},{:f}), mOperationStartPostition=({:f},{:f})", place.x, place.y, m_targetStart.x,
             m_targetStart.y);
    tell([&](ITouchDelegate& delegate) { delegate.onBeginScroll(m_target->toNode(place)); });
}

void VqViewport::endDrag(Vec2 place) {
    logDebug("ccTouchesEnded x:{:f},  y:{:f}", place.x, place.y);
    m_scrollBegan = m_scrolling = false;
    if (Clock::shared().frameTime() - m_lastMoveTime > longestPause) m_velocity = {};
    if (m_forceStopScroll) return;
    if (m_inertia) {
        schedule(&VqViewport::roll);
        m_mode = VqTouchMode::Rolling;
    }
    tell([&](ITouchDelegate& delegate) { delegate.onEndScroll(m_target->toNode(place)); });
}

void VqViewport::tap(Touch* touch) {
    Vec2 place = m_target->toNode(touch->getLocation());
    logDebug("fire single touch! x:{:f},y:{:f}", place.x, place.y);
    tell([&](ITouchDelegate& delegate) {
        delegate.onSingleTouchEnd(place);
        delegate.onSingleTouchEnd(touch);
    });
}

void VqViewport::roll(float) {
    if (!m_target) return unschedule(&VqViewport::roll);
    m_velocity = {clampedSpeed(m_velocity.x, m_maxFling.x), clampedSpeed(m_velocity.y, m_maxFling.y)};
    moveBounded(m_target->getPosition() + m_velocity);
    m_velocity = m_velocity * friction;
    if (!isSlow(m_velocity)) return;
    unschedule(&VqViewport::roll);
    m_mode = VqTouchMode::Idle;
    tell([&](ITouchDelegate& delegate) { delegate.autoMoveEnd(); });
}

// Two fingers

void VqViewport::beginZoom(Vec2 finger1, Vec2 finger2) {
    m_zoomBegan = true;
    m_scrollBegan = m_scrolling = false;
    m_fingersDistance = finger1.distance(finger2);
    m_zoomCentre = canScroll() ? (finger1 + finger2) / 2 : windowMiddle();
    m_zoomPlace = m_target->toNode(m_zoomCentre);
    m_zoomAtStart = m_zoom = m_target->getScale();
    tell([&](ITouchDelegate& delegate) { delegate.onBeginZoom(finger1, finger2); });
}

void VqViewport::zoom(Vec2 finger1, Vec2 finger2) {
    m_zooming = true;
    float distance = finger1.distance(finger2);
    if (m_fingersDistance < closestFingers) m_fingersDistance = distance;
    else applyZoom(std::clamp(distance / m_fingersDistance * m_zoomAtStart, m_zoomMin, m_zoomMax));
    tell([&](ITouchDelegate& delegate) { delegate.onStepZoom(finger1, finger2); });
}

void VqViewport::applyZoom(float scale) {
    if (!m_zoomable || !expect(m_target, "applyZoom: a target")) return;
    if (scale == m_target->getScale()) return;
    m_target->setScale(scale);
    m_target->setPosition(boundPos(m_target->getPosition() + m_zoomCentre - m_target->toWorld(m_zoomPlace)));
}

void VqViewport::endZoom() {
    m_zoomBegan = m_zooming = false;
    m_mode = VqTouchMode::Idle;
    float scale = m_target->getScale(), goal = scale;
    logDebug("endZoom with scale: {:f}", scale);
    if (m_bounce) {
        if (scale >= m_zoomMax * softLargest) goal = m_zoomMax * softLargest;
        else if (scale < m_zoomMin * softSmallest) goal = m_zoomMin * softSmallest;
    }
    if (goal != scale) {
        m_zoomStep = std::abs(scale - goal) / zoomSteps;
        m_mode = VqTouchMode::ZoomingByItself;
        schedule(&VqViewport::springBack);
    }
    tell([&](ITouchDelegate& delegate) { delegate.onEndZoom(goal); });
}

void VqViewport::springBack(float) {
    if (!m_target || !m_zoomable) return unschedule(&VqViewport::springBack);
    if (m_mode == VqTouchMode::FixedZoom) return;
    float largest = m_zoomMax * softLargest, smallest = m_zoomMin * softSmallest;
    float scale = m_target->getScale();
    if (scale > largest) scale = std::max(scale - m_zoomStep, largest);
    else if (scale < smallest) scale = std::min(scale + m_zoomStep, smallest);
    applyZoom(scale);
    m_zoomStep *= zoomSlowing;
    if (scale > largest || scale < smallest) return;
    unschedule(&VqViewport::springBack);
    m_mode = VqTouchMode::Idle;
}

// By itself

void VqViewport::doAutoZoom(Vec2 place) {
    if (!expect(m_target, "doAutoZoom: a target")) return;
    unscheduleAll();
    beginZoom(place - Vec2{50, 0}, place + Vec2{50, 0});
    m_zoomBegan = false;  // no finger is to end it
    m_mode = VqTouchMode::ZoomingByItself;
    m_zoomStep = std::abs(m_zoomAtStart - getResolutionRate()) / zoomSteps;
    m_autoZoomMove = canScroll() ? -m_target->getPosition() / 30 : Vec2{};
    schedule(&VqViewport::autoZoom);
}

void VqViewport::autoZoom(float) {
    if (!m_target) return unschedule(&VqViewport::autoZoom);
    float scale = m_target->getScale(), goal = getResolutionRate();
    if (scale != goal) {
        scale = scale < goal ? std::min(scale + m_zoomStep, goal) : std::max(scale - m_zoomStep, goal);
        applyZoom(scale);
        m_zoomStep *= zoomSlowing;
    }
    if (!isSlow(m_autoZoomMove)) {
        moveBounded(m_target->getPosition() + m_autoZoomMove);
        m_autoZoomMove = m_autoZoomMove * friction;
    } else if (scale == goal || !m_zoomable) {
        unschedule(&VqViewport::autoZoom);
        m_mode = VqTouchMode::Idle;
    }
}

void VqViewport::changeSceneZoom() {
    if (!expect(m_target, "changeSceneZoom: a target")) return;
    Vec2 position = m_target->getPosition();
    float scale = m_target->getScale(), goal = scale - 0.2f;
    if (goal <= 0) return;
    m_target->setPosition(position * (goal / scale));
    applyZoom(goal);
    Vec2 goalPosition = m_target->getPosition();
    m_target->setScale(scale);
    m_target->setPosition(position);
    m_target->runAction(actions::parallel({actions::moveTo(0.2f, goalPosition), actions::scaleTo(0.2f, goal)}));
}

void VqViewport::unscheduleAll() {
    if (m_target) m_target->stopActionByTag(scrollTag);
    unschedule(&VqViewport::roll);
    unschedule(&VqViewport::springBack);
    unschedule(&VqViewport::autoZoom);
    m_mode = VqTouchMode::Idle;
}

// From code

void VqViewport::updatePosition(Vec2 position, bool animate, float duration, bool bound) {
    if (!expect(m_target, "updatePosition: a target")) return;
    m_target->stopAllActions();
    if (bound) position = boundPos(position);
    if (animate) m_target->runAction(actions::moveTo(duration, position));
    else m_target->setPosition(position);
}

void VqViewport::centOnPoint(Vec2 place, bool animate) {
    if (!expect(m_target, "centOnPoint: a target")) return;
    updatePosition(windowMiddle() - place * m_target->getScale(), animate, 0.3f, true);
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

// Bounds

Vec2 VqViewport::withinScene(Vec2 position) const {
    Size window = windowSize();
    Vec2 now = m_target->getPosition();
    if (position.x > 0) position.x = now.x;
    if (position.y > 0) position.y = now.y;
    return {std::max(position.x, window.width - m_sceneSize.width * m_target->getScaleX()),
            std::max(position.y, window.height - m_sceneSize.height * m_target->getScaleY())};
}

Vec2 VqViewport::boundPos(Vec2 position) {
    float scale = m_zoom = m_target->getScale();
    Vec2 corner = m_target->localTransform().apply(Vec2{}) - m_target->getPosition();  // of the map, from its position
    Vec2 world{m_worldBound.size.width * scale, m_worldBound.size.height * scale};
    Vec2 middle = windowMiddle(), margin = m_diamondBounds ? middle * scale : Vec2{};
    Vec2 highest = m_worldBound.origin * scale + margin - corner;
    Vec2 lowest = middle * 2 - world - margin - corner;
    position = {between(lowest.x, position.x, highest.x), between(lowest.y, position.y, highest.y)};
    if (!m_diamondBounds) return position;

    // The map's edges rise one unit for every two across, from its left and right corners to the upper and lower ones.
    float fromMiddle = std::abs(position.x - (highest.x - world.x / 2));
    return {position.x, between(highest.y - world.y + fromMiddle / 2, position.y, highest.y - fromMiddle / 2)};
}

void VqViewport::moveBounded(Vec2 position) {
    m_target->setPosition(boundPos(position));
    if (m_target) m_zoomPlace = m_target->toNode(m_zoomCentre);
}

Vec2 VqViewport::getCurrentCenterGridPoint() const {
    return expect(m_target, "getCurrentCenterGridPoint: a target") ? m_target->toNode(windowMiddle()) : Vec2{};
}

float VqViewport::getMinZoom() const {
    if (!expect(m_target, "getMinZoom: a target")) return 1;
    Size window = windowSize(), content = m_target->getContentSize();
    float width = content.width > 0 ? window.width / m_worldBound.size.width : 1;
    float height = content.height > 0 ? window.height / m_worldBound.size.height : 1;
    return std::max(width, height);
}
