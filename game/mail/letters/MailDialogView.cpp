/*
 * Shows one conversation as a list of message rows, with buttons for saving it, and sends what the
 * player writes. refresh() rebuilds the title and the rows from the record, both at the first
 * filling and whenever news tells of changed, deleted or older mails. The record is reached
 * through mail(), which first looks up what the stores hold now, so one kept from before is
 * replaced on the way. Sending and fetching split in two: a chat room goes through ChatRooms, any
 * other conversation through mail requests and commands.
 */
#include "game/mail/letters/MailDialogView.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ChatController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/common/texts/NameTexts.h"
#include "game/hud/UIComponent.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/letters/MailDialogCell.h"
#include "game/mail/MailRequests.h"
#include "game/mail/News.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/settings/options/LanguageTile.h"
#include "game/texts/lord/Community.h"
#include "game/texts/mail/MailThreads.h"
#include "game/ui/News.h"

using namespace engine;

namespace {

/// Stands first while the server has older messages.
class OlderMessagesRow : public ListRow {
public:
    OlderMessagesRow() { setLayout("MailDialogLoadMore"); }
    void setData() {}
};

// A code that Language::find() does not know is shown as English.
std::string getModLangeage(std::string_view code) {
    auto* language = Language::find(code);
    return textFor(language ? language->nameKey : Text::languageEnglish);
}

// The prefix and the language are added for players who are no moderators themselves. For a
// moderator's mail such a player sees "[Mod] Anna [English]", while a moderator sees "Anna" with
// her alliance.
std::string titleOf(const MailInfo& mail) {
    auto name = readable(nameWithAlliance(mail.alliance, mail.oldName), longestShownName);
    if (!MailType::isModerators(mail.type) || player().isMOD()) return name;
    return "[Mod] " + name + " [" + getModLangeage(mail.modLanguage) + "]";
}

}  // namespace

bool MailDialogView::init(MailInfo* mail) {
    if (!mail || !initMessages("MailDialogView")) return false;
    m_mailInfo = mail;
    // The node is loaded with the view's own layout but is shown in the title bar of the HUD,
    // where onEnter() hangs it. It has to leave its first parent before that.
    m_saveNode->detachFromParent();
    m_inputBox->setMoveFlag(true);
    m_list->onPullAtStart([this] { sendReloadMoreMail(); });

    // The first filling goes through fill(), which also marks the mail as in use; the news below
    // needs no more than refresh().
    fillBy(&MailDialogView::fill);
    for (auto news : {News::conversationChanged, News::mailDeleted, News::olderMailsCame})
        observe(news, &MailDialogView::refresh);
    observe(News::savedMailsChanged, &MailDialogView::showSaveState);
    observe(News::textBoxLifted, [this] { scrollToNewest(); });
    return true;
}

void MailDialogView::bindLayout(LayoutBinder& layout) {
    MessagesView::bindLayout(layout);
    layout.members(BY_NAME(m_saveNode, m_unSaveBtn, m_addSaveBtn));
    layout.handler("onPostBtnClick", this, &MailDialogView::onPostBtnClick);
    layout.handler("onAddSaveClick", this, &MailDialogView::onAddSaveClick);
}

void MailDialogView::onEnter() {
    if (auto& titleBar = hud().m_inUiTitle) titleBar->addChild(m_saveNode);
}

// The title bar belongs to the HUD and not to this view, so the save buttons would stay there over
// the next view if they were not taken out.
void MailDialogView::onExit() {
    m_saveNode->detachFromParent();
    leaveBox();
}

// Looks for the record by its key, then, for messages, by partner and type, as a newer record may
// have another key. If neither search finds one, the last known record stays in use, so the result
// is valid after init() has succeeded. A later call may switch to another record: take the
// reference anew rather than keeping it over news or requests.
MailInfo& MailDialogView::mail() {
    auto* stored = MailStore::findMail(m_mailInfo->key());
    if (!stored && MailType::isMessage(m_mailInfo->type))
        stored = MailConversations::findConversation(m_mailInfo->fromUid, m_mailInfo->type);
    if (stored) m_mailInfo = stored;
    return *m_mailInfo;
}

void MailDialogView::fill() {
    if (MailType::isMessage(mail().type)) MailStore::keepInUse(mail());
    refresh();
}

