#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Shows its children only where a mask is: any node, such as a sprite, a polygon or a layer. Without a mask, only within its
/// own rectangle, whose size may change in every frame.
class ClippingNode : public Node {
public:
    static ClippingNode* create(Node* mask);
    static ClippingNode* create(Size size);

    /// Sets the mask, which stands in this node's space without being a child of it.
    void setMask(Node* mask);
    Node* getMask() const { return m_mask; }
    /// Pixels of the mask count when their alpha is above this. Below 0, as at first, all that it covers counts, however
    /// transparent.
    void setAlphaThreshold(float threshold);
    /// Shows the children only where the mask is not.
    void setInverted(bool inverted);

    void visit(Canvas& canvas, const Transform& parent) override;

protected:
    Node* companion() const override { return m_mask; }

private:
    void drawMask(Canvas& canvas, const Transform& world) const;

    Ref<Node> m_mask;
    float m_alphaThreshold = -1;
    bool m_inverted = false;
};

}  // namespace engine
