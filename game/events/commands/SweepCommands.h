#pragma once

#include "game/net/DialogCommand.h"

/// Sends the troops through the stages of the campaign that they have won before.
class SweepStartCommand : public DialogCommand {
public:
    SweepStartCommand() : DialogCommand("sweep.start") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks how many sweeps are left.
class SweepInfoAccountCommand : public CommandBase {
public:
    SweepInfoAccountCommand() : CommandBase("sweep.info.account") {}
};

/// Asks what a sweep brings.
class SweepDetailCommand : public DialogCommand {
public:
    SweepDetailCommand() : DialogCommand("sweep.info.detail") {}
};