void MailDialogView::refresh() {
    constexpr int64_t silence = 300;  // seconds after which the time is told again
    auto& conversation = mail();
    setTitleName(titleOf(conversation));
    writeTo(WordsBox::ofMail(conversation));
    ListRows rows;
    if (hasMore()) rows.add<OlderMessagesRow>();
    // The time of the last message that showed it, not of the message before. With messages at
    // 1000, 1200 and 1301, the first shows its time, the second does not, as 1200 is not above
    // 1300, and the third does, though only 101 seconds have passed since the second.
    std::optional<int64_t> lastTold;
    for (auto& message : conversation.dialogs) {
        // Skipped before the time is looked at, so a message that is not heard can't use up the
        // time that the next visible one should show.
        if (!ChatRooms::isHeard(*message)) continue;
        bool showTime = !lastTold || message->createTime > *lastTold + silence;
        if (showTime) lastTold = message->createTime;
        MailDialogCell::addRow(rows, *message, conversation, showTime, m_measure);
    }
    auto* oldest = conversation.dialogs.empty() ? nullptr : conversation.dialogs.front().get();
    // The second argument names the oldest message held, whether it has a row or not. It changes
    // when older messages are put in front and stays the same when a new one is added at the end;
    // it is empty for an empty conversation.
    showMessages(std::move(rows), oldest ? oldest->uid + CC_ITOA(oldest->createTime) : "");
    if (m_inputBox->getIsEditing()) scrollToNewest();
    showSaveState();
    MailConversations::exitMailDialog(conversation);  // all of it is seen now: the player may end the app from here
}

/// Shows whether the conversation is saved. The server knows no saved rooms: it would save the conversation with one of the
/// members.
void MailDialogView::showSaveState() {
    m_saveNode->setVisible(!isRoom());
    m_unSaveBtn->setVisible(mail().save == 0);
    m_addSaveBtn->setVisible(mail().save != 0);
}

// A pull may come when nothing older is left, so that is checked first. For mail, the number of
// messages already held tells the server where to go on: with 20 held, the command carries 20 and
// a page size of 10.
void MailDialogView::sendReloadMoreMail() {
    constexpr int pageSize = 10;
    if (!hasMore()) return;
    if (isRoom()) {
        Waiting waiting(m_infoList);
        return ChatRooms::fetchOlder(mail(), pageSize);
    }
    sendAndWait(new MailDialogReadBatchCommand(mail().fromUid, mail().key(), int(mail().dialogs.size()), pageSize), m_infoList);
}

/// What goes to all allies stands in a conversation with the player himself. A room bears the uid of whoever spoke first in it.
bool MailDialogView::isToAllies() { return !isRoom() && mail().fromUid == player().uid; }

void MailDialogView::sendMessage(const std::string& text) {
    constexpr int longestTitle = 10;
    logDebug("MailDialogView::sendMessage");
    auto& conversation = mail();
    if (isRoom()) {
        if (!conversation.chatRoomId.empty() && !ChatController::tellIfWordless(text))
            ChatRooms::sendChatRoomMsg(text, conversation.chatRoomId);
        return;
    }
    // A letter to all allies has an empty target and bears the alliance's id instead; a letter to
    // one partner has his uid and no alliance id. The partner's uid is given in both cases, and
    // for all allies it is the player's own.
    MailRequests::sendMail({.targetUid = isToAllies() ? "" : conversation.fromUid,
                            .toName = isToAllies() ? textFor(Text::allAllies) : conversation.oldName,
                            .title = shortened(text, longestTitle),
                            .contents = text,
                            .allianceId = isToAllies() ? player().getAllianceId() : "",
                            .mailUid = conversation.uid,
                            .getUnread = conversation.dialogs.empty() || conversation.isOnLaterPage,
                            .type = conversation.type,
                            .partnerUid = conversation.fromUid});
}

// The rank is checked before takeMessage(), so a player who may not write to all allies keeps his
// words in the box.
void MailDialogView::onPostBtnClick() {
    if (isToAllies() && tellIfRankForbidsMail()) return;
    sendMessage(takeMessage());
}

// Without any message there is nothing to save. The buttons are set at once from the record that
// toggleSaved() has been given.
void MailDialogView::onAddSaveClick() {
    if (mail().dialogs.empty()) return;
    MailConversations::toggleSaved(mail());
    showSaveState();
}
