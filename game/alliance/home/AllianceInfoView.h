#pragma once

#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The home of an alliance: its card, and below it either what its members do together or its history.
class AllianceInfoView : public PopupBaseView {
public:
    static AllianceInfoView* create(AllianceInfo* alliance) { return engine::makeInitialised<AllianceInfoView>(alliance); }
    bool init(AllianceInfo* alliance);

    engine::Node* getGuideNode(std::string_view area) const;
    HudTitle hudTitle() const override { return HudTitle::Building; }
    /// Leads from the history back to the functions, and from these out of the view.
    void goBack() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch*) override { return true; }
    void onTouchEnded(engine::Touch* touch) override;

    const AllianceInfo& alliance() const;
    bool isOwn() const;
    void connectButtons();
    void coverDuringTutorial();

    void showAlliance();
    void showCard();
    void showRights();
    void changeAllicaneIcon();
    /// Lists the alliance's functions.
    void initFun();
    void updateApplyFlag();
    void playApplyTipAnim();
    void showFunOrEvent(bool functions);
    void showToggle();

    /// Asks for more of the history.
    void callMore();
    /// Adds what has come to the history, and shows an announcement that the player has not read.
    void getCallData(NetResult* result);
    /// Marks the announcement as read.
    void onOKNow();
    bool isHistoryForgotten() const;
    void showEvents();
    void updateAllianceEvent();
    void updateAnnounce();
    void onEventTapped(int index);
    void clickEventCell(int type);

    void onArrowBtnClick() { showFunOrEvent(true); }
    void onTipBtnClick();

    Sheets m_sheets{Sheet::common(4), Sheet::common(7), Sheet::newUI(6)};
    CCSafeObject<AllianceInfo> m_other;                     // null for the player's own, which lies in his record
    std::vector<CCSafeObject<AllianceEventInfo>> m_events;  // the newest first
    int m_eventCount = 0;                                   // on the server
    engine::Vec2 m_applyTipPlace;
    CCSafeObject<ListView> m_functionList, m_eventList;
    /// `m_allanceJieji001` tells the alliance's level, `m_allanceZijin001` its points.
    CCSafeObject<engine::Label> m_titleTxt, m_allanceJieji001, m_nameTxt, m_leaderTxt, m_powerTxt, m_membersTxt,
        m_allanceZijin001, m_language;
    /// `m_newEditNode` leads from the functions to the history, and back.
    CCSafeObject<engine::Node> m_allianceIcon, m_newEditNode, m_eventNode, m_funList, m_bottomNode, m_btnNode, m_mailSpr,
        m_inviteSpr, m_memberSpr, m_applyNode, m_managerSpr;
    CCSafeObject<engine::Sprite> m_gonggaoIcon;
};
