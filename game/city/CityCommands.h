#pragma once

#include "game/net/CommandBase.h"

/// Collects the militia that has gathered.
class HavestMilitiaManCommand : public CommandBase {
public:
    HavestMilitiaManCommand() : CommandBase("world.militiaMan.collect") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
