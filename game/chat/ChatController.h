#pragma once

#include "game/models/ChatInfo.h"

#include <vector>

/// Owns what players write to each other in the game's own chat.
class ChatController : public engine::Object {
public:
    static ChatController* getInstance();

    /// Empties the alliance's chat: the player belongs to it no more.
    void forgetAllianceMessages();

    std::vector<ChatInfo> m_allianceMsgs;
    ChatInfo m_lastAllianceMsg;  // the newest: what has a higher `seqId` is news
};
