#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

/// Asks when the throne and the palaces are fought for.
class WorldActivityGetCommand : public BannerCommand, public Query {
public:
    WorldActivityGetCommand() : BannerCommand("act.ls") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
