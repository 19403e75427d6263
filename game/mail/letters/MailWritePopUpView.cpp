/*
 * Lets the player write a letter, a letter with a gift, or the first message of a new chat room,
 * and keeps the words until their fate is known. Each init() prepares the boxes and then takes
 * back what was begun earlier for the same subject. While the player types, keepWords() stores the
 * draft; on sending, noteOrder() turns it into a sent letter with the number m_sent, and
 * onAnswered() notes its arrival, refusal or silence. m_order is set while an answer is awaited
 * and blocks both another sending and changes to the draft.
 */
#include "game/mail/letters/MailWritePopUpView.h"

#include "engine/base/Unicode.h"
#include "engine/scene/Actions.h"
#include "game/alliance/members/AllianceInviteView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/text/Utf8Utils.h"
#include "game/chat/News.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/WordsCommand.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/mail/commands/MailSendCommands.h"
#include "game/mail/letters/ChooseUserView.h"
#include "game/mail/MailRequests.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/mail/Mailbox.h"
#include "game/texts/Network.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/News.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextSize.h"

using namespace engine;

namespace {

// The longer limit also holds for the receiver's box when members can be added or the gift goes to
// many.
constexpr int longestName = 30, longestText = 300;
constexpr float fontSize = 24;

/// The beginning of the contents, in whole signs. Titles are measured in bytes: other alphabets have room for fewer.
std::string titleOf(const std::string& contents) {
    constexpr size_t longestWhole = 30, longestCut = 29;
    if (contents.size() <= longestWhole) return contents;
    // First cuts by signs, then drops signs until the bytes fit. Forty Latin letters become 29.
    // Twenty signs of three bytes each, 60 bytes, pass the first cut whole and shrink to 9 signs,
    // as 27 bytes fit and 30 do not.
    auto title = beginningOf(contents, longestCut);
    while (title.size() > longestCut) title = Utf8Utils::withoutLast(title);
    return title;
}

std::string receiversText(int count, const std::string& names) {
    constexpr float room = 300;
    // An empty text leaves the receiver's box blank, and obstacleToSend() then asks for a
    // receiver.
    if (count == 0) return {};
    auto text = "(" + CC_CMDITOA(count) + ")" + names;
    float width = textSize(text, fontSize).width;
    if (width <= room) return text;
    // Takes the share of signs that fits, less three to make room for the dots. Forty signs that
    // are 400 wide give 40 * 300 / 400 - 3 = 27 signs and " ...".
    return beginningOf(text, size_t(float(Utf8Utils::strlen(text)) * room / width) - 3) + " ...";
}

}  // namespace

// Prepares a letter without a gift. toUid counts only together with thanksUid; otherwise the
// letter is addressed by the name in the box.
bool MailWritePopUpView::init(const std::string& toName, const std::string& allianceId, const std::string& thanksUid,
                              const std::string& toUid) {
    if (!initBoxes(toName)) return false;
    m_allianceId = allianceId;
    m_thanksUid = thanksUid;
    if (!thanksUid.empty()) m_thankedUid = toUid;
    // The receiver is fixed when he is given by name and the letter goes to an alliance or gives
    // thanks. With a name alone the player may still write another over it.
    if (!toName.empty() && (!allianceId.empty() || !thanksUid.empty())) {
        lockReceiver();
    } else if (MailService::getAllianceMember()) {
        offerButton(m_addMemberBtn);
        m_nameInput->setMaxChars(longestText);
    }
    // The subject keeps the drafts apart: a plain letter to Anna has "Anna//", and one that gives
    // thanks has another. The call comes after initBoxes(), as it notes the name that stands in
    // the box as part of the untouched state.
    takeWords(toName + "/" + allianceId + "/" + thanksUid, thanksUid.empty() ? "" : textFor(Text::giftThanksLetter));
    observe(News::roomPrepared, &MailWritePopUpView::onRoomPrepared);
    updateBtnStatus();
    return true;
}

void MailWritePopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_nameInput, m_nameCover, m_addMemberBtn, m_chooseBtn, m_contentInput, m_listNode, m_sendBtn, m_sprMailIcon));
    layout.handler("onInvitePlayer", this, &MailWritePopUpView::onInvitePlayer);
    layout.handler("onChooseName", this, &MailWritePopUpView::onChooseName);
    layout.handler("onSendClick", this, &MailWritePopUpView::onSendClick);
    layout.handler("onCloseClick", this, &MailWritePopUpView::onCloseClick);
}

bool MailWritePopUpView::init(const std::string& toName, int giftItemId, int wrappingItemId) {
    if (!initBoxes(toName)) return false;
    // Despite its name, this field holds the wrapping; the item given away is known to m_giftCell.
    // All later comparisons of it with ItemId are about the wrapping.
    m_giftItemId = wrappingItemId;
    m_giftCell = MailGiftCell::create(wrappingItemId, giftItemId);
    // Puts the cell at the upper edge. Its anchor is its lower left corner, so with a list 500
    // high and a cell 120 high it stands at 380.
    m_giftCell->setPositionY(m_listNode->getContentSize().height - m_giftCell->getContentSize().height);
    m_listNode->addChild(m_giftCell);

    bool isForMany = wrappingItemId == ItemId::AllianceGift;
    offerButton(m_chooseBtn);
    if (isForMany || !toName.empty()) lockReceiver();
    if (isForMany) m_nameInput->setMaxChars(longestText);
    // For a gift to many, the cover lies over the locked name box and a tap on it opens the
    // chooser, the same as the button beside it.
    m_nameCover->setVisible(isForMany);
    onTap(m_nameCover, &MailWritePopUpView::onChooseName);
    takeWords(toName + "/" + CC_ITOA(wrappingItemId), textFor(Text::giftLetter));

    observe(News::receiversChosen, &MailWritePopUpView::onUserChosen);
    // The gift's cell hears of the choice too, perhaps later.
    observe(News::giftChosen, [this] { runAction(actions::call(this, &MailWritePopUpView::updateBtnStatus)); });
    updateBtnStatus();
    return true;
}

// What both kinds of letter share. If the layout fails, nothing is bound, and both init() methods
// stop there.
bool MailWritePopUpView::initBoxes(const std::string& toName) {
    constexpr float lineHeight = 40;
    if (!setLayout("MailWriteView")) return false;
    setTitleName(textFor(Text::mailTitle));
    chatRooms().setChatRoomInfo("", "", "");  // the HUD closes a writer without asking it
    for (auto& box : {m_nameInput, m_contentInput}) box->setFontColor({63, 44, 27});
    m_nameInput->setOnlySingleLine(true);
    m_nameInput->setText(toName);
    m_nameInput->setMaxChars(longestName);
    // Counts whole lines only: a box 300 high gives 300 / 40 = 7.
    m_contentInput->setLineNumber(int(m_contentInput->getContentSize().height / lineHeight));
    m_contentInput->setMaxChars(longestText);
    observe(News::textTyped, &MailWritePopUpView::updateBtnStatus);
    follow(News::conversationChanged, &MailWritePopUpView::followLetter);
    return true;
}

// The order matters: the opening state is noted before a kept draft may replace it, as keepWords()
// compares with it later. The boxes get their listeners last, so that the texts are in place
// before keepWords() is tied to them.
void MailWritePopUpView::takeWords(const std::string& subject, const std::string& opening) {
    m_box = {WordsBox::Letter, subject};
    m_opening = {opening, m_nameInput->getText()};
    m_contentInput->setText(opening);
    goOnWriting();
    for (auto& field : {m_nameInput, m_contentInput}) field->onWritten([this] { keepWords(); });
}

void MailWritePopUpView::goOnWriting() {
    auto begun = keptWords().take(m_box);
    // Without a kept draft the opening words stay; with one, both boxes take its texts.
    if (begun.empty()) return;
    m_nameInput->setText(begun.toName);
    m_contentInput->setText(begun.words);
}

