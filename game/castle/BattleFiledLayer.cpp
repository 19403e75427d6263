/*
 * Turns touches into moves of the field. The touch handlers keep the list of fingers that are down
 * and decide between drag, pinch and tap; update then runs once a frame to measure the drag, let
 * the field glide and spring the scale back. Moves made by hand, glide or zoom end in
 * checkBattleLayerStatus, which holds scale and position within bounds and tells the listener. The
 * field needs a parent before it is zoomed, since zoomTo converts points through it.
 */
#include "game/castle/BattleFiledLayer.h"

#include "engine/base/Events.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Actions.h"
#include "engine/widgets/ScrollEvents.h"
#include "game/base/WindowSize.h"
#include "game/ui/popups/ViewOpening.h"

#include <algorithm>

using namespace engine;

namespace {

constexpr float standardSize = 4096;
constexpr float overshoot = 0.2f;    // of the scale beyond its limits, while fingers pinch
constexpr float springBack = 0.01f;  // a frame
constexpr float tapTolerance = 10;
constexpr float friction = 1;          // what a gliding field loses of its speed in each frame
constexpr float centringSpeed = 1000;  // units a second
constexpr float longestCentring = 0.3f;

/// Whether the player has tapped the field. Who has dragged it, and jumps back to where he began, has not.
bool isTap(const Touch& finger) {
    Vec2 jump = finger.getDelta();
    return finger.isTap(tapTolerance) && std::max(std::abs(jump.x), std::abs(jump.y)) <= tapTolerance;
}

}  // namespace

BattleFiledLayer::BattleFiledLayer() {
    setRect(standardSize, standardSize);
    setScale(m_minScale);
}

void BattleFiledLayer::setRect(float width, float height) {
    setContentSize({width > 0 ? width : standardSize, height > 0 ? height : standardSize});
}

void BattleFiledLayer::setMinMaxStartScale(float minScale, float maxScale, float startScale) {
    m_minScale = minScale;
    m_maxScale = maxScale;
    setScale(std::max(startScale, minScale));
}

void BattleFiledLayer::startUpdate() {
    initTouchLister();
    scheduleUpdate();
    // A field that starts above its largest scale springs back before any pinch has set a centre,
    // so the middle of the screen serves until then.
    m_zoomCentre = Vec2{windowSize().width, windowSize().height} / 2;
    checkBattleLayerStatus();
}

void BattleFiledLayer::endUpdate() {
    EventDispatcher::shared().removeListenersOf(this);
    unscheduleUpdate();
}

void BattleFiledLayer::initTouchLister() {
    auto* fingers = MultiTouchListener::create();
    fingers->onBegan = [this](const Touches& touches) { onTouchesBegan(touches); };
    fingers->onMoved = [this](const Touches&) { onTouchesMoved(); };
    fingers->onEnded = [this](const Touches& touches) { onTouchesEnded(touches); };
    fingers->onCancelled = [this](const Touches& touches) { forget(touches); };
    EventDispatcher::shared().addListener(fingers, this);
}

void BattleFiledLayer::onTouchesBegan(const Touches& touches) {
    if (isAnyViewOpen()) return;
    stopAllActions();
    m_isCentring = false;
    // Has to be read before the next line clears the speed.
    m_hasStopped = isSeenToGlide(m_speed);
    m_speed = {};
    m_pinchDistance = 0;
    m_fingers.insert(m_fingers.end(), touches.begin(), touches.end());
    // A drag begins with a finger that comes down alone. A second finger ends it, and the one left
    // after a pinch does not take it up again.
    m_isDragging = m_fingers.size() == 1;
    if (!m_isDragging) return;
    m_dragFrom = m_dragTo = touches.front()->getLocation();
    m_dragFrames = 0;
    if (m_onTouch) m_onTouch(m_dragTo);
}

void BattleFiledLayer::onTouchesMoved() {
    if (isAnyViewOpen() || m_isLocked) return;
    if (m_fingers.size() > 1) return pinch();
    if (!m_isDragging) return;
    setPosition(getPosition() + m_fingers.front()->getDelta());
    checkBattleLayerStatus();
}

void BattleFiledLayer::pinch() {
    Vec2 first = m_fingers[0]->getLocation(), second = m_fingers[1]->getLocation();
    float distance = first.distance(second), before = std::exchange(m_pinchDistance, distance);
    // The first move of a pinch just notes the distance, as there is nothing yet to divide by.
    // Later ones scale by the ratio: from 200 to 250 apart, a scale of 0.8 becomes 1.
    if (before == 0) return;
    m_zoomCentre = (first + second) / 2;
    zoomTo(getScale() * distance / before);
}

/// Zooms about the zoom's centre: what shows there stays there, as far as the field's edges allow.
void BattleFiledLayer::zoomTo(float scale) {
    // Taken before the scale changes, because the conversion goes by the present one. positionFor
    // needs the new scale and so comes after setScale.
    Vec2 point = toNode(getParent()->toWorld(m_zoomCentre));
    setScale(heldWithinLimits(scale));
    setPosition(positionFor(point, m_zoomCentre));
    checkBattleLayerStatus();
}

