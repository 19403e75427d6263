#pragma once

#include "game/net/CommandBase.h"

/// Tells the server that the player's fallen city stands again.
class UserFallUpdate : public CommandBase {
public:
    explicit UserFallUpdate(const std::string& playerUid) : CommandBase("user.fall.timeout") { putParam("uid", playerUid); }

protected:
    void handleReply(engine::Dictionary* params) override;
};
