#pragma once

#include "engine/widgets/EditBox.h"
#include "game/ui/popups/PopupBaseView.h"

/// Takes the name of an account, which the device remembers. The password is only compared with its repetition.
class RegisterView : public PopupBaseView {
public:
    static RegisterView* create() { return engine::makeInitialised<RegisterView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void keyPressedBtnOk();
    void keyPressedBtnCancel() { closeSelf(); }

    CCSafeObject<engine::EditBox> m_account, m_password, m_passwordAgain;
};
