/*
 * Plays the app's chat service: the constructor registers the Java methods through which the game
 * reports news, opens screens and asks what is held. A notice brings only an index; the fetching
 * is put into `m_later` and then calls the game's native exports, whose records are stored by
 * channel, conversation or uid. Opening and closing go through `m_later` as well, where `isOpen`
 * and `m_coversGame` see to it that the game goes to the background once and returns once. Answers
 * such as `channelInfo` are worked out from the stored records.
 */
#include "host/java/ChatService.h"

#include "engine/scene/Scheduler.h"
#include "game/app/GameDelegate.h"
#include "game/base/text/Joined.h"
#include "game/chat/service/GameHost.h"
#include "game/mail/MailService.h"
#include "host/java/Machine.h"
#include "host/server/PracticeServer.h"

using namespace chatservice;
using java::callNative;
using String = const std::string&;

namespace {

constexpr auto chatPage = "0", conversationPage = "1";

/// Keeps a message, and only once when it comes again, as those of a conversation do whenever it is opened.
void keep(ChatService::Channel& channel, const MsgItem& message) {
    auto order = [](const MsgItem& item) { return std::tie(item.createTime, item.sequenceId); };
    auto isSame = [&](const MsgItem& held) { return order(held) == order(message) && held.mailId == message.mailId; };
    std::erase_if(channel.messages, isSame);
    // It goes behind its equals, which keeps the channel sorted, so that `back()` is the newest
    // for `channelInfo`. With (10, 1) and (10, 3) held as time and number, (10, 2) lands between
    // them.
    channel.messages.insert(std::ranges::upper_bound(channel.messages, order(message), {}, order), message);
}

}  // namespace

ChatService::ChatService() {
    definePlayer();
    defineScreens();
    defineChannels();
    defineMail();
}

void ChatService::lieOver(GameDelegate& game, PracticeServer& server) {
    m_game = &game;
    m_server = &server;
}

void ChatService::close() {
    // `uncoverGame` does nothing while `isOpen` holds, so that is cleared first. Of the two calls
    // below only one that finds the game covered acts: before the report by default, after it with
    // `reportsBeforeReturn`.
    isOpen = false;
    if (!reportsBeforeReturn) uncoverGame();
    callNative(GAME_HOST(onResume), shownChannel);
    uncoverGame();
}

void ChatService::leaveFor(String action, String uid, String name, String attachmentId, bool comesBack) {
    // The action has to be set before `close`, whose `onResume` call reports the return.
    callNative(GAME_HOST(setActionAfterResume), action, uid, name, attachmentId, comesBack);
    close();
}

void ChatService::definePlayer() {
    // The unnamed parameters matter too: the lambda's types make up the Java signature under which
    // the method is registered.
    m_service.method("setPlayerInfo", [this](int serverId, int, int, int, String, String, String, int, int, int, int) {
        m_serverId = std::to_string(serverId);
    });
    m_service.method("setPlayerAllianceInfo", [this](String, String id, int, bool) {
        // `exchange` gives the former id, so the chat is dropped only when the alliance changes,
        // and its `hasOlder` starts over as true.
        if (std::exchange(m_allianceId, id) != id) alliance = {};
    });
    m_activity.method("initDatabase", [this](bool isAccountChanged) {
        if (!isAccountChanged) return;
        country = alliance = {};
        conversations.clear();
        mails.clear();
    });
    for (auto* name : {"notifyUserInfo", "notifySearchedUserInfo"})
        m_service.method(name, [this](int index) { m_later.add([=, this] { fetchUsers(index); }); });
}

void ChatService::defineScreens() {
    m_service.method("showChatActivityFromGame", [this](int, int channel, int, bool, bool, bool) { open(channel); });
    m_service.method("showChannelListFromGame", [this](bool) { open(noChannel); });
    m_service.method("showForumFromGame", [this](String) { open(noChannel); });
    m_service.method("showMemberSelectorFromGame", [this] { open(noChannel); });
    m_service.method("exitChatActivityFromGame", [this] {
        isOpen = false;
        // The closing is put off, and dropped if the game has opened the screens again by then.
        m_later.add([this] {
            if (!isOpen) close();
        });
    });
    m_inputBar.method("getChatInputText", [this] { return inputText; });
}

