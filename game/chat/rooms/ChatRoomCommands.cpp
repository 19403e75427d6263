/*
 * Builds the chat room requests and works in the server's answers. The parameters go in on
 * construction, and the handlers for an existing room read its id back from them, not from the
 * answer. Messages pass through `ChatRooms`, which stores them and gives back those that may be
 * shown; these go on to the Java chat if native mail is enabled. The game's own screens get their
 * news last, when the store is up to date.
 */
#include "game/chat/rooms/ChatRoomCommands.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/mail/MailInfo.h"

using namespace engine;

namespace {

void openInService(MailInfo& room) {
    // Without the new mail list, a chat that is already on screen is left before `turnTo` and
    // shown again after it. With the list, the chat only hears that the room is there.
    bool listsMails = mailService().getIsNewMailListEnable();
    ChatServiceVantor::setMailInfo(room.chatRoomId, room.uid, room.oldName, MailType::ChatRoom);
    if (!listsMails && ChatServiceVantor::isChatShowing) ChatServiceVantor::exitChatActivityFromGame();
    mailService().turnTo(room);
    if (listsMails) ChatServiceVantor::onCreateChatroomSuccess();
    else ChatServiceVantor::showChatActivityFromGame();
}

void takeLastMessage(const std::string& roomId, const std::string& json) {
    auto* message = ChatRooms::parseChatRoomJsonMsg(json);
    if (message->empty()) return;
    message->set("roomId", roomId);
    // Must be looked up before `addLine`, which may make the room. Only a room that was held
    // before can have missed lines, so only there does the message count as unread.
    auto* held = MailStore::findMail(roomId);
    auto* line = chatRooms().addLine(message, held ? ChatRooms::Arrival::Missed : ChatRooms::Arrival::Newest);
    // Needed even when `addLine` gives null: a blocked player's line is stored all the same and
    // can lie behind a gap.
    if (held) ChatRooms::fillGap(*held);
    if (!line || !ChatServiceVantor::enableNativeMail) return;
    // Looked up again, as `addLine` may just have made the room.
    auto* entry = ChatMailInfo::create(MailStore::findMail(roomId), line, false, ServiceChannel::ChatRoom);
    ChatServiceVantor::postIsChatRoomMemberFlag(roomId, true);
    mailService().notifyMailMsgToAndroid(listOfOne(entry), roomId);
}

}  // namespace

CreateChatRoomCommand::CreateChatRoomCommand(const std::string& name, Array* memberUids, const std::string& message)
    : CommandBase("chat.room.mk") {
    putParam("name", name);
    if (!message.empty()) putParam("msg", message);
    putParam("members", memberUids);
}

void CreateChatRoomCommand::handleSuccess(Dictionary* params) {
    if (auto* room = MailStore::findMail(params->text("id"))) openInService(*room);
    post(News::mailSent);
}

void GetChatRoomListCommand::handleSuccess(Dictionary* params) {
    // Emptied first, so that rooms which the server no longer lists drop out.
    chatRooms().getChatRoomIdArray()->clear();
    for (auto* room : recordsOf(params->array("rooms"))) {
        auto id = room->text("id");
        if (id.empty()) continue;
        chatRooms().addChatRoomId(id);
        if (!room->array("members")->empty() && room->has("msg")) takeLastMessage(id, room->text("msg"));
    }
    ChatRooms::postRoomsChanged();
}

void QuitChatRoomArrayCommand::handleSuccess(Dictionary*) { chatRooms().getChatRoomIdArray()->clear(); }

void GetChatRoomMemberCommand::handleSuccess(Dictionary* params) {
    auto uids = joinedUids(params->array("members"));
    if (ChatServiceVantor::enableNativeMail && chatRooms().getChatRoomEnable() && !uids.empty())
        ChatServiceVantor::setChannelMemberArray(ServiceChannel::ChatRoom, roomId(), uids, params->text("name"));
}

GetChatRoomMsgCommand::GetChatRoomMsgCommand(const std::string& roomId, int seqId, int count)
    : ChatRoomCommand("chat.room.msg", roomId) {
    putParam("seqId", std::to_string(seqId));
    putParam("count", count);
}

void GetChatRoomMsgCommand::handleSuccess(Dictionary* params) {
    // The room may have been removed while the request was under way, and `addLine` could make it
    // anew.
    if (!chatRooms().getChatRoomEnable() || !MailStore::findMail(roomId())) return;
    auto* page = params->array("msg");
    // A short page sends this signal and still adds its lines; an empty one sends the next signal
    // too and ends here.
    if (page->size() < MailList::pageSize) ChatServiceVantor::postChannelNoMoreData(ServiceChannel::ChatRoom, true);
    if (page->empty()) return ChatServiceVantor::postNoMoreMessage(ServiceChannel::ChatRoom);

    auto* entries = chatRooms().addOlderRoomMessages(roomId(), page);
    if (ChatServiceVantor::enableNativeMail && !entries->empty()) mailService().notifyMailMsgToAndroid(entries, roomId());
    ChatRooms::postLinesAdded(page->size());
}

void GetChatRoomMsgCommand::handleFailure() { ChatServiceVantor::postNoMoreMessage(ServiceChannel::ChatRoom); }

SendChatRoomMsgCommand::SendChatRoomMsgCommand(const std::string& roomId, const std::string& message,
                                               const std::string& sendLocalTime)
    : WordsCommand("chat.room.send", {WordsBox::ChatRoom, roomId}) {
    if (sendLocalTime.empty()) carry(message);
    if (!roomId.empty()) putParam("id", roomId);
    if (!message.empty()) putParam("msg", message);
    if (!sendLocalTime.empty()) putParam("sendLocalTime", sendLocalTime);
}

void SendChatRoomMsgCommand::handleRefusal(Dictionary* params) {
    WordsCommand::handleRefusal(params);
    // The parameter is there only if the constructor got a send time, so the banner is for
    // messages without one.
    if (!getData()->has("sendLocalTime")) setRefusalNotice(RefusalNotice::Banner);
}
