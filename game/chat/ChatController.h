#pragma once

#include "game/base/CCSafeObject.h"
#include "game/chat/ChatLine.h"
#include "game/chat/ChatLineActions.h"
#include "game/chat/ChatProbes.h"
#include "game/chat/ChatTranslation.h"
#include "game/chat/PaidNotices.h"
#include "game/chat/service/ChatPages.h"
#include "game/mail/reports/SharedReports.h"
#include "game/models/mail/ChatInfo.h"

#include <set>
#include <vector>

/// Owns what players write to each other in the kingdom's chat and the alliance's. A `type` is a `ChatChannel`.
class ChatController : public engine::Object,
                       public ChatLineActions,
                       public SharedReports,
                       public ChatTranslation,
                       public ChatProbes,
                       public ChatPages,
                       public PaidNotices {
public:
    static constexpr int pageSize = 20;

    static ChatController* getInstance();

    /// Whether a text has no word, which the player is told then.
    static bool tellIfWordless(const std::string& text);
    /// Says something, which comes back as a push, if it has words.
    bool say(int type, const ChatLine& line);
    bool sendCountryChat(const std::string& text, int type, int post = ChatPost::Plain, const std::string& sendLocalTime = {},
                         const std::string& dialog = {}, engine::Array* arguments = nullptr) {
        return say(type, {text, post, sendLocalTime, dialog, arguments});
    }
    void receiveChat(const engine::Dictionary* params);

    /// Asks for the newest page if a channel may lack some of it. Call it when the player looks at the channel.
    void fetchMissedLines(int type);
    /// Has the newest pages asked for again. While the connection was lost, lines may have been said that the game has not heard.
    void expectMissedLines() { m_channelsUpToDate.clear(); }
    /// Asks for the next page of older lines unless there are none, and says whether it has.
    bool sendRequestChat(int type);
    /// Asks for the next page of older lines on behalf of the Java chat, which knows for itself whether there are any.
    bool sendRequestChatFromAndroid(int type);
    void retRequestChat(const engine::Dictionary* params, int type);
    /// Forgets the alliance's lines if those of a player who is heard again are missing among them. The newest page then takes
    /// their place.
    void forgetThinnedLines(int type);
    void receiveNoMessage(int type);
    /// Ends the wait for a page that has not come; what it would have brought is still missing.
    void receiveNoAnswer(int type);
    /// Puts the lines of a reply where they belong by their `seqId`, unless they are there already. Returns those above
    /// `heldSeqId` as the Java chat takes them.
    engine::Array* addFetchedLines(const engine::Array* fetched, int type, int heldSeqId = -1);
    /// The lines of a channel, oldest first; null for what is no channel.
    std::vector<ChatInfo>* linesOf(int type);
    /// Marks all that a player has said with the end of his ban on the game clock; 0 lifts it.
    void markBan(const std::string& uid, int64_t until, const std::string& moderator);
    /// Removes the lines of those whom the player has blocked, as the server does.
    void forgetBlockedLines();
    /// Asks for the newest lines again, as the player has unblocked somebody: what that one has said is missing among them.
    void fetchLinesOfUnblocked();
    /// Empties the alliance's chat: the player belongs to it no more.
    void forgetAllianceMessages();
    /// Brings the HUD's line and the rolling notices up to date when the Java chat has closed.
    void showLatestMessage(int type);

    /// For how many seconds the next player whom a moderator silences may not speak.
    int getBanTime() const { return m_banTime; }
    void setBanTime(int seconds) { m_banTime = seconds; }
    using ChatLineActions::getBanTime;

    // Nothing in the game calls these.
    void retFindUser(const engine::Dictionary* params);
    std::string m_foundUid;  // by the last search

    // For the chat's window
    int m_postInterval = 1;           // seconds between two messages of the player
    int m_timeGap = 600;              // seconds of silence after which a line shows its time
    std::string m_checkedAllianceId;  // of the player whose line was tapped last

    std::vector<ChatInfo> m_countryMsgs;
    std::vector<ChatInfo> m_allianceMsgs;
    std::vector<ChatInfo> m_commentMsgs;  // on an alliance's board
    std::string m_commentedAllianceId;    // whose board that is
    bool m_countryHasMore = true;         // the server may have older ones
    bool m_allianceHasMore = true;
    ChatInfo m_lastCountryMsg;
    ChatInfo m_lastAllianceMsg;  // the newest: what has a higher `seqId` is news

private:
    bool& hasMore(int type) { return type == ChatChannel::Country ? m_countryHasMore : m_allianceHasMore; }
    ChatInfo& newestOf(int type) { return type == ChatChannel::Country ? m_lastCountryMsg : m_lastAllianceMsg; }
    void noteIfNewest(const ChatInfo& line, int type);
    void forgetOldLines(int type);
    void forgetLinesBeforeGap(const std::vector<const engine::Dictionary*>& page, int type);

    bool m_isAllianceThinned = false;  // the lines lack those of a player who is heard again
    std::set<int> m_channelsUpToDate;  // whose newest page has been asked for; since then the game hears every line
    int m_banTime = 0;
};

inline ChatController& chat() { return *ChatController::getInstance(); }
