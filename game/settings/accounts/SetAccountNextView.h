#pragma once

#include "game/settings/accounts/PlatformAccount.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// A button for each network: binds its account to the player's character or lets it go, or changes to that account's character.
/// Who wants to change may also go back to the gate.
class SetAccountNextView : public PopupBaseView {
public:
    static SetAccountNextView* create(BindAction action) { return engine::makeInitialised<SetAccountNextView>(action); }
    bool init(BindAction action);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void updateButtonState();

    void FacebookCallback();
    void onResponsed_3rdPlatform(const std::string& json);
    void tellFailure(const std::string& text);
    void loginGoogleAction(const std::string& id, const std::string& name);
    engine::Callback* thenClose();
    void UserBindCancel(const std::string& platform);

    Sheets m_sheets{Sheet::common(308)};
    BindAction m_action = BindAction::Bind;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_viewBg;
    CCSafeObject<engine::Label> m_titleText, m_description;
    CCSafeObject<engine::Node> m_Listnode;
};
