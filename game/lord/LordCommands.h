#pragma once

#include "game/net/CommandBase.h"

/// Asks for the lord's next level: he has the experience for it.
class UserLevelCommand : public CommandBase {
public:
    UserLevelCommand() : CommandBase("user.lv") {}

protected:
    void handleReply(engine::Dictionary* params) override;
};
