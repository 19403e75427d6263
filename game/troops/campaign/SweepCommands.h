#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Sends the troops through the stages of the campaign that they have won before.
class SweepStartCommand : public DialogCommand {
public:
    SweepStartCommand() : DialogCommand("sweep.start") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks how many sweeps are left.
class SweepInfoAccountCommand : public CommandBase, public Query {
public:
    SweepInfoAccountCommand() : CommandBase("sweep.info.account") {}
};

/// Asks what a sweep brings.
class SweepDetailCommand : public DialogCommand, public Query {
public:
    SweepDetailCommand() : DialogCommand("sweep.info.detail") {}
};
