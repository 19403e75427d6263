#pragma once

#include "engine/base/Values.h"

#include <string_view>

class PracticeServer;

/// How the rows of a tree of skills or talents name their highest level, and what they need: any one of "id;level|id;level".
struct TreeColumns {
    std::string_view highest, needs;
};

/// Why a tree can't go from its old levels to these, both by id; null when it can. `points` are the most that it may hold.
const char* whyNotLearn(const engine::Dictionary& levels, const engine::Dictionary& old, int points, TreeColumns columns);

/// What the player's level grants for skills, and again for talents.
int pointsOf(PracticeServer& server);
