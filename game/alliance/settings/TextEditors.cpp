/*
 * Rewrites the alliance's announcement, introduction, name and tag from an open settings row. The
 * text editor switches between a label that shows the record and a box to type in, whose words are
 * kept until they have been saved. The name editor tests each change of its box, first here and
 * then with the server. Both send the same attribute command through `save`, and its callback
 * copies the new value into the alliance's record before the editor is shown afresh.
 */
#include "game/alliance/settings/TextEditors.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/joining/NameCheck.h"
#include "game/base/LocalController.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/alliance/AllianceSettings.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/MapUpdates.h"

using namespace engine;

namespace {

// These only limit what the boxes take. A name's length is tested again by
// `hasLengthOfAllianceName`, while a tag goes to the server unless it is empty or the present one.
constexpr int roomForName = 20, roomForTag = 3;

int goldForName() { return state().allianceCostK1; }
/// An alliance may change its tag once for nothing.
int goldForTag() { return ownAlliance().abbrRename == 0 ? 0 : state().allianceCostK2; }

}  // namespace

// The alliance's id is part of the key, so words left unsaved for one alliance don't turn up in
// the box of another. An attribute "a" in the alliance "7" gives "a/7".
WordsBox boxForAllianceText(const std::string& attribute, const std::string& text) {
    return WordsBox::ofSharedText(attribute + "/" + player().getAllianceId(), text);
}

AllianceTextEditor::AllianceTextEditor(const char* attribute, std::string AllianceInfo::*text)
    : m_attribute(attribute), m_text(text) {
    setLayout("AllianceTextEditor");
    m_introEditBox->setMaxChars(longestAllianceText);
    m_introEditBox->setLineNumber(6);
    // A tap on the field does the same as the edit button, but only while that is enabled, which
    // means that nothing is being edited. Otherwise a tap amid typing would start the edit again.
    onTap(m_introField, [this] {
        if (m_btnEdit->isEnabled()) onEditClick();
    });
    setEditing(false);
}

void AllianceTextEditor::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_introField, m_introTxt, m_introEditBox, m_btnEdit, m_btnSave));
    layout.handler("onEditClick", this, &AllianceTextEditor::onEditClick);
    layout.handler("onSaveClick", this, &AllianceTextEditor::onSaveClick);
}

// Writes to the label alone. The inherited `followRecord` calls this at each change of the record,
// so what is being typed in the box is not touched.
void AllianceTextEditor::open() { m_introTxt->setString(readable(ownAlliance().*m_text, longestAllianceText)); }

// The label and the edit button go together, and so do the box and the save button. Other methods
// rely on this when they take an enabled edit button to mean that nothing is being edited.
void AllianceTextEditor::setEditing(bool isEditing) {
    m_introTxt->setVisible(!isEditing);
    m_introEditBox->setVisible(isEditing);
    m_btnEdit->setEnabled(!isEditing);
    m_btnSave->setEnabled(isEditing);
}

void AllianceTextEditor::onEditClick() {
    playSoundEffect("writeletters");
    auto& text = ownAlliance().*m_text;
    m_box = boxForAllianceText(m_attribute, text);
    // The field may still follow the box of an earlier edit, so it leaves that one before it
    // follows the new one.
    KeptWords::leave(m_introEditBox);
    keptWords().follow(m_introEditBox, m_box, text);
    setEditing(true);
    m_introEditBox->openIME();
}

void AllianceTextEditor::onSaveClick() {
    playSoundEffect("determine");
    m_introEditBox->closeIME();
    // The text is copied before the request goes out, so the callback stores what was sent.
    auto text = m_introEditBox->getText();
    save(new ChangeAllianceAttributesCommand(m_attribute, text), [this, text](Dictionary* params) { saveSuccess(params, text); });
}

