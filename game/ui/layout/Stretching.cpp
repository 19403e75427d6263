/*
 * Changes a node's height while one edge stays put. The edge is measured before and after, and the
 * node moved by the difference, so this works for any anchor.
 */
#include "game/ui/layout/Stretching.h"

#include "engine/draw/NineSlice.h"

using namespace engine;

namespace {

void setHeight(Node* node, float height) { node->setContentSize({node->getContentSize().width, height}); }

void lowerUpperEdge(Node* node, float by) {
    float lowerEdge = node->getBoundingBox().minY();
    setHeight(node, node->getContentSize().height - by);
    node->setPositionY(node->getPositionY() + lowerEdge - node->getBoundingBox().minY());
}

}  // namespace

void extendDown(Node* node, float by) {
    float upperEdge = node->getBoundingBox().maxY();
    setHeight(node, node->getContentSize().height + by);
    // With the anchor in the middle, 20 more height lifts the upper edge by 10; moving down by 10
    // restores it, and the lower edge ends 20 lower.
    node->setPositionY(node->getPositionY() + upperEdge - node->getBoundingBox().maxY());
}

void shortenBoard(Node* board, float by) {
    // Inner boards lose height at the top, the outermost at the bottom. As its lower edge rises,
    // it carries the inner ones up, so their upper edges stay in place on the screen.
    for (; dynamic_cast<NineSlice*>(board->getParent()); board = board->getParent()) lowerUpperEdge(board, by);
    extendDown(board, -by);
    auto* popup = board->getParent();
    // The board's middle has risen by half of what it lost, so a popup without a size sinks by
    // that much.
    if (popup->getContentSize() == Size()) popup->setPositionY(popup->getPositionY() - by / 2);
}
