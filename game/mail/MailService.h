#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <string>

class MailDialogInfo;
class MailInfo;

/// How the Java part numbers its channels.
namespace ServiceChannel {
enum : int { Country = 0, Alliance = 1, Conversation = 2, ChatRoom = 3, SystemMail = 4 };

constexpr bool isChat(int channel) { return channel == Country || channel == Alliance; }
constexpr bool isMail(int channel) { return channel == Conversation || channel == ChatRoom; }
/// The `ChatChannel` of the first two.
int chatTypeOf(int channel);
}  // namespace ServiceChannel

/// Hands mail to the screens in the app's Java part: see `ServicePages`.
class MailService {
public:
    /// Whether the Java part's screens are in front and show conversations.
    static bool showsConversations();
    /// Whether the Java part's screens show the list of mails.
    bool getIsNewMailListEnable() const { return m_isNewMailListEnabled; }
    void setIsNewMailListEnable(bool enabled) { m_isNewMailListEnabled = enabled; }
    /// Whether these are the newer screens, which list the reports of allies' help singly.
    bool getIsNewMailUIEnable() const { return m_isNewMailUIEnabled; }
    void setIsNewMailUIEnable(bool enabled) { m_isNewMailUIEnabled = enabled; }
    /// Sets how many mails the Java part's screens count as unread.
    void setNewMailUnreadNum(int count) { m_unreadCount = count; }

    /// Hands a whole conversation over and brings it to the front.
    void handleMailMessageForOpen(MailInfo& conversation);
    /// Hands the conversation that the Java part shows over again: its latest messages may have been missed.
    void refreshOpenConversation();
    /// Has the Java part's screens show a conversation or a room when they come to the front.
    void turnTo(MailInfo& conversation);
    /// The conversation that the Java part shows; null when it is no longer stored.
    MailInfo* getOldOpenMailInfo() const;
    void setOldOpenMailInfo(MailInfo* conversation);
    /// Marks the conversation that the Java part shows, or has shown, as seen, and has the mails listed anew.
    void updateMailList();

    /// Hands one message over.
    void handleMailMessage(const MailInfo& mail, const MailDialogInfo& message, bool isNew, int channel);
    /// Parks `ChatMailInfo`s of the partner or room `id`, in as many pages as they need.
    void notifyMailMsgToAndroid(const engine::Array* entries, const std::string& id, const std::string& name = {},
                                bool isModerators = false);
    /// Parks mails as the server sends them, which were either pushed or asked for.
    void notifyMailData(const engine::Array* mails, bool wereAskedFor);

    /// Asks for what has changed in the mails that the Java part keeps.
    static void getUpdateMail(const std::string& since);
    /// Looks for a receiver. A search that begins while `getIsSearchUser` is the Java part's.
    void searchPlayer(const std::string& name);
    bool getIsSearchUser() const { return m_isSearching; }
    void setIsSearchUser(bool isSearching) { m_isSearching = isSearching; }
    /// Whether the player's allies are offered as members of a chat room, which are chosen in those screens.
    static bool getAllianceMember();

    // Nothing in the game calls these.
    int getNewMailUnreadNum() const { return m_unreadCount; }
    int getCurNotifyMailDataIndex() const { return m_nextDataIndex; }
    void setCurNotifyMailDataIndex(int index) { m_nextDataIndex = index; }

    CCSafeObject<engine::Dictionary> mailMsgBatches = engine::Dictionary::create();
    CCSafeObject<engine::Dictionary> mailDataBatches = engine::Dictionary::create();

private:
    void handOverMessages(const MailInfo& conversation);

    bool m_isNewMailListEnabled = false;
    bool m_isNewMailUIEnabled = false;
    bool m_isSearching = false;
    int m_unreadCount = 0;
    int m_nextDataIndex = 0;
    CCSafeObject<MailInfo> m_openConversation;
};

MailService& mailService();
