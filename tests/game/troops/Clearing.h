#pragma once

#include "game/troops/campaign/Campaign.h"
#include "host/server/PracticeServer.h"

/// Before the log-in: the player has won so many stages of the campaign, and claimed their chests.
inline void clearStages(PracticeServer& server, int count) {
    for (int stage = 0; stage < count; ++stage)
        recordAt(server.kept("quests"), "claimed").set(CampaignStage{stage / 10 + 1, stage % 10 + 1}.questId(), 1);
}
