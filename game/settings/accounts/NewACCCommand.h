#pragma once

#include "game/net/CommandBase.h"

/// Begins anew with a fresh character on this device.
class NewACCCommand : public CommandBase {
public:
    /// `onOldServer`: where the last one was. `step` is 2 when the player has seen the warning.
    NewACCCommand(bool onOldServer, int step);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};
