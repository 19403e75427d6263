#pragma once

#include "game/net/BannerCommand.h"

/// Looks for a monster near the player who shakes the device.
class QoShakeCmd : public BannerCommand {
public:
    QoShakeCmd();

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};
