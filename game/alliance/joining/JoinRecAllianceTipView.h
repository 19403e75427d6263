#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/ui/layout/CCAniNode.h"

/// Recommends the next of `AllianceManager`'s alliances, above the HUD's buttons.
class JoinRecAllianceTipView : public CCAniNode {
public:
    /// Null when there is none to recommend.
    static JoinRecAllianceTipView* create() { return engine::makeInitialised<JoinRecAllianceTipView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showLeader(const std::string& picture);
    void onJoinClick();
    void onCloseClick();

    CCSafeObject<AllianceInfo> m_alliance;
    CCSafeObject<engine::Node> m_iconNode;
    CCSafeObject<engine::Label> m_nameLabel, m_allianceLabel, m_infoLabel;
};
