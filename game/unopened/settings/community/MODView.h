/*
 * Declares the pages on which a moderator collects his pay and a senior one manages the others.
 * The first opens the second on either of its tabs. Layout members and button handlers are tied in
 * bindLayout, and server replies come back to the private methods. The time of pay and the chosen
 * kingdom live in ModController, outside the pages.
 */
#pragma once

#include "engine/widgets/EditBox.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/net/NetResult.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// A moderator's own page: his pay, and for a senior one the way to the others.
class MODView : public PopupBaseView {
public:
    static MODView* create() { return engine::makeInitialised<MODView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void getRewardData();
    void showPay();
    void onClickReward();
    void onClickMODManager();
    void onClickMODList();

    CCSafeObject<engine::Label> m_timeText;
    CCSafeObject<engine::ControlButton> m_rewardBtn;
    CCSafeObject<engine::Node> m_seniorNode;
};

/// Appoints moderators, and lists those of each kingdom.
class MODManagerPopUpView : public PopupBaseView {
public:
    // The values are the places of the buttons bound to m_tabs, Add 0 and List 1, so both orders
    // must change together.
    enum Tab { Add, List };

    static MODManagerPopUpView* create(Tab tab) { return engine::makeInitialised<MODManagerPopUpView>(tab); }
    bool init(Tab tab);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTab(int tab);
    void chooseKingdom(int index);
    void askForModerators();
    void getDataBack(NetResult* result);

    bool checkServerAndName() const;
    void onClickSearch();
    void searchBack(NetResult* result);
    void showFound(PlayerInfo* player);
    void onClickAssignment();

    Tabs m_tabs;
    // Null unless the latest search has succeeded; only a player held here can be appointed.
    CCSafeObject<PlayerInfo> m_found;
    CCSafeObject<ListView> m_card, m_kingdoms, m_moderators;
    CCSafeObject<engine::ControlButton> m_addBtn, m_listBtn;
    CCSafeObject<engine::Node> m_tabNode1, m_infoNode, m_tabNode2, m_listContainer, m_modContainer;
    CCSafeObject<engine::EditBox> m_kingdomInput, m_nameInput;
    CCSafeObject<engine::ControlButton> m_searchBtn;
};