void ChatService::defineChannels() {
    m_service.method("notifyMessageIndex",
                     [this](int index, String id, String, bool) { m_later.add([=, this] { fetchMessages(index, id); }); });
    m_service.method("getChannelInfo", [this] { return channelInfo(); });
    m_service.method("postChannelNoMoreData", [this](int channel, bool noMore) {
        // 2 means the conversation that is shown, or else the alliance's chat, which has that number in the game.
        bool isAlliance = channel == ServiceChannel::Alliance ||
                          (channel == ServiceChannel::Conversation && shownChannel != channel);
        if (channel == ServiceChannel::Country) country.hasOlder = !noMore;
        else if (isAlliance) alliance.hasOlder = !noMore;
    });
    for (auto* name : {"removeAllMailByUid", "deleteChatRoom"})
        m_service.method(name, [this](String id) { conversations.erase(id); });
}

void ChatService::defineMail() {
    m_service.method("notifyMailDataIndex", [this](int index, bool) { m_later.add([=, this] { fetchMails(index); }); });
    m_service.method("getLastMailUpdateTime", [this] { return lastMailTime(); });
    m_service.method("deleteMail", [this](String uid, int, int) { mails.erase(uid); });
    m_service.method("setMailSave", [this](String uid, int, int saved) {
        // The check keeps `[]` from making an empty mail for an unknown uid.
        if (mails.contains(uid)) mails[uid].save = saved;
    });
    m_service.method("setMailRewardStatus", [this](String uid, int) {
        if (mails.contains(uid)) mails[uid].rewardStatus = 1;
    });
}

void ChatService::open(int channel) {
    isOpen = true;
    shownChannel = channel;
    m_later.add([this] { coverGame(); });
    if (!staysOpen) m_later.add([this] { close(); });
}

void ChatService::coverGame() {
    // The exchange stands last, so the flag is set only when the game really is sent to the
    // background.
    if (!m_game || !isOpen || std::exchange(m_coversGame, true)) return;
    m_game->applicationDidEnterBackground();
    engine::Scheduler::shared().resumeTarget(m_server);  // the server is elsewhere, and does not sleep with the game
}

void ChatService::uncoverGame() {
    // While the screens are open the flag is left alone. It is set only after `coverGame` has
    // found a game, so `m_game` is not null here.
    if (!isOpen && std::exchange(m_coversGame, false)) m_game->applicationWillEnterForeground();
}

// Id "0" means the country's and the alliance's chats, told apart by each message's channel type.
// Any other id names the conversation that gets the messages, while the game is asked for page
// "1".
void ChatService::fetchMessages(int index, String id) {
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
    auto describe = [&](String id, const Channel& channel, int type) {
        // An empty channel reports 0. For server 7 with 42 as the newest number the entry starts
        // with 7|42| and ends with the channel type.
        entries.push_back(fmt::format("{}|{}|{}", id, channel.messages.empty() ? 0 : channel.messages.back().sequenceId, type));
    };
    describe(m_serverId, country, ServiceChannel::Country);
    if (!m_allianceId.empty()) describe(m_allianceId, alliance, ServiceChannel::Alliance);
    for (auto& [id, channel] : conversations)
        if (!channel.messages.empty() && channel.messages.back().channelType == ServiceChannel::ChatRoom)
            describe(id, channel, ServiceChannel::ChatRoom);
    return joined(entries, ",");
}

/// When the newest mail was written, in milliseconds; empty without a mail.
std::string ChatService::lastMailTime() const {
    // 64 bits are needed: 1700000000 seconds become 1700000000000 milliseconds, more than an `int`
    // holds.
    int64_t newest = 0;
    for (auto& [uid, mail] : mails) newest = std::max<int64_t>(newest, mail.createTime);
    return newest > 0 ? std::to_string(newest * 1000) : "";
}
