/*
 * Runs the chat screen, which shows the country's chat, the alliance's chat or an alliance's
 * comment board, and sends what the player writes there. The field m_mode names the list shown,
 * and the lines, the waiting words, the horn and the older pages all depend on it, so it is set
 * before the controls are refreshed. Entering a chat asks for its lines and shows those already
 * held; later news of changes leads through updateChat again. A message goes out directly, or by
 * the horn after a confirmation, and leaves the box only when it is really sent.
 */
#include "game/chat/window/ChatView.h"

#include "game/alliance/joining/AlertAddAllianceView.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Utf8Utils.h"
#include "game/chat/News.h"
#include "game/chat/window/CommentBoard.h"
#include "game/common/texts/Names.h"
#include "game/hud/UIComponent.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/hints/FlyRollingText.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/News.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr int longestMessage = 500;

std::string hornName() { return CCCommonUtils::getNameById(std::to_string(ItemId::Horn)); }

}  // namespace

bool ChatView::init(int mode, std::string_view boardAllianceId, int hornMode) {
    constexpr float tabsHeight = 74;
    if (!initMessages("ChatView")) return false;
    m_chat = &chat();
    m_boardAllianceId = boardAllianceId;
    // Only the value 1 starts with the horn chosen.
    m_isHornChosen = hornMode == 1;

    bool isBoard = mode == CommentBoard::list;
    setTitleName(textFor(isBoard ? Text::commentBoard : Text::chatTitle));
    m_tabNode->setVisible(!isBoard);
    // A board has no tabs, so its list may reach 74 higher. This comes before showMode, which lays
    // the list out.
    if (isBoard) m_listTop += tabsHeight;
    m_list->onPullAtStart([this] { askForOlder(); });
    // There is no earlier chat to leave yet, so this skips changeTo.
    showMode(mode);

    fillBy(&ChatView::enterChannel);
    observe(News::chatChanged, &ChatView::updateChat);
    observe(News::textTyped, &ChatView::onEditTextEvent);
    everySecond(&ChatView::countSecond);
    return true;
}

void ChatView::bindLayout(LayoutBinder& layout) {
    MessagesView::bindLayout(layout);
    layout.members(BY_NAME(m_loadingMoreText, m_joinNode, m_tabNode, m_countryBtn, m_unionBtn, m_noticeBGNode, m_noticeTxtNode,
                           m_btnState, m_inputNum));
    layout.handler("onJoinClick", this, &ChatView::onJoinClick);
    layout.handler("onCountryClick", this, &ChatView::onCountryClick);
    layout.handler("onUnionClick", this, &ChatView::onUnionClick);
    layout.handler("onChangeState", this, &ChatView::onChangeState);
    layout.handler("onPostBtnClick", this, &ChatView::onPostBtnClick);
}

void ChatView::onEnter() { switchState(); }

void ChatView::onExit() {
    leaveBox();
    if (player().isInAlliance()) hud().changeChatChannel(m_mode);
}

// The lines

void ChatView::showMode(int mode) {
    m_mode = mode;
    // The tab of the chat on show is disabled, so a click always means a change.
    m_countryBtn->setEnabled(mode != ChatChannel::Country);
    m_unionBtn->setEnabled(mode == ChatChannel::Country);
    // Clears the old chat's lines at once, so they don't stand under the new tab until updateChat
    // fills the list.
    m_list->show({});
    switchState();
}

/// Turns to another chat. What was meant for one never stands in the other's box.
void ChatView::changeTo(int mode) {
    // Comes first, while m_mode still names the chat being left.
    leaveBox();
    showMode(mode);
    enterChannel();
}

void ChatView::enterChannel() {
    if (m_mode == CommentBoard::list) CommentBoard::fetch(m_boardAllianceId);
    else if (!lacksAlliance()) m_chat->fetchMissedLines(m_mode);
    updateChat();
    // The exchange stands last, so the flag is used up only when the invitation really opens, and
    // it opens at most once for each view.
    if (lacksAlliance() && player().isfirstJoin && !std::exchange(m_hasInvited, true)) openPopup(AlertAddAllianceView::create());
}

