#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/scene/Scheduler.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Action;
class Canvas;

/// A thing with a place in the tree that is drawn. Plain records derive from it too, so it is cheap and needs no window.
///
/// Positions are in the parent's space, y upwards, and say where the anchor (a share of the size) lies. Rotation is in
/// degrees, clockwise. Setting an unchanged value costs nothing.
class Node : public Object {
public:
    static Node* create() { return make<Node>(); }
    Node();
    ~Node() override;

    // Place and shape. Everything that moves a node goes through the virtual setter.
    virtual void setPosition(Vec2 position);
    void setPosition(float x, float y) { setPosition(Vec2{x, y}); }
    void setPositionX(float x) { setPosition(Vec2{x, m_position.y}); }
    void setPositionY(float y) { setPosition(Vec2{m_position.x, y}); }
    Vec2 getPosition() const { return m_position; }
    float getPositionX() const { return m_position.x; }
    float getPositionY() const { return m_position.y; }

    void setAnchorPoint(Vec2 anchor);
    Vec2 getAnchorPoint() const { return m_anchor; }
    /// Layers keep turning and scaling about their anchor, but their position is that of their lower left corner.
    void setPlacedByCorner(bool byCorner);

    virtual void setContentSize(Size size);
    virtual Size getContentSize() const { return m_size; }

    void setScale(float scale) { setScale(scale, scale); }
    virtual void setScale(float x, float y);
    void setScaleX(float x) { setScale(x, m_scale.y); }
    void setScaleY(float y) { setScale(m_scale.x, y); }
    /// The horizontal scale: what callers mean who scale both ways alike.
    float getScale() const { return m_scale.x; }
    float getScaleX() const { return m_scale.x; }
    float getScaleY() const { return m_scale.y; }
    void setRotation(float degrees);
    float getRotation() const { return m_rotation; }
    void setSkew(float degreesX, float degreesY);
    float getSkewX() const { return m_skew.x; }
    float getSkewY() const { return m_skew.y; }

    /// The rectangle that the node takes up in its parent, scaled and turned as it is.
    Rect getBoundingBox() const;

    // Looks. Colour and opacity belong to the node alone unless cascading is asked for.
    void setVisible(bool visible);
    bool isVisible() const { return m_visible; }
    virtual void setColor(Color3 color);
    Color3 getColor() const { return m_look.opaque(); }
    virtual void setOpacity(int opacity);  // held within 0 to 255
    int getOpacity() const { return m_look.a; }
    /// Sets whether colour and opacity also tint all that stands below this node.
    void setCascading(bool cascading);
    bool isCascading() const { return m_cascading; }

    // Names
    void setTag(int tag);
    int getTag() const { return m_tag; }
    void setName(std::string_view name);
    const std::string& getName() const { return m_name; }

    // Family. Children with a lower z are drawn first; among equals, the one added first.
    void addChild(Node* child) { addChild(child, child->m_z, child->m_tag); }
    void addChild(Node* child, int z) { addChild(child, z, child->m_tag); }
    virtual void addChild(Node* child, int z, int tag);
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeChildByTag(int tag);
    virtual void removeAllChildren(bool cleanup = true);
    void removeFromParent();  // harmless without one
    // What is detached only sleeps, with its actions and timers, until it is added again.
    void detachAllChildren() { removeAllChildren(false); }
    void detachFromParent();
    Node* getParent() const { return m_parent; }
    /// The children, sorted as drawn.
    const std::vector<Ref<Node>>& getChildren() const;
    size_t getChildrenCount() const { return m_children.size(); }
    Node* getChildByTag(int tag) const;
    Node* getChildByName(std::string_view name) const;
    /// The first node of that name anywhere below this one, or null.
    Node* findNode(std::string_view name) const;
    template <class T>
    T* find(std::string_view name) const {
        return dynamic_cast<T*>(findNode(name));
    }
    void setLocalZ(int z);
    int getLocalZ() const { return m_z; }

    // Spaces
    const Transform& localTransform() const {
        if (m_localStale) updateLocalTransform();
        return m_local;
    }
    Transform worldTransform() const;
    Vec2 toWorld(Vec2 inNode) const { return worldTransform().apply(inNode); }
    Vec2 toNode(Vec2 inWorld) const { return worldTransform().inverted().apply(inWorld); }

