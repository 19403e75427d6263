/*
 * Takes an account's name and a password typed twice. OK compares the two passwords, stores only
 * the name on the device and closes, while Cancel closes without storing.
 */
#include "game/unopened/settings/accounts/RegisterView.h"

#include "game/base/LocalController.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/lord/Community.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

bool RegisterView::init() { return setLayout("RegisterDialog"); }

void RegisterView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_account, m_password, m_passwordAgain));
    layout.handler("keyPressedBtnOk", this, &RegisterView::keyPressedBtnOk);
    layout.handler("keyPressedBtnCancel", this, &RegisterView::keyPressedBtnCancel);
}

void RegisterView::keyPressedBtnOk() {
    // The view stays open after a mismatch, so the player can correct the entry.
    if (m_password->getText() != m_passwordAgain->getText()) return CCCommonUtils::flyText(textFor(Text::accountPasswordsDiffer));
    remember(mailAccountKey, m_account->getText());
    closeSelf();
}
