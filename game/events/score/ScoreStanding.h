#pragma once

#include <array>
#include <cstdint>
#include <string>

class ActivityEventInfo;

// How a player's standing in the event that counts points is told.

/// How full the bar to three rising targets is.
int targetPercent(int64_t score, const std::array<int64_t, 3>& targets);

/// The text for a rank of the stage. 0 is none: behind all others while the event runs, not known before.
std::string stageRankText(int rank, const ActivityEventInfo& event);
std::string totalRankText(int rank, const ActivityEventInfo& event);
