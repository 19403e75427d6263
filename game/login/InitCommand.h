#pragma once

#include "game/net/CommandBase.h"

/// Asks for the log-in data anew.
class InitCommand : public CommandBase {
public:
    InitCommand() : CommandBase("login.init") {}

protected:
    void handleReply(engine::Dictionary* params) override;
};
