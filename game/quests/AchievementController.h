#pragma once

#include "game/app/NotBuilt.h"

/// The achievements that the app's store keeps.
struct AchievementController {
    static void doOpenGooglePlayAchievement() { notBuilt("open the store's achievements"); }
};
