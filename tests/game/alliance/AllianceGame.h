#pragma once

#include "game/net/CommandBase.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/RunningGame.h"

/// The fixture of tests that send the commands of alliance and kingdom, and ask how they have ended.
class AllianceGame : public RunningGame {
protected:
    /// Sends a command, and returns the key of its refusal; empty for success. `result` tells the rest.
    std::string send(CommandBase* command) {
        result = ask(command);
        return result->isSuccess() ? "" : reply().text("errorCode");
    }
    engine::Dictionary& reply() const { return *result->getParams(); }

    CCSafeObject<NetResult> result;
};
