#include "game/mail/store/MailConversations.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/commands/MailKeepingCommands.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailStore.h"
#include "game/models/Fields.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/hints/Hints.h"

#include <strings.h>

using namespace engine;

namespace {

MailDialogInfo* parseMessage(const Dictionary* data) {
    auto* message = MailDialogInfo::create();
    message->parse(data);
    return message;
}

/// Whether a mail has a message, or had it until the player deleted it. In a chat room no message has a uid of its own.
bool holds(const MailInfo& mail, const MailDialogInfo& message) {
    if (message.uid.empty() || message.type == MailType::ChatRoom) return false;
    return mail.deletedEntries.contains(message.uid) ||
           std::ranges::any_of(mail.dialogs, [&](auto& held) { return held->uid == message.uid; });
}

/// Shows the newest message in the conversation's line of the mailbox.
void showNewest(MailInfo& mail, const MailDialogInfo& message) {
    mail.createTime = message.createTime;
    mail.title = mail.showContent = message.contents;
    mail.type = message.type;
    if (!message.pic.empty()) mail.pic = message.pic;
    if (message.picVer != 0) mail.picVer = message.picVer;
}

/// Calls a partner by another name that he has taken, though the conversation is older.
void renamePartner(MailInfo& mail, const std::string& name) {
    if (name.empty() || name == mail.oldName) return;
    mail.fromName = mail.oldName = name;
    post(News::mailsChanged);
}

/// Takes the server's counts, unless other requests are under way, of which they know nothing.
void readCounts(MailInfo& mail, const Dictionary* reply) {
    bool isCrossed = transport().countUnderWay() > 1;
    if (!isCrossed) readPresent(reply, {{"unread", mail.unread}, {"totalNum", mail.totalNum}});
}

/// Adds the newest message. With the player's own come the server's counts. The tab's counts already include what is unread on a
/// later page.
void addNewest(MailInfo& mail, MailDialogInfo* message, const Dictionary* data) {
    bool isReceived = !MailType::isOwnMessage(message->type);
    bool isOlder = mail.isOnLaterPage && !mail.dialogs.empty();
    if (isOlder && !isReceived) readCounts(mail, data);
    MailCounters::change(mail, [&] {
        mail.dialogs.emplace_back(message);
        MailCounters::addTo(mail.unread, isReceived);
        MailCounters::addTo(mail.totalNum, 1);
        if (!isReceived) readCounts(mail, data);
    });
    showNewest(mail, *message);
    bool isFromPlayer = isReceived && MailType::isMessage(mail.type) && !data->flag("itemIdFlag");
    if (isFromPlayer) {
        data->readIfPresent("alliance", mail.alliance);
        renamePartner(mail, data->text("fromName"));
    }
    mail.isOnLaterPage = false;  // the server lists it first now
}

/// Gives a conversation another uid, also one that lies aside, deleted: the server may refuse the deletion.
void rename(MailInfo& mail, const std::string& uid) {
    bool isStored = MailStore::findMail(mail.key()) == &mail;
    auto stored = isStored ? MailStore::takeMail(mail.key()) : nullptr;
    mail.uid = uid;
    if (stored) MailStore::storeMail(stored);
}

/// Names a conversation after its first message, as the server does. Until then it has its partner's uid here.
void nameAfterFirst(MailInfo& mail, const MailDialogInfo& message) {
    bool isBegun = MailType::isMessage(mail.type) && mail.uid == mail.fromUid && mail.dialogs.empty();
    if (isBegun && !message.uid.empty()) rename(mail, message.uid);
}

/// Takes what the player has seen from the count of fresh data, which may have come meanwhile, from before the server heard of
/// it.
void confirmSeen(const MailInfo& seen, int count) {
    auto* ofToday = MailStore::findToday(seen);
    if (!ofToday || ofToday == &seen) return;
    MailCounters::change(*ofToday, [&] { MailCounters::addTo(ofToday->unread, -count); });
    post(News::mailsChanged);
}

void handOnMessage(const MailInfo& mail, const MailDialogInfo& message, bool isNew, int channel) {
    if (ChatServiceVantor::enableNativeMail) mailService().handleMailMessage(mail, message, isNew, channel);
    if (!ChatServiceVantor::isChatShowing) MailStore::postConversationsChanged();
}

}  // namespace

MailInfo* MailConversations::findConversation(const std::string& partnerUid, int type) {
    return MailStore::firstMailFrom(partnerUid, [=](auto& mail) {
        return MailType::isMessage(mail.type) && MailType::isModerators(mail.type) == MailType::isModerators(type);
    });
}

MailInfo* MailConversations::findNamed(const std::string& name) {
    return MailStore::firstMail([&](auto& mail) {
        return MailType::isMessage(mail.type) && !MailType::isModerators(mail.type) &&
               strcasecmp(mail.oldName.c_str(), name.c_str()) == 0;
    });
}

MailInfo& MailConversations::conversationWith(const std::string& name, const std::string& partnerUid, const std::string& language,
                                              int type) {
    if (auto* known = findConversation(partnerUid, type)) {
        renamePartner(*known, name);
        return *known;
    }
    auto* data = Dictionary::create();
    data->set("type", type);
    data->set("uid", partnerUid);
    data->set("fromUid", partnerUid);
    data->set("fromName", name);
    data->set("modLanguage", language);
    data->set("createTime", unixTime() * 1000);
    data->set("status", 1);
    auto* mail = MailStore::parseMail(data);
    mail->isOnLaterPage = true;  // if the server has it
    MailStore::storeMail(mail);
    return *mail;
}

