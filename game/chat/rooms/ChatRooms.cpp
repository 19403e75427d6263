/*
 * Keeps each chat room as a mail whose `dialogs` hold its lines, and sends the requests about
 * rooms. Messages come in through `addLine`, whichever way they arrived: it refuses old lines of
 * removed rooms, stores the line, refreshes what the mailbox shows and hands changes of members to
 * the Java chat. Lines of blocked players are stored but not shown, so that `fillGap` doesn't take
 * them for lost ones. Removing a room leaves a mark in the device store, which `addLine` checks
 * before it makes the room again.
 */
#include "game/chat/rooms/ChatRooms.h"

#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/chat/KeptWords.h"
#include "game/chat/OldLines.h"
#include "game/chat/rooms/ChatRoomCommands.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/chat/Sequence.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/MailController.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"

using namespace engine;

namespace {

// The form from `asMail` carries no room id, so a new room gets it here, before it is stored.
MailInfo& findOrAddRoom(const RoomMessage& message, const Dictionary* form) {
    if (auto* room = MailStore::findMail(message.roomId)) return *room;
    auto* room = MailStore::parseMail(form);
    room->chatRoomId = message.roomId;
    MailStore::storeMail(room);
    return *room;
}

// A line whose `seqId` is already held is dropped, so a message that comes twice counts once. A
// push goes to the end; others go to their place in the sequence. The change runs inside
// `MailCounters::change` because it alters `unread`.
void store(MailInfo& room, MailDialogInfo* line, bool isPush, bool isUnread) {
    auto place = placeInSequence(room.dialogs, line->seqId, [](auto& held) { return held->seqId; });
    if (place.isHeld) return;
    MailCounters::change(room, [&] {
        room.dialogs.insert(isPush ? room.dialogs.end() : place.at, line);
        room.unread += isUnread;
        if (isPush) OldLines::forgetIn(room.dialogs);
    });
}

/// Makes a line the one that the mailbox shows for its room. Null for none.
void showAsNewest(MailInfo& room, const MailDialogInfo* line) {
    // Without a line the texts become empty, while the time and the picture stay as they were.
    room.title = room.showContent = room.contents = line ? line->contents : "";
    if (!line) return;
    room.createTime = line->createTime;
    // A line without a picture or version leaves the room's former one in place.
    if (!line->pic.empty()) room.pic = line->pic;
    if (line->picVer != 0) room.picVer = line->picVer;
    room.isReadContent = false;
}

/// The newest line that the player hears, if there is any.
MailDialogInfo* newestHeard(const MailInfo& room) {
    auto lines = room.dialogs | std::views::reverse;
    auto newest = std::ranges::find_if(lines, [](auto& line) { return ChatRooms::isHeard(*line); });
    return newest == lines.end() ? nullptr : newest->get();
}

/// Whether a message that the player hears is news to him. What he has said and done himself is none.
bool isNews(const RoomMessage& message, ChatRooms::Arrival arrival) {
    // Missed messages count whatever their kind, pushed ones unless they tell of the room's
    // founding. `Newest` and `Older` ones don't count.
    if (message.senderIsSelf) return false;
    bool isPushed = arrival == ChatRooms::Arrival::Push && message.kind != RoomMessage::Created;
    return isPushed || arrival == ChatRooms::Arrival::Missed;
}

/// A room's name as a message tells it; empty for none. A push tells it only when the room has been renamed.
std::string roomNameIn(const RoomMessage& message, bool isPush) {
    return message.kind == RoomMessage::Renamed ? message.text : isPush ? "" : message.roomName;
}

void handOnOwnMembership(const RoomMessage& message) {
    // Both are false for messages about other players, and then the flag isn't touched.
    if (message.admitsSelf() || message.removesSelf())
        ChatServiceVantor::postIsChatRoomMemberFlag(message.roomId, message.admitsSelf());
}

void handOnMembers(const RoomMessage& message) {
    constexpr int channel = ServiceChannel::ChatRoom;
    auto uids = joinedUids(message.members);
    if (uids.empty()) return;
    switch (message.kind) {
        case RoomMessage::Created:
            return ChatServiceVantor::setChannelMemberArray(channel, message.roomId, uids, message.roomName);
        case RoomMessage::Invited:
            // The message names just those who were invited. A player who is among them needs the
            // whole list, so it is requested, and its answer sets the members.
            if (message.selfInvolved) return ChatRooms::getChatRoomMember(message.roomId);
            return ChatServiceVantor::updateChannelMemberArray(channel, message.roomId, uids, true);
        case RoomMessage::Removed: return ChatServiceVantor::updateChannelMemberArray(channel, message.roomId, uids, false);
        case RoomMessage::Left:
            if (!message.senderUid.empty())
                ChatServiceVantor::updateChannelMemberArray(channel, message.roomId, message.senderUid, false);
    }
}

/// The store's key for the newest line that this lord has removed with a room.
std::string removalKey(const std::string& roomId) { return "chat_room_removed_" + player().uid + "/" + roomId; }

/// The store's key for the time at which this lord has removed a room whose lines were not known.
std::string removalTimeKey(const std::string& roomId) { return "chat_room_removed_at_" + player().uid + "/" + roomId; }

/// Whether the player has removed a room since this line came.
bool wasRemovedAfter(const std::string& roomId, const Dictionary& line) {
    auto time = line.integer64("time");
    bool isOlder = time > 0 && time <= deviceStore().integer64(removalTimeKey(roomId));
    return isOlder || deviceStore().integer(removalKey(roomId)) >= std::max(line.integer("seqId"), 1);
}

// False when the room isn't held; the callers then post no news.
bool removeRoom(const std::string& roomId) {
    auto room = MailStore::takeMail(roomId);
    if (!room) return false;
    MailCounters::uncount(*room);
    ChatRooms::noteRemoval(*room);
    ChatServiceVantor::deleteChatRoom(room->chatRoomId);
    return true;
}

}  // namespace

