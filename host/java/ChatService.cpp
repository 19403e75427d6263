#include "host/java/ChatService.h"

#include "engine/system/Tasks.h"
#include "game/chat/service/GameHost.h"
#include "game/mail/MailService.h"
#include "host/java/Machine.h"

#include <fmt/ranges.h>

using namespace chatservice;
using java::callNative;
using Text = const std::string&;

namespace {

constexpr auto chatPage = "0", conversationPage = "1";

/// A message that comes again, as those of a conversation do whenever it is opened, is kept once.
void keep(ChatService::Channel& channel, const MsgItem& message) {
    auto order = [](const MsgItem& item) { return std::tie(item.createTime, item.sequenceId); };
    auto isSame = [&](const MsgItem& held) { return order(held) == order(message) && held.mailId == message.mailId; };
    std::erase_if(channel.messages, isSame);
    channel.messages.insert(std::ranges::upper_bound(channel.messages, order(message), {}, order), message);
}

}  // namespace

ChatService::ChatService() {
    definePlayer();
    defineScreens();
    defineChannels();
    defineMail();
}

void ChatService::close() {
    isOpen = false;
    callNative(GAME_HOST(onResume), shownChannel);
}

void ChatService::leaveFor(Text action, Text uid, Text name, Text attachmentId, bool comesBack) {
    callNative(GAME_HOST(setActionAfterResume), action, uid, name, attachmentId, comesBack);
    close();
}

void ChatService::definePlayer() {
    m_service.method(
        "setPlayerInfo", "(IIIILjava/lang/String;Ljava/lang/String;Ljava/lang/String;IIII)V",
        [this](int serverId, int, int, int, Text, Text, Text, int, int, int, int) { m_serverId = std::to_string(serverId); });
    m_service.method("setPlayerAllianceInfo", "(Ljava/lang/String;Ljava/lang/String;IZ)V", [this](Text, Text id, int, bool) {
        if (std::exchange(m_allianceId, id) != id) alliance = {};
    });
    m_activity.method("initDatabase", "(Z)V", [this](bool isAccountChanged) {
        if (!isAccountChanged) return;
        country = alliance = {};
        conversations.clear();
        mails.clear();
    });
    for (auto* name : {"notifyUserInfo", "notifySearchedUserInfo"})
        m_service.method(name, "(I)V", [this](int index) { later([=, this] { fetchUsers(index); }); });
}

void ChatService::defineScreens() {
    m_service.method("showChatActivityFromGame", "(IIIZZZ)V", [this](int, int channel, int, bool, bool, bool) { open(channel); });
    m_service.method("showChannelListFromGame", "(Z)V", [this](bool) { open(-1); });
    m_service.method("showForumFromGame", "(Ljava/lang/String;)V", [this](Text) { open(-1); });
    m_service.method("exitChatActivityFromGame", "()V", [this] { isOpen = false; });
    m_inputBar.method("getChatInputText", "()Ljava/lang/String;", [this] { return inputText; });
}

void ChatService::defineChannels() {
    m_service.method("notifyMessageIndex", "(ILjava/lang/String;Ljava/lang/String;Z)V",
                     [this](int index, Text id, Text, bool) { later([=, this] { fetchMessages(index, id); }); });
    m_service.method("getChannelInfo", "()Ljava/lang/String;", [this] { return channelInfo(); });
    m_service.method("postChannelNoMoreData", "(IZ)V", [this](int channel, bool noMore) {
        // The alliance's chat also comes as 2, its number in the game; a conversation that is shown is meant by that too.
        bool isAlliance = channel == ServiceChannel::Alliance ||
                          (channel == ServiceChannel::Conversation && shownChannel != channel);
        if (channel == ServiceChannel::Country) country.hasOlder = !noMore;
        else if (isAlliance) alliance.hasOlder = !noMore;
    });
    for (auto* name : {"removeAllMailByUid", "deleteChatRoom"})
        m_service.method(name, "(Ljava/lang/String;)V", [this](Text id) { conversations.erase(id); });
}

void ChatService::defineMail() {
    m_service.method("notifyMailDataIndex", "(IZ)V", [this](int index, bool) { later([=, this] { fetchMails(index); }); });
    m_service.method("getLastMailUpdateTime", "()Ljava/lang/String;", [this] { return lastMailTime(); });
    m_service.method("deleteMail", "(Ljava/lang/String;II)V", [this](Text uid, int, int) { mails.erase(uid); });
    m_service.method("setMailSave", "(Ljava/lang/String;II)V", [this](Text uid, int, int saved) {
        if (mails.contains(uid)) mails[uid].save = saved;
    });
    m_service.method("setMailRewardStatus", "(Ljava/lang/String;I)V", [this](Text uid, int) {
        if (mails.contains(uid)) mails[uid].rewardStatus = 1;
    });
}

/// The service acts when the call that has told it has long returned.
void ChatService::later(std::function<void()> work) {
    engine::runOnMainThread([work, lives = std::weak_ptr(m_lives)] {
        if (!lives.expired()) work();
    });
}

void ChatService::open(int channel) {
    isOpen = true;
    shownChannel = channel;
    if (!staysOpen) later([this] { close(); });
}

void ChatService::fetchMessages(int index, Text id) {
    bool isChat = id == chatPage;
    for (auto& message :
         recordsIn<MsgItem>(callNative(GAME_HOST(getChatInfoArray), index, isChat ? chatPage : conversationPage))) {
        if (!message) continue;
        keep(!isChat ? conversations[id] : message->channelType == ServiceChannel::Country ? country : alliance, *message);
    }
}

void ChatService::fetchMails(int index) {
    for (auto& mail : recordsIn<MailData>(callNative(GAME_HOST(getMailDataArray), index)))
        if (mail) mails[mail->uid] = *mail;
}

void ChatService::fetchUsers(int index) {
    for (auto& user : recordsIn<UserInfo>(callNative(GAME_HOST(getUserInfoArray), index)))
        if (user) users[user->uid] = *user;
}

/// Id, newest sequence number and kind of each chat and room.
std::string ChatService::channelInfo() const {
    std::vector<std::string> entries;
    auto describe = [&](Text id, const Channel& channel, int type) {
        entries.push_back(fmt::format("{}|{}|{}", id, channel.messages.empty() ? 0 : channel.messages.back().sequenceId, type));
    };
    describe(m_serverId, country, ServiceChannel::Country);
    if (!m_allianceId.empty()) describe(m_allianceId, alliance, ServiceChannel::Alliance);
    for (auto& [id, channel] : conversations)
        if (!channel.messages.empty() && channel.messages.back().channelType == ServiceChannel::ChatRoom)
            describe(id, channel, ServiceChannel::ChatRoom);
    return fmt::to_string(fmt::join(entries, ","));
}

/// In milliseconds; empty without a mail.
std::string ChatService::lastMailTime() const {
    int64_t newest = 0;
    for (auto& [uid, mail] : mails) newest = std::max<int64_t>(newest, mail.createTime);
    return newest > 0 ? std::to_string(newest * 1000) : "";
}
