/*
 * Lays out the visible children anew at each visit of a visible row, just before the base class
 * draws them, so a text that grew is already in place in the same picture.
 */
#include "engine/scene/CenteredRow.h"

#include <algorithm>

namespace engine {

void CenteredRow::visit(Canvas& canvas, const Transform& parent) {
    if (isVisible()) arrange();
    Node::visit(canvas, parent);
}

void CenteredRow::arrange() {
    // Starts one gap short, to make up for the gap added after the last child: widths 30 and 20
    // with gap 6 give 56, not 62.
    float length = -m_gap;
    for (auto& child : getChildren())
        if (child->isVisible()) length += child->getBoundingBox().size.width + m_gap;
    if (length <= 0) return;

    Size room = getContentSize();
    if (room.width > 0) setScale(std::min(room.width / length, 1.f));
    float left = (room.width - length) / 2;
    for (auto& child : getChildren()) {
        if (!child->isVisible()) continue;
        Size size = child->getBoundingBox().size;
        Vec2 anchor = child->getAnchorPoint();
        child->setPosition(left + anchor.x * size.width, room.height / 2 + (anchor.y - 0.5f) * size.height);
        left += size.width + m_gap;
    }
}

}  // namespace engine
