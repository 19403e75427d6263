#pragma once

#include "engine/draw/Sprite.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// A piece of research in its tree: its level, whether the next can be had, and the time while that is researched.
class ScienceCell : public CCAniNode {
public:
    static ScienceCell* create(int researchId) { return engine::makeInitialised<ScienceCell>(researchId); }
    bool init(int researchId);

    bool isResearching() const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refreash();
    void showCountdown(int seconds);
    void onResearchFinished(int researchId);
    void onClick();

    int m_researchId = 0;
    CCSafeObject<engine::Sprite> m_icon;
    CCSafeObject<engine::Node> m_mainNode, m_picNode, m_particleNode, m_timershow;
    CCSafeObject<engine::Label> m_nameLabel, m_lvLabel, m_timecntslabel;
    CCSafeObject<engine::Sprite> m_newIcon;
};
