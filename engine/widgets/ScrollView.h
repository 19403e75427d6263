#pragma once

#include "engine/widgets/Widget.h"

namespace engine {

class ScrollView;

enum class ScrollDirection { Horizontal, Vertical, Both };

class ScrollViewDelegate {
public:
    virtual ~ScrollViewDelegate() = default;
    /// Called after every change of the offset; may clamp it with `setContentOffset`.
    virtual void scrollViewDidScroll(ScrollView* view) {}
    virtual void scrollViewDidZoom(ScrollView* view) {}
};

/// A window onto a larger container that fingers drag. Children that are added go into the container.
///
/// The content offset is the position of the container's lower left corner in the view.
class ScrollView : public Widget {
public:
    static ScrollView* create(Size viewSize, Node* container = nullptr);
    ~ScrollView() override;

    Node* getContainer() const { return m_container; }
    void setContainer(Node* container);
    void setViewSize(Size size);
    Size getViewSize() const { return m_viewSize; }
    /// The size of what is scrolled.
    virtual void setContainerSize(Size size);

    void setContentOffset(Vec2 offset, bool animated = false);
    void setContentOffsetInDuration(Vec2 offset, float seconds);
    Vec2 getContentOffset() const;
    virtual Vec2 minContainerOffset() const;
    virtual Vec2 maxContainerOffset() const;

    void setDirection(ScrollDirection direction);
    void setBounceable(bool bounceable);
    void setScrollEnabled(bool enabled);
    bool isDragging() const;
    /// Whether the finger has left its place since it landed: a tap on a row is none while this is true.
    bool isTouchMoved() const;
    void setDelegate(ScrollViewDelegate* delegate);  // not kept alive; forgotten when the delegate's node dies
    void setClipsToBounds(bool clips);

    // Its own touch handling, for rows that pass a touch on.
    virtual bool onTouchBegan(Touch* touch);
    virtual void onTouchMoved(Touch* touch);
    virtual void onTouchEnded(Touch* touch);
    virtual void onTouchCancelled(Touch* touch);

    using Node::addChild;
    void addChild(Node* child, int z, int tag) override;
    void visit(Canvas& canvas, const Transform& parent) override;

private:
    Ref<Node> m_container;
    Size m_viewSize;
};

}  // namespace engine
