/*
 * Handles the server's answers about new chat messages and mails. A request carries the last seqId
 * held per channel; the answer is walked by takeChannels, which passes each channel to the chat,
 * room or mail code and on to the Java part. On the way m_summary collects rows of "|"-separated
 * values, and handleSuccess sends them once everything has been taken. GetNewMailMsgCommand reuses
 * the walk, fills in takeMails and reports its summary by another call.
 */
#include "game/chat/service/NewMessagesCommands.h"

#include "game/base/Lists.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/chat/ChatController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/MailService.h"
#include "game/mail/store/MailStore.h"
#include "game/mail/store/ServiceForms.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"

using namespace engine;
using CCCommonUtils::castDict;

namespace {

/// The earliest times among some mails or messages, by their kind.
struct Earliest : std::map<int, int64_t> {
    void note(int kind, int64_t time) {
        // The first time of a kind is inserted, later ones only lower it: 500, 300, 400 for one
        // kind leave 300.
        auto& earliest = try_emplace(kind, time).first->second;
        earliest = std::min(earliest, time);
    }
};

/// The Java part has a folder for each `MailTab`, and then one for each kind of group.
enum GroupFolder : int { Gathering = MailTab::Moderator + 1, Monsters, ResourceHelp };

// Groups are sorted out first; for the rest the tab also depends on the player's gmFlag.
int folderOf(int type) {
    switch (type) {
        case MailType::ResourceFolder: return Gathering;
        case MailType::MonsterFolder: return Monsters;
        case MailType::ResourceHelpFolder: return ResourceHelp;
        default: return MailTab::of(type, player().gmFlag);
    }
}

/// The Java part's name for a folder; empty for conversations, which lie in none.
std::string_view nameOfFolder(int folder) {
    switch (folder) {
        case MailTab::System: return "system";
        case MailTab::Notices: return "notice";
        case MailTab::Studio: return "studio";
        case MailTab::Reports: return "fight";
        case MailTab::Moderator: return "mod";
        case Gathering: return "resource";
        case Monsters: return "monster";
        case ResourceHelp: return "resourcehelp";
        default: return "";
    }
}

std::string seqIdText(const Dictionary* channel, const char* key) {
    // The summary's rows have a fixed number of places, so a missing id is written as "-1" and not
    // left blank.
    return channel->text(key).empty() ? "-1" : channel->text(key);
}

MailDialogInfo* addToRoom(Object* element, const std::string& roomId) {
    auto* message = castDict(element);
    // The room's id is filled in only where the message lacks one, before addLine gets it.
    if (!message->has("roomId")) message->set("roomId", roomId);
    return chatRooms().addLine(message, ChatRooms::Arrival::Newest);
}

/// Hands over a conversation's messages of one kind, see `ChatPost`.
void handOver(const MailInfo& mail, int kind, Earliest& earliest) {
    auto* entries = Array::create();
    for (auto& message : mail.dialogs) {
        auto* entry = ChatMailInfo::create(&mail, message, message->status != 1, ServiceChannel::Conversation);
        // A conversation may mix kinds, while the call to Java carries one flag for the whole
        // batch. Each kind is therefore filtered out in a pass of its own.
        if (entry->post != kind) continue;
        entries->add(entry);
        earliest.note(kind, entry->time);
    }
    // Without an entry or a partner's uid nothing is sent, though the times have been noted by
    // then.
    if (!entries->empty() && !mail.fromUid.empty())
        mailService().notifyMailMsgToAndroid(entries, mail.fromUid, mail.oldName, kind == ChatPost::Moderator);
}

}  // namespace

GetNewMsgCommand::GetNewMsgCommand(std::string_view name, std::string_view channels) : DialogCommand(name) {
    putParam("params", channels);
    // Keyed by the channel's id, under which takeChannels looks them up. If an id occurs twice,
    // the later row wins.
    for (auto& [channel, seqId] : rowsIn<std::string, int>(channels, ",|", rows::OrMore)) m_heldSeqIds[channel] = seqId;
}

std::string GetNewMsgCommand::summary() const { return joined(m_summary, ","); }

void GetNewMsgCommand::handleSuccess(Dictionary* params) {
    // This fills m_summary, so it has to run before the summary is looked at.
    takeChannels(params);
    if (!m_summary.empty()) ChatServiceVantor::postChannelInfo(summary());
}

void GetNewMsgCommand::takeChannels(const Dictionary* params) {
    // Refilled from the answer below, so a room that the server no longer lists drops out.
    chatRooms().getChatRoomIdArray()->clear();
    for (auto* channel : recordsOf(params->array("rooms"))) {
        int type = channel->integer("type");
        bool hasNews = !channel->array("msg")->empty();
        if (type == ServiceChannel::Conversation || type == ServiceChannel::SystemMail) {
            if (hasNews && mailService().getIsNewMailListEnable()) takeMails(type, channel->array("msg"));
            // Mails never reach the general row below; takeMails adds rows in its own form.
            continue;
        }
        // Skipped before the row is written, so the Java part hears nothing of an alliance channel
        // that the player may not read.
        if (type == ServiceChannel::Alliance && !m_audience.mayRead(ChatChannel::Alliance)) continue;
        auto id = channel->text("id");
        // Written even for a channel without news. With id 55 and the seqIds 101 to 120 the row
        // ends in "|55|101|120", and without seqIds in "|55|-1|-1".
        m_summary.push_back(
            fmt::format("{}|{}|{}|{}", type, id, seqIdText(channel, "firstSeqId"), seqIdText(channel, "lastSeqId")));
        bool isRoom = type == ServiceChannel::ChatRoom && chatRooms().getChatRoomEnable();
        if (isRoom && !id.empty()) chatRooms().addChatRoomId(id);  // the player is its member whether or not it has news
        if (!hasNews) continue;
        if (ServiceChannel::isChat(type)) takeChat(channel, m_heldSeqIds[id]);
        else if (isRoom) takeRoom(channel, m_heldSeqIds[id]);
    }
    // Posted once after the loop, when the list of ids is complete.
    ChatRooms::postRoomsChanged();
}

