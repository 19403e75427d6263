/*
 * Moves and scales a target node under the player's fingers and tells delegates about it. Touches
 * are kept by id in m_fingers, and their number decides between tap or drag and zoom, while m_mode
 * holds what is going on. A lifted drag can glide on in roll, and a finished zoom can ease back in
 * springBack, both as scheduled steps. Drags, glides and zooms pass through boundPos, which needs
 * the target's current scale, so a new scale must be set before the position.
 */
#include "game/ui/viewport/VqViewport.h"

#include "engine/base/Events.h"
#include "engine/base/Log.h"
#include "engine/input/EventDispatcher.h"
#include "engine/system/Clock.h"
#include "engine/widgets/ScrollEvents.h"
#include "game/base/WindowSize.h"

using namespace engine;

namespace {

constexpr float tapReach = 15;          // a finger that stays this close to where it landed, taps
constexpr float tremble = 1;            // shorter moves tell nothing about a finger's speed
constexpr float closestFingers = 10;    // fingers closer than this tell no scale
constexpr double longestPause = 0.079;  // a finger that rests longer before it lifts does not throw the map

// Shares of the largest and the smallest zoom: beyond these, the map springs back.
constexpr float softLargest = 0.8f, softSmallest = 1.2f;

// Each axis is checked by itself: a finger 14 off on both is still near, one 15 off on a single
// axis is not.
bool isNear(Vec2 a, Vec2 b) { return std::abs(a.x - b.x) < tapReach && std::abs(a.y - b.y) < tapReach; }

// A limit of zero or less means no limit.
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

// Fingers

void VqViewport::onTouchesBegan(const Touches& touches) {
    if (!m_target) return;
    // A finger that stops a visible glide must not count as a tap when it lifts. This has to be
    // asked before unscheduleAll, which turns Rolling into Idle.
    m_hasStopped = m_mode == VqTouchMode::Rolling && isSeenToGlide(std::exchange(m_velocity, {}));
    unscheduleAll();
    // Further fingers are not recorded, so their moves and lifting are ignored. unscheduleAll has
    // set m_fingersDistance to 0, so the next move measures the zoom afresh from the present
    // scale.
    if (m_fingers.size() >= 2) return;  // the zoom goes on
    for (auto& touch : touches) {
        // A third finger is recorded only to tell this case from a zoom; it leads to
        // ignoreFingers.
        if (m_fingers.size() < 3) m_fingers[touch->getId()] = touch->getLocation();
    }
    if (m_fingers.size() == 1) land(touches.front());
    else if (m_fingers.size() == 2) beginZoom(m_fingers.begin()->second, m_fingers.rbegin()->second);
    else ignoreFingers(touches);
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
        zoom(m_fingers.begin()->second, m_fingers.rbegin()->second);
    } else {
        logDebug("move:Touch not support with {} fingers", touches.size());
        m_fingers.clear();
    }
}

void VqViewport::onTouchesEnded(const Touches& touches) {
    if (!forgetLifted(touches)) return;
    // A touch that stopped a glide ends as a scroll, without a tap. In the other modes the lifting
    // needs no answer.
    if (m_mode == VqTouchMode::Zoom) endZoom();
    else if (m_mode == VqTouchMode::Touch && !m_hasStopped) tap(touches.front());
    else if (m_mode == VqTouchMode::Touch || m_mode == VqTouchMode::Drag) endScroll(touches.front());
}

void VqViewport::onTouchesCancelled(const Touches& touches) {
    if (forgetLifted(touches)) loseFingers(touches.front()->getLocation());
}

void VqViewport::loseFingers(Vec2 place) {
    // Without speed, a drag that was cancelled does not throw the map.
    m_velocity = {};
    if (m_mode == VqTouchMode::Zoom) return endZoom();
    // A hold exists only once a drag has moved the map; otherwise there is just the landing to
    // take back.
    if (m_hold) endDrag(place);
    else forgetLanding(place);
}

/// Ignores three fingers that land at once: they mean nothing.
void VqViewport::ignoreFingers(const Touches& touches) {
    logDebug("begin:Touch not support with {} fingers", touches.size());
    forgetLanding(touches.front()->getLocation());
}

bool VqViewport::forgetLifted(const Touches& touches) {
    // Fingers that were never recorded erase nothing. If only such fingers lift, the result is
    // false and no gesture ends.
    size_t known = 0;
    for (auto& touch : touches) known += m_fingers.erase(touch->getId());
    return known > 0 && m_target && m_fingers.empty();  // a zoom ends with its last finger
}