    // Actions
    Action* runAction(Action* action);
    void stopAction(Action* action);
    void stopActionByTag(int tag);
    void stopAllActions();
    Action* getActionByTag(int tag) const;
    bool hasRunningActions() const;

    // Timers; see Scheduler for what interval, repeat and delay mean.
    /// Calls `update` in every frame.
    void scheduleUpdate(int priority = 0);
    void unscheduleUpdate();
    virtual void update(float seconds) {}
    template <class Class>
    void schedule(void (Class::*method)(float), float interval = 0, unsigned repeat = Scheduler::forever, float delay = 0) {
        scheduleTick(
            MethodId(method), [this, method](float seconds) { (static_cast<Class*>(this)->*method)(seconds); }, interval, repeat,
            delay);
    }
    template <class Class>
    void scheduleOnce(void (Class::*method)(float), float delay) {
        schedule(method, 0, 0, delay);
    }
    template <class Class>
    void unschedule(void (Class::*method)(float)) {
        unscheduleTick(MethodId(method));
    }
    void unscheduleAll();

    /// Whether the node is part of the running scene.
    bool isRunning() const { return m_running; }

    /// Ends actions and timers here and below.
    virtual void cleanup();

    /// Draws this node and all below it.
    virtual void visit(Canvas& canvas, const Transform& parent);

protected:
    // Hooks; the base does nothing in them. They run on every attach to and detach from the running scene:
    // `onEnter` when all below the node has entered, `onExit` while all below it is still there.
    virtual void onEnter() {}
    virtual void onExit() {}

    /// Hands the node's own picture to the canvas; `world` leads from the node's space to the screen's.
    virtual void draw(Canvas& canvas, const Transform& world) {}
    /// A node that this one draws without having it for a child, such as a mask: it enters and leaves along with this one.
    virtual Node* companion() const { return nullptr; }
    /// Brings the new companion in and the old one out. To be called when `companion` returns another node than before.
    void companionChanged(Node* previous);

    /// Colour and opacity as they appear, with what cascades from above.
    Color4 displayedColor() const { return m_displayed; }

    /// Says that the picture on the screen is no longer true. Every change that shows must end here.
    void markChanged() {
        if (m_running) s_pictureChanged = true;
    }
    /// Says that the node's place or size is another one. Nodes that work out their own size call it when that may differ.
    void transformChanged();
    /// Gives a member that shows its value. False, and nothing to be drawn anew, when it has that already.
    template <class T, class Value>
    bool change(T& member, const Value& value) {
        if (member == value) return false;
        member = value;
        markChanged();
        return true;
    }
    /// Gives a member that decides on place or size its value. False when it has that already.
    template <class T, class Value>
    bool reshape(T& member, const Value& value) {
        if (!change(member, value)) return false;
        transformChanged();
        return true;
    }

private:
    friend class Director;

    template <class Key>
    class ChildIndex;
    struct ChildIndexes;

    ChildIndexes* indexes() const;
    void enter();
    void exit();
    void takeOut(size_t index, bool cleanup);
    void sortChildren() const;
    void updateLocalTransform() const;
    static inline bool s_pictureChanged = true;

    void scheduleTick(MethodId id, std::function<void(float)> tick, float interval, unsigned repeat, float delay);
    void unscheduleTick(MethodId id);

    Vec2 m_position;
    Vec2 m_anchor{0.5f, 0.5f};
    Size m_size;
    Vec2 m_scale{1, 1};
    float m_rotation = 0;
    Vec2 m_direction{1, 0};  // of the rotation, so that a turned node moves without trigonometry
    Vec2 m_skew;
    mutable Transform m_local;
    int m_z = 0;
    uint32_t m_arrival = 0;  // among all nodes that were ever added: equal z keeps this order
    int m_tag = -1;

    mutable bool m_localStale = false;
    mutable bool m_childrenUnsorted = false;
    bool m_placedByCorner = false;
    bool m_visible = true;
    bool m_cascading = false;
    bool m_running = false;
    Color4 m_look;  // own colour and opacity
    Color4 m_displayed;

    Node* m_parent = nullptr;
    mutable std::vector<Ref<Node>> m_children;
    mutable std::unique_ptr<ChildIndexes> m_indexes;  // made at the first lookup among many children
    std::string m_name;
};

}  // namespace engine
