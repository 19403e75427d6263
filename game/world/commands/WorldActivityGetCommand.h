#pragma once

#include "game/net/BannerCommand.h"

/// Asks when the throne and the palaces are fought for.
class WorldActivityGetCommand : public BannerCommand {
public:
    WorldActivityGetCommand() : BannerCommand("act.ls") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
