#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Opens the treasure mine for a player who has bound his social account.
class FBGetGlodMineCommand : public DialogCommand {
public:
    FBGetGlodMineCommand() : DialogCommand("mine.bind") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Sends the player's own worker.
class FBSendWorkerCommand : public DialogCommand {
public:
    FBSendWorkerCommand() : DialogCommand("mine.self") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Digs the treasure out.
class FBMineDigCommand : public DialogCommand {
public:
    FBMineDigCommand() : DialogCommand("mine.dig") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks which friends of the social network have a mine.
class FBMineFriendsCommand : public CommandBase, public Query {
public:
    explicit FBMineFriendsCommand(const std::string& ids) : CommandBase("mine.friend") { putParam("ids", ids); }
};

/// Asks friends to help.
class FBMineCallHelpCommand : public BannerCommand {
public:
    FBMineCallHelpCommand(const std::string& uids, const std::string& servers, const std::string& ownName)
        : BannerCommand("mine.callHelp") {
        putParam("uids", uids);
        putParam("servers", servers);
        putParam("fbName", ownName);
    }
};

/// Helps in a friend's mine.
class FBMineHelpCommand : public BannerCommand {
public:
    FBMineHelpCommand(int server, const std::string& uid, const std::string& ownName) : BannerCommand("mine.help") {
        putParam("server", server);
        putParam("gUid", uid);
        putParam("fbName", ownName);
    }
};

// Nothing in the game uses this class.
class FBMineInviteCommand : public DialogCommand {
public:
    FBMineInviteCommand() : DialogCommand("mine.invite") {}
};

/// Asks who has helped.
class MineHelpInfoCommand : public DialogCommand, public Query {
public:
    MineHelpInfoCommand() : DialogCommand("mine.help.info") {}
};

/// Asks about those who have sent requests on the social network; their ids are joined by ",".
class FBCheckRequestCommand : public DialogCommand, public Query {
public:
    explicit FBCheckRequestCommand(const std::string& ids) : DialogCommand("fbId.confirm") { putParam("ids", ids); }
};

/// The player has shared something on the social network.
class FeedRecordCommand : public CommandBase {
public:
    explicit FeedRecordCommand(const std::string& key) : CommandBase("feed.record") { putParam("key", key); }
};
