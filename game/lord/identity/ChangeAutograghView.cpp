/*
 * Opens the shared one-line editor on the words the player's city already bears, has each change
 * of them checked by the server, and on confirmation sends them off through `signCity`, which the
 * popup for a fallen city uses too.
 */
#include "game/lord/identity/ChangeAutograghView.h"

#include "game/base/LocalController.h"
#include "game/lord/ProfileCommands.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool ChangeAutograghView::init() {
    if (!initEditor({.titleKey = Text::citySignature,
                     .tooLongKey = Text::signatureIsTooLong,
                     .buttonKey = Text::signProfile,
                     .mostCounted = 32,
                     .mostTyped = 32}))
        return false;
    m_diceBtn->setVisible(false);
    m_editBox->setPositionX(0);
    // Comes after `initEditor`, since `write` checks the text at once and judges it by the limits
    // stored there.
    write(player().autograph);
    return true;
}

CommandBase* ChangeAutograghView::createCheck(const std::string& text) const { return new CheckAutographNameCommand(text); }

void ChangeAutograghView::onOkBtnClick() {
    auto words = m_editBox->getText();
    // The editor's own rules say nothing of line breaks, so the button can be enabled with one in
    // the text. It is turned away here, and the popup stays open.
    if (state().checkIsHaveEnter(words)) CCCommonUtils::tellInDialog(textFor(Text::lineBreaksNotAllowed));
    else signCity(this, player().uid, words);
}

void signCity(PopupBaseView* view, const std::string& ownerUid, const std::string& words) {
    playSoundEffect("currency");
    sendAndWait(new CheckAutographCommand(words, ownerUid), view, &PopupBaseView::closeSelf);
}
