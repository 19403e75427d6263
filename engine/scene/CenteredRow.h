#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Keeps its children side by side in its middle, however long their texts become, such as a picture and its price. Hidden
/// ones take no room. A row with a width makes itself smaller when that is not enough.
class CenteredRow : public Node {
public:
    static CenteredRow* create() { return make<CenteredRow>(); }
    void setGap(float gap) { m_gap = gap; }
    void visit(Canvas& canvas, const Transform& parent) override;

private:
    void arrange();
    float m_gap = 6;
};

}  // namespace engine
