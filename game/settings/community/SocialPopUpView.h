#pragma once

#include "game/settings/options/SettingsList.h"

// Nothing in the game uses this class.
/// The ways to the game's pages in the social networks.
class SocialPopUpView : public SettingsList {
public:
    static SocialPopUpView* create() { return engine::makeInitialised<SocialPopUpView>(); }
    bool init();
    ~SocialPopUpView() override;
};

/// Invites the player into the game's group at QQ.
class QQGroupJoinView : public PopupBaseView {
public:
    static QQGroupJoinView* create() { return engine::makeInitialised<QQGroupJoinView>(); }
    bool init();

    // Nothing in the game calls these.
    engine::Node* getGuideNode(std::string_view area) const { return area == "end" ? m_closeBtn.get() : m_panel.get(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void gotoJoinQQGroup();

    CCSafeObject<engine::Node> m_panel;
    CCSafeObject<engine::ControlButton> m_closeBtn;
};
