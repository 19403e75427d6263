/*
 * Shows one message of a conversation as a bubble, the player's own on one side and others' on the
 * other, with a switch between translation and original. `addRow` measures the text once and
 * passes the height on, so the row and the cell's layout are reckoned by the same `heightOf`.
 * `setData` then fills the side that applies. The choice of wording is stored in the message
 * itself and so outlasts the cell, while `m_translationShown` records what the cell shows at the
 * moment.
 */
#include "game/mail/letters/MailDialogCell.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/chat/ChatController.h"
#include "game/lord/cards/PlayerInfoBtnPopUpView.h"
#include "game/mail/MailTranslation.h"
#include "game/mail/store/MailRemoval.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"
#include "game/settings/options/LanguageTile.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr float textWidth = 305, headSize = 75;
constexpr float aroundText = 48, lowestBubble = 82, lowestRow = 130;

// Outside chat rooms the type alone tells the player's own messages. A room has one type for
// everybody's, so there the uid decides.
bool isOwn(const MailDialogInfo& message) {
    return MailType::isOwnMessage(message.type) || (message.type == MailType::ChatRoom && message.uid == player().uid);
}

// A translation equal to the contents counts as none, so no note is shown for it and no room is
// kept.
bool hasUsefulTranslation(const MailDialogInfo& message) {
    return state().isMailTranslationOn && !checkSameLangBySystem(message.originalLang) && message.fromUid != player().uid &&
           !message.translationMsg.empty() && message.translationMsg != message.contents;
}

/// The height of a message's row without the line that tells the time. A translated message has room for a note below it.
float heightOf(const MailDialogInfo& message, float textHeight) {
    float languageLine = !isOwn(message) && hasUsefulTranslation(message) ? 50 : 0;
    // The row grows only by what the bubble needs beyond its lowest height. A text of 30 gives 30
    // + 48 - 82, which is below 0, so the row stays at 130; a text of 100 gives 66 more, hence
    // 196. With the translation note it is 246.
    return lowestRow + std::max(std::floor(textHeight) + languageLine + aroundText - lowestBubble, 0.f);
}

bool isReadTranslated(const MailDialogInfo& message) { return hasUsefulTranslation(message) && !message.showOriginal; }

}  // namespace

// The row keeps pointers to the message and the mail, so both must outlive it. Both wordings go
// into the measure, because the height is not reckoned again when the player switches between
// them.
void MailDialogCell::addRow(ListRows& rows, MailDialogInfo& message, MailInfo& mail, bool showTime, TextMeasure& measure) {
    constexpr float timeHeight = 50;
    float textHeight = measure.heightOf(message.contents, message.translationMsg, textWidth);
    rows.add<MailDialogCell>(&message, &mail, showTime, textHeight)
        .setHeight(heightOf(message, textHeight) + (showTime ? timeHeight : 0));
}

MailDialogCell::MailDialogCell() {
    setLayout("MailDialogCell");
    onTap(m_headNode2, &MailDialogCell::onHeadTap);
    onTap(m_langNode2, &MailDialogCell::onLanguageTap);
}

void MailDialogCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_totalNode, m_timeNode, m_timeText1, m_cellnode1, m_headNode1, m_cellBGSpr1, m_contentText1,
                           m_cellnode2, m_headNode2, m_cellBGSpr2, m_contentText2, m_translateNode2, m_translateLabel2,
                           m_langNode2, m_deleteBtn));
    layout.handler("onTranslateClick", this, &MailDialogCell::onTranslateClick);
}

void MailDialogCell::setData(MailDialogInfo* message, MailInfo* mail, bool showTime, float textHeight) {
    constexpr float aboveBubble = 20;
    m_dialogInfo = message;
    m_mailInfo = mail;
    // Needed by `fitBubble` and the place of the translation note, so it is set before either side
    // is shown.
    m_bubbleHeight = textHeight + aroundText;
    // `heightOf` leaves out the line with the time, so the contents stand equally high above the
    // row's bottom with and without it.
    m_totalNode->setPositionY(heightOf(*message, textHeight) - aboveBubble);
    m_timeNode->setVisible(showTime);
    m_timeText1->setString(CCCommonUtils::timeStampToDate(message->createTime));

    bool own = isOwn(*message);
    m_cellnode1->setVisible(own);
    m_cellnode2->setVisible(!own);
    m_deleteBtn->setPositionX(own ? 40 : 600);
    m_deleteBtn->setVisible(message->type != MailType::ChatRoom);  // there a message has no uid of its own
    if (own) showOwnSide();
    else showPartnersSide();
}

