#pragma once

#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/RunningGame.h"

/// The fixture of tests that send the commands of alliance and kingdom, and ask how they have ended.
class AllianceGame : public RunningGame {
protected:
    // Made-up lords of the practice server
    static constexpr auto godric = "100000102", elder = "100000103", scout = "100000106", raven = "100000107";
    static constexpr auto baldur = "100000135", loner = "100000250", otherLoner = "100000251";

    /// The key of the refusal; empty for success. `result` tells the rest.
    std::string send(CommandBase* command) {
        result = nullptr;
        command->setCallback(
            engine::Callback::create(nullptr, [this](engine::Object* told) { result = static_cast<NetResult*>(told); }));
        deliver(command);
        if (!result) return "no answer";
        return result->isSuccess() ? "" : reply().text("errorCode");
    }
    engine::Dictionary& reply() const { return *result->getParams(); }

    CCSafeObject<NetResult> result;
};