// One finger

void VqViewport::land(Touch* touch) {
    // The mode is set even where the map cannot scroll, so that a tap still works there; the
    // delegates just do not hear of the landing.
    m_mode = VqTouchMode::Touch;
    m_hold.reset();
    m_landing = touch->getLocation();
    if (!canScroll()) return;
    Vec2 place = m_target->toNode(m_landing);
    tell([&](ITouchDelegate& delegate) {
        delegate.onSingleTouchBegin(place);
        delegate.onSingleTouchBegin(touch);
    });
}

void VqViewport::forgetLanding(Vec2 place) {
    m_mode = VqTouchMode::Idle;
    // Delegates can hear onEndScroll from here without an onBeginScroll before it, as when a touch
    // is cancelled before it becomes a drag.
    tell([&](ITouchDelegate& delegate) { delegate.onEndScroll(m_target->toNode(place)); });
}

void VqViewport::endScroll(Touch* touch) {
    Events::shared().dispatch(fingerHasOnlyScrolled, touch);
    if (m_mode == VqTouchMode::Drag) endDrag(touch->getLocation());
    else forgetLanding(touch->getLocation());
}

void VqViewport::tap(Touch* touch) {
    m_mode = VqTouchMode::Idle;
    Vec2 place = m_target->toNode(touch->getLocation());
    logDebug("fire single touch! x:{:f},y:{:f}", place.x, place.y);
    tell([&](ITouchDelegate& delegate) {
        delegate.onSingleTouchEnd(place);
        delegate.onSingleTouchEnd(touch);
    });
}

void VqViewport::drag(Vec2 place) {
    // Once it is a drag it stays one, even if the finger returns to where it landed.
    if (m_mode == VqTouchMode::Touch && !isNear(place, m_landing)) m_mode = VqTouchMode::Drag;
    // A finger left over from a zoom ends here, as the mode is still Zoom, so it does not drag the
    // map.
    if (m_mode != VqTouchMode::Drag) return;
    // Without the hold, the drag starts anew from the finger's place once scrolling is allowed
    // again.
    if (!canScroll()) return m_hold.reset();

    // The hold is taken where the finger left the reach of a tap, not where it landed, so the
    // first step is zero and the map does not jump.
    if (!m_hold) takeHold(place);
    // Measured from the hold and not from the last step: a finger that went 50 beyond an edge must
    // come back 50 before the map follows. It is worked out before the delegates hear, as they may
    // change the hold.
    Vec2 way = place - m_hold->finger, goal = m_hold->target + way;
    // The way is told in the map's own units: 30 on the screen at a scale of 0.5 are 60 on the
    // map.
    tell([&](ITouchDelegate& delegate) { delegate.onStepScroll(m_target->toNode(place), way / m_target->getScale()); });
    if (!m_target) return;
    moveBounded(goal);
    noteSpeed(place);
}

void VqViewport::takeHold(Vec2 place) {
    Vec2 position = m_target->getPosition();
    logDebug("beginScroll mScrollStartPoint=({:f},{:f}), mOperationStartPostition=({:f},{:f})", place.x, place.y, position.x,
             position.y);
    tell([&](ITouchDelegate& delegate) { delegate.onBeginScroll(m_target->toNode(place)); });
    m_hold = {place, position};
    m_lastMove = place;
    m_velocity = {};
}

void VqViewport::noteSpeed(Vec2 place) {
    // Noted even for a tremble, so a finger that still moves a little does not count as resting.
    m_lastMoveTime = Clock::shared().frameTime();
    Vec2 step = place - m_lastMove;
    // m_lastMove stays as it is, so small moves add up: two of 0.6 in the same direction make 1.2
    // and count.
    if (step.length() < tremble) return;
    m_velocity = step;
    m_lastMove = place;
}

void VqViewport::endDrag(Vec2 place) {
    logDebug("ccTouchesEnded x:{:f},  y:{:f}", place.x, place.y);
    m_mode = VqTouchMode::Idle;
    bool wasHeld = std::exchange(m_hold, {}).has_value();
    // The speed is that of the last real step, which says nothing any more once the finger has
    // rested.
    if (Clock::shared().frameTime() - m_lastMoveTime > longestPause) m_velocity = {};
    // In this case the delegates do not hear onEndScroll.
    if (m_forceStopScroll) return;
    if (wasHeld && m_inertia) {
        schedule(&VqViewport::roll);
        // Tells onTouchesBegan that the next finger may be stopping a glide. The delegates hear
        // onEndScroll at once, and autoMoveEnd when the glide is over.
        m_mode = VqTouchMode::Rolling;
    }
    tell([&](ITouchDelegate& delegate) { delegate.onEndScroll(m_target->toNode(place)); });
}

