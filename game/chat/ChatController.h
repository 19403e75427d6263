#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/ChatInfo.h"

#include <string_view>
#include <vector>

/// Owns what players write to each other in the game's own chat.
class ChatController : public engine::Object {
public:
    static ChatController* getInstance();

    /// Empties the alliance's chat: the player belongs to it no more.
    void forgetAllianceMessages();

    /// For how many seconds the next player whom a moderator silences may not speak.
    void setBanTime(int seconds) { m_banTime = seconds; }
    int getBanTime() const { return m_banTime; }

    /// Says something in a chat. False when the text is empty.
    bool sendCountryChat(const std::string& text, int type, int post = 0, const std::string& sendLocalTime = {},
                         const std::string& dialog = {}, engine::Array* arguments = nullptr);

    /// Asks the server for what the Java chat has missed.
    void getNewMsg(std::string_view channels);
    /// Hands `ChatMailInfo`s of a `ServiceChannel` to the Java chat.
    void notifyMsgToAndroid(const engine::Array* messages, int channel, const std::string& id, const std::string& name,
                            bool isModerators);
    /// Tells the Java chat which languages the player wants to read as they are.
    void setDisableTranslateLang();

    // Notices that players pay for, read out to the whole kingdom
    bool getIsNoticeOpen() const { return m_isNoticeOpen; }
    void setIsNoticeOpen(bool open) { m_isNoticeOpen = open; }
    int getNoticeShowTime() const { return m_noticeShowTime; }
    void setNoticeShowTime(int seconds) { m_noticeShowTime = seconds; }
    int getNoticeCharMax() const { return m_noticeCharMax; }
    void setNoticeCharMax(int characters) { m_noticeCharMax = characters; }
    int getNoticePrice() const { return m_noticePrice; }
    void setNoticePrice(int gold) { m_noticePrice = gold; }
    double getNoticeBanTime() const { return m_noticeBanTime; }
    void setNoticeBanTime(double until) { m_noticeBanTime = until; }

    std::string m_senderAllianceId;  // of the sender whom "al.check" has last asked about
    int m_postInterval = 1;          // seconds between two messages of the player

    std::vector<ChatInfo> m_countryMsgs;
    std::vector<ChatInfo> m_allianceMsgs;
    std::vector<ChatInfo> m_commentMsgs;  // on the alliance's board
    bool m_countryHasMore = true;         // the server may have older ones
    bool m_allianceHasMore = true;
    ChatInfo m_lastCountryMsg;
    ChatInfo m_lastAllianceMsg;  // the newest: what has a higher `seqId` is news

    // Pages that the Java chat fetches by their index
    CCSafeObject<engine::Dictionary> m_chatBatches = engine::Dictionary::create();
    CCSafeObject<engine::Dictionary> m_userInfoBatches = engine::Dictionary::create();

private:
    bool m_isNoticeOpen = false;
    int m_noticeShowTime = 2;
    int m_noticeCharMax = 140;
    int m_noticePrice = 0;
    double m_noticeBanTime = 0;  // server time
    int m_banTime = 0;
};
