#pragma once

#include "game/net/CommandBase.h"

/// Asks which kingdoms there are, for the map. "serverListBack" tells everybody.
class GetAllServerListCommand : public CommandBase {
public:
    GetAllServerListCommand() : CommandBase("cross.server.ls") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
