#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/quests/AchievementInfo.h"
#include "game/ui/layout/CCAniNode.h"

/// The medal that a lord wears, with its name, its stars and its glow.
class MedalBadge : public CCAniNode {
public:
    /// `medals` are all that the lord has. Null for one who wears none.
    static MedalBadge* create(const std::string& medalId, const std::map<std::string, MedalInfo>& medals);
    MedalBadge(const std::string& medalId, int stars);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_medalParticleNode, m_medalIcon, m_starNode;
    CCSafeObject<engine::Label> m_medalLable;
};
