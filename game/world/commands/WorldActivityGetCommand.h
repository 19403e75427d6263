#pragma once

#include "game/net/CommandBase.h"

/// Asks when the throne and the palaces are fought for.
class WorldActivityGetCommand : public CommandBase {
public:
    WorldActivityGetCommand() : CommandBase("act.ls") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
