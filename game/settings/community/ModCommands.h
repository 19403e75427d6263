// Nothing in the game leads here.
#pragma once

#include "game/net/BannerCommand.h"

/// A request to or of the moderators. A refusal is shown as a hint.
class ModeratorCommand : public BannerCommand {
protected:
    explicit ModeratorCommand(std::string_view name) : BannerCommand(name) {}
};

/// Asks for a moderator who speaks a language: his "uid", "name" and "lang".
class MODCommand : public ModeratorCommand {
public:
    explicit MODCommand(const std::string& language) : ModeratorCommand("mod.choose") { putParam("lang", language); }
};

/// Asks for the "langlist" that moderators speak.
class MODLanGetCommand : public ModeratorCommand {
public:
    MODLanGetCommand() : ModeratorCommand("modlang.list.get") {}
};

/// Asks when a moderator is paid next, and how much; see `ModController`.
class MODRewardInfoCommand : public ModeratorCommand {
public:
    MODRewardInfoCommand() : ModeratorCommand("mod.get.gold.info") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

class MODRewardCommand : public ModeratorCommand {
public:
    MODRewardCommand() : ModeratorCommand("mod.get.gold") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for the moderators of a kingdom.
class MODGetServerModInfoCommand : public ModeratorCommand {
public:
    explicit MODGetServerModInfoCommand(int serverId) : ModeratorCommand("mod.search.mod") { putParam("serverId", serverId); }
};

class MODGetUserInfoCommand : public ModeratorCommand {
public:
    MODGetUserInfoCommand(int serverId, const std::string& name);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Makes a player a moderator.
class MODSetCommand : public ModeratorCommand {
public:
    MODSetCommand(int serverId, const std::string& uid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
