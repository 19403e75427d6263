#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

/// Asks which kingdoms there are, for the map. `News::kingdomsCame` tells everybody.
class GetAllServerListCommand : public BannerCommand, public Query {
public:
    GetAllServerListCommand() : BannerCommand("cross.server.ls") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
