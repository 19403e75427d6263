#pragma once

#include "engine/widgets/Widget.h"

namespace engine {

class ScrollView;

enum class ScrollDirection { Horizontal, Vertical, Both };

class ScrollViewDelegate {
public:
    virtual ~ScrollViewDelegate() = default;
    /// Hears of every change of the offset; may clamp it with `setContentOffset`.
    virtual void scrollViewDidScroll(ScrollView* view) {}
};

/// A window onto a larger container that fingers drag. Children that are added go into the container.
///
/// The content offset is the position of the container's lower left corner in the view. A finger can pull the content beyond
/// its ends; once lifted, the content glides on, comes back and rests within them. Content smaller than the view rests at
/// the view's upper left.
class ScrollView : public Widget {
public:
    /// How far a finger may stray and still tap.
    static constexpr float deadZone = 15;

    static ScrollView* create(Size viewSize, Node* container = nullptr);
    ScrollView();
    ~ScrollView() override;

    Node* getContainer() const { return m_container; }
    void setContainer(Node* container);
    void setViewSize(Size size) { setContentSize(size); }
    Size getViewSize() const { return getContentSize(); }
    /// Sets the size of what is scrolled; the content size is that of the window.
    virtual void setContainerSize(Size size);

    /// Moves the content to this offset, even beyond its ends, and ends what moves it at present.
    virtual void setContentOffset(Vec2 offset, bool animated = false);
    void setContentOffsetInDuration(Vec2 offset, float seconds);
    Vec2 getContentOffset() const { return m_container->getPosition(); }
    /// Where the upper right end shows. Above the maximum when the content is smaller than the view.
    virtual Vec2 minContainerOffset() const;
    /// Where the lower left end shows.
    virtual Vec2 maxContainerOffset() const { return {}; }

    virtual void setDirection(ScrollDirection direction) { m_direction = direction; }
    ScrollDirection getDirection() const { return m_direction; }
    /// Sets whether fingers can pull the content beyond its ends.
    void setBounceable(bool bounceable) { m_bounceable = bounceable; }
    /// Sets whether fingers move the content. Without it, taps still reach what is inside; see also `setTouchEnabled`.
    void setScrollEnabled(bool enabled) { m_scrollEnabled = enabled; }
    bool isDragging() const { return m_touch && m_touchMoved; }
    /// Whether the finger has left its place since it landed, or has stopped the content by landing: a tap on a row is none while
    /// this is true.
    bool isTouchMoved() const { return m_touchMoved; }
    void setDelegate(ScrollViewDelegate* delegate) { m_delegate = delegate; }  // not kept alive
    void setClipsToBounds(bool clips);
    bool clipsToBounds() const { return m_clips; }

    // The view's own touch handling, for rows that pass a touch on. Hearing of the same touch twice does no harm.
    bool onTouchBegan(Touch* touch) override;
    void onTouchMoved(Touch* touch) override;
    void onTouchEnded(Touch* touch) override;
    void onTouchCancelled(Touch* touch) override;

    using Node::addChild;
    void addChild(Node* child, int z, int tag) override;
    void removeChild(Node* child, bool cleanup = true) override;
    void removeAllChildren(bool cleanup = true) override;
    void visit(Canvas& canvas, const Transform& parent) override;

protected:
    /// Hears of every change of the offset, before the delegate.
    virtual void onScrolled() {}
    /// Hears that the finger has let go of the content, which moves at `speed` units a second. The base lets it glide to its
    /// rest.
    virtual void onReleased(Vec2 speed);
    /// Hears that the content has come to rest after a glide or a timed move.
    virtual void onRest() {}

    /// Throws the content at each notch as a finger would. What scrolls sideways leaves the wheel to a view around it.
    bool onWheel(float notches) override;

    /// The nearest offset at which the content may rest.
    Vec2 restingOffset(Vec2 offset) const;
    /// Shifts the content, and with it what moves it at present.
    void shiftContent(Vec2 way);
    /// Whether a tap was meant for what is inside: the finger stayed where it landed, and landed on resting content.
    bool isTap(const Touch* touch) const;
    bool isMoving() const { return m_motion != Motion::None; }

private:
    /// Content glides when a finger has thrown it, and is wheeled when the mouse has: who clicks then means what lies there.
    enum class Motion : uint8_t { None, Dragged, Timed, Gliding, Wheeled };

    Vec2 alongDirection(Vec2 way) const;
    void place(Vec2 offset);
    void drag(Vec2 way);
    void letGo();
    void begin(Motion motion);
    void stopMoving();
    void moveOn(float seconds);
    void glide(float seconds);

    Ref<Node> m_container;
    Weak<ScrollViewDelegate> m_delegate;
    ScrollDirection m_direction = ScrollDirection::Both;
    bool m_bounceable = true;
    bool m_scrollEnabled = true;
    bool m_clips = true;
    bool m_telling = false;  // the owner is hearing of a change

    Ref<Touch> m_touch;
    bool m_touchMoved = false;
    bool m_touchStopped = false;  // the finger landed on gliding content
    Vec2 m_finger;                // its last place in the view
    Weak<ScrollView> m_outer;     // what scrolls when the finger goes another way than this view does

    Motion m_motion = Motion::None;
    Vec2 m_speed;    // units a second
    Vec2 m_dragged;  // since the last frame
    Vec2 m_from, m_to;
    float m_elapsed = 0, m_duration = 0;
};

}  // namespace engine
