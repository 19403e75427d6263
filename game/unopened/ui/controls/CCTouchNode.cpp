/*
 * Tests touches against a diamond that follows the node's scale.
 */
#include "game/unopened/ui/controls/CCTouchNode.h"

using namespace engine;

bool CCTouchNode::init(float width, float height) {
    m_touchWidth = width;
    m_touchHeight = height;
    return true;
}

bool CCTouchNode::touchedInside(const Touch* touch) const {
    if (!isVisible() || !getParent()) return false;
    Vec2 way = getParent()->toNode(touch->getLocation()) - getPosition();
    float width = m_touchWidth / 2 * getScaleX(), height = m_touchHeight / 2 * getScaleY();
    float across = std::abs(way.x), up = std::abs(way.y);
    // This is across / width + up / height <= 1 without the divisions. With halves of 100 and 50,
    // a touch 50 across may be up to 25 high.
    return across <= width && up <= height && up * width <= height * (width - across);
}
