#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

// Requests to and of the moderators.

/// Asks for a moderator who speaks a language: his "uid", "name" and "lang".
class MODCommand : public BannerCommand, public Query {
public:
    explicit MODCommand(const std::string& language) : BannerCommand("mod.choose") { putParam("lang", language); }
};

/// Asks for the "langlist" that moderators speak.
class MODLanGetCommand : public BannerCommand, public Query {
public:
    MODLanGetCommand() : BannerCommand("modlang.list.get") {}
};

/// Asks when a moderator is paid next, and how much; see `ModController`.
class MODRewardInfoCommand : public BannerCommand, public Query {
public:
    MODRewardInfoCommand() : BannerCommand("mod.get.gold.info") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

class MODRewardCommand : public BannerCommand {
public:
    MODRewardCommand() : BannerCommand("mod.get.gold") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for the moderators of a kingdom.
class MODGetServerModInfoCommand : public BannerCommand, public Query {
public:
    explicit MODGetServerModInfoCommand(int serverId) : BannerCommand("mod.search.mod") { putParam("serverId", serverId); }
};

class MODGetUserInfoCommand : public BannerCommand, public Query {
public:
    MODGetUserInfoCommand(int serverId, const std::string& name);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Makes a player a moderator.
class MODSetCommand : public BannerCommand {
public:
    MODSetCommand(int serverId, const std::string& uid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
