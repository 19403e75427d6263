#pragma once

#include "host/answers/marches/March.h"

/// The marches of a rally, with its leader's.
std::vector<March> marchesIn(PracticeServer& server, const std::string& team);
int64_t soldiersIn(const std::vector<March>& marches);