bool ChatView::lacksAlliance() const { return m_mode == ChatChannel::Alliance && !player().isInAlliance(); }

void ChatView::updateChat() {
    m_joinNode->setVisible(lacksAlliance());
    takeWords();
    auto* lines = chatLinesOf(m_mode);
    showMessages(ChatCell::rowsOf(m_mode, m_boardAllianceId, m_measure),
                 lines && !lines->empty() ? CC_ITOA(lines->front().seqId) : "");
}

bool ChatView::hasOlder() const {
    // The hint in scrollViewDidScroll and the request in askForOlder share this test, so the hint
    // appears only where a pull would ask for something.
    return m_mode == ChatChannel::Alliance && m_chat->m_allianceHasMore && player().isInAlliance();
}

void ChatView::scrollViewDidScroll(ScrollView* list) {
    constexpr float shortestPull = 30;
    MessagesView::scrollViewDidScroll(list);
    // With a smallest offset of -400, a pull to -440 gives 40 and shows the hint, while -420 gives
    // 20 and doesn't.
    m_loadingMoreText->setVisible(hasOlder() && m_list->minContainerOffset().y - m_list->getContentOffset().y > shortestPull);
}

/// Asks for older lines. The wheel keeps the player from pulling again before the answer.
void ChatView::askForOlder() {
    if (!hasOlder()) return;
    logInfo("request data from server");
    Waiting waiting(m_infoList);
    m_chat->sendRequestChat(m_mode);
}

// The input

/// Puts what waits for this chat into the box. It may be longer than a call by the horn.
void ChatView::takeWords() {
    m_inputBox->setMaxChars(longestMessage);
    writeTo(WordsBox::ofList(m_mode, m_boardAllianceId));
    m_inputBox->setMaxChars(mostCharacters());
}

/// Shows the line above the box, which rolls, and so exists only while it is seen.
void ChatView::showHornLine() {
    constexpr float speed = 80;
    // Cleared before the early return, so putting the horn away also removes its line.
    m_noticeTxtNode->removeAllChildren();
    if (!usesHorn() || !tools().findTool(ItemId::Horn)) return;
    auto [width, height] = m_noticeTxtNode->getContentSize();
    auto* line = FlyRollingText::create(textFor(Text::hornIsHeardEverywhere, hornName()), width, 22, {255, 198, 0}, speed, 0);
    line->setPosition(width / 2, height / 2);
    m_noticeTxtNode->addChild(line);
}

bool ChatView::offersHorn() const { return m_mode == ChatChannel::Country && m_chat->getIsNoticeOpen(); }
int ChatView::mostCharacters() const { return usesHorn() ? m_chat->getNoticeCharMax() : longestMessage; }

// Brings all the controls into line with the mode and the horn. Call it after either changes.
void ChatView::switchState() {
    constexpr float buttonRoom = 80;
    bool withHorn = usesHorn();
    m_btnState->setVisible(offersHorn());
    CCCommonUtils::setButtonSprite(m_btnState, withHorn ? "chat_country_btn2.png" : "chat_country_btn1.png");
    CCCommonUtils::setButtonSprite(m_sendBtn, withHorn ? "btn_green3.png" : "btn_yellow.png");
    m_noticeBGNode->setVisible(withHorn);
    showHornLine();

    // Where the horn is offered, the box starts 80 further right and is 80 narrower, so its right
    // edge stays in place.
    float x = offersHorn() ? buttonRoom : 0;
    m_inputBox->setPositionX(x);
    m_inputBox->resize({inputSize.width - x, m_inputBox->getContentSize().height});
    m_inputBox->changeBG(withHorn ? "chat_notice_input_bg.png" : "UI_Alliance_TextBox.png");
    // The limit is raised while the text is written back, so a long message isn't held to the
    // horn's limit when the player switches. The box may therefore hold more than the limit set
    // afterwards.
    m_inputBox->setMaxChars(longestMessage);
    m_inputBox->setText(std::string(m_inputBox->getText()));  // the text's lines break anew
    m_inputBox->setMaxChars(mostCharacters());
    // The limit is part of the count shown, so it is refreshed even though the words are the same.
    onEditTextEvent();
    // Last, because the new width can change how many lines the text takes.
    fitToInput();
}

