#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

/// Looks for a monster near the player who shakes the device.
class QoShakeCmd : public BannerCommand, public Query {
public:
    QoShakeCmd();

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};
