#pragma once

#include "engine/base/Values.h"

#include <string>
#include <vector>

/// What has been said or done in a chat room, as the server tells it. It lives no longer than its `data`.
struct RoomMessage {
    enum Kind : int { Unknown = -1, Created = 0, Invited = 1, Removed = 2, Left = 3, Said = 4, Renamed = 5 };

    explicit RoomMessage(const engine::Dictionary* data);

    /// The message as the player reads it.
    std::string contents() const;
    /// Whether the player is a member from now on, or no longer.
    bool admitsSelf() const { return (kind == Created || kind == Invited) && selfInvolved; }
    bool removesSelf() const { return (kind == Removed && selfInvolved) || (kind == Left && senderIsSelf); }
    /// The message in the form from which the room's mail and its lines fill themselves.
    engine::Dictionary* asMail() const;

    const engine::Dictionary* data;
    int kind = Unknown;
    std::string roomId, roomName, senderUid;
    std::string text;  // what was said, or the new name
    bool senderIsSelf = false;
    // The players whom it is about
    const engine::Array* members = nullptr;
    std::vector<std::string> memberNames;  // without the sender
    bool selfInvolved = false;
};

/// The "uid"s of a list of members as the Java chat takes them.
std::string joinedUids(const engine::Array* members);
