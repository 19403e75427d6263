#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

/// The quests that the player has under one of the log-in's keys: "task", "ckfTask" or "sdTask".
engine::Array* questsOf(PracticeServer& server, std::string_view list);
/// Whether a quest is the player's to do now. A stage of the campaign is won with `Deed::CampaignWon` and its quest's id.
bool isQuestOpen(PracticeServer& server, const std::string& id);
bool isQuestClaimed(PracticeServer& server, const std::string& id);

/// The two roads of seven days begin on the day on which the player first sees them.
int64_t beginningOfRoads(PracticeServer& server);
/// Whether the player has claimed all that a road has, see `QuestType`.
bool isRoadWalked(PracticeServer& server, int road);
