#pragma once

#include "game/models/ChatInfo.h"

#include <vector>

/// Owns what players write to each other in the game's own chat.
class ChatController : public engine::Object {
public:
    static ChatController* getInstance();

    /// Empties the alliance's chat: the player belongs to it no more.
    void forgetAllianceMessages();

    std::vector<ChatInfo> allianceMessages;
    int newestAllianceMessage = 0;  // its "seqId": later ones are news
};
