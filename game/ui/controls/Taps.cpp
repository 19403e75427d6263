/*
 * Turns fingers on a node into calls of its handler. A map leads from each node to its one
 * listener, which takes the touch if the node is seen at that place, passes it on to the scroll
 * view around it and calls the handler at the end unless the finger has strayed. Controls follow
 * fingers themselves, so there the listener only waits for their event. Owner, node and list are
 * held weakly, and are tested or kept before use.
 */
#include "game/ui/controls/Taps.h"

#include "engine/draw/ClippingNode.h"
#include "engine/input/EventDispatcher.h"
#include "engine/widgets/Control.h"
#include "engine/widgets/ScrollView.h"
#include "game/ui/controls/TapTargets.h"
#include "game/ui/lists/ListRows.h"

using namespace engine;

namespace {

bool isWithin(const Node& node, Vec2 place) { return Rect({}, node.getContentSize()).contains(node.toNode(place)); }

// A node without a size counts through its children, at any depth; with neither size nor children
// it is never hit.
bool covers(const Node& node, Vec2 place) {
    if (node.getContentSize() != Size{}) return isWithin(node, place) && isReachable(&node, place);
    return std::ranges::any_of(node.getChildren(), [=](const Node* child) { return covers(*child, place); });
}

// Climbs to the root, for each clipping node on the way may cut the place off. One with a mask is
// passed over, as its rectangle doesn't tell what shows.
bool isClippedAway(const Node* node, Vec2 place) {
    for (auto* above = node->getParent(); above; above = above->getParent()) {
        auto* window = dynamic_cast<const ClippingNode*>(above);
        if (window && !window->getMask() && !isWithin(*window, place)) return true;
    }
    return false;
}

ScrollView* scrollViewAround(const Node* node) {
    for (auto* above = node->getParent(); above; above = above->getParent())
        if (auto* view = dynamic_cast<ScrollView*>(above)) return view;
    return nullptr;
}

/// Follows the fingers on one node, and lives as long as that.
class TapListener : public TouchListener {
public:
    static TapListener* of(Node* node) {
        auto& listener = all()[node];
        // The address of a dead node may be given to a new one. An entry whose weak node is gone
        // therefore counts as none and is replaced.
        if (!listener || !listener->m_node) listener = make<TapListener>(node);
        return listener;
    }

    static bool isOn(const Node* node) {
        auto found = all().find(node);
        return found != all().end() && found->second->m_node && found->second->m_owner;
    }

    explicit TapListener(Node* node) : m_node(node), m_key(node) {
        swallows = true;
        if (auto* control = dynamic_cast<Control*>(node)) {  // follows fingers itself, and shows that it is pressed
            control->addHandler(ControlEvent::TouchUpInside, this, [this](Object*, ControlEvent) { tell(); });
            enabled = false;
        }
        onBegan = [this](Touch* touch) { return begin(touch); };
        onMoved = [this](Touch* touch) { move(touch); };
        onEnded = [this](Touch* touch) { end(touch); };
        onCancelled = [this](Touch* touch) { cancel(touch); };
        EventDispatcher::shared().addListener(this, node);
    }
    ~TapListener() override {
        // The entry may belong to a newer listener for the same address by now, and that one must
        // stay.
        if (auto found = all().find(m_key); found != all().end() && found->second == this) all().erase(found);
    }

    void setHandler(Object* owner, std::function<void()> handler) {
        m_owner = owner;
        m_handler = std::move(handler);
    }

private:
    static std::unordered_map<const Node*, TapListener*>& all() {
        static auto& listeners = *new std::unordered_map<const Node*, TapListener*>;  // outlives the last node
        return listeners;
    }

    bool begin(Touch* touch) {
        // A refused touch isn't swallowed, so it can still reach what lies behind.
        if (!m_owner || !isSeenAt(m_node, touch->getLocation())) return false;
        m_hasStrayed = false;
        auto* list = scrollViewAround(m_node);
        // The list would not get a touch that is swallowed here, so it is handed on. Only a list
        // that accepts it hears of the rest.
        m_list = list && list->onTouchBegan(touch) ? list : nullptr;
        return true;
    }

    void move(Touch* touch) {
        if (auto kept = m_list.keep()) m_list->onTouchMoved(touch);
        // Once strayed, a finger stays so until the next touch, even if it returns to where it
        // began.
        m_hasStrayed |= (m_list && m_list->isDragging()) || !touch->isTap();
    }

    void end(Touch* touch) {
        // The last position counts as a move too, so a finger that strays only at the very end is
        // no tap.
        move(touch);
        if (auto kept = m_list.keep()) {
            if (m_hasStrayed) m_list->onTouchEnded(touch);
            else m_list->onTouchCancelled(touch);
        }
        if (!m_hasStrayed && isSeenAt(m_node, touch->getLocation())) tell();
    }

    void cancel(Touch* touch) {
        if (auto kept = m_list.keep()) m_list->onTouchCancelled(touch);
    }

    void tell() {
        auto handler = m_handler;  // a copy: the handler may set another
        // The owner is kept for the length of the call, as the handler may drop the last other
        // reference to it. If it has died already, nothing is called.
        if (auto kept = m_owner.keep()) handler();
    }

    Weak<Node> m_node;
    const Node* m_key;  // its address, also once it has died
    Weak<Object> m_owner;
    std::function<void()> m_handler;
    Weak<ScrollView> m_list;
    bool m_hasStrayed = false;
};

}  // namespace

bool isSeenAt(const Node* node, Vec2 place) { return node && covers(*node, place) && !isClippedAway(node, place); }

void setTapHandler(Node* node, Object* owner, std::function<void()> handler) {
    if (expect(node, "a node to tap")) TapListener::of(node)->setHandler(owner, std::move(handler));
}

bool isTapTarget(const Node* node) {
    auto* widget = dynamic_cast<const Widget*>(node);
    return (widget && widget->isTouchEnabled()) || dynamic_cast<const ListRow*>(node) || TapListener::isOn(node);
}