// When the box shows only a short form such as "(3)Anna;Ben ...", the name from the opening is
// given instead, so that the short form is never kept as if it were a name.
WrittenWords MailWritePopUpView::written() const {
    return {m_contentInput->getText(), isReceiverTyped() ? m_nameInput->getText() : m_opening.toName};
}

/// Keeps what is written. A letter that was sent in vain, and is changed now, is another letter.
void MailWritePopUpView::keepWords() {
    if (m_order) return;
    // m_sent becomes 0 here, so the next change finds no old letter to give up, and followLetter()
    // no longer takes this one for arrived.
    keptWords().giveUp(std::exchange(m_sent, 0));
    // Words that equal the opening are stored as empty, so a letter that was merely opened, or
    // changed back, leaves no draft.
    keptWords().write(m_box, written() == m_opening ? WrittenWords() : written());
}

/// Receivers who were chosen from a list only stand in the box in short.
bool MailWritePopUpView::isReceiverTyped() const { return m_chooseCount == 0 && !isForRoom(); }

/// A prepared room is the receiver until the player writes somebody else over it.
bool MailWritePopUpView::isForRoom() const { return !m_room.shownAs.empty() && m_nameInput->getText() == m_room.shownAs; }

std::string MailWritePopUpView::receiver() const { return trimmed(m_nameInput->getText()); }

void MailWritePopUpView::lockReceiver() {
    m_nameInput->setEnabled(false);
    m_nameInput->setFontColor(white);  // the box darkens
}

/// Shows a button beside the receiver.
void MailWritePopUpView::offerButton(Node* button) {
    button->setVisible(true);
    m_nameInput->resize(m_nameCover->getContentSize());
}

// Gives the first thing that is lacking, in the order receiver, gift, words; an empty text means
// that the letter can go.
std::string MailWritePopUpView::obstacleToSend() const {
    if (m_nameInput->isBlank()) return textFor(Text::letterNeedsReceiver);
    if (m_giftCell && m_giftCell->getItemID() <= 0) return textFor(Text::letterNeedsGift);
    return m_contentInput->isBlank() ? textFor(Text::letterNeedsWords) : "";
}

void MailWritePopUpView::updateBtnStatus() {
    constexpr Color3 grey{90, 85, 81};
    auto obstacle = obstacleToSend();
    bool isReady = obstacle.empty();
    offer(m_sendBtn, obstacle);
    m_sprMailIcon->setColor(isReady ? white : grey);
    // Each receiver needs one item, but no more can be shown than the player owns: 5 owned and 8
    // chosen give 5. The cell exists here, as m_chooseCount is set by news that only the gift's
    // init() observes.
    if (isReady && m_chooseCount > 0) m_giftCell->setItemCount(std::min(giftsOwned(), m_chooseCount));
}

/// -1 while no gift is chosen.
int MailWritePopUpView::giftsOwned() const {
    if (m_giftCell->getItemID() <= 0) return -1;
    auto* item = tools().findTool(m_giftCell->getItemID());
    return item ? item->getCNT() : 0;
}

// Without a list of receivers m_chooseCount is 0, so only a missing gift is too few, as -1 is
// below 0. With 4 receivers and 3 items the dialog is shown.
bool MailWritePopUpView::tellIfTooFewGifts() const {
    bool areTooFew = giftsOwned() < m_chooseCount;
    if (areTooFew) YesNoDialog::showYesDialog(textFor(Text::notEnoughGifts));
    return areTooFew;
}

// Receivers

void MailWritePopUpView::onChooseName() {
    // The receivers of a letter that is on its way must not change, as its record has been written
    // with them.
    if (m_order) return;
    if (m_giftItemId == ItemId::AllianceGift) return showChooseView();
    popups().addPopupInViewWithAnim(AllianceInviteView::create({AllianceInviteView::MailReceiver}));
}