// The rooms have no object of their own: the `MailController` instance serves as one.
ChatRooms& chatRooms() { return *MailController::getInstance(); }

bool ChatRooms::isOwnRoom(const std::string& id) const {
    for (size_t i = 0; i < m_roomIds->size(); ++i)
        if (m_roomIds->text(i) == id) return true;
    return false;
}

void ChatRooms::addChatRoomId(const std::string& roomId) {
    if (!isOwnRoom(roomId)) m_roomIds->add(roomId);
}

void ChatRooms::forgetChatRoomId(const std::string& roomId) {
    // Runs backwards, as removing an entry moves up those behind it, and doesn't stop at the first
    // match.
    for (size_t i = m_roomIds->size(); i-- > 0;)
        if (m_roomIds->text(i) == roomId) m_roomIds->removeAt(i);
}

void ChatRooms::setChatRoomInfo(const std::string& roomName, const std::string& memberNames, const std::string& memberUids) {
    m_pendingRoomName = roomName;
    m_pendingMemberNames = memberNames;
    m_pendingMemberUids = memberUids;
}

// The uids "7|12" become a list of two. An empty room name is let through; missing names or uids
// are not.
Weak<CommandBase> ChatRooms::createChatRoom(const std::string& message, Callback* onAnswered) const {
    if (m_pendingMemberNames.empty() || m_pendingMemberUids.empty()) return {};
    auto* uids = Array::create();
    for (auto& uid : CCCommonUtils::splitString(m_pendingMemberUids, "|")) uids->add(uid);
    auto* command = new CreateChatRoomCommand(m_pendingRoomName, uids, message);
    command->setCallback(onAnswered);
    // Taken before sending, as `sendAndRelease` gives up the command and the plain pointer may not
    // be used after it.
    Weak<CommandBase> underWay = command;
    command->sendAndRelease();
    return underWay;
}

void ChatRooms::inviteChatRoomMembers(Array* memberUids, const std::string& roomId) {
    (new InviteChatRoomMemberCommand(roomId, memberUids))->sendAndRelease();
}

void ChatRooms::kickChatRoomMembers(Array* memberUids, const std::string& roomId) {
    (new KickChatRoomMemberCommand(roomId, memberUids))->sendAndRelease();
}

void ChatRooms::modifyChatRoomName(const std::string& name, const std::string& roomId) {
    (new ModifyChatRoomNameCommand(roomId, name))->sendAndRelease();
}

