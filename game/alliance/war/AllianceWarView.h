/*
 * Declares the war room's view, which holds a single list for both tabs and remembers whether the
 * server has filled it yet, so that "no wars" and "not known" stay apart.
 */
#pragma once

#include "game/alliance/joining/MembersOnlyView.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"

class NetResult;

/// The marches and rallies of the alliance, and those against it.
class AllianceWarView : public MembersOnlyView {
public:
    // `Attacks` and `Defence` follow the order of the two tab buttons; `NotChosen` belongs to no
    // button and lasts until a tap or a list with wars.
    enum Tab : int { NotChosen = -1, Attacks = 0, Defence = 1 };

    /// Without a tab, the server's list tells where something happens.
    static AllianceWarView* create(Tab tab = NotChosen) { return engine::makeInitialised<AllianceWarView>(tab); }
    bool init(Tab tab);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fill();
    void onClickTab(int tab);
    void askForWars();
    void onWarsCounted();
    void updateInfo(NetResult* result);
    void refresh();
    void countWars() const;
    void refreshTableView();
    void onClickResult();

    std::vector<CCSafeObject<AllianceTeamInfo>> m_wars;
    int m_tab = NotChosen;
    // Set by the first reply and not reset here.
    bool m_hasList = false;
    Tabs m_tabs;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_tabBtn1, m_tabBtn2;
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::Label> m_infoTxt;
};
