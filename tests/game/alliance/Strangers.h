#pragma once

#include "game/models/alliance/AllianceInfo.h"
#include "host/server/people/Alliances.h"
#include "tests/game/app/PlayedGame.h"

/// An alliance as those read of it who don't belong to it.
inline AllianceInfo* allianceCalled(PlayedGame& game, const char* id) {
    auto* alliance = engine::make<AllianceInfo>();
    alliance->updateAllianceInfo(describeAlliance(game.server, *allianceOf(game.server, id)));
    return alliance;
}