// Who wrote a message from the other side. In a conversation the mail knows the partner; in a chat
// room the message names its sender, and the picture that the chat knows for him takes precedence
// over the one in the message.
MailDialogCell::Sender MailDialogCell::partner() const {
    auto& message = *m_dialogInfo;
    if (message.type != MailType::ChatRoom)
        return {m_mailInfo->fromUid, m_mailInfo->oldName, m_mailInfo->pic, m_mailInfo->picVer};
    Sender member{message.fromUid, message.fromName, message.pic, message.picVer};
    auto* known = chat().m_userInfoByUid->dictionary(member.uid);
    known->readIfPresent("headPic", member.pic);
    known->readIfPresent("headPicVer", member.picVer);
    return member;
}

void MailDialogCell::showOwnSide() {
    showPortrait(m_headNode1, player().uid, player().pic, player().picVer, headSize);
    m_contentText1->setString(readable(m_dialogInfo->contents));
    fitBubble(m_cellBGSpr1, m_contentText1);
}

void MailDialogCell::showPartnersSide() {
    auto sender = partner();
    showPortrait(m_headNode2, sender.uid, sender.pic, sender.picVer, headSize);
    m_translateNode2->setVisible(hasUsefulTranslation(*m_dialogInfo));
    // Puts the note one bubble's height down, into the 50 that `heightOf` adds under the same
    // condition.
    m_translateNode2->setPositionY(-m_bubbleHeight);
    showPartnersText(isReadTranslated(*m_dialogInfo));
}

void MailDialogCell::showPartnersText(bool translated) {
    auto& message = *m_dialogInfo;
    // Remembered for `onLanguageTap`, which shows the opposite.
    m_translationShown = translated;
    m_contentText2->setString(readable(translated ? message.translationMsg : message.contents));
    m_translateLabel2->setString(translated ? translationNote(message.originalLang) : textFor(Text::originalWording));
    fitBubble(m_cellBGSpr2, m_contentText2);
}

void MailDialogCell::fitBubble(Node* bubble, const Label* text) const {
    constexpr float besideText = 36;
    // The width is read from the label, so its text must be set before. The height stays the same
    // for both wordings.
    bubble->setContentSize({text->getContentSize().width + besideText, m_bubbleHeight});
}

void MailDialogCell::onHeadTap() {
    auto sender = partner();
    bool isRoom = m_dialogInfo->type == MailType::ChatRoom;  // whose messages have many senders
    // In a room the name of the mail says nothing about the sender who was tapped, so none is
    // expected.
    auto expectedName = isRoom ? "" : readable(m_mailInfo->fromName, longestShownName);
    openPopup(PlayerInfoBtnPopUpView::create(readable(sender.name, longestShownName), sender.uid, false, expectedName));
}

void MailDialogCell::onLanguageTap() {
    // Without a translation there is nothing to switch to: one is requested, and the cell stays as
    // it is.
    if (!m_translationShown && m_dialogInfo->translationMsg.empty()) return mailTranslation().addLocalTranslate(m_dialogInfo);
    // If the translation is on show, the original is now preferred, and the other way round.
    m_dialogInfo->showOriginal = m_translationShown;
    showPartnersText(!m_translationShown);
}

// Offers to delete this message, unless the mail is saved, of which the player is told instead.
void MailDialogCell::onTranslateClick() {
    if (MailRemoval::tellIfSaved(*m_mailInfo)) return;
    // The dialog takes along the conversation's key and the message's uid rather than the cell or
    // its pointers, so the answer does not depend on the row still being there.
    YesNoDialog::show(textFor(Text::askToDeleteMails), [conversation = m_mailInfo->key(), message = m_dialogInfo->uid] {
        MailRemoval::removeMailDialog(conversation, message);
    });
}
