#pragma once

#include "game/chat/WordsCommand.h"
#include "game/net/Query.h"

/// Makes a room, and opens it in the Java chat if it has been pushed by then.
class CreateChatRoomCommand : public CommandBase {
public:
    CreateChatRoomCommand(const std::string& name, engine::Array* memberUids, const std::string& message);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for the player's rooms, each with its last message.
class GetChatRoomListCommand : public CommandBase, public Query {
public:
    GetChatRoomListCommand() : CommandBase("chat.room.user.rooms") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Leaves several rooms.
class QuitChatRoomArrayCommand : public CommandBase {
public:
    explicit QuitChatRoomArrayCommand(engine::Array* roomIds) : CommandBase("chat.room.member.quitmult") {
        putParam("roomids", roomIds);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// A command about one room.
class ChatRoomCommand : public CommandBase {
protected:
    ChatRoomCommand(std::string_view name, const std::string& roomId) : CommandBase(name) { putParam("id", roomId); }
    std::string roomId() const { return getData()->text("id"); }
};

/// Tells the Java chat who is in a room.
class GetChatRoomMemberCommand : public ChatRoomCommand, public Query {
public:
    explicit GetChatRoomMemberCommand(const std::string& roomId) : ChatRoomCommand("chat.room.members", roomId) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Fetches a room's messages from a `seqId` on.
class GetChatRoomMsgCommand : public ChatRoomCommand, public Query {
public:
    GetChatRoomMsgCommand(const std::string& roomId, int seqId, int count);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

class InviteChatRoomMemberCommand : public ChatRoomCommand {
public:
    InviteChatRoomMemberCommand(const std::string& roomId, engine::Array* uids)
        : ChatRoomCommand("chat.room.member.invite", roomId) {
        putParam("members", uids);
    }
};

class KickChatRoomMemberCommand : public ChatRoomCommand {
public:
    KickChatRoomMemberCommand(const std::string& roomId, engine::Array* uids) : ChatRoomCommand("chat.room.member.kick", roomId) {
        putParam("members", uids);
    }
};

class ModifyChatRoomNameCommand : public ChatRoomCommand {
public:
    ModifyChatRoomNameCommand(const std::string& roomId, const std::string& name) : ChatRoomCommand("chat.room.name", roomId) {
        putParam("name", name);
    }
};

/// Says something in a room. A message with a `sendLocalTime` comes from the Java part, which tells of its refusal by itself.
class SendChatRoomMsgCommand : public WordsCommand {
public:
    SendChatRoomMsgCommand(const std::string& roomId, const std::string& message, const std::string& sendLocalTime);

protected:
    void handleRefusal(engine::Dictionary* params) override;
};

class QuitChatRoomCommand : public ChatRoomCommand {
public:
    explicit QuitChatRoomCommand(const std::string& roomId) : ChatRoomCommand("chat.room.member.quit", roomId) {}
};
