#pragma once

#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "host/server/people/Alliances.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/RunningGame.h"

/// The fixture of tests that send the commands of alliance and kingdom, and ask how they have ended.
class AllianceGame : public RunningGame {
protected:
    /// The key of the refusal; empty for success. `result` tells the rest.
    std::string send(CommandBase* command) {
        result = ask(command);
        if (!result) return "no answer";
        return result->isSuccess() ? "" : reply().text("errorCode");
    }
    engine::Dictionary& reply() const { return *result->getParams(); }

    /// Gives the player another rank, in the game and on the server.
    void takeRank(int rank) {
        setMembership(server, server.uid(), player().allianceId, rank);
        alliance().rank = rank;
    }

    static AllianceInfo& alliance() { return player().allianceInfo; }

    CCSafeObject<NetResult> result;
};
