/*
 * Numbers the wanted nodes by walking the running scene in drawing order, so a higher number lies
 * further in front.
 */
#include "engine/input/Audience.h"

#include "engine/scene/Director.h"

namespace engine {

using Order = std::unordered_map<const Node*, size_t>;

static void number(const Node& node, const std::unordered_set<const Node*>& wanted, Order& order) {
    auto& children = node.getChildren();
    size_t i = 0;
    // Children must be sorted by local Z: the first one that is not negative ends the part drawn
    // behind the node.
    for (; i < children.size() && children[i]->getLocalZ() < 0; ++i) number(*children[i], wanted, order);
    if (wanted.contains(&node)) order.emplace(&node, order.size());
    for (; i < children.size(); ++i) number(*children[i], wanted, order);
}

Order drawingOrderOf(const std::unordered_set<const Node*>& wanted) {
    Order order;
    auto* scene = Director::shared().getRunningScene();
    if (scene && wanted.size() > 1) number(*scene, wanted, order);
    return order;
}

}  // namespace engine
