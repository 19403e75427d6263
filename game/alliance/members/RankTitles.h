#pragma once

#include <string>

/// What a rank is called: as the alliance has chosen, or else as usual. Applicants have rank 0.
std::string rankTitle(int rank, const std::string& chosen = {});
/// What the player's alliance has chosen to call a rank from 1 to 5; empty for the usual title.
std::string& ownRankName(int rank);
