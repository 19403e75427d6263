#pragma once

#include "game/net/CommandBase.h"

/// Asks for the lord's next level: he has the experience for it.
class UserLevelCommand : public CommandBase {
public:
    UserLevelCommand() : CommandBase("user.lv") {}

protected:
    void handleReply(engine::Dictionary* params) override;
};

/// Tells the server that the player's fallen city stands again.
class UserFallUpdate : public CommandBase {
public:
    explicit UserFallUpdate(const std::string& playerUid) : CommandBase("user.fall.timeout") { putParam("uid", playerUid); }

protected:
    void handleReply(engine::Dictionary* params) override;
};
