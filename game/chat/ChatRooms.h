#pragma once

#include "game/base/CCSafeObject.h"
#include "game/base/NotBuilt.h"

#include "engine/base/Values.h"

#include <string>

class MailDialogInfo;

/// Conversations among several players. Each is a mail, stored under its room's id; `MailController` is the door to them.
class ChatRooms {
public:
    bool getChatRoomEnable() const { return m_areEnabled; }
    void setChatRoomEnable(bool enabled) { m_areEnabled = enabled; }
    /// The ids of the player's rooms.
    engine::Array* getChatRoomIdArray() const { return m_roomIds; }

    /// Adds a message to its room, which is made if need be, and answers its record; null while rooms are switched off.
    MailDialogInfo* parseChatRoomDic(const engine::Dictionary* message, bool refresh, bool fromReply, bool isPush) {
        return notBuilt("add a message to its chat room");
    }
    /// Removes the room behind a marked mail, if it is one.
    void deleteChatRoomById(const std::string& uid) { notBuilt("remove a marked chat room"); }

private:
    bool m_areEnabled = false;
    CCSafeObject<engine::Array> m_roomIds = engine::Array::create();
};