void MailWritePopUpView::showChooseView() {
    // The uids chosen before are handed over again, so the chooser can start from them.
    auto* chooser = ChooseUserView::create(USER_SOURCE::Alliance, giftsOwned(), Text::notEnoughGifts, m_chooseUids);
    popups().addPopupInViewWithAnim(chooser);
}

/// Takes over the receivers: one name, or what `ChooseUserView` tells.
void MailWritePopUpView::onUserChosen(Object* choice) {
    if (auto* name = dynamic_cast<TextValue*>(choice)) {
        m_nameInput->setText(name->text());
    } else if (auto* many = dynamic_cast<Array*>(choice); many && many->size() >= 3) {
        m_chooseUids = many->text(0);
        m_chooseNames = joined(CCCommonUtils::splitString(many->text(1), ";"), ", ");
        m_chooseCount = many->integer(2);
        m_nameInput->setText(receiversText(m_chooseCount, many->text(1)));
    }
    updateBtnStatus();
}

void MailWritePopUpView::onInvitePlayer() {
    chatRooms().setChatRoomInfo("", "", "");
    ChatServiceVantor::showMemberSelectorFromGame();
}

void MailWritePopUpView::onRoomPrepared() {
    constexpr int longestRoomName = 20;
    auto& planned = chatRooms();
    // No name means that no room is planned, and the receiver stays as he is.
    if (planned.m_pendingRoomName.empty()) return;
    // Copied, because chatRooms() is shared and its plan may be cleared or replaced before the
    // letter is sent. The shortened name is kept as well, since isForRoom() compares the box with
    // exactly this text.
    m_room = {planned.m_pendingRoomName, planned.m_pendingMemberNames, planned.m_pendingMemberUids,
              shortened(planned.m_pendingRoomName, longestRoomName)};
    m_nameInput->setText(m_room.shownAs);
    offer(m_sendBtn, "");
    m_sprMailIcon->setColor(white);
}

// Sending

void MailWritePopUpView::onSendClick() {
    // A letter whose answer was lost may have reached the server all the same. Sending is refused
    // while that is open, or the receiver could get it twice.
    bool mayHaveGone = m_order || keptWords().isInDoubt(m_sent);
    if (mayHaveGone) return CCCommonUtils::flyText(textFor(Text::orderUnderWay));
    if (m_giftCell) return askToSendGift();
    Waiting waiting(m_sendBtn);
    auto contents = m_contentInput->getText();
    // The uid is filled for a letter of thanks alone; any other letter finds its receiver by the
    // name.
    OutgoingMail letter{.targetUid = m_thankedUid,
                        .toName = receiver(),
                        .title = titleOf(contents),
                        .contents = contents,
                        .allianceId = m_allianceId,
                        .thanksUid = m_thanksUid};
    auto* onAnswered = hearing(this, &MailWritePopUpView::onAnswered);
    bool opensRoom = isForRoom();
    // The Java chat may have planned another room meanwhile.
    if (opensRoom) chatRooms().setChatRoomInfo(m_room.name, m_room.memberNames, m_room.memberUids);
    noteOrder(opensRoom ? chatRooms().createChatRoom(contents, onAnswered) : MailRequests::sendMail(letter, onAnswered));
}

void MailWritePopUpView::askToSendGift() {
    if (tellIfTooFewGifts()) return;
    auto gift = CCCommonUtils::getNameById(CC_ITOA(m_giftCell->getItemID()));
    // Names all who were chosen from a list, or else the one in the box.
    YesNoDialog::show(textFor(Text::askToSendGift, gift, m_chooseNames.empty() ? receiver() : m_chooseNames),
                      Callback::create(this, &MailWritePopUpView::onSendGift));
}

void MailWritePopUpView::onSendGift() {
    // Only a gift box sends its amount; other wrappings send 0.
    int count = m_giftItemId == ItemId::GiftBox ? m_giftCell->getItemCount() : 0;
    // Checked again, as the question may have stood open for a while: an order may have started or
    // the goods may have been used up since.
    if (m_order || (m_giftItemId == ItemId::GiftBox && count < 1) || tellIfTooFewGifts()) return;
    auto* command = new MailGiftSendCommand(receiver(), m_giftItemId, m_giftCell->getItemID(), m_contentInput->getText(),
                                            m_chooseUids, count);
    command->waitOver(m_sendBtn);
    // Held weakly, so noteOrder() can tell whether the command still exists after it has been
    // handed over.
    Weak<CommandBase> order = command;
    sendAndHear(command, this, &MailWritePopUpView::onAnswered);
    noteOrder(order);
}

