#pragma once

#include "game/net/CommandBase.h"

/// Asks where this device plays, and logs in there.
class GetServerListCommand : public CommandBase {
public:
    GetServerListCommand();

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
