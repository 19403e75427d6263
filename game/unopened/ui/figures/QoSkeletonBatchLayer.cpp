/*
 * Copies the scale of each visible node on the screen to its skeleton at every update; one that is
 * off the screen keeps its last scale until it returns.
 */
#include "game/unopened/ui/figures/QoSkeletonBatchLayer.h"

#include "game/base/WindowSize.h"
#include "game/ui/figures/QoSkeletonNode.h"

using namespace engine;

void QoSkeletonBatchLayer::update(float) {
    constexpr Size margin{300, 200};  // figures are larger than their nodes
    Size window = windowSize();
    // The margin is added on both sides: a window 960 wide accepts positions from -300 to 1260.
    const Rect screen(-margin.width, -margin.height, window.width + 2 * margin.width, window.height + 2 * margin.height);
    for (auto& child : getChildren()) {
        auto* node = dynamic_cast<QoSkeletonNode*>(child.get());
        if (!node || !node->isVisible() || !node->getSkeleton() || !screen.contains(toWorld(node->getPosition()))) continue;
        node->getSkeleton()->setScale(node->getScaleX(), node->getScaleY());
    }
}
