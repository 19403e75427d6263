/*
 * Builds a white mask in the node's own coordinates and hands it to a clipping node, which
 * `clippedBy` sizes and places.
 */
#include "game/unopened/ui/effects/ClippingNodeExt.h"

#include "engine/draw/DrawNode.h"

using namespace engine;

namespace {

ClippingNode* clippedBy(Node* mask, Size size, Vec2 position) {
    auto* node = ClippingNode::create(mask);
    node->setContentSize(size);
    // The middle of the content size lands on `position`; the mask's own coordinates still start
    // at the lower left corner.
    node->setAnchorPoint({0.5f, 0.5f});
    node->setPosition(position);
    return node;
}

}  // namespace

ClippingNode* ClippingNodeExt::createRect(Size size, Vec2 position) {
    const Vec2 corners[] = {{0, 0}, {size.width, 0}, {size.width, size.height}, {0, size.height}};
    auto* mask = DrawNode::create();
    mask->drawPolygon(corners, white);
    return clippedBy(mask, size, position);
}

ClippingNode* ClippingNodeExt::createCircle(Size size, Vec2 position) {
    auto* mask = DrawNode::create();
    // Only the width sets the radius: 80 by 40 gives a radius of 40.
    mask->drawCircle({}, size.width / 2, white);
    return clippedBy(mask, size, position);
}
