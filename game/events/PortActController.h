#pragma once

#include "game/models/RewardInfo.h"

#include <cstdint>
#include <map>
#include <string>

/// The rewards that the port hands out: for time spent in the game, for each day, for new players.
class PortActController : public engine::Object {
public:
    static PortActController* getInstance();

    /// Whether the timed reward can be collected.
    bool isCanRwd() const;

    // What the log-in data say
    void parseTimeDiv(const engine::Dictionary* settings);
    void initNewPlayerDailyRwdData(const engine::Dictionary* rewards);

    int signedToday = 0;                                   // the day's sign-in is done
    std::map<int, CCSafeObject<DailyRwdInfo>> dailyRewards;  // for signing in, by day
    std::map<int, CCSafeObject<TimeExInfo>> levelRewards;    // for time spent in the game, by level

    bool cargoOn = false;
    int64_t cargoTime = 0;  // when the cargo is there, server time
    std::string cargoRewardInfo;
};