void ChatView::fitToInput() {
    m_noticeBGNode->setPositionY(topOfInput());
    // If the input ends at 90 and the horn's strip is 40 high, the list starts at 130; without the
    // horn it starts at 90.
    placeListAbove(topOfInput() + (usesHorn() ? m_noticeBGNode->getContentSize().height : 0));
}

// Counts characters rather than bytes, the same measure that sendNotice checks against.
void ChatView::onEditTextEvent() { m_inputNum->setString(shareText(Utf8Utils::strlen(m_inputBox->getText()), mostCharacters())); }

// Speaking

void ChatView::onPostBtnClick() {
    keepWriting();
    // Refused before the message is taken, so the words stay in the box for another try.
    if (m_secondsSincePost < m_chat->m_postInterval) return CCCommonUtils::flyText(textFor(Text::chatTooFast));
    // The horn branches off before takeMessage, because its question can still be declined.
    if (usesHorn()) return sendNotice();
    auto message = takeMessage();
    if (m_mode == CommentBoard::list) CommentBoard::write(m_boardAllianceId, message);
    else m_chat->sendCountryChat(message, m_mode);
}

void ChatView::sendNotice() {
    if (int banLeft = m_chat->secondsOfNoticeBan()) {
        YesNoDialog::showTimeWithDes(textFor(Text::hornIsForbidden), textFor(Text::hornBanTimeLeft), banLeft);
        return;
    }
    if (m_inputBox->isBlank()) return;
    // Needed although the box has a limit: words written before switching to the horn may be
    // longer than it allows.
    if (Utf8Utils::strlen(m_inputBox->getText()) > mostCharacters())
        return CCCommonUtils::flyText(textFor(Text::messageIsTooLong));

    auto* item = tools().findTool(ItemId::Horn);
    // The item may be on record with a count of zero, which is treated like having none: gold is
    // offered instead.
    if (!item || item->getCNT() < 1) {
        YesNoDialog::showButtonAndGold(textFor(Text::askGoldForHorn, hornName()),
                                       Callback::create(this, &ChatView::sureSendNoticeByPoint), textFor(Text::confirm),
                                       m_chat->getNoticePrice());
    } else if (auto* dialog = YesNoDialog::show(textFor(Text::askToUseItem, hornName()),
                                                Callback::create(this, &ChatView::sureSendNoticeByTool))) {
        dialog->showCancelButton();
    }
}

void ChatView::sureSendNoticeByPoint() {
    // The price is checked only on confirmation. A true result means the player has been told of
    // the shortage, and nothing is sent.
    if (!tellIfTooLittleGold(m_chat->getNoticePrice())) blowHorn(true);
}

// Only here do the words leave the box, so a declined question keeps them.
void ChatView::blowHorn(bool usePoint) { m_chat->sendNotice(takeMessage(), ItemId::Horn, usePoint); }

/// Takes the message from the box. Only words that go out begin the pause until the next.
std::string ChatView::takeMessage() {
    // Checked before the base method empties the box.
    if (!m_inputBox->isBlank()) m_secondsSincePost = 0;
    auto message = MessagesView::takeMessage();
    onEditTextEvent();
    scrollToNewest();
    return message;
}

// Buttons

void ChatView::onChangeState() {
    m_isHornChosen = !m_isHornChosen;
    switchState();
}

void ChatView::onCountryClick() { changeTo(ChatChannel::Country); }
void ChatView::onUnionClick() { changeTo(ChatChannel::Alliance); }
void ChatView::onJoinClick() { ChatLineActions::joinAllianceBtnClick(); }
