#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Keeps what it holds side by side and the whole in its middle, whatever its labels come to say: a picture and its price.
/// Hidden ones take no room. A row with a width makes itself smaller when that is not enough.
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