void MailConversations::addPushedMessage(const Dictionary* message) {
    auto* mail = findConversation(message->text("fromUid"), message->integer("type"));
    if (mail) addOneDialogToMailEnd(message, mail->uid);
    else pushMailDialogFirst(message);
}

void MailConversations::pushMailDialogFirst(const Dictionary* data) {
    auto* mail = MailStore::parseMail(data);
    MailStore::storeMail(mail);
    auto* message = addOlderMessage(*mail, data);
    mail->totalNum = std::max(mail->totalNum, 1);
    if (mail->status != 0) return;
    mail->unread = std::max(mail->unread, 1);
    MailCounters::add(*mail, 1, mail->totalNum == 1);
    handOnMessage(*mail, *message, true, ServiceChannel::Conversation);
}

void MailConversations::addOneDialogToMailEnd(const Dictionary* data, const std::string& uid, int channel) {
    auto* message = parseMessage(data);
    auto* mail = MailStore::findMail(uid);
    if (!mail) {
        mail = MailStore::parseMail(data);
        if (mail->type == MailType::ChatRoom) mail->chatRoomId = uid;
        mail->unread = mail->totalNum = 0;
        MailStore::storeMail(mail);
    }
    if (holds(*mail, *message)) return;
    nameAfterFirst(*mail, *message);
    addNewest(*mail, message, data);
    handOnMessage(*mail, *message, true, channel);
}

MailDialogInfo* MailConversations::addOlderMessage(MailInfo& mail, const Dictionary* data) {
    auto* message = parseMessage(data);
    if (holds(mail, *message)) return message;
    if (mail.dialogs.empty()) showNewest(mail, *message);
    mail.dialogs.emplace(mail.dialogs.begin(), message);
    return message;
}

/// Adds a page of older messages. Until the mailbox has told how many there are, a full one means that there are more.
void MailConversations::addOlderPage(MailInfo& mail, const Array* page, int wanted) {
    for (auto* message : recordsOf(page)) addOlderMessage(mail, message);
    int held = int(mail.dialogs.size());
    bool isLast = std::ssize(*page) < wanted;
    if (isLast) mail.totalNum = held;
    else if (mail.totalNum < held) mail.totalNum = held + 1;
}

void MailConversations::refreshMailDialogContent(MailInfo& mail, const Dictionary* content) {
    auto* chats = content->array("chats");
    auto* entries = Array::create();
    for (auto* chat : recordsOf(chats)) {
        auto* message = addOlderMessage(mail, chat);
        if (MailService::showsConversations())
            entries->add(ChatMailInfo::create(&mail, message, false, ServiceChannel::Conversation));
    }
    MailCounters::change(mail, [&] { readCounts(mail, content); });
    if (chats->empty()) return;
    if (ChatServiceVantor::enableNativeMail) mailService().notifyMailMsgToAndroid(entries, mail.fromUid, mail.oldName);
    if (!MailService::showsConversations()) post(News::conversationChanged);
}

void MailConversations::keepBegun(MailInfo& earlier) {
    if (MailType::isMessage(earlier.type) && earlier.isEmpty()) MailStore::keepInUse(earlier);
}

void MailConversations::forgetIfEmptied(MailInfo& mail) {
    bool isEmpty = mail.totalNum == 0 && mail.dialogs.empty() && mail.deletedEntries.empty();
    if (MailType::isMessage(mail.type) && isEmpty) rename(mail, mail.fromUid);
}

void MailConversations::toggleSaved(const MailInfo& mail) {
    bool saves = mail.save == 0;
    sendAndThen(new MailDialogSaveCommand(mail, saves), [saves](auto*) { tellSaved(saves); });
}

void MailConversations::tellSaved(bool isSaved) {
    CCCommonUtils::flyHint("quest_icon_1.png", "", textFor(isSaved ? Text::mailIsSaved : Text::mailNoLongerSaved));
}

void MailConversations::exitMailDialog(MailInfo& shown) {
    CCSafeObject<MailInfo> mail = MailStore::findMail(shown.key());  // a reply may have put a newer record in its place
    int unread = mail ? mail->unread : 0;
    if (unread > 0) MailCounters::change(*mail, [&] { mail->unread = 0; });
    shown.unread = 0;
    if (unread <= 0) return;

    if (mail->type != MailType::ChatRoom) {
        bool isCrossed = !mail->deletedEntries.empty();  // how many were unread then, only the server knows
        auto* command = new MailDialogReadCommand(MailThread::of(*mail));
        command->setTakeBack([mail, unread, isCrossed] {
            MailCounters::change(*mail, [&] { MailCounters::addTo(mail->unread, unread); });
            if (isCrossed) transport().doubtState();
        });
        sendAndThen(command, [mail, unread](auto*) { confirmSeen(*mail, unread); });
    }
    post(News::mailsChanged);
}

void MailConversations::notyfyReadChatMail(const std::string& partnerUid, bool isModerators) {
    (new MailDialogReadCommand({.partnerUid = partnerUid, .isModerators = isModerators}))->sendAndRelease();
}

// Nothing in the game calls these.

void MailConversations::addOneDialogToMail(const Dictionary* data, const std::string& uid) {
    auto* mail = MailStore::findMail(uid);
    if (!mail) return;
    auto* message = addOlderMessage(*mail, data);
    if (ChatServiceVantor::enableNativeMail) handOnMessage(*mail, *message, false, ServiceChannel::Conversation);
    else MailStore::postConversationsChanged();
}
