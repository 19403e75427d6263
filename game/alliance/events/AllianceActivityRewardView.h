#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// What the siege of monsters brings: for kills, for the alliance's rank and for the player's.
class AllianceActivityRewardView : public PopupBaseView {
public:
    static AllianceActivityRewardView* create() { return engine::makeInitialised<AllianceActivityRewardView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForRewards();
    /// Takes the rewards from the reply.
    void callBack(NetResult* result);
    /// Shows the time, each second.
    void scheduleHandle();
    void showRewardByTab(int tab);
    ListRows showGoals();
    ListRows showRanking(bool ofAlliances);

    void onCloseClick() { closeSelf(); }
    void onInfoClick();
    void onAllRewardsClick();
    void onPlayersClick();
    void onAlliancesClick();

    Tabs m_tabs;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_clickArea;
    /// Above the rewards: `m_tipTxt1` is the heading, 2 and 3 tell kills and rank.
    CCSafeObject<engine::Label> m_timeTxt, m_tipTxt1, m_tipTxt2, m_tipTxt3;
    CCSafeObject<engine::ControlButton> m_tab1, m_tab2, m_tab3;
    CCSafeObject<engine::Node> m_scNode, m_btnNode;
};
