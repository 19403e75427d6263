#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// A command against a player, whose refusal is told by a banner.
class ModerationCommand : public CommandBase {
protected:
    ModerationCommand(std::string_view name, const std::string& uid) : CommandBase(name) { putParam("uid", uid); }
    void handleRefusal(engine::Dictionary* params) override;
};

/// A moderator silences a player.
class ChatBanCommand : public ModerationCommand {
public:
    ChatBanCommand(const std::string& uid, int seconds) : ModerationCommand("chat.ban", uid) { putParam("time", seconds); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// A moderator lets a player speak again.
class ChatUnBanCommand : public ModerationCommand {
public:
    explicit ChatUnBanCommand(const std::string& uid) : ModerationCommand("chat.unban", uid) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// The player blocks another: he hears no more of him.
class ChatLockCommand : public ModerationCommand {
public:
    explicit ChatLockCommand(const std::string& uid) : ModerationCommand("chat.lock", uid) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Lifts a block, by the id of its entry in the player's list.
class ChatUnLockCommand : public DialogCommand {
public:
    explicit ChatUnLockCommand(const std::string& uuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Fetches the list of those whom the player has blocked. However it ends, `News::blockedChanged` follows.
class ChatLockInfoCommand : public DialogCommand, public Query {
public:
    ChatLockInfoCommand() : DialogCommand("chat.shield.list") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Complains of the portrait that a player has uploaded.
class ReportCustomHeadPicCommand : public CommandBase {
public:
    explicit ReportCustomHeadPicCommand(const std::string& uid) : CommandBase("report.picVer") { putParam("uid", uid); }
};
