/*
 * The tree of nodes: place, looks, family, and entry to and exit from the running scene. Setters
 * compare first, then mark the picture as outdated and, for place and shape, the local transform
 * as stale; the transform is worked out at the next read. Order among children and the indexes for
 * lookup are put off in the same way. `enter` and `exit` pass through the tree and wake or pause
 * each node's timers and actions, while `visit` goes from the top down, carrying transform and
 * colour along.
 */
#include "engine/scene/Node.h"

#include "engine/base/Log.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/EntrySteps.h"

#include <unordered_map>

namespace engine {

/// Finds children by tag or name without a walk. Like a walk, it gives the one that was added first.
template <class Key>
class Node::ChildIndex {
public:
    // The count covers all children that share the key, while only the first of them is held.
    void add(const Key& key, Node* child) {
        auto& held = m_first[key];
        if (held.count++ == 0) held.node = child;
    }
    /// Removes a child from the index. `others` are the parent's children, the removed one no longer among them (or already under
    /// its new key).
    void remove(const Key& key, const Node* child, const std::vector<Ref<Node>>& others, Key (*keyOf)(const Node&)) {
        auto found = m_first.find(key);
        if (found == m_first.end()) return;
        if (--found->second.count == 0) {
            m_first.erase(found);
        } else if (found->second.node == child) {
            // The child that was held has gone but others share its key, so the first of those
            // takes its place.
            auto next = std::find_if(others.begin(), others.end(),
                                     [&](Node* other) { return other != child && keyOf(*other) == key; });
            found->second.node = next == others.end() ? nullptr : next->get();
        }
    }
    Node* find(const Key& key) const {
        auto found = m_first.find(key);
        return found == m_first.end() ? nullptr : found->second.node;
    }

private:
    struct Held {
        Node* node = nullptr;
        int count = 0;
    };
    std::unordered_map<Key, Held> m_first;
};

struct Node::ChildIndexes {
    // Below this many children a walk is as fast.
    static constexpr size_t worthwhile = 16;

    static int tagOf(const Node& node) { return node.m_tag; }
    static std::string nameOf(const Node& node) { return node.m_name; }

    ChildIndex<int> byTag;
    ChildIndex<std::string> byName;

