#pragma once

#include <cstdint>

class PracticeServer;

/// Books a donation of the player: his contribution, and his place in the rankings.
void countDonation(PracticeServer& server, int64_t points, int64_t honour);
