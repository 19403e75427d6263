/*
 * Shows the alliance's announcement in a popup and, for a player who may edit it, swaps the label
 * for an input field at a tap. Saving sends the new text only if it differs from the alliance's
 * record. The record is written when the answer arrives, after which the kept words are emptied,
 * the change is posted and the popup closes.
 */
#include "game/alliance/settings/AllianceEditAnnounceView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/settings/TextEditors.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {
std::string& announcement() { return ownAlliance().announce; }
}  // namespace

bool AllianceEditAnnounceView::init(const std::string& text, bool editable) {
    if (!setLayout("AllianceEditAnnounceView")) return false;
    closeOnTapOutside(m_bg);
    alliances().closeWithMembership(this);
    m_announceTxt->setString(readable(text));
    m_btnSave->setVisible(editable);
    if (editable) onTap(m_announceTxt, &AllianceEditAnnounceView::beginEditing);
    return true;
}

void AllianceEditAnnounceView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_textNode, m_announceTxt, m_btnSave));
    layout.handler("onSaveClick", this, &AllianceEditAnnounceView::onSaveClick);
}

void AllianceEditAnnounceView::onExit() { post(News::allianceDialogClosed); }

void AllianceEditAnnounceView::beginEditing() {
    m_announceTxt->setVisible(false);
    m_inputBox = InputFieldMultiLine::create(m_textNode->getContentSize(), "UI_Alliance_TextBox.png", 24);
    m_inputBox->setAnchorPoint({});
    m_inputBox->setMaxChars(longestAllianceText);
    m_inputBox->setLineNumber(10);
    m_inputBox->setShowLineNum(10);
    m_box = boxForAllianceText("announce", announcement());
    // The field is tied to words kept under the box made just above, so m_box has to be set first;
    // onSaved() empties the same box.
    keptWords().follow(m_inputBox, m_box, announcement());
    m_textNode->addChild(m_inputBox);
    m_inputBox->openIME();
}

void AllianceEditAnnounceView::onSaveClick() {
    // Without a tap on the text there is no input field, so the null check must come before
    // getText(). Unchanged text closes the popup and sends nothing.
    if (!m_inputBox || m_inputBox->getText() == announcement()) return closeSelf();
    m_inputBox->closeIME();
    auto text = m_inputBox->getText();
    sendAndWait(new ChangeAllianceAttributesCommand("announce", text), this,
                [this, text](NetResult* result) { onSaved(result->getParams(), text); });
}

void AllianceEditAnnounceView::onSaved(const Dictionary* params, const std::string& sent) {
    // The sent text goes in first and the server's wording, if the answer has one, replaces it. If
    // "Hello!!" was sent and the answer says "Hello", the record ends with "Hello"; an answer
    // without the entry leaves "Hello!!".
    announcement() = sent;
    params->readIfPresent("announce", announcement());
    keptWords().write(m_box, {});
    post(News::announcementChanged);
    closeSelf();
    CCCommonUtils::flyWarning(textFor(Text::announcementSaved));
}
