/*
 * Carries mail from the game's store to the Java part's screens. Messages are wrapped as
 * `ChatMailInfo`, mails go as the server's dictionaries, and both are parked in pages of which the
 * Java part is told the index. The conversation on show is remembered in `m_openConversation`, set
 * by `turnTo` and cleared by `updateMailList`, and it is looked up afresh in the store before each
 * use.
 */
#include "game/mail/MailService.h"

#include "game/base/Lists.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/service/NewMessagesCommands.h"
#include "game/chat/service/ServicePages.h"
#include "game/mail/MailController.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/world/commands/WorldSearchUserCommand.h"

using namespace engine;

// Everything but `Alliance` becomes the country's chat, even 2 to 4, so callers should ask
// `isChat` first.
int ServiceChannel::chatTypeOf(int channel) { return channel == Alliance ? ChatChannel::Alliance : ChatChannel::Country; }

// The controller is itself the `MailService`, being derived from it, so this is the same object
// with the same state.
MailService& mailService() { return *MailController::getInstance(); }

bool MailService::showsConversations() { return ChatServiceVantor::isChatShowing && ChatServiceVantor::enableNativeMail; }

void MailService::handleMailMessageForOpen(MailInfo& conversation) {
    ChatServiceVantor::setMailInfo(conversation.fromUid, conversation.uid, conversation.oldName, conversation.type);
    // The messages are parked and the conversation is set before the screens come up, so that they
    // find both on opening. Screens already in front are not started again.
    handOverMessages(conversation);
    turnTo(conversation);
    if (!ChatServiceVantor::isChatShowing) ChatServiceVantor::showChatActivityFromGame();
}

void MailService::refreshOpenConversation() {
    // The channel is checked too, since the screens may be in front with a chat or a room.
    if (!showsConversations() || ChatServiceVantor::m_channelType != ServiceChannel::Conversation) return;
    if (auto* conversation = getOldOpenMailInfo()) handOverMessages(*conversation);
}

void MailService::handOverMessages(const MailInfo& conversation) {
    auto* entries = Array::create();
    // Each message is handed over as new, even when the conversation was handed over before.
    for (auto& message : conversation.dialogs)
        entries->add(ChatMailInfo::create(&conversation, message, true, ServiceChannel::Conversation));
    notifyMailMsgToAndroid(entries, conversation.fromUid, conversation.oldName, MailType::isModerators(conversation.type));
}

void MailService::turnTo(MailInfo& conversation) {
    bool isRoom = conversation.type == MailType::ChatRoom;
    ChatServiceVantor::m_channelType = isRoom ? ServiceChannel::ChatRoom : ServiceChannel::Conversation;
    ChatServiceVantor::m_isNoticItemUsed = false;
    setOldOpenMailInfo(&conversation);
}

MailInfo* MailService::getOldOpenMailInfo() const {
    // Searched by key and not returned directly: the member keeps the object alive even after the
    // store has dropped it, and a dropped conversation must give null.
    return m_openConversation ? MailStore::findMail(m_openConversation->key()) : nullptr;
}

void MailService::setOldOpenMailInfo(MailInfo* conversation) { m_openConversation = conversation; }

void MailService::updateMailList() {
    // Runs before the member is cleared, as `getOldOpenMailInfo` reads it. The news goes out even
    // when no conversation was open.
    if (auto* conversation = getOldOpenMailInfo()) MailConversations::exitMailDialog(*conversation);
    m_openConversation = nullptr;
    MailStore::postConversationsChanged();
}

void MailService::handleMailMessage(const MailInfo& mail, const MailDialogInfo& message, bool isNew, int channel) {
    auto* entry = ChatMailInfo::create(&mail, &message, isNew, channel);
    bool isRoom = mail.type == MailType::ChatRoom;
    // A room goes by its own id, a conversation by the partner's uid. The mark for moderators is
    // never set for a room.
    notifyMailMsgToAndroid(listOfOne(entry), isRoom ? mail.chatRoomId : mail.fromUid, mail.oldName,
                           !isRoom && entry->post == ChatPost::Moderator);
}

void MailService::notifyMailMsgToAndroid(const Array* entries, const std::string& id, const std::string& name,
                                         bool isModerators) {
    // Messages and mails have separate batches and separate counters, so an index means something
    // only together with its kind.
    ServicePages::parkAll(*mailMsgBatches, ChatServiceVantor::m_curSendMailIndex, entries,
                          [&](int index) { return ChatServiceVantor::notifyMessageIndex(index, id, name, isModerators); });
}

void MailService::notifyMailData(const Array* mails, bool wereAskedFor) {
    ServicePages::parkAll(*mailDataBatches, m_nextDataIndex, mails,
                          [=](int index) { return ChatServiceVantor::notifyMailDataIndex(index, wereAskedFor); });
}

void MailService::getUpdateMail(const std::string& since) { (new GetUpdateMailCommand(since))->sendAndRelease(); }

void MailService::searchPlayer(const std::string& name) {
    constexpr int firstPage = 1;
    // Raised before the command leaves, so the answer already finds the search marked as the Java
    // part's. It is not lowered here.
    m_isSearching = true;
    (new WorldSearchUserCommand(name, firstPage))->sendAndRelease();
}

bool MailService::getAllianceMember() {
    return ChatServiceVantor::enableNativeChat && chatRooms().getChatRoomEnable() && player().isInAlliance();
}
