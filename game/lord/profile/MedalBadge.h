#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// The medal that a lord wears, with its name, its stars and its glow.
class MedalBadge : public CCAniNode {
public:
    /// Null for a lord who wears none.
    static MedalBadge* create(const std::string& medalId, int stars);
    MedalBadge(const std::string& medalId, int stars);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_medalParticleNode, m_medalIcon, m_starNode;
    CCSafeObject<engine::Label> m_medalLable;
};
