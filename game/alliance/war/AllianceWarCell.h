#pragma once

#include "game/alliance/war/WarLooks.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/lists/ListRows.h"

/// A march or a rally in the war list, with both sides and its countdown. Our side stands left.
class AllianceWarCell : public ListRow {
public:
    AllianceWarCell();
    void setData(AllianceTeamInfo* war);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    enum class Phase { Gathering, Marching, Arrived, Razing };

    Phase phaseNow() const;
    void showWar();
    /// Fills the row of an attack.
    void setSignNodeInfo();
    /// Fills the row of a rally.
    void setTeamNode2Info();
    /// Fills the row of a building under attack.
    void setTerritoryNodeInfo();
    void updateTime();
    void showTimeLeft();
    engine::Node* plateOfTarget() const;
    void onPlaceClick(engine::Node* plate, int tileIndex, bool followsMarch = false);
    /// Opens the war's details.
    void playScaleAniEnd();

    WarLooks::WarSheets m_sheets;
    CCSafeObject<AllianceTeamInfo> m_war;
    Phase m_phase = Phase::Gathering;
    CCSafeObject<engine::Sprite> m_qizhi001, m_signSpr1, m_signSpr2, m_teamAction1, m_teamAction2, m_dikuangTop;
    CCSafeObject<engine::Node> m_cityIconNode, m_signNode, m_head1, m_head2, m_signClick2, m_signClick4, m_teamNode2, m_posNode2,
        m_teamHeadNode1, m_teamHeadNode2, m_territoryNode, m_tPosNode, m_tPicNode, m_tHeadNode2;
    /// In the row of an attack, `m_sTxt1` and 3 tell the left side's name and place, 2 and 4 the right one's. In that of a rally,
    /// `m_teamTxt1` and 2 tell the left side's name and its lords, 3 and 4 the right one's.
    CCSafeObject<engine::Label> m_sTitleTxt, m_sStatusTxt, m_sTimeTxt, m_sTxt1, m_sTxt2, m_sTxt3, m_sTxt4, m_teamTitleTxt,
        m_teamStatusTxt, m_teamTimeTxt, m_teamTargetTxt, m_teamTargetPosTxt1, m_teamTxt1, m_teamTxt2, m_teamTxt3, m_teamTxt4,
        m_tTitleTxt, m_tStatusTxt, m_tTimeTxt, m_tTargetTxt, m_tCoordTxt, m_tNameTxt, m_tNumTxt;
};
