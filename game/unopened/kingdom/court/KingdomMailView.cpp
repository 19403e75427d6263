/*
 * Shows an icon, an alliance and a player with a field for a mail's text, and lets the send button
 * be pressed only while there is text. Typing is followed through news, which runs
 * updateBtnStatus. News of a sent mail closes the view by the same method as the close button, so
 * the same sound is heard.
 */
#include "game/unopened/kingdom/court/KingdomMailView.h"

#include "game/mail/News.h"
#include "game/ui/News.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

bool KingdomMailView::init(const std::string& icon, const std::string& alliance, const std::string& player) {
    if (!setLayout("KingdomMailView")) return false;
    setTitleName("邮件123");
    showIcon(m_iconNode, icon, 130);
    showFitted(m_allianceTxt, alliance);
    showFitted(m_playerTxt, player);
    m_contentField->setMaxChars(300);
    m_contentField->setLineNumber(5);
    m_contentField->setFontColor({63, 44, 27});
    m_contentField->setText("defaultText");
    // Sets the button for the text that the field starts with, before any typing is told.
    updateBtnStatus();

    observe(News::textTyped, &KingdomMailView::updateBtnStatus);
    observe(News::mailSent, &KingdomMailView::onCloseClick);
    return true;
}

void KingdomMailView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_iconNode, m_playerTxt, m_allianceTxt, m_contentField, m_sendBtn, m_sprMailIcon));
    layout.handler("onCloseClick", this, &KingdomMailView::onCloseClick);
}

void KingdomMailView::updateBtnStatus() {
    // Only an empty text counts as none; a single space enables the button.
    m_sendBtn->setEnabled(!m_contentField->getText().empty());
    // Reads the state back from the button, so the icon's tint can't differ from it.
    m_sprMailIcon->setColor(m_sendBtn->isEnabled() ? Color3{255, 255, 255} : Color3{90, 85, 81});
}

void KingdomMailView::onCloseClick() {
    playSoundEffect("cancel");
    leaveView(this);
}
