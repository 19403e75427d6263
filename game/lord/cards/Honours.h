#pragma once

#include "game/models/quests/AchievementInfo.h"

#include <map>
#include <string>

/// What a player has achieved, as his profile and his card tell it.
struct Honours {
    std::string achievedPercent, medalCount, medalId;
    std::map<std::string, MedalInfo> medals;  // by id, also those that he has not earned
};
