/*
 * Carries chat lines and player records from the game and its server to the Java part. Pages are
 * parked in a dictionary under an index, and the Java part is told that index through
 * ChatServiceVantor. Chat lines use m_chatBatches with m_curSendChatIndex, and players use
 * m_userInfoBatches with m_curUserInfoIndex. Player records from getMultiUserInfoCallback are
 * first renamed to the Java part's keys and remembered by uid.
 */
#include "game/chat/service/ChatPages.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/Unasked.h"
#include "game/chat/ChatCommands.h"
#include "game/chat/News.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/service/NewMessagesCommands.h"
#include "game/chat/service/ServicePages.h"
#include "game/hud/UIComponent.h"
#include "game/mail/MailService.h"
#include "game/net/NetController.h"
#include "game/net/ServerText.h"

using namespace engine;

namespace {

/// A player of a reply in the words of the Java part.
Dictionary* chatUserOf(const Dictionary* player) {
    using Keys = std::initializer_list<std::pair<const char*, const char*>>;
    // Fields that the reply lacks stay absent here instead of turning empty or zero.
    auto* user = Dictionary::create();
    for (auto [from, to] :
         Keys{{"uid", "uid"}, {"allianceId", "allianceId"}, {"name", "userName"}, {"pic", "headPic"}, {"abbr", "asn"}})
        if (player->has(from)) user->set(to, player->text(from));
    // These values arrive as text and leave as whole numbers: a rank of "4" becomes an
    // allianceRank of 4.
    for (auto [from, to] : Keys{{"rank", "allianceRank"},
                                {"picVer", "headPicVer"},
                                {"gmFlag", "mGmod"},
                                {"lastUpdateTime", "lastUpdateTime"},
                                {"vipLevel", "vipLevel"},
                                {"vipEndTime", "vipEndTime"},
                                {"serverId", "serverId"},
                                {"crossFightSrcServerId", "crossFightSrcServerId"}})
        if (player->has(from)) user->set(to, wholeNumberIn(player->text(from)));
    return user;
}

// Fits notifyMessageIndex to the form that ServicePages calls, with an index as the one argument.
// Kingdom and alliance share the channel id "0".
bool announceChat(int index) { return ChatServiceVantor::notifyMessageIndex(index, "0", "", false); }

}  // namespace

void ChatPages::getNewMsg(std::string_view channels) {
    // Stays alive to the end of the function and so spans the sending of either command.
    Unasked unasked;
    if (mailService().getIsNewMailListEnable())
        (new GetNewMailMsgCommand(channels, ChatServiceVantor::getMailLastUpdateTime()))->sendAndRelease();
    else (new GetNewMsgCommand(channels))->sendAndRelease();
}

void ChatPages::getNewMailMsg(std::string_view channels) { (new GetNewMailMsgCommand(channels, ""))->sendAndRelease(); }

// Chat lines are parked here, while mail goes on to the mail service together with id and name,
// which the chats do not use. A channel that is neither is ignored.
void ChatPages::notifyMsgToAndroid(const Array* messages, int channel, const std::string& id, const std::string& name,
                                   bool isModerators) {
    if (ServiceChannel::isChat(channel)) {
        ServicePages::parkAll(*m_chatBatches, ChatServiceVantor::m_curSendChatIndex, messages, announceChat);
        // The lines are parked by now even if the chat is open; just the refresh of the HUD and
        // the news are left out.
        if (ChatServiceVantor::isChatShowing) return;
        hud().refreshChatInfo(ServiceChannel::chatTypeOf(channel));
        post(News::chatChanged);
    } else if (ServiceChannel::isMail(channel)) {
        mailService().notifyMailMsgToAndroid(messages, id, name, isModerators);
        // A room's lines are counted as well, so messages must not be null for a room.
        if (channel == ServiceChannel::ChatRoom) ChatRooms::postLinesAdded(messages->size());
    }
}

// Unlike notifyMsgToAndroid, this neither refreshes the HUD nor posts News::chatChanged.
void ChatPages::notifyChatMsgToAndroid(Array* page) {
    ServicePages::park(*m_chatBatches, ChatServiceVantor::m_curSendChatIndex, page, announceChat);
}

void ChatPages::getMultiUserInfo(const std::vector<std::string>& uids) {
    logDebug("getMultiUserInfo: {} players", uids.size());
    Unasked unasked;  // a notice would close the Java chat
    // A busy line drops the request instead of queueing it, so whoever needs the players has to
    // ask again.
    if (!transport().isProcessing()) (new GetMultiUserInfoCommand(uids))->sendAndRelease();
}

void ChatPages::getMultiUserInfoCallback(const Dictionary* params) {
    if (!params->as<Array>("uids")) return logInfo("arr==nullptr");
    auto* users = Array::create();
    for (auto* player : recordsOf(params->array("uids"))) {
        auto* user = chatUserOf(player);
        // A later record replaces an earlier one with the same uid here, though the page keeps
        // both. A player without a uid is handed over but not remembered.
        if (auto uid = user->text("uid"); !uid.empty()) m_userInfoByUid->set(uid, user);
        users->add(user);
    }
    if (users->empty()) return;
    ServicePages::parkAll(*m_userInfoBatches, ChatServiceVantor::m_curUserInfoIndex, users, ChatServiceVantor::notifyUserInfo);
}

// Shares store and counter with getMultiUserInfoCallback; it is the announcing function that tells
// the Java part that these players come from a search.
void ChatPages::notifySearchedUsers(Array* users) {
    ServicePages::park(*m_userInfoBatches, ChatServiceVantor::m_curUserInfoIndex, users,
                       ChatServiceVantor::notifySearchedUserInfo);
}