void ChatRooms::sendChatRoomMsg(const std::string& message, const std::string& roomId, const std::string& sendLocalTime) {
    (new SendChatRoomMsgCommand(roomId, message, sendLocalTime))->sendAndRelease();
}

void ChatRooms::quitChatRoom(const std::string& roomId) { (new QuitChatRoomCommand(roomId))->sendAndRelease(); }

void ChatRooms::quitAllChatRoom(std::function<void()> next) const {
    // Without rooms there is nothing to send, so `next` runs at once. Otherwise it runs from the
    // callback, which doesn't look at the result.
    if (m_roomIds->empty()) return next();
    auto* command = new QuitChatRoomArrayCommand(m_roomIds);
    command->setCallback(Callback::create(nullptr, [next = std::move(next)](Object*) { next(); }));
    sendAndWait(command);
}

void ChatRooms::initChatRoomList() { (new GetChatRoomListCommand)->sendAndRelease(); }
void ChatRooms::getChatRoomMember(const std::string& roomId) { (new GetChatRoomMemberCommand(roomId))->sendAndRelease(); }

void ChatRooms::requestChatRoomMsgRecord(int seqId, int count, const std::string& roomId) {
    // `fetchOlder` relies on this check: a room that already has its first page yields a count of
    // zero or less.
    if (count > 0) (new GetChatRoomMsgCommand(roomId, seqId, count))->sendAndRelease();
}

void ChatRooms::getChatRoomMsgRecord(const std::string& roomId) {
    constexpr int firstPage = MailList::pageSize + 1;  // a page before the newest line, which is held from the start
    // If a page were 20 lines, a room with 1 line would want 21 - 1 = 20 more, and one with 21
    // lines none.
    if (auto* room = MailStore::findMail(roomId)) fetchOlder(*room, firstPage - int(room->dialogs.size()));
}

// Sequences start at 1, so a first line above 1 has others before it. A first line with `seqId` 0
// counts as having none.
bool ChatRooms::hasOlder(const MailInfo& room) { return !room.dialogs.empty() && room.dialogs.front()->seqId > 1; }

void ChatRooms::fetchOlder(const MailInfo& room, int wanted) {
    if (!hasOlder(room)) return;
    // With a first line of 50 and 20 wanted, this asks for 30 to 49. With a first line of 8 the
    // start is held at 1, and the count shrinks to 7.
    int last = room.dialogs.front()->seqId - 1, first = std::max(last - wanted + 1, 1);
    requestChatRoomMsgRecord(first, last - first + 1, room.chatRoomId);
}

Dictionary* ChatRooms::parseChatRoomJsonMsg(std::string_view text) { return parseJsonDictionary(text); }

MailDialogInfo* ChatRooms::addLine(const Dictionary* data, Arrival arrival) const {
    RoomMessage message(data);
    if (!m_areEnabled || message.roomId.empty()) return nullptr;
    bool isPush = arrival == Arrival::Push, isStored = MailStore::findMail(message.roomId);
    // A push is exempt: it is a new line, and so brings a removed room back.
    if (!isStored && !isPush && wasRemovedAfter(message.roomId, *data)) return nullptr;
    auto* form = message.asMail();
    auto* line = MailDialogInfo::create();
    line->parse(form);
    bool isHeard = ChatRooms::isHeard(*line);
    // What a blocked player says may not bring up a room that isn't held.
    if (!isStored && isPush && !isHeard) return nullptr;

    auto& room = findOrAddRoom(message, form);
    store(room, line, isPush, isHeard && isNews(message, arrival));
    // Compares records, not contents. A duplicate was not stored, so it can't be the newest and
    // leaves the mailbox as it is. With no heard line at all, the room's texts are cleared.
    auto* newest = newestHeard(room);
    if (!newest || newest == line) showAsNewest(room, newest);
    if (!isHeard) return nullptr;
    // Older lines tell of a past state, so they must not touch the room's name or its members.
    if (arrival == Arrival::Older) return line;

    // A line that arrives late must not put an outdated name over a newer one.
    if (newest == line)
        if (auto name = roomNameIn(message, isPush); !name.empty()) room.oldName = name;
    if (ChatServiceVantor::enableNativeMail) {
        // For missed and newest messages, `takeLastMessage` posts the flag itself.
        if (isPush) handOnOwnMembership(message);
        handOnMembers(message);
    }
    return line;
}

