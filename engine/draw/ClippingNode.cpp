/*
 * Keeps the children of a node within a region, by one of two routes. An upright rectangle without
 * a mask goes to the canvas as a clip; a mask, an inverted node or a turned one goes through a
 * stencil, into which the mask or the node's own rectangle is drawn. Either route wraps the
 * ordinary visit in a push and its matching pop.
 */
#include "engine/draw/ClippingNode.h"

#include "engine/draw/Canvas.h"

namespace engine {

ClippingNode* ClippingNode::create(Node* mask) {
    auto* node = make<ClippingNode>();
    node->setMask(mask);
    return node;
}

ClippingNode* ClippingNode::create(Size size) {
    auto* node = make<ClippingNode>();
    node->setContentSize(size);
    return node;
}

void ClippingNode::setMask(Node* mask) {
    if (mask == m_mask) return;
    // Holds the old mask past the assignment below, so that companionChanged can still be given
    // it.
    Ref<Node> previous = m_mask;
    m_mask = mask;
    companionChanged(previous);
}

void ClippingNode::visit(Canvas& canvas, const Transform& parent) {
    if (!isVisible()) return;
    Transform world = parent * localTransform();
    // With b and c at zero the transform only scales and moves, so the rectangle's sides stay
    // parallel to the axes and a clip rectangle describes it exactly.
    bool upright = world.b == 0 && world.c == 0;
    if (!m_mask && !m_inverted && upright) {
        canvas.pushClip(world.apply(Rect({}, getContentSize())));
        Node::visit(canvas, parent);
        canvas.popClip();
        return;
    }
    canvas.pushStencil([&](Canvas& stencil) { drawMask(stencil, world); }, m_alphaThreshold, m_inverted);
    Node::visit(canvas, parent);
    canvas.popStencil();
}

void ClippingNode::drawMask(Canvas& canvas, const Transform& world) const {
    if (m_mask) m_mask->visit(canvas, world);
    else canvas.rectangle({}, world, Rect({}, getContentSize()), {});
}

// Nothing in the game calls these.

void ClippingNode::setAlphaThreshold(float threshold) { change(m_alphaThreshold, threshold); }

void ClippingNode::setInverted(bool inverted) { change(m_inverted, inverted); }

}  // namespace engine
