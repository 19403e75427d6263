/*
 * Shows the comments on one alliance's board and posts new ones. Text arrives through
 * `sendMessage`, from the post button or from the chat service, whose listener this view is while
 * it holds the input bar. A counter of seconds since the last post holds back both ways. The list
 * is rebuilt from `CommentBoard::list` whenever the chat changes. Entering takes the input bar and
 * leaving gives it up, keeping unsent words for the same board.
 */
#include "game/unopened/alliance/AllianceCommentView.h"

#include "engine/base/Unicode.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/chat/News.h"
#include "game/chat/window/CommentBoard.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/News.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {
constexpr int longestComment = 500;
}

bool AllianceCommentView::init(const std::string& allianceId) {
    if (!initMessages("AllianceCommentView")) return false;
    m_allianceId = allianceId;
    m_chat = &chat();
    setTitleName(textFor(Text::allianceComments));
    m_inputBox->setMaxChars(longestComment);
    m_inputBox->setMoveFlag(true);

    fillBy(&AllianceCommentView::fetchComments);
    observe(News::chatChanged, &AllianceCommentView::updateChat);
    observe(News::textTyped, [this](int length) { m_inputNum->setString(shareText(length, longestComment)); });
    // A popup above may have taken the input bar, so the view takes it again once it is the
    // current popup.
    observe(News::popupGone, [this] {
        if (popups().getCurrentPopupView() == this) takeInputBar();
    });
    everySecond(&AllianceCommentView::countSecond);
    return true;
}

void AllianceCommentView::bindLayout(LayoutBinder& layout) {
    MessagesView::bindLayout(layout);
    layout.members(BY_NAME(m_inputNum));
    layout.handler("onPostBtnClick", this, &AllianceCommentView::onPostBtnClick);
}

/// Takes the input bar a moment later: the view before this one may give it up later in the same frame.
void AllianceCommentView::onEnter() { scheduleOnce(&AllianceCommentView::takeInputBar, 0.01f); }

void AllianceCommentView::onExit() {
    leaveBox();
    if (auto typed = ChatServiceVantor::getChatInputText(); !typed.empty()) keptWords().write(board(), {typed});
    // The service was given a plain pointer to this view, so it is cleared before the view can go
    // away.
    ChatServiceVantor::setSendMessageListener(nullptr);
    ChatServiceVantor::disableChatInputView();
    ChatServiceVantor::hideChatInputView();
}

void AllianceCommentView::takeInputBar(float) {
    ChatServiceVantor::setSendMessageListener(this);
    ChatServiceVantor::showChatInputView();
    ChatServiceVantor::enableChatInputView();
}

void AllianceCommentView::fetchComments() {
    CommentBoard::fetch(m_allianceId);
    // Shows what the list already holds; later changes come through `chatChanged`.
    updateChat();
}

void AllianceCommentView::updateChat() {
    writeTo(board());
    showMessages(ChatCell::rowsOf(CommentBoard::list, m_allianceId, m_measure), "");
}

void AllianceCommentView::sendMessage(const std::string& text) {
    if (tellIfTooFast()) return;
    // Text that trims to nothing doesn't restart the wait.
    if (!trimmed(text).empty()) m_secondsSincePost = 0;
    CommentBoard::write(m_allianceId, text);
}

bool AllianceCommentView::tellIfTooFast() const {
    // The counter starts at 10, so an interval of up to 10 seconds lets the first comment through
    // at once. A post sets it to 0, and with an interval of 10 the next one passes after ten
    // ticks.
    if (m_secondsSincePost >= m_chat->m_postInterval) return false;
    CCCommonUtils::tellInDialog(textFor(Text::chatTooFast));
    return true;
}

void AllianceCommentView::onPostBtnClick() {
    // Checking before `takeMessage` leaves a refused comment in the box.
    if (!tellIfTooFast()) sendMessage(takeMessage());
}
