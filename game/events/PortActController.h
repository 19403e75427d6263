#pragma once

#include "game/models/RewardInfo.h"

#include <cstdint>
#include <map>
#include <string>

/// The rewards that the port hands out: for time spent in the game, for each day, for new players.
class PortActController : public engine::Object {
public:
    static constexpr int noticeId = 89757;  // of the device's notice that the timed reward is ready

    static PortActController* getInstance();

    /// Whether the timed reward can be collected.
    bool isCanRwd() const;

    // What the log-in data say
    void parseTimeDiv(const engine::Dictionary* settings);
    void initNewPlayerDailyRwdData(const engine::Dictionary* rewards);

    // What the server has granted, see PortCommands.h
    void endGetExchangeData(const engine::Dictionary* params, int kind);
    void endExchange(const engine::Dictionary* params);
    void endGetDailyRwdData(const engine::Dictionary* params);
    void endGetCheckInRwd(const engine::Dictionary* params, bool vip);
    void endGetNewPlayerRD(const engine::Dictionary* params);
    /// Takes the server's own count of the time spent in the game, which a refused exchange may name.
    void correctOnlineTime(const engine::Dictionary* params);
    /// Tells the screens that signing in has ended, in whatever way.
    void postCheckInEnd(bool vip);

    /// Learns when the next cargo comes.
    void takeCargo(const engine::Dictionary* cargo);
    /// The same, with the goods of a reply. Workshops hand out what they have made in the same way.
    void endTimeRwd(const engine::Dictionary* params);
    /// Lets the device tell when the cargo is there.
    void addPush() const;
    /// Lets the items of a list of rewards fly into the bag.
    void flyToolReward(const engine::Array* rewards, bool);

    int64_t nextRewardTime = 0;                              // of the timed reward, server time
    int signedToday = 0;                                     // the day's sign-in is done
    int lastSeenDay = 0;                                     // of the month, in the city
    bool dailyStale = false;                                 // another day has begun since the sign-in's data came
    std::map<int, CCSafeObject<DailyRwdInfo>> dailyRewards;  // for signing in, by day
    std::map<int, CCSafeObject<TimeExInfo>> levelRewards;    // for time spent in the game, by level

    int newPlayerDay = 0;
    std::map<int, CCSafeObject<engine::Array>> newPlayerRewards;  // of a new player's days

    bool cargoOn = false;
    int64_t cargoTime = 0;  // when the cargo is there, server time
    std::string cargoRewardInfo;
};