void AllianceTextEditor::saveSuccess(const Dictionary* params, const std::string& sent) {
    // The wording in the reply goes before the one that was sent, which is used only when the
    // reply has none.
    ownAlliance().*m_text = params->has(m_attribute) ? params->text(m_attribute) : sent;
    // The kept words are emptied only here, once the server has agreed, so a change that was not
    // accepted is still there to be sent again.
    keptWords().write(m_box, {});
    // The pointer to the member tells which of the two texts this editor serves. Only a new
    // announcement makes an event.
    if (m_text == &AllianceInfo::announce) alliances().addAnnounceEvent();
    setEditing(false);
    open();
}

AllianceNameEditor::AllianceNameEditor(Subject subject) : m_isTag(subject == Tag) {
    setLayout("AllianceNameEditor");
    m_nameTip1->setString(textFor(m_isTag ? Text::enterNewAllianceTag : Text::enterNewAllianceName));
    m_nameTip2->setString(textFor(m_isTag ? Text::tagPrecedesMemberNames : Text::allianceNameRule));
    m_nameEditBox->setMaxLength(m_isTag ? roomForTag : roomForName);
    m_nameEditBox->setCapitals(Capitals::Sentences);
    m_nameEditBox->setDelegate(this);
}

void AllianceNameEditor::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_nameTip1, m_nameEditBox, m_nameOKNode, m_nameTip2, m_modifyBtn, m_goldTxt));
    layout.handler("modifyNameClick", this, &AllianceNameEditor::modifyNameClick);
}

// Refers to the field in the record itself, so `modifyNameClick` can also assign the new name or
// tag through it.
std::string& AllianceNameEditor::present() const { return m_isTag ? ownAlliance().abbr : ownAlliance().name; }

// Worked out anew at each call, because a tag's price changes: it is 0 while `abbrRename` is 0,
// and `allianceCostK2` once the first change has set that to 1.
int AllianceNameEditor::price() const { return m_isTag ? goldForTag() : goldForName(); }

void AllianceNameEditor::open() {
    m_nameEditBox->setText("");
    m_nameOKNode->removeAllChildren();
    m_modifyBtn->setEnabled(false);
    showGoldPrice(m_goldTxt, price());
}

/// Follows the record. A name that is the alliance's by now has been saved, though the answer was lost.
void AllianceNameEditor::followRecord() {
    // `open` empties the box, so it is called only when the typed text has become the present one.
    // Otherwise just the price is brought up to date.
    if (m_nameEditBox->getText() == present()) open();
    else showGoldPrice(m_goldTxt, price());
}

// Takes back the verdict and the button at every change, since both belong to the text before it.
// An empty box gets no verdict, and the present name or one of a wrong length is refused without
// asking the server.
void AllianceNameEditor::editBoxChanged(EditBox* box, const std::string& text) {
    m_modifyBtn->setEnabled(false);
    m_nameOKNode->removeAllChildren();
    if (text.empty()) return;
    if (text == present() || (!m_isTag && !hasLengthOfAllianceName(text))) showVerdict(m_nameOKNode, false);
    else if (m_isTag) sendNameCheck(new CheckAllianceTagCommand(text), box, m_nameOKNode, m_modifyBtn);
    else sendNameCheck(new CheckAllianceNameCommand(text), box, m_nameOKNode, m_modifyBtn);
}

void AllianceNameEditor::modifyNameClick() {
    auto text = m_nameEditBox->getText();
    if (text == present()) return open();  // it is done and paid for, though the answer was lost
    playSoundEffect(m_isTag && price() > 0 ? "diamonds" : "determine");
    save(new ChangeAllianceAttributesCommand(m_isTag ? "abbr" : "name", text), [this, text](Dictionary*) {
        // The record is changed first, because `open` at the end reads the price from it.
        present() = text;
        if (m_isTag) ownAlliance().abbrRename = 1;
        refetchMap();  // its members and its ground bear it there
        CCCommonUtils::flyWarning(textFor(m_isTag ? Text::allianceTagChanged : Text::allianceNameChanged));
        open();
    });
}
