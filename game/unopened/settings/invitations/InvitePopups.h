#pragma once

#include "game/settings/options/SettingsList.h"

/// Says that the player's code or link is copied, and how he can pass it on.
class InvitationMethodView : public PopupBaseView {
public:
    static InvitationMethodView* create(const std::string& copied) {
        return engine::makeInitialised<InvitationMethodView>(copied);
    }
    bool init(const std::string& copied);

    /// Whether players pass on a link in place of their code.
    static bool sharesLinks();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onGoTwitterClick();

    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Label> m_infoLabel1;
    CCSafeObject<engine::Node> m_twitterNode;
};

/// What friends bring. Of the reward for the most of them it tells only that there is one.
class InviteRewardInfoView : public SettingsList {
public:
    static InviteRewardInfoView* create() { return engine::makeInitialised<InviteRewardInfoView>(); }
    bool init();
};

/// The player's friends of the social network, by name.
class FacebookInviteView : public SettingsList {
public:
    static FacebookInviteView* create(const std::vector<std::string>& names) {
        return engine::makeInitialised<FacebookInviteView>(names);
    }
    bool init(const std::vector<std::string>& names);
};
