/*
 * Shows a player's words about himself, and lets others translate them or himself rewrite them.
 * showWords() picks the text from m_description, m_translation and m_isTranslated, so each change
 * to these is followed by a call to it; showEditor() switches between the label and the edit box.
 * Words being typed go to keptWords() at each change, and are dropped once the server has taken
 * them.
 */
#include "game/lord/cards/QoSupermanTip.h"

#include "game/base/LocalController.h"
#include "game/chat/KeptWords.h"
#include "game/common/texts/NameTexts.h"
#include "game/lord/News.h"
#include "game/lord/ProfileCommands.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/scripts/LuaController.h"
#include "game/texts/lord/Cards.h"

using namespace engine;

namespace {
const auto ownBox = WordsBox::ofForm("celebrity");
}

bool QoSupermanTip::init(bool isOwn, const std::string& description) {
    constexpr float emptyBox = 96, boxWithWords = 250;
    if (!setLayout("superManTip")) return false;
    m_isOwn = isOwn;
    m_description = description;
    // Another's box is fitted to whether he has written anything; the player's own keeps the size
    // of the layout, which has room for the buttons.
    if (!isOwn) m_bgNode->setContentSize({m_bgNode->getContentSize().width, description.empty() ? emptyBox : boxWithWords});
    m_btnNode->setVisible(isOwn);
    m_editBox->setDelegate(this);
    m_translateSp->setVisible(!isOwn && !description.empty());
    showEditor(false);
    showWords();

    setModelLayerOpacity(0);
    closeOnTapOutside(m_bgNode, &QoSupermanTip::removeFromParent);
    onTap(m_translateSp, &QoSupermanTip::onTranslateTap);
    return true;
}

void QoSupermanTip::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bgNode, m_translateSp, m_editLb, m_editBox, m_btnNode, m_editBtn, m_saveBtn));
    layout.handler("onEditClick", this, &QoSupermanTip::onEditClick);
    layout.handler("onSaveClick", this, &QoSupermanTip::onSaveClick);
}

void QoSupermanTip::showWords() {
    constexpr Color3 written{222, 206, 170}, faint{140, 132, 116};
    // Only the owner is asked to write something, in a fainter colour; others see an empty box.
    bool showsPrompt = m_isOwn && m_description.empty();
    m_editLb->setString(showsPrompt ? textFor(Text::tellWhoYouAre) : readable(m_isTranslated ? m_translation : m_description));
    m_editLb->setColor(showsPrompt ? faint : written);
}

void QoSupermanTip::showEditor(bool isEditing) {
    m_editBox->setVisible(isEditing);
    m_editLb->setVisible(!isEditing);
    m_editBtn->setEnabled(!isEditing);
    m_saveBtn->setEnabled(isEditing);
}

void QoSupermanTip::onTranslateTap() {
    // The first tap fetches the translation, and later ones switch between it and the original
    // without asking again.
    if (m_translation.empty()) return askForTranslation();
    m_isTranslated = !m_isTranslated;
    showWords();
}

/// Asks for the translation, and listens only then: the news does not say whose words were translated.
void QoSupermanTip::askForTranslation() {
    stopObserving(News::cardTextTranslated);  // an earlier tap may have had no answer
    observe(News::cardTextTranslated, &QoSupermanTip::translateBack);
    scripts().translate(m_description, localization().getLanguageFileName(), 0, LuaController::HintText);
}

void QoSupermanTip::translateBack(const std::string& translation) {
    // With m_translation still empty, the next tap asks anew.
    if (translation.empty()) return;
    m_translation = translation;
    m_isTranslated = true;
    showWords();
}

void QoSupermanTip::onEditClick() {
    m_editBox->setCapitals(Capitals::Sentences);
    auto begun = keptWords().take(ownBox).words;
    // Words begun earlier but not saved come before the saved ones.
    m_editBox->setText(begun.empty() ? m_description : begun);
    showEditor(true);
}

void QoSupermanTip::editBoxChanged(EditBox*, const std::string& text) { keptWords().write(ownBox, {text}); }

void QoSupermanTip::onSaveClick() {
    m_editBox->closeKeyboard();
    auto words = m_editBox->getText();
    sendAndWait(new supermanDesSaveCommand(words), m_bgNode, this, [this, words](NetResult*) {
        // The new words count only once the answer is here; until then the old description stays,
        // and the draft with it.
        m_description = words;
        keptWords().write(ownBox, {});
        showEditor(false);
        showWords();
    });
}
