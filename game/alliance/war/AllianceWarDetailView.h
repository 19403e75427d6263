#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/alliance/war/WarLooks.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// A rally or an attack with those who march in it or, where it is against the alliance, with those who defend.
class AllianceWarDetailView : public PopupBaseView {
public:
    static AllianceWarDetailView* create(AllianceTeamInfo* team) { return engine::makeInitialised<AllianceWarDetailView>(team); }
    bool init(AllianceTeamInfo* team);

    const AllianceTeamInfo& getTeam() const { return *m_team; }
    /// Whether the list shows attackers.
    bool getIsAttackPer() const;
    bool isFull() const { return countSoldiers() >= m_team->maxSoldiers; }
    /// Has the server say anew who takes part.
    void askForTeam();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void arrangeBottomBar();
    void showSides();
    void showTroops();
    void showButtons();
    void updateTime();
    void takeTeam(NetResult* result);

    AllianceTeamInfo::Troops& troops() const { return getIsAttackPer() ? m_team->member : m_team->reinforce; }
    /// The listed troops that have this value under a key; null for none.
    YuanJunInfo* findTroops(std::string YuanJunInfo::*key, const std::string& value) const;
    YuanJunInfo* ownTroops() const;
    int64_t countSoldiers() const;
    YuanJunInfo* makeFreePlace() const;

    /// Unfolds the troops, or folds them.
    void onCellClick(const std::string& uuid);
    /// Takes troops that were sent home off the list.
    void qianFanCallBack(const std::string& uid);
    void updateArriveTime(const engine::Dictionary& news);
    /// Asks whether to disband the rally.
    void jieSanAlliacne();
    /// Disbands the rally.
    void okJieSan();
    void onAttackClick();
    void onSupportClick();
    /// Calls the player's own troops home.
    void onGoHomeClick();
    /// Takes the player's own troops off the list.
    void sendBackArmy();

    WarLooks::WarSheets m_sheets;
    CCSafeObject<AllianceTeamInfo> m_team;
    bool m_isGathering = false;
    CCSafeObject<engine::Object> m_listener = engine::make<engine::Object>();  // hears also while a speed-up covers the view
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_cityIconNode, m_posNode1, m_infoList, m_bottomNode, m_fireNode1, m_fireNode2;
    /// `m_txtNum1` counts the lords who take part, `m_numZongzhanli` tells their power.
    CCSafeObject<engine::Label> m_teamTargetTxt, m_targetPosTxt, m_leaderTxt, m_txtNum1, m_armyNum, m_numZongzhanli, m_battleTxt,
        m_statusTxt;
    CCSafeObject<engine::Sprite> m_qizi;
    CCSafeObject<engine::ProgressBar> m_clipperNode;
    CCSafeObject<engine::ControlButton> m_jieSanBtn, m_attackBtn, m_supportBtn, m_goHomeBtn;
};
