#pragma once

#include "game/push/PushBase.h"

/// Somebody has spoken to the kingdom or the alliance. What he has paid for also rolls across the screen.
class ChatPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A moderator has silenced a player, or let him speak again.
class ChatBanPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Something has been said or done in one of the player's rooms.
class ChatRoomMsgPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
