#pragma once

#include "game/settings/accounts/NewACCCommand.h"
#include "game/ui/popups/PopupBaseView.h"

/// Who the player is and which accounts lead to him; the way to another character, and to a new one.
class SetAccountView : public PopupBaseView {
public:
    static SetAccountView* create() { return engine::makeInitialised<SetAccountView>(); }
    bool init();

    engine::Node* getGuideNode(std::string_view name) const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void showPlayer();
    void onUpdateState();

    void onBindClick();
    /// Offers the accounts to switch to.
    void onChangeClick();
    void onNewAccountClick();
    /// Warns before a new beginning.
    void onStartNewAccount();
    /// Warns for the last time.
    void onRetWarOKNewAccount();
    void warn(const char* titleKey, const std::string& text, NewACCCommand::Stage stage);
    /// Asks the server for a new character.
    void onSendNewAccount(NewACCCommand::Stage stage);

    CCSafeObject<engine::Node> m_iconNode;
    CCSafeObject<engine::Label> m_nameLabel, m_txtFuwuqiName, m_castleLabel, m_fbActLabel, m_fbActMsgLabel, m_gpActLabel,
        m_gpActMsgLabel, m_noAct1Label, m_noAct2Label, m_rdMsgLabel, m_newActLabel;
    CCSafeObject<engine::ControlButton> m_bindBtn;
};