    void add(Node* child) {
        byTag.add(child->m_tag, child);
        if (!child->m_name.empty()) byName.add(child->m_name, child);
    }
    void remove(Node* child, const std::vector<Ref<Node>>& others) {
        byTag.remove(child->m_tag, child, others, tagOf);
        if (!child->m_name.empty()) byName.remove(child->m_name, child, others, nameOf);
    }
};

Node::Node() = default;

Node::~Node() {
    // Children may outlive their parent if something else holds them, and must not point to it
    // then.
    for (auto& child : m_children) child->m_parent = nullptr;
}

void Node::transformChanged() {
    m_localStale = true;
    markChanged();
}

void Node::setPosition(Vec2 position) { reshape(m_position, position); }

void Node::setAnchorPoint(Vec2 anchor) { reshape(m_anchor, anchor); }

void Node::setPlacedByCorner(bool byCorner) { reshape(m_placedByCorner, byCorner); }

void Node::setContentSize(Size size) { reshape(m_size, size); }

void Node::setScale(float x, float y) { reshape(m_scale, Vec2{x, y}); }

void Node::setRotation(float degrees) {
    // Sine and cosine are worked out only here, not each time the transform is rebuilt.
    if (reshape(m_rotation, degrees)) m_direction = directionOf(degrees);
}

void Node::setSkew(float degreesX, float degreesY) { reshape(m_skew, Vec2{degreesX, degreesY}); }

Rect Node::getBoundingBox() const { return localTransform().apply(Rect({}, getContentSize())); }

void Node::setVisible(bool visible) { change(m_visible, visible); }

void Node::setColor(Color3 color) { change(m_look, Color4(color, m_look.a)); }

// Clamped before the cast, as 300 would otherwise wrap round to 44.
void Node::setOpacity(int opacity) { change(m_look.a, uint8_t(std::clamp(opacity, 0, 255))); }

void Node::setCascading(bool cascading) { change(m_cascading, cascading); }

void Node::setTag(int tag) {
    if (tag == m_tag) return;
    // The index still files the node under its old tag, so that one is needed to take it out
    // before it is filed under the new one.
    int old = std::exchange(m_tag, tag);
    if (!m_parent || !m_parent->m_indexes) return;
    auto& byTag = m_parent->m_indexes->byTag;
    byTag.remove(old, this, m_parent->m_children, ChildIndexes::tagOf);
    byTag.add(tag, this);
}

void Node::setName(std::string_view name) {
    if (name == m_name) return;
    std::string old = std::exchange(m_name, std::string(name));
    if (!m_parent || !m_parent->m_indexes) return;
    auto& byName = m_parent->m_indexes->byName;
    if (!old.empty()) byName.remove(old, this, m_parent->m_children, ChildIndexes::nameOf);
    if (!m_name.empty()) byName.add(m_name, this);
}

void Node::addChild(Node* child, int z, int tag) {
    if (!expect(child, "a child to add")) return;
    // Walks up from the new parent: a child found there, or the parent itself, would close a ring
    // that no walk through the tree could leave.
    for (Node* above = this; above; above = above->m_parent)
        if (!expect(above != child, "a child that does not contain its new parent")) return;

    // The old parent may have the only hold on the child and gives it up in the next step.
    Ref<Node> kept = child;
    child->detachFromParent();
    child->m_z = z;
    // Set while the child has no parent, so no index is touched; it is filed below, once, under
    // its final tag.
    child->setTag(tag);
    child->m_parent = this;
    static uint32_t arrivals = 0;
    // A new number at each arrival, so a child that is added again comes last among those with
    // equal z.
    child->m_arrival = ++arrivals;
    // Only a last child with a higher z breaks the order. With an equal z the newcomer belongs at
    // the end anyway.
    if (!m_children.empty() && m_children.back()->m_z > z) m_childrenUnsorted = true;
    m_children.push_back(kept);
    if (m_indexes) m_indexes->add(child);
    if (m_running) child->enter();
    markChanged();
}

void Node::removeChild(Node* child, bool cleanup) {
    if (!child || child->m_parent != this) return;
    // Rows and effects mostly leave soon after they came: look from the back.
    for (size_t i = m_children.size(); i-- > 0;)
        if (m_children[i] == child) return takeOut(i, cleanup);
}

void Node::takeOut(size_t index, bool cleanup) {
    Ref<Node> child = m_children[index];
    // Exit and cleanup run while the child still has its parent and its place in the list, so its
    // hooks can use both.
    if (child->m_running) child->exit();
    if (cleanup) child->cleanup();
    // Hooks may have changed the family meanwhile.
    auto place = std::find(m_children.begin(), m_children.end(), child);
    // A hook has removed the child already, and that call did all the rest.
    if (place == m_children.end()) return;
    m_children.erase(place);
    child->m_parent = nullptr;
    // Comes after the erasure, because the index looks for a successor among the children that
    // remain.
    if (m_indexes) m_indexes->remove(child, m_children);
    markChanged();
}

void Node::removeChildByTag(int tag) { removeChild(getChildByTag(tag)); }

void Node::removeAllChildren(bool cleanup) {
    // Without the indexes, no removal has to look for successors. They are made anew when a lookup
    // next finds enough children.
    m_indexes.reset();
    while (!m_children.empty()) takeOut(m_children.size() - 1, cleanup);
}

void Node::removeFromParent() {
    if (m_parent) m_parent->removeChild(this);
}

void Node::detachFromParent() {
    if (m_parent) m_parent->removeChild(this, false);
}

void Node::sortChildren() const {
    // Sorting waits until the order is needed, so many additions or changes of z in a row cost one
    // sort.
    if (!m_childrenUnsorted) return;
    m_childrenUnsorted = false;
    std::sort(m_children.begin(), m_children.end(), [](const Ref<Node>& a, const Ref<Node>& b) {
        // `std::sort` does not keep the order of equals by itself, so the arrival number decides
        // between them.
        return a->m_z != b->m_z ? a->m_z < b->m_z : a->m_arrival < b->m_arrival;
    });
}

const std::vector<Ref<Node>>& Node::getChildren() const {
    sortChildren();
    return m_children;
}

Node::ChildIndexes* Node::indexes() const {
    // Once made, the indexes stay and are kept up to date, even if the number of children falls
    // below the limit.
    if (!m_indexes && m_children.size() >= ChildIndexes::worthwhile) {
        m_indexes = std::make_unique<ChildIndexes>();
        for (auto& child : m_children) m_indexes->add(child);
    }
    return m_indexes.get();
}

Node* Node::getChildByTag(int tag) const {
    if (auto* index = indexes()) return index->byTag.find(tag);
    for (auto& child : m_children)
        if (child->m_tag == tag) return child;
    return nullptr;
}

Node* Node::getChildByName(std::string_view name) const {
    if (auto* index = indexes()) return index->byName.find(std::string(name));
    for (auto& child : m_children)
        if (child->m_name == name) return child;
    return nullptr;
}

// A direct child wins over any deeper node. After that each child's branch is searched to its
// bottom before the next, so a deep match in an early branch comes before a shallow one in a later
// branch.
Node* Node::findNode(std::string_view name) const {
    if (auto* child = getChildByName(name)) return child;
    for (auto& child : m_children)
        if (auto* found = child->findNode(name)) return found;
    return nullptr;
}

void Node::setLocalZ(int z) {
    if (z == m_z) return;
    m_z = z;
    if (m_parent) m_parent->m_childrenUnsorted = true;
    markChanged();
}

void Node::updateLocalTransform() const {
    m_localStale = false;

    // Without a skew, the stored direction makes this free of trigonometry.
    Transform turned = turnedAndScaled(m_direction, m_scale);
    if (m_skew != Vec2{}) {
        Vec2 skew = m_skew * radiansPerDegree;
        turned = turned * Transform{1, std::tan(skew.y), std::tan(skew.x), 1, 0, 0};
    }

    // Asks the virtual getter, as a derived node may work out its own size.
    Size size = getContentSize();
    Vec2 anchor{m_anchor.x * size.width, m_anchor.y * size.height};
    // Chosen so that the anchor lands on the position. A node of 100 by 50 with a centred anchor,
    // scaled by 2 at (200, 100), gets its corner at (200 - 100, 100 - 50) = (100, 50).
    Vec2 corner = m_position - turned.apply(anchor);
    // Adds the anchor unscaled, so the position is that of the corner at scale 1. In the example
    // above the corner comes to (150, 75): the node still grows about its anchor, which stays at
    // (250, 125).
    if (m_placedByCorner) corner += anchor;
    m_local = {turned.a, turned.b, turned.c, turned.d, corner.x, corner.y};
}

Transform Node::worldTransform() const {
    Transform world = localTransform();
    // Each parent is applied after what lies below it, so it stands on the left. Nothing is
    // stored; each call walks up to the root.
    for (Node* above = m_parent; above; above = above->m_parent) world = above->localTransform() * world;
    return world;
}

// Passes on whether the node is away from the running scene; `enter` resumes its actions when it
// comes in.
Action* Node::runAction(Action* action) { return ActionManager::shared().run(action, this, !m_running); }

void Node::stopAction(Action* action) { ActionManager::shared().stop(this, action); }

void Node::stopActionByTag(int tag) { stopAction(getActionByTag(tag)); }

void Node::stopAllActions() { ActionManager::shared().stopAll(this); }

Action* Node::getActionByTag(int tag) const { return ActionManager::shared().find(this, tag); }

bool Node::hasRunningActions() const { return ActionManager::shared().hasActions(this); }

void Node::scheduleUpdate(int priority) {
    Scheduler::shared().scheduleUpdate(
        this, priority, [this](float seconds) { update(seconds); }, !m_running);
}

void Node::unscheduleUpdate() { Scheduler::shared().unscheduleUpdate(this); }

void Node::scheduleTick(MethodId id, std::function<void(float)> tick, float interval, unsigned repeat, float delay) {
    Scheduler::shared().schedule(this, id, std::move(tick), interval, repeat, delay, !m_running);
}

void Node::unscheduleTick(MethodId id) { Scheduler::shared().unschedule(this, id); }

void Node::unscheduleAll() { Scheduler::shared().unscheduleAll(this); }

void Node::cleanup() {
    stopAllActions();
    unscheduleAll();
    // A copy, which also holds the children, so that an overridden `cleanup` may change the family
    // during the loop.
    auto children = m_children;
    for (auto& child : children) child->cleanup();
    if (auto* other = companion()) other->cleanup();
}

void Node::companionChanged(Node* previous) {
    // Harmless if the old companion never entered, as `exit` then returns at once.
    if (previous) previous->exit();
    if (auto* other = companion(); other && m_running) other->enter();
    markChanged();
}

void Node::enter() {
    if (m_running) return;
    // Set before the children enter, so that a child added by a hook enters through `addChild`;
    // the copy below would miss it.
    m_running = true;
    Scheduler::shared().resumeTarget(this);
    ActionManager::shared().resumeTarget(this);
    auto children = m_children;  // hooks may add and remove
    for (auto& child : children)
        if (child->m_parent == this) child->enter();
    if (auto* other = companion()) other->enter();
    // `onEnter` may remove the node, which is still needed for its entry steps.
    Ref<Node> kept = this;
    onEnter();
    EntrySteps::shared().run(this);
}

void Node::exit() {
    if (!m_running) return;
    // Runs first, while the node still counts as running and its children have not left.
    onExit();
    m_running = false;  // before the children leave: what their hooks add here must not enter any more
    auto children = m_children;
    for (auto& child : children) child->exit();
    if (auto* other = companion()) other->exit();
    // Paused last, so that what the hooks started on the way out sleeps as well.
    Scheduler::shared().pauseTarget(this);
    ActionManager::shared().pauseTarget(this);
}

void Node::visit(Canvas& canvas, const Transform& parent) {
    // Hides the whole branch, since the children are only reached from here.
    if (!m_visible) return;
    // Relies on the parent having been visited first in this picture, so that its displayed colour
    // is up to date. That colour already holds what cascaded from further up.
    m_displayed = m_parent && m_parent->m_cascading ? tinted(m_look, m_parent->m_displayed) : m_look;
    Transform world = parent * localTransform();
    if (m_children.empty()) return draw(canvas, world);
    sortChildren();
    size_t i = 0;
    // Children with a z below 0 lie behind the node's own picture, the rest in front: with z of
    // -1, 0 and 3 the order is -1, the node, 0, 3.
    for (; i < m_children.size() && m_children[i]->m_z < 0; ++i) m_children[i]->visit(canvas, world);
    draw(canvas, world);
    for (; i < m_children.size(); ++i) m_children[i]->visit(canvas, world);
}

}  // namespace engine
