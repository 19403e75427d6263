#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Values.h"
#include "engine/base/Weak.h"
#include "game/base/CCSafeObject.h"

#include <functional>
#include <string>

class CommandBase;
class MailDialogInfo;
class MailInfo;

/// Conversations among several players. Each is a mail, stored under its room's id.
class ChatRooms {
public:
    bool getChatRoomEnable() const { return m_areEnabled; }
    void setChatRoomEnable(bool enabled) { m_areEnabled = enabled; }
    /// The ids of the player's rooms.
    engine::Array* getChatRoomIdArray() const { return m_roomIds; }
    void addChatRoomId(const std::string& roomId);
    void forgetChatRoomId(const std::string& roomId);

    /// Remembers who is chosen for a new room, the uids joined by "|". `createChatRoom` makes it, with a first message.
    void setChatRoomInfo(const std::string& roomName, const std::string& memberNames, const std::string& memberUids);
    /// Founds a room with those who were chosen for it. `onAnswered` gets the `NetResult`. Returns what is on its way; null
    /// without anybody to invite.
    engine::Weak<CommandBase> createChatRoom(const std::string& message, engine::Callback* onAnswered = nullptr) const;

    // Requests. What they change comes back as a push.
    static void inviteChatRoomMembers(engine::Array* memberUids, const std::string& roomId);
    static void kickChatRoomMembers(engine::Array* memberUids, const std::string& roomId);
    static void modifyChatRoomName(const std::string& name, const std::string& roomId);
    static void sendChatRoomMsg(const std::string& message, const std::string& roomId, const std::string& sendLocalTime = {});
    static void quitChatRoom(const std::string& roomId);
    /// Calls `next` when the server has heard it, or can't be told.
    void quitAllChatRoom(std::function<void()> next = [] {}) const;

    static void initChatRoomList();
    static void getChatRoomMember(const std::string& roomId);
    /// Asks for the messages from a `seqId` on.
    static void requestChatRoomMsgRecord(int seqId, int count, const std::string& roomId);
    /// Asks for as many older messages as fill the room's first page.
    static void getChatRoomMsgRecord(const std::string& roomId);
    /// Whether a room has older messages than those that are held; `fetchOlder` asks for them.
    static bool hasOlder(const MailInfo& room);
    static void fetchOlder(const MailInfo& room, int wanted);

    /// A message that has come as JSON text; empty when that makes no sense.
    static engine::Dictionary* parseChatRoomJsonMsg(std::string_view text);
    /// How a message has come. All but the older ones are news, which the room's line in the mailbox and its members follow.
    /// Pushed and missed ones are unread, unless they are the player's own.
    enum class Arrival { Push, Missed, Newest, Older };
    /// Adds a message to its room, which is made if need be, and returns its record. Null while rooms are switched off, without a
    /// room, for a line that the player has removed with its room, and for one that he doesn't hear.
    MailDialogInfo* addLine(const engine::Dictionary* message, Arrival arrival) const;
    /// Whether the player hears a line. What members say whom he has blocked is held, or it would count as missing, but it is
    /// neither shown nor news.
    static bool isHeard(const MailDialogInfo& line);
    /// Shows the rooms anew after the player has blocked or unblocked somebody.
    static void showWhoIsHeard();
    /// Adds a page of messages, be they records or JSON texts. Returns them as the Java chat takes them, the last one first.
    engine::Array* addOlderRoomMessages(const std::string& roomId, const engine::Array* page) const;

    /// Asks for the lines that are missing since the connection was lost. They count as unread. The lines before the gap are
    /// dropped, as only what comes before the first line can be asked for.
    static void fillGap(MailInfo& room);
    /// Marks what was said in any of the player's rooms as seen.
    static void readAll();

    // Removing a room from the mailbox; the player stays its member.
    /// Removes a room from the device. `News::mailDeleted` brings the index.
    static void removeChatRoomDialog(const std::string& roomId, int index);
    static void removeSlectChatRoom(const std::string& roomId);
    /// Removes the room behind a marked mail, if it is one.
    static void deleteChatRoomById(const std::string& uid);
    /// Remembers the newest line of a removed room, and forgets what waits in its box. The server goes on listing the room, which
    /// comes back only with its next line.
    static void noteRemoval(const MailInfo& room);
    /// Remembers when the player has removed a mail that only the Java part holds, if that is a room: its lines up to now don't
    /// bring it back.
    void noteRemovalOfUnheld(const std::string& uid) const;

    // News for the game's own screens, unless the Java chat covers them
    static void postRoomsChanged();
    static void postLinesAdded(size_t count);

    // Nothing in the game calls these.
    MailDialogInfo* parseChatRoomDic(const engine::Dictionary* message, bool refresh, bool, bool isPush) const {
        return addLine(message, isPush ? Arrival::Push : refresh ? Arrival::Newest : Arrival::Older);
    }

    std::string m_pendingRoomName, m_pendingMemberNames, m_pendingMemberUids;

private:
    bool isOwnRoom(const std::string& id) const;

    bool m_areEnabled = false;
    CCSafeObject<engine::Array> m_roomIds = engine::Array::create();
};

ChatRooms& chatRooms();
