/*
 * Sends a typed gift code to the server and tells the player how it went. init prepares the field
 * and makes m_btnOk its return button; onBtnOkClick sends the text, and tellResult turns the reply
 * into a message.
 */
#include "game/settings/CDkeyPopUpView.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool CDkeyPopUpView::isOffered() { return state().gameSetK5; }

bool CDkeyPopUpView::init() {
    if (!setLayout("CDkey")) return false;
    m_editBox->setCapitals(Capitals::Sentences);
    m_editBox->setDelegate(this);
    m_editBox->setReturnButton(m_btnOk);
    closeOnTapOutside(m_background);
    return true;
}

void CDkeyPopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_background, m_editBox, m_btnOk));
    layout.handler("onBtnOkClick", this, &CDkeyPopUpView::onBtnOkClick);
}

void CDkeyPopUpView::onBtnOkClick() {
    playSoundEffect("currency");
    sendAndWait(new CDkeyRewardCommand(m_editBox->getText()), m_btnOk, this, &CDkeyPopUpView::tellResult);
}

void CDkeyPopUpView::tellResult(NetResult* result) {
    // The server's number is the index, so the order must match: 2 says that the code is used.
    constexpr const char* messages[] = {Text::giftCodeRedeemed, Text::giftCodeUnknown,  Text::giftCodeUsed,
                                        Text::giftCodeExpired,  Text::giftCodeKindUsed, Text::giftCodeWrongKingdom};
    constexpr int redeemed = 0;
    // Stays -1 when the reply has no number: no message is shown and the popup stays open, as it
    // does for each number but 0.
    int number = -1;
    result->getParams()->readIfPresent("result", number);
    if (number >= 0 && number < std::ssize(messages)) CCCommonUtils::flyWarning(textFor(messages[number]));
    if (number == redeemed) closeSelf();
}