void BattleFiledLayer::onTouchesEnded(const Touches& touches) {
    // Read first, because forget clears it. forget runs even under a popup, or the lifted finger
    // would stay in m_fingers.
    bool wasDragging = m_isDragging;
    forget(touches);
    if (isAnyViewOpen() || !wasDragging) return;
    const Touch& finger = *touches.front();
    bool hasDragged = !isTap(finger);
    if (hasDragged) startInertia(finger.getLocation());
    if (hasDragged || m_hasStopped) Events::shared().dispatch(fingerHasOnlyScrolled, touches.front());
    else if (m_onTap) m_onTap(finger.getLocation());
}

void BattleFiledLayer::forget(const Touches& touches) {
    std::erase_if(m_fingers, [&](auto& finger) { return std::ranges::find(touches, finger) != touches.end(); });
    m_isDragging = false;
    // Another pair of fingers must not be measured against the distance of the former pair.
    m_pinchDistance = 0;
}

void BattleFiledLayer::startInertia(Vec2 end) {
    // The mean speed since the finger last rested: 60 units in 4 frames give 15 a frame. With 0
    // frames the finger was at rest, so the field stays put and nothing is divided by zero.
    if (!m_isLocked && m_dragFrames > 0) m_speed = (end - m_dragFrom) / float(m_dragFrames);
}

void BattleFiledLayer::update(float) {
    if (m_isDragging) updateTouchPoint();
    if (m_speed != Vec2{}) updateSpeed();
    if (m_isCentring) {
        // The running action moves the field by itself, so its moves are held and told of from
        // here. Springing back waits meanwhile, as it would set a position of its own.
        m_isCentring = hasRunningActions();
        checkBattleLayerStatus();
    } else if (m_fingers.size() < 2) {
        updateFieldScale();
    }
}

void BattleFiledLayer::updateTouchPoint() {
    Vec2 now = m_fingers.front()->getLocation();
    if (now == m_dragTo) {
        m_dragFrom = now;
        m_dragFrames = 0;
    } else {
        m_dragTo = now;
        ++m_dragFrames;
    }
}

void BattleFiledLayer::updateSpeed() {
    if (m_isLocked) {
        m_speed = {};
        return;
    }
    Vec2 before = getPosition();
    setPosition(before + m_speed);
    checkBattleLayerStatus();
    Vec2 moved = getPosition() - before;  // less where an edge holds it
    float speed = moved.length();
    // The direction is kept and the length shrinks by the friction: (6, 8), of length 10, becomes
    // (5.4, 7.2), of length 9.
    m_speed = speed > friction ? moved * ((speed - friction) / speed) : Vec2{};
}

void BattleFiledLayer::updateFieldScale() {
    float scale = getScale();
    // Either way stops at the limit: with a maximum of 2, 2.195 becomes 2.185 and 2.005 becomes 2.
    // A scale within the range comes out unchanged.
    float sprung = scale > m_maxScale ? std::max(scale - springBack, m_maxScale)
                                      : std::min(std::max(scale, m_minScale), scale + springBack);
    if (sprung != scale) zoomTo(sprung);
}

float BattleFiledLayer::movePosToMid(Vec2 point, bool animated) {
    stopAllActions();
    m_speed = {};
    // Held within the field beforehand, so that the time fits the way really taken: 200 units take
    // 0.2 seconds, 300 or more take 0.3.
    Vec2 target = heldWithinField(positionFor(point, {windowSize().width / 2, windowSize().height / 2}));
    float seconds = std::min(getPosition().distance(target) / centringSpeed, longestCentring);
    if (animated) {
        m_isCentring = true;
        runAction(actions::easeIn(actions::moveTo(seconds, target), seconds / 3));
    } else {
        setPosition(target);
    }
    return seconds;
}

void BattleFiledLayer::checkBattleLayerStatus() {
    // The scale goes first, as the bounds of the position depend on it.
    setScale(heldWithinLimits(getScale()));
    setPosition(heldWithinField(getPosition()));

    if (getPosition() == m_lastPosition && getScale() == m_lastScale) return;
    // Noted before the callback runs, so that a callback which calls this method again finds no
    // change and ends there.
    m_lastPosition = getPosition();
    m_lastScale = getScale();
    if (m_onMove) m_onMove(m_lastPosition);
}

float BattleFiledLayer::heldWithinLimits(float scale) const {
    auto [width, height] = getContentSize();
    // The smallest scale at which the field covers the window, and it outranks both limits: a
    // window of 1000 by 2000 on a field of 4096 square needs about 0.488, even if m_minScale is
    // 0.1.
    float filling = std::max(windowSize().width / width, windowSize().height / height);
    return std::max({std::min(scale, m_maxScale + overshoot), m_minScale - overshoot, filling});
}

/// Where the field has to lie for one of its points to be at a place on the screen.
Vec2 BattleFiledLayer::positionFor(Vec2 point, Vec2 onScreen) const {
    auto [width, height] = getContentSize();
    return onScreen + (Vec2{width / 2, height / 2} - point) * getScale();
}

Vec2 BattleFiledLayer::heldWithinField(Vec2 position) const {
    auto within = [&](float place, float field, float window) {
        float half = field * getScale() / 2;
        // The middle may lie no farther than half from the low edge, and no nearer than window -
        // half, or a gap would show. A field of 4096 at scale 0.5 in a window of 1000 may lie from
        // -24 to 1024.
        return std::max(std::min(place, half), window - half);
    };
    auto [width, height] = getContentSize();
    return {within(position.x, width, windowSize().width), within(position.y, height, windowSize().height)};
}