/// Notes that the letter is on its way: until it is answered, the next letter of this kind begins anew.
void MailWritePopUpView::noteOrder(const Weak<CommandBase>& order) {
    // No command means that nothing is under way; the draft then stays as it was.
    if (!order) return;
    // First the earlier letter is given up and the draft emptied, then the present words are
    // recorded under a new number. They are read from the boxes, so emptying the draft does not
    // lose them.
    keptWords().giveUp(m_sent);
    keptWords().write(m_box, {});
    m_sent = keptWords().send(m_box, written(), trace());
    m_order = order;
    // A letter takes its number along with the command. Gifts and new rooms can't, so they are
    // noted as departed at once.
    if (auto* letter = letterUnderWay()) letter->carry(m_sent);
    else keptWords().noteDeparture(m_sent);
}

// A gift is recorded by its wrapping and the number of wrappings owned at that moment. Any other
// letter is recorded by the uid of the player who is thanked and by the room's name, either of
// which may be empty.
LetterTrace MailWritePopUpView::trace() const {
    if (m_giftCell) return {.wrapping = m_giftItemId, .wrappings = toolOf(m_giftItemId).getCNT()};
    return {.receiverUid = m_thankedUid, .room = isForRoom() ? m_room.name : ""};
}

/// The letter that waits for its answer; null for gifts and new rooms, which are orders like any other.
WordsCommand* MailWritePopUpView::letterUnderWay() const { return dynamic_cast<WordsCommand*>(m_order.get()); }

/// Notes what has become of the letter, also when the player has left the view. One that has not gone out waits in its box for
/// him, also when it was given up before it found a line.
void MailWritePopUpView::onAnswered(NetResult* result) {
    // Has to be read before m_order is cleared. A command that no longer exists counts as gone
    // out, since nothing proves the contrary.
    bool hasGoneOut = !m_order || m_order->getTimeSended() > 0;
    m_order = {};
    if (result->isSuccess()) {
        keptWords().noteArrival(m_sent);
        onSent();
    } else if (result->getErrorCode() == NetResult::ConnectionLost && hasGoneOut) {
        keptWords().noteSilence(m_sent);
    } else {
        keptWords().noteRefusal(m_sent);
    }
}

/// Conversations have changed: a letter whose answer was lost may stand there, or an earlier one may be back in its box.
void MailWritePopUpView::followLetter() {
    // A letter was sent, no order is open and it is not waited for any more: it has been found, so
    // the view ends as after a success. The other branch brings a draft back only into an
    // untouched letter, never over words just written.
    bool hasArrived = m_sent > 0 && !m_order && !keptWords().isWaiting(m_sent);
    if (hasArrived) onSent();
    else if (m_sent == 0 && written() == m_opening) goOnWriting();
}

void MailWritePopUpView::onSent() {
    if (isRunning()) close();
    else closeSelf();  // a chat room that is prepared by now is the next letter's
}

/// Gives the letter up, as the player's "Cancel" means. Who only goes back finds it again.
void MailWritePopUpView::onCloseClick() {
    // Withdrawn while the command can still be reached. For a gift or a new room this is null: the
    // order goes on, and only its record is given up.
    if (auto* letter = letterUnderWay()) letter->withdraw();
    keptWords().giveUp(m_sent);
    keptWords().write(m_box, {});
    close();
}

void MailWritePopUpView::close() {
    // The plan is shared between writers, so a room left in it would turn up in the next letter.
    chatRooms().setChatRoomInfo("", "", "");
    playSoundEffect("currency");
    leaveView(this);
}
