#pragma once

#include "game/models/mail/ChatInfo.h"
#include "game/models/State.h"

/// Who has asked for lines of chat. By the time that they come, the player may have left his alliance.
class ChatAudience {
public:
    /// Whether the player still belongs to those who may read a `ChatChannel`.
    bool mayRead(int type) const { return type != ChatChannel::Alliance || m_allianceId == player().getAllianceId(); }

private:
    std::string m_allianceId = player().getAllianceId();
};
