#pragma once

#include "game/net/BannerCommand.h"

/// Asks which kingdoms there are, for the map. "serverListBack" tells everybody.
class GetAllServerListCommand : public BannerCommand {
public:
    GetAllServerListCommand() : BannerCommand("cross.server.ls") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