void VqViewport::roll(float) {
    if (!m_target) return unschedule(&VqViewport::roll);
    m_velocity = {clampedSpeed(m_velocity.x, m_maxFling.x), clampedSpeed(m_velocity.y, m_maxFling.y)};
    // Each axis is bounded by itself. With an edge 10 away, a velocity of 40 moves the map by 10,
    // and friction then works on these 10, while the other axis glides on.
    Vec2 before = m_target->getPosition(), next = boundPos(before + m_velocity);
    m_velocity = (next - before) * friction;  // less where an edge holds it
    moveBounded(next);
    if (!isSlow(m_velocity)) return;
    unschedule(&VqViewport::roll);
    m_mode = VqTouchMode::Idle;
    tell([&](ITouchDelegate& delegate) { delegate.autoMoveEnd(); });
}

// Two fingers

void VqViewport::beginZoom(Vec2 finger1, Vec2 finger2) {
    // unscheduleAll leaves springBack running, so it is stopped here, or it would go on once the
    // fingers lift.
    unschedule(&VqViewport::springBack);
    m_hold.reset();
    m_mode = m_zoomable ? VqTouchMode::Zoom : VqTouchMode::Idle;
    if (!m_zoomable) return;
    measureZoom(finger1, finger2);
    tell([&](ITouchDelegate& delegate) { delegate.onBeginZoom(finger1, finger2); });
}

void VqViewport::measureZoom(Vec2 finger1, Vec2 finger2) {
    m_fingersDistance = finger1.distance(finger2);
    // The place between the fingers stays under them, or the window's middle where the map cannot
    // scroll.
    m_zoomCentre = canScroll() ? (finger1 + finger2) / 2 : windowMiddle();
    // The same point in the map's own coordinates; applyZoom brings the two together again after
    // each change of scale.
    m_zoomPlace = m_target->toNode(m_zoomCentre);
    m_zoomAtStart = m_zoom = m_target->getScale();
}

void VqViewport::zoom(Vec2 finger1, Vec2 finger2) {
    if (m_mode != VqTouchMode::Zoom) return;
    // Fingers 100 apart that spread to 150 turn a starting scale of 0.8 into 1.2. A distance near
    // zero would make this ratio useless, so it is measured again instead.
    if (m_fingersDistance < closestFingers) measureZoom(finger1, finger2);
    else applyZoom(std::clamp(finger1.distance(finger2) / m_fingersDistance * m_zoomAtStart, m_zoomMin, m_zoomMax));
    tell([&](ITouchDelegate& delegate) { delegate.onStepZoom(finger1, finger2); });
}

void VqViewport::applyZoom(float scale) {
    if (!m_zoomable || !expect(m_target, "applyZoom: a target")) return;
    if (scale == m_target->getScale()) return;
    m_zoom = scale;
    m_target->setScale(scale);
    // Comes after setScale, since toWorld and boundPos read the new scale. If the centre is at 400
    // and the held place now lies at 430, the map moves by -30.
    m_target->setPosition(boundPos(m_target->getPosition() + m_zoomCentre - m_target->toWorld(m_zoomPlace)));
}

void VqViewport::endZoom() {
    m_mode = VqTouchMode::Idle;
    float scale = m_target->getScale(), goal = scale;
    logDebug("endZoom with scale: {:f}", scale);
    if (m_bounce) {
        // Fingers may zoom up to the full limits, but the map does not rest there: with limits of
        // 0.5 and 2 it comes back to between 0.6 and 1.6.
        if (scale >= m_zoomMax * softLargest) goal = m_zoomMax * softLargest;
        else if (scale < m_zoomMin * softSmallest) goal = m_zoomMin * softSmallest;
    }
    if (goal != scale) {
        m_zoomStep = std::abs(scale - goal) / zoomSteps;
        m_mode = VqTouchMode::ZoomingByItself;
        schedule(&VqViewport::springBack);
    }
    // Delegates are told the scale the map will come to rest at, not the one it has now.
    tell([&](ITouchDelegate& delegate) { delegate.onEndZoom(goal); });
}

