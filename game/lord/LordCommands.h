#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Asks for the lord's next level: he has the experience for it. The reply tells anew all that a level may change.
class UserLevelCommand : public DialogCommand {
public:
    UserLevelCommand() : DialogCommand("user.lv") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Takes the first of the gifts that wait for the lord's levels.
class UserLevelRewardCommand : public DialogCommand {
public:
    UserLevelRewardCommand();

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for the player's powers and the figures of his battles.
class GetPowerInfoCommand : public CommandBase, public Query {
public:
    GetPowerInfoCommand() : CommandBase("get.power.info") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Buys the lord energy for gold.
class BuyEnergyCommand : public CommandBase {
public:
    BuyEnergyCommand() : CommandBase("lord.buy.energy") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Takes the energy that is given away at fixed hours.
class GetStableEnergyCommand : public DialogCommand {
public:
    GetStableEnergyCommand() : DialogCommand("lord.accept.energy") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Tells the server that the player's fallen city stands again.
class UserFallUpdate : public DialogCommand {
public:
    explicit UserFallUpdate(const std::string& playerUid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for what anybody may know of a player.
class GetUserInfoCommand : public DialogCommand, public Query {
public:
    explicit GetUserInfoCommand(const std::string& uid) : DialogCommand("get.user.info") { putParam("uid", uid); }
};
