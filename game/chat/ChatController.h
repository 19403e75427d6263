#pragma once

#include "game/models/ChatInfo.h"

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

    std::vector<ChatInfo> m_allianceMsgs;
    ChatInfo m_lastAllianceMsg;  // the newest: what has a higher `seqId` is news

private:
    int m_banTime = 0;
};
