#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The way to all leaderboards: those of the kingdom, and those within the player's alliance.
class AllRankListPopUpView : public PopupBaseView {
public:
    enum Mode : int { Kingdom = 3, Alliance = 4 };

    static AllRankListPopUpView* create(Mode mode) { return engine::makeInitialised<AllRankListPopUpView>(mode); }
    bool init(Mode mode);

    /// Whether the castle is too low for the kingdom's leaderboards, which the player is told then.
    static bool tellIfKingdomRanksAreClosed();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void setTouchChoose(Mode mode);
    void showPlatform();
    void giveFootToList();
    /// Lists the kingdom's rankings.
    void onAllanceabroadClick();
    /// Lists the alliance's own rankings.
    void onAllancewithinClick();
    void onGameCenterClick();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_allanceAbroad, m_allanceWithin, m_gameCenterBtn;
    CCSafeObject<engine::Node> m_infoList, m_platformNode, m_facebookIcon;  // the last shows Google Play's sign
    CCSafeObject<engine::Label> m_hintText;
};

/// The way to the two leaderboards of the war for the throne.
class ThroneRankListPopUpView : public PopupBaseView {
public:
    static ThroneRankListPopUpView* create() { return engine::makeInitialised<ThroneRankListPopUpView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_infoList;
};
