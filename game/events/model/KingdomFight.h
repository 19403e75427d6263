#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/base/Seconds.h"

#include <algorithm>
#include <array>
#include <map>
#include <string>

/// The fights between kingdoms: their rules, from the settings that a comment names, and where the player stands in them.
struct KingdomFight {
    /// What it takes to enter a fight again.
    int entryItem() const { return wbCondition[1]; }
    int hoursOfRound() const { return std::max(wbInfoK7, 1); }
    /// How many seconds its present round has left when the whole fight has so many.
    int64_t restOfRound(int64_t remaining) const { return remaining % (hoursOfRound() * Seconds::hour); }

    std::array<int, 3> wbCondition{};  // "wb_condition"
    std::string wbInfoText;            // "wb_info" k2; the next ones are its k6 to k11
    int wbInfoK6 = 24;
    int wbInfoK7 = 1;
    int wbInfoK9 = 1;
    float wbInfoK10 = 1;
    int wbInfoK11 = 3;
    int wbTimingK1 = 600, wbTimingK2 = 200;      // "wb_timing"
    std::map<std::string, std::string> wbScore;  // "wb_score"

    // Parts that are on for apps from a version on: "wb_switch" and "wa_switch"
    int lianShengOn = 0, shengDianOn = 0, dragonOn = 0;
    std::string lianShengVersion, shengDianVersion, dragonVersion;

    int ckfNeedLeave = 0;                           // the fight is over: the player has to go home
    double ckfProtectTime = 0;                      // game clock
    CCSafeObject<engine::Dictionary> ckfLeaveData;  // the way home, until the player has taken it

    // "ckf.get.score"
    int64_t ckfUserScore = 0, ckfKingdomScore = 0;
    int ckfUserRank = 0, ckfKingdomRank = 0;
};
