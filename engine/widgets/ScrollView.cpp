/*
 * Moves a container inside a clipped window by finger, wheel or timed animation. Whatever the
 * source, the offset changes in place, which tells the subclass and then the delegate. A single
 * scheduled step, moveOn, runs while m_motion is not None: it measures the finger's speed,
 * advances a timed move or lets content glide. A touch is shared with the scroll view around this
 * one until the finger's way shows which of the two scrolls.
 */
#include "engine/widgets/ScrollView.h"

#include "engine/base/Events.h"
#include "engine/base/Log.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Director.h"
#include "engine/widgets/ScrollEvents.h"

#include <optional>

namespace engine {

namespace {

constexpr float friction = 3;   // after a second, gliding content has e^-3 of its speed left, a twentieth
constexpr float pullBack = 14;  // stiffness of what holds content beyond its ends
constexpr float slowest = 20;   // units a second; below it, content rests
constexpr float fastest = 6000;
constexpr float speedByNotch = 450;  // of the mouse's wheel
constexpr float animationSeconds = 0.15f;

struct Ends {
    float low, high;

    float nearest(float offset) const { return std::clamp(offset, low, high); }
    /// Where a finger takes the content: beyond the ends only half as far as the finger goes.
    float pulled(float offset, float way) const {
        // The offset holds half of the finger's way beyond the edge, so that is doubled before the
        // new way is added. With the edge at 0, offset 10 and way 10 give a finger at 30 and an
        // offset of 15; way -30 gives -10, back inside at full pace.
        float edge = nearest(offset);
        float finger = edge + (offset - edge) * 2 + way;
        edge = nearest(finger);
        return edge + (finger - edge) / 2;
    }
};

/// Between which offsets the content rests; nothing along an axis that does not scroll.
std::optional<Ends> endsAcross(const ScrollView& view) {
    if (view.getDirection() == ScrollDirection::Vertical) return {};
    float least = view.minContainerOffset().x, most = view.maxContainerOffset().x;
    // Content narrower than the view rests at the left: a view of 300 with content of 200 has a
    // least of 100, and both ends become 0. Keeping low no greater than high is also what
    // std::clamp requires.
    return Ends{std::min(least, most), most};
}

std::optional<Ends> endsUpwards(const ScrollView& view) {
    if (view.getDirection() == ScrollDirection::Horizontal) return {};
    float least = view.minContainerOffset().y, most = view.maxContainerOffset().y;
    // Here the upper end is raised instead, so that low content rests at the top: 200 in a view of
    // 300 gives 100 for both ends.
    return Ends{least, std::max(least, most)};
}

/// One axis of released content: friction within the ends, a spring without overshoot beyond them. False at rest.
bool glideAlong(float& offset, float& speed, Ends ends, bool bounces, float seconds) {
    auto restAt = [&](float place) {
        offset = place;
        speed = 0;
        return false;
    };
    float edge = ends.nearest(offset), beyond = offset - edge;
    if (beyond == 0) {
        if (std::abs(speed) < slowest) return restAt(offset);
        offset += speed * seconds;
        speed *= std::exp(-friction * seconds);
        edge = ends.nearest(offset);
        // Without bouncing, the glide stops dead at the edge it would cross.
        return bounces || offset == edge || restAt(edge);
    }
    if (!bounces) return restAt(offset);
    // The exact solution of a critically damped spring, not a step by step sum, so that long
    // frames cannot make it unstable.
    float drift = speed + pullBack * beyond, decay = std::exp(-pullBack * seconds);
    float left = (beyond + drift * seconds) * decay;
    speed = (speed - pullBack * drift * seconds) * decay;
    // A change of sign means that content thrown inwards has crossed the edge in this frame; it
    // rests there instead of gliding on inside.
    if (left * beyond <= 0 || (std::abs(left) < 0.5f && std::abs(speed) < slowest)) return restAt(edge);
    offset = edge + left;
    return true;
}

}  // namespace

ScrollView* ScrollView::create(Size viewSize, Node* container) {
    auto* view = make<ScrollView>();
    view->setViewSize(viewSize);
    if (container) view->setContainer(container);
    return view;
}

ScrollView::ScrollView() {
    setPlacedByCorner(true);
    setTouchEnabled(true);
    setContainer(Node::create());
}

ScrollView::~ScrollView() = default;

void ScrollView::setContainer(Node* container) {
    if (!expect(container, "a container to scroll") || container == m_container) return;
    if (m_container) Node::removeChild(m_container);
    m_container = container;
    container->setAnchorPoint({});
    // Node's own addChild, as this class's override would put the container into the present
    // container, which is itself.
    Node::addChild(container, 0, container->getTag());
}

void ScrollView::setContainerSize(Size size) { m_container->setContentSize(size); }

void ScrollView::setClipsToBounds(bool clips) { change(m_clips, clips); }

Vec2 ScrollView::minContainerOffset() const {
    Size view = getViewSize(), content = m_container->getContentSize();
    // A view 300 wide over content 1000 wide gives -700, at which the right end of the content
    // meets that of the view.
    return {view.width - content.width * m_container->getScaleX(), view.height - content.height * m_container->getScaleY()};
}

Vec2 ScrollView::restingOffset(Vec2 offset) const {
    if (auto ends = endsAcross(*this)) offset.x = ends->nearest(offset.x);
    if (auto ends = endsUpwards(*this)) offset.y = ends->nearest(offset.y);
    return offset;
}

Vec2 ScrollView::alongDirection(Vec2 way) const {
    if (m_direction == ScrollDirection::Vertical) way.x = 0;
    if (m_direction == ScrollDirection::Horizontal) way.y = 0;
    return way;
}

void ScrollView::place(Vec2 offset) {
    if (offset == getContentOffset()) return;
    Ref<ScrollView> kept = this;
    // While this is set, a setContentOffset from a listener leaves the motion running. The former
    // value is put back at the end because such a call nests another place within this one.
    bool telling = std::exchange(m_telling, true);
    m_container->setPosition(offset);
    onScrolled();
    m_delegate.call(&ScrollViewDelegate::scrollViewDidScroll, this);
    m_telling = telling;
}

void ScrollView::setContentOffset(Vec2 offset, bool animated) {
    if (animated) return setContentOffsetInDuration(offset, animationSeconds);
    if (!m_telling) stopMoving();  // an owner that clamps does not end the movement
    place(offset);
}

void ScrollView::setContentOffsetInDuration(Vec2 offset, float seconds) {
    // This also keeps a zero duration out of the division in moveOn.
    if (seconds <= 0) return setContentOffset(offset);
    m_from = getContentOffset();
    m_to = offset;
    m_elapsed = 0;
    m_duration = seconds;
    begin(Motion::Timed);
}

void ScrollView::shiftContent(Vec2 way) {
    // Both ends of a timed move shift along, so it goes on from the new place without a jump.
    m_from += way;
    m_to = restingOffset(m_to + way);  // the content may have shrunk under way
    place(getContentOffset() + way);
}

void ScrollView::begin(Motion motion) {
    // The step is scheduled just when motion starts from rest; changing from one kind of motion to
    // another must not schedule it twice.
    if (m_motion == Motion::None) schedule(&ScrollView::moveOn);
    m_motion = motion;
}

void ScrollView::stopMoving() {
    if (m_motion == Motion::None) return;
    m_motion = Motion::None;
    unschedule(&ScrollView::moveOn);
}

void ScrollView::moveOn(float seconds) {
    if (m_motion == Motion::Dragged) {
        // Touches arrive unevenly: the speed is that of the last few frames.
        if (seconds > 0) m_speed = (m_speed + m_dragged / seconds) / 2;
        m_dragged = {};
    } else if (m_motion == Motion::Timed) {
        m_elapsed += seconds;
        float left = std::max(0.f, 1 - m_elapsed / m_duration);
        // Stopped before place, so that a listener may start a new motion there. The check below
        // then sees it and does not report rest.
        if (left == 0) stopMoving();
        // The square slows the move towards its end: at half the time, a quarter of the way is
        // left.
        place(m_to + (m_from - m_to) * (left * left));
        if (left == 0 && m_motion == Motion::None) onRest();
    } else {
        glide(seconds);
    }
}

void ScrollView::glide(float seconds) {
    Vec2 offset = getContentOffset();
    bool moves = false;
    if (auto ends = endsAcross(*this)) moves |= glideAlong(offset.x, m_speed.x, *ends, m_bounceable, seconds);
    if (auto ends = endsUpwards(*this)) moves |= glideAlong(offset.y, m_speed.y, *ends, m_bounceable, seconds);
    if (!moves) stopMoving();
    place(offset);
    if (!moves && m_motion == Motion::None) onRest();
}

void ScrollView::drag(Vec2 way) {
    if (way == Vec2{}) return;
    begin(Motion::Dragged);
    m_dragged += way;
    Vec2 offset = getContentOffset();
    if (auto ends = endsAcross(*this)) offset.x = ends->pulled(offset.x, way.x);
    if (auto ends = endsUpwards(*this)) offset.y = ends->pulled(offset.y, way.y);
    place(m_bounceable ? offset : restingOffset(offset));
}

void ScrollView::onReleased(Vec2 speed) {
    m_speed = speed;
    // Begun even at speed 0: the first step then pulls content back from beyond its ends, or finds
    // it at rest and calls onRest.
    begin(Motion::Gliding);
}

bool ScrollView::onWheel(float notches) {
    bool isSideways = m_direction == ScrollDirection::Horizontal;
    Vec2 room = maxContainerOffset() - minContainerOffset();
    // Returning false leaves the wheel unused, as when the content fits into the view.
    if (!m_scrollEnabled || (isSideways ? room.x : room.y) <= 0 || (isSideways && scrollViewAround())) return false;
    Vec2 forward = isSideways ? Vec2{-1, 0} : Vec2{0, 1};
    bool isGliding = m_motion == Motion::Gliding || m_motion == Motion::Wheeled;
    float gliding = isGliding ? m_speed.x * forward.x + m_speed.y * forward.y : 0;
    float added = -notches * speedByNotch;
    // Notches in the direction of the glide add up, 450 onto 300 making 750; one against it drops
    // the old speed and starts at 450 the other way.
    onReleased(forward * std::clamp(added + (added * gliding > 0 ? gliding : 0), -fastest, fastest));
    // An override of onReleased may have begun another motion, such as a timed turn, which keeps
    // its kind.
    if (m_motion == Motion::Gliding) m_motion = Motion::Wheeled;
    return true;
}

bool ScrollView::isTap(const Touch* touch) const { return touch == m_touch && !m_touchMoved && touch->isTap(deadZone); }

bool ScrollView::onTouchBegan(Touch* touch) {
    if (touch == m_touch) return true;
    Vec2 place = touch->getLocation();
    if (!isTouchEnabled() || !isEnabled() || !isReachable(this, place) || !hitTest(place)) return false;
    m_touch = touch;
    // Must be read before the speed is cleared and the motion stopped below.
    m_touchStopped = m_motion == Motion::Gliding && isSeenToGlide(m_speed * Director::frameSeconds);
    m_finger = toNode(place);
    m_speed = m_dragged = {};
    stopMoving();
    auto* outer = scrollViewAround();
    m_outer = outer && outer->onTouchBegan(touch) ? outer : nullptr;
    m_touchStopped |= m_outer && m_outer->m_touchStopped;
    m_touchMoved = m_touchStopped;  // nothing inside takes it for a tap
    return true;
}

void ScrollView::onTouchMoved(Touch* touch) {
    if (touch != m_touch) return;
    Vec2 finger = toNode(touch->getLocation());
    // A row may keep a finger to itself for a while by switching touches off.
    if (!isTouchEnabled()) {
        // Followed even now, so that the content does not leap when touches are switched on again.
        m_finger = finger;
        return;
    }
    // Landing on gliding content sets both flags; moved without stopped means that a direction has
    // been decided.
    bool hasShownItsWay = m_touchMoved && !m_touchStopped;
    // An outer view still held after the decision is the one that scrolls, and it gets the rest of
    // the touch.
    if (m_outer && hasShownItsWay) return m_outer->onTouchMoved(touch);
    if (!hasShownItsWay) {
        Vec2 start = toNode(touch->getStartLocation()), way = alongDirection(finger - start);
        if (!m_scrollEnabled || way.length() <= deadZone) {
            Ref<ScrollView> outer = m_outer.get();
            if (!outer) return;
            outer->onTouchMoved(touch);
            // The finger has not gone far enough along this view's own direction, but the outer
            // view may have taken it. This view then counts the touch as moved too, so that
            // nothing inside is tapped.
            bool isOuters = outer->m_touchMoved && !outer->m_touchStopped;
            m_touchMoved |= isOuters;
            m_touchStopped &= !isOuters;
            return;
        }
        m_touchMoved = true;
        m_touchStopped = false;
        // Dragging starts at the edge of the dead zone: a finger 20 units away moves the content
        // by 5, not by 20.
        m_finger = start + way * (deadZone / way.length());
        if (m_outer) m_outer->onTouchCancelled(touch);
        m_outer = nullptr;
    }
    Vec2 way = alongDirection(finger - m_finger);
    m_finger = finger;
    drag(way);
}

void ScrollView::onTouchEnded(Touch* touch) {
    if (touch != m_touch) return;
    if (m_touchMoved) Events::shared().dispatch(fingerHasOnlyScrolled, touch);
    bool isOuters = m_touchMoved && !m_touchStopped;
    if (auto kept = m_outer.keep()) isOuters ? m_outer->onTouchEnded(touch) : m_outer->onTouchCancelled(touch);
    letGo();
}

void ScrollView::onTouchCancelled(Touch* touch) {
    if (touch != m_touch) return;
    if (auto kept = m_outer.keep()) m_outer->onTouchCancelled(touch);
    letGo();
}

void ScrollView::letGo() {
    m_touch = nullptr;
    m_outer = nullptr;
    m_touchMoved = false;
    // Adds the movement since the last step, which moveOn will no longer see.
    if (m_dragged != Vec2{}) m_speed = (m_speed + m_dragged / Director::frameSeconds) / 2;
    if (float speed = m_speed.length(); speed > fastest) m_speed = m_speed * (fastest / speed);
    m_dragged = {};
    // Emptied first, so that an override that moves the content in its own way leaves no old speed
    // behind.
    onReleased(std::exchange(m_speed, {}));
}

void ScrollView::addChild(Node* child, int z, int tag) { m_container->addChild(child, z, tag); }

void ScrollView::removeChild(Node* child, bool cleanup) {
    // The container is the view's own child; anything else is looked for inside it.
    if (child == m_container) Node::removeChild(child, cleanup);
    else m_container->removeChild(child, cleanup);
}

void ScrollView::removeAllChildren(bool cleanup) { m_container->removeAllChildren(cleanup); }

void ScrollView::visit(Canvas& canvas, const Transform& parent) {
    if (!isVisible()) return;
    // The clip is the window's rectangle taken through the parent's transform and the view's own.
    // Each push needs its pop after the children are drawn.
    if (m_clips) canvas.pushClip((parent * localTransform()).apply(Rect({}, getViewSize())));
    Widget::visit(canvas, parent);
    if (m_clips) canvas.popClip();
}

}  // namespace engine