// `tipFlag` is 0 for what was said. Invitations, removals and renamings have 1 and are heard even
// from a blocked player, so changes of members aren't lost.
bool ChatRooms::isHeard(const MailDialogInfo& line) {
    bool isSaid = line.type == MailType::ChatRoom && line.tipFlag == 0;
    return !isSaid || !state().chatShieldInfo.isShield(line.fromUid);
}

void ChatRooms::showWhoIsHeard() {
    for (auto& [id, mail] : state().mailList)
        if (mail->type == MailType::ChatRoom) showAsNewest(*mail, newestHeard(*mail));
    postRoomsChanged();
}

Array* ChatRooms::addOlderRoomMessages(const std::string& roomId, const Array* page) const {
    auto* entries = Array::create();
    // Goes from the end, which gives the entries their order with the last message first.
    // Unreadable messages and those of blocked players are left out, so there may be fewer entries
    // than messages.
    for (size_t i = page->size(); i-- > 0;) {
        auto* message = page->as<Dictionary>(i) ? page->dictionary(i) : parseChatRoomJsonMsg(page->text(i));
        if (message->empty()) continue;
        // `addLine` refuses a message without a room id.
        message->set("roomId", roomId);
        if (auto* line = addLine(message, Arrival::Older))
            entries->add(ChatMailInfo::create(MailStore::findMail(roomId), line, false, ServiceChannel::ChatRoom));
    }
    return entries;
}

void ChatRooms::fillGap(MailInfo& room) {
    auto& lines = room.dialogs;
    auto gap = std::ranges::adjacent_find(
        lines, [](auto& line, auto& next) { return line->seqId > 0 && next->seqId > line->seqId + 1; });
    if (gap == lines.end()) return;
    MailCounters::change(room, [&] {
        // Must come before the erasing, which makes `gap` invalid.
        MailCounters::addTo(room.unread, gap[1]->seqId - gap[0]->seqId - 1);
        lines.erase(lines.begin(), gap + 1);  // only what comes before the first line can be fetched
    });
    getChatRoomMsgRecord(room.chatRoomId);
}

void ChatRooms::readAll() {
    for (auto& [id, mail] : std::map(state().mailList))  // a copy: each is news for the screens
        if (mail->type == MailType::ChatRoom) MailConversations::exitMailDialog(*mail);
}

void ChatRooms::removeChatRoomDialog(const std::string& roomId, int index) {
    if (removeRoom(roomId)) post(News::mailDeleted, IntValue::create(index));
}

void ChatRooms::removeSlectChatRoom(const std::string& roomId) {
    if (removeRoom(roomId)) post(News::mailsChanged);
}

void ChatRooms::deleteChatRoomById(const std::string& uid) {
    // Holds the mail during the removal, as its own `chatRoomId` is passed on by reference while
    // the store gives the mail up.
    CCSafeObject<MailInfo> mail = MailStore::findMail(uid);
    if (ChatServiceVantor::enableNativeMail && mail && mail->type == MailType::ChatRoom) removeSlectChatRoom(mail->chatRoomId);
}

void ChatRooms::noteRemoval(const MailInfo& room) {
    keptWords().forget(WordsBox::ofMail(room));
    // The last line counts even if it is a blocked player's; otherwise that line could bring the
    // room back.
    if (!room.dialogs.empty()) remember(removalKey(room.chatRoomId), room.dialogs.back()->seqId);
}

void ChatRooms::noteRemovalOfUnheld(const std::string& uid) const {
    // No `seqId` is known here, so the time stands in for it. The check keeps out mails that
    // aren't rooms.
    if (isOwnRoom(uid)) remember(removalTimeKey(uid), unixTime());
}

void ChatRooms::postRoomsChanged() {
    if (!ChatServiceVantor::isChatShowing) MailStore::postConversationsChanged();
}

void ChatRooms::postLinesAdded(size_t count) {
    if (ChatServiceVantor::isChatShowing) return;
    post(News::olderMailsCame, IntValue::create(int(count)));
    post(News::mailsChanged);
}
