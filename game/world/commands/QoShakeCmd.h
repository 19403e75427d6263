#pragma once

#include "game/net/CommandBase.h"

/// Looks for a monster near the player who shakes the device.
class QoShakeCmd : public CommandBase {
public:
    QoShakeCmd();

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};
