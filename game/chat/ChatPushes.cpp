/*
 * Takes in what the server pushes about chat: a line, a ban or a message in a room. Each handler
 * reads the message's `params` and passes them to the chat controller or the rooms, which keep the
 * result. Some news goes further, to the rolling notices, the Java part or the game's own
 * listeners, depending on its kind and on which screens are in use.
 */
#include "game/chat/ChatPushes.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/ChatController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/texts/NameTexts.h"
#include "game/common/VipUtil.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/texts/mail/Chat.h"

using namespace engine;

namespace {

/// The sender's name behind his VIP level and alliance, which are coloured.
std::string senderOf(const Dictionary* line) {
    auto name = line->text("senderUid") == systemSender ? textFor(systemSender) : nameInNews(line->text("senderName"));
    auto standing = VipUtil::getVipName(line->integer("vip"));
    // The space is added before the alliance is known. "VIP3", "ABC" and "Bob" give a coloured
    // "VIP3 (ABC)" with "Bob" right behind it; without an alliance, the space parts "VIP3" from
    // "Bob".
    if (!standing.empty()) standing += " ";
    if (auto alliance = nameInNews(line->text("asn")); !alliance.empty()) standing += "(" + alliance + ")";
    return standing.empty() ? name : fmt::format(R"(<a color="247,227,54">{}</a>{})", standing, name);
}

void broadcast(Dictionary* line) {
    constexpr int seconds = 59, longestCall = 500;
    if (line->has("inviteAlliance")) {
        // This changes the pushed dictionary itself, so `receiveChat`, which gets it afterwards,
        // sees the new text too. The translation is emptied because it would belong to the old
        // one.
        line->set("msg", textFor(Text::allianceSeeksMembers, line->text("inviteAlliance")));
        line->set("translationMsg", "");
    }
    // Only the message loses its markup; the colour that `senderOf` has added must stay.
    announce(senderOf(line) + ": " + withoutMarkup(readable(line->text("msg"), longestCall)), FlyHintType::Chat, seconds,
             "gonggao_icon.png");
}

void handOver(const RoomMessage& news, const MailDialogInfo& line, const std::string& founder) {
    // The room's mail is looked up by the room's id, so this comes after `addLine` has accepted
    // the message.
    auto* entry = ChatMailInfo::create(MailStore::findMail(news.roomId), &line, true, ServiceChannel::ChatRoom);
    mailService().notifyMailMsgToAndroid(listOfOne(entry), news.roomId, news.roomName);
    if (news.kind == RoomMessage::Renamed) ChatServiceVantor::notifyChatRoomNameChanged(news.text);
    if (!founder.empty()) ChatServiceVantor::setChatRoomFounder(news.roomId, founder);
}

}  // namespace

void ChatPush::handleResponse(Dictionary* message) {
    auto* line = message->dictionary("params");
    int kind = line->integer("post");
    bool isBlocked = state().chatShieldInfo.isShield(line->text("senderUid"));
    // A horn rolls even if its sender is blocked; a recruitment does not.
    if (kind == ChatPost::Horn || (kind == ChatPost::Recruitment && !isBlocked)) broadcast(line);
    // A line without a `type` belongs to no channel and is not kept.
    if (line->has("type")) chat().receiveChat(line);
}

void ChatBanPush::handleResponse(Dictionary* message) {
    auto* ban = message->dictionary("params");
    // Dividing by 1000 turns milliseconds into whole seconds, 1500 into 1, before `changeTime` is
    // applied.
    auto until = state().changeTime(ban->integer64("banTime") / 1000);
    chat().markBan(ban->text("uid"), until, ban->text("banGmName"));
}

void ChatRoomMsgPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    RoomMessage news(params);
    auto* line = chatRooms().addLine(params, ChatRooms::Arrival::Push);
    // Without a record, the list of rooms, the Java part and the listeners all stay untouched.
    if (!line) return;

    if (news.kind == RoomMessage::Created || news.admitsSelf()) chatRooms().addChatRoomId(news.roomId);
    if (news.removesSelf()) chatRooms().forgetChatRoomId(news.roomId);
    // This stands before the check for an open chat, so the Java part gets the message in either
    // case. Only the game's own news below is left out while the chat is showing.
    if (ChatServiceVantor::enableNativeMail) handOver(news, *line, params->text("founder"));
    if (ChatServiceVantor::isChatShowing) return;
    if (news.kind == RoomMessage::Created) post(News::mailSent);
    ChatRooms::postRoomsChanged();
}