void GetNewMsgCommand::takeChat(const Dictionary* channel, int heldSeqId) const {
    int type = channel->integer("type");
    // The chat keeps the lines itself and returns those to pass on, given the last seqId that the
    // Java part holds.
    auto* news = chat().addFetchedLines(channel->array("msg"), ServiceChannel::chatTypeOf(type), heldSeqId);
    chat().notifyMsgToAndroid(news, type, channel->text("id"));
}

void GetNewMsgCommand::takeRoom(const Dictionary* channel, int heldSeqId) const {
    auto *members = channel->array("members"), *messages = channel->array("msg");
    auto id = channel->text("id"), name = channel->text("roomName"), founder = channel->text("founder");
    if (members->empty() || id.empty()) return;
    if (!ChatServiceVantor::enableNativeMail) {
        // Without native mail the lines go only into the game's own room, from the last to the
        // first, and the Java part is not told.
        for (auto& message : *messages | std::views::reverse) addToRoom(message, id);
        return;
    }

    auto* news = Array::create();
    for (auto& element : *messages) {
        auto* message = addToRoom(element, id);
        // Looked up after addToRoom and in every round, so a room that is missing is simply passed
        // over.
        auto* room = MailStore::findMail(id);
        // Only messages beyond the held seqId go to Java: with 120 held, 120 is left out and 121
        // is passed on. All of them have been added to the game's room by then.
        if (message && room && message->seqId > heldSeqId)
            news->add(ChatMailInfo::create(room, message, true, ServiceChannel::ChatRoom));
    }
    if (!MailStore::findMail(id)) return;  // the player has removed the room, in the Java part too
    // The members and the name are sent even when no message is new.
    ChatServiceVantor::setChannelMemberArray(ServiceChannel::ChatRoom, id, joinedUids(members), name);
    if (news->empty()) return;
    ChatServiceVantor::postIsChatRoomMemberFlag(id, true);
    mailService().notifyMailMsgToAndroid(news, id, name);
    if (!founder.empty()) ChatServiceVantor::setChatRoomFounder(id, founder);
}

GetNewMailMsgCommand::GetNewMailMsgCommand(std::string_view channels, const std::string& lastUpdateTime)
    : GetNewMsgCommand("chat.get.new.mails", channels) {
    if (!lastUpdateTime.empty()) putParam("updatemailtime", lastUpdateTime);
}

// The base's handleSuccess is not called, so the summary is reported once, through
// handleGetNewMailMsg. Changes to known mails are posted before new ones are taken.
void GetNewMailMsgCommand::handleSuccess(Dictionary* params) {
    if (auto update = params->text("updatemail"); !update.empty()) ChatServiceVantor::postMailUpdate(update);
    takeChannels(params);
    if (!m_summary.empty()) ChatServiceVantor::handleGetNewMailMsg(summary());
}

void GetNewMailMsgCommand::takeMails(int channel, const Array* mails) {
    if (channel == ServiceChannel::Conversation) takeConversations(mails);
    else takeSystemMails(mails);
}

void GetNewMailMsgCommand::takeConversations(const Array* conversations) {
    Earliest earliest;
    std::string partnerUid;
    for (auto* element : recordsOf(conversations)) {
        auto* mail = MailStore::parseMail(element);
        partnerUid = mail->fromUid;
        // Both passes share one Earliest, which keeps a time for each kind.
        handOver(*mail, ChatPost::Plain, earliest);
        handOver(*mail, ChatPost::Moderator, earliest);
    }
    auto& entry = m_summary.emplace_back(std::to_string(ServiceChannel::Conversation));
    // For partner 77, an earliest plain message at 500 adds "|77|500|-1" to the row, and a
    // moderator's at 300 adds "|77@mod|300|-1".
    for (auto [kind, time] : earliest)
        entry += fmt::format("|{}{}|{}|-1", partnerUid, kind == ChatPost::Moderator ? "@mod" : "", time);
}

void GetNewMailMsgCommand::takeSystemMails(const Array* list) {
    Earliest earliest;
    for (auto& element : *list) {
        auto* mail = castDict(element);
        // Changes the mail in place, so it must come before the list is handed over at the end.
        ServiceForms::joinContents(mail);
        // Whole division: a createTime of 12500 is noted as 12.
        earliest.note(folderOf(mail->integer("type")), mail->integer64("createTime") / 1000);
    }
    for (auto [folder, time] : earliest) {
        auto name = nameOfFolder(folder);
        // A folder is told once per command, even if the answer holds several lists of system
        // mail. The name is tested first, so that mails without a folder are not entered in the
        // set.
        if (!name.empty() && m_foldersTold.insert(name).second)
            m_summary.push_back(fmt::format("{}|{}|{}|-1", int(ServiceChannel::SystemMail), name, time));
    }
    // The whole list goes on, including mails whose folder has no name and got no row.
    mailService().notifyMailData(list, true);
}

void GetUpdateMailCommand::handleSuccess(Dictionary* params) {
    // Here the changes stand under "data", not under "updatemail", and an empty text is not
    // posted.
    if (auto update = params->text("data"); !update.empty()) ChatServiceVantor::postMailUpdate(update);
}