/// A finger holds it up, and so does a move to what that has tapped.
void VqViewport::springBack(float) {
    if (!m_target || !m_zoomable) return unschedule(&VqViewport::springBack);
    if (m_mode == VqTouchMode::FixedZoom || !m_fingers.empty() || m_target->hasRunningActions()) return;
    // Taken anew at each step, because the map may have been moved while this waited.
    m_zoomPlace = m_target->toNode(m_zoomCentre);
    float largest = m_zoomMax * softLargest, smallest = m_zoomMin * softSmallest;
    float scale = m_target->getScale();
    // The step is cut off at the limit, so the scale lands exactly on it and the check below ends
    // the movement.
    if (scale > largest) scale = std::max(scale - m_zoomStep, largest);
    else if (scale < smallest) scale = std::min(scale + m_zoomStep, smallest);
    applyZoom(scale);
    m_zoomStep *= zoomSlowing;
    if (scale > largest || scale < smallest) return;
    unschedule(&VqViewport::springBack);
    // Another mode may have been set in the meantime and is left alone.
    if (m_mode == VqTouchMode::ZoomingByItself) m_mode = VqTouchMode::Idle;
}

// From code

void VqViewport::unscheduleAll() {
    if (m_target) m_target->stopActionByTag(scrollTag);
    unschedule(&VqViewport::roll);
    unschedule(&VqViewport::autoZoom);
    m_hold.reset();
    m_fingersDistance = 0;
    m_zoomCentre = windowMiddle();
    // While fingers are down their mode survives, and a drag takes a new hold at its next move.
    // springBack is not stopped here.
    bool isHeld = m_mode == VqTouchMode::Touch || m_mode == VqTouchMode::Drag || m_mode == VqTouchMode::Zoom;
    if (!isHeld) m_mode = VqTouchMode::Idle;
}

void VqViewport::rest() {
    m_velocity = {};
    // With the fingers forgotten, their later moves and lifting find no entry and do nothing.
    auto fingers = std::exchange(m_fingers, {});
    if (m_target && !fingers.empty()) loseFingers(fingers.begin()->second);
}

void VqViewport::updatePosition(Vec2 position, bool animate, float duration, bool bound) {
    if (!expect(m_target, "updatePosition: a target")) return;
    // An earlier move still running would pull the map away from the new position.
    m_target->stopAllActions();
    if (bound) position = boundPos(position);
    if (animate) m_target->runAction(actions::moveTo(duration, position));
    else m_target->setPosition(position);
}

void VqViewport::centOnPoint(Vec2 place, bool animate) {
    if (!expect(m_target, "centOnPoint: a target")) return;
    // A place at 1000 with a scale of 0.5 and the window's middle at 400 gives 400 - 500 = -100.
    // Near an edge the bounds win, and the place is not in the middle.
    updatePosition(windowMiddle() - place * m_target->getScale(), animate, 0.3f, true);
}

// Bounds

Vec2 VqViewport::boundPos(Vec2 position) const {
    float scale = m_target->getScale();
    Vec2 corner = m_target->localTransform().apply(Vec2{}) - m_target->getPosition();  // of the map, from its position
    Vec2 world{m_worldBound.size.width * scale, m_worldBound.size.height * scale};
    Vec2 middle = windowMiddle(), margin = m_diamondBounds ? middle * scale : Vec2{};
    // In a window 800 wide, a world of 2000 at scale 1 with origin and corner at 0 may lie from
    // -1200 to 0. Diamond bounds add the margin of 400 on both sides: -1600 to 400.
    Vec2 highest = m_worldBound.origin * scale + margin - corner;
    Vec2 lowest = middle * 2 - world - margin - corner;
    position = {between(lowest.x, position.x, highest.x), between(lowest.y, position.y, highest.y)};
    if (!m_diamondBounds) return position;

    // The map's edges rise one unit for every two across, from its left and right corners to the upper and lower ones.
    float fromMiddle = std::abs(position.x - (highest.x - world.x / 2));
    // With a world of 2000 by 1000 and highest.y at 0, y may go from -1000 to 0 in the middle,
    // from -800 to -200 when 400 to the side, and only to -500 at the left and right corners.
    return {position.x, between(highest.y - world.y + fromMiddle / 2, position.y, highest.y - fromMiddle / 2)};
}

void VqViewport::moveBounded(Vec2 position) {
    m_target->setPosition(boundPos(position));
    // The map has moved beneath the centre, so the held place must follow, or an applyZoom without
    // a new measurement would pull the map back.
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
    // The larger share wins, so that the world covers the window both ways: for 800 by 600 and a
    // world of 2000 by 1000 these are 0.4 and 0.6, and at 0.4 the world would be only 400 high.
    return std::max(width, height);
}
