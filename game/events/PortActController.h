#pragma once

#include "game/models/items/RewardInfo.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// The rewards that the port hands out: for time spent in the game, for each day, for new players, and its cargo.
/// The operations that begin with "end" take what the server has granted, see PortCommands.h.
class PortActController : public engine::Object {
public:
    static constexpr int noticeId = 89757;  // of the device's notice that the cargo is there

    /// Who asks for the rewards for time, and hears of them.
    enum ExchangeAsker : int { Port = 0, ExchangeList = 1 };

    static PortActController* getInstance();
    PortActController();

    // Time spent in the game. Its levels count from 1.
    void parseTimeDiv(const engine::Dictionary* settings);
    void startGetExchangeData(ExchangeAsker asker);
    void endGetExchangeData(const engine::Dictionary* params, ExchangeAsker asker);
    /// Says whether the request went out.
    bool startExchange(int level);
    void endExchange(const engine::Dictionary* params);
    /// Takes the server's own count, which a refused exchange may name.
    void correctOnlineTime(const engine::Dictionary* params);
    int64_t getOnlineSeconds() const;
    /// How many levels so many seconds reach.
    int getLvByTime(int64_t seconds) const;
    int getMaxRwdLv() const { return getLvByTime(getOnlineSeconds()); }
    /// Whether the count is of an earlier day.
    bool isNewDay() const;

    // Signing in
    /// Whether the server offers it, and the player has yet to do it today. The tutorial comes first.
    bool isSignInOpen() const;
    void startGetDailyRwdData();
    void endGetDailyRwdData(const engine::Dictionary* params);
    /// Asks for the day's reward. The numbers are those of the friends who are invited with it.
    void startGetCheckInRwd(bool vip, int num = 0, int newNum = 0, int oldNum = 0);
    void endGetCheckInRwd(const engine::Dictionary* params, bool vip);
    /// Tells the screens that signing in has ended, in whatever way.
    void postCheckInEnd(bool vip);

    // A new player's seven days
    void initNewPlayerDailyRwdData(const engine::Dictionary* data);
    void startGetNewPlayerRD(const std::string& guideStep = {});
    void endGetNewPlayerRD(const engine::Dictionary* params);
    bool canPopNewRDView() const;

    // The cargo
    /// Learns when the next cargo comes.
    void takeCargo(const engine::Dictionary* cargo);
    /// Whether the cargo can be collected.
    bool isCanRwd() const;
    /// Asks for the cargo's reward.
    void startTimeRwd();
    /// Takes the cargo that was collected. Workshops hand out what they have made in the same way.
    void endTimeRwd(const engine::Dictionary* params);
    /// Lets the device tell when the cargo is there.
    void addPush() const;

    /// Lets the first item among some rewards fly into the bag. One that does not name its "rewardAdd" must fly before it is
    /// given.
    void flyReward(const engine::Array* rewards, bool withParticles);
    /// Lets the first in a list of nothing but items fly into the bag.
    void flyToolReward(const engine::Array* items, bool withParticles);

    // Nothing in the game calls these.
    /// Whether the calendar is full, and the port has not shown that yet.
    bool isLastDayFirstIn() const { return isCalendarFull() && portViewCounter == 0; }

    std::vector<int> timeLevels;  // minutes
    int usedOnlineSeconds = 0;    // already exchanged
    int onlineSeconds = 0;        // at `onlineSyncTime`
    int64_t onlineSyncTime = 0;   // server time
    int castleLevel = 0;          // that the rewards are meant for
    std::map<int, CCSafeObject<TimeExInfo>> levelRewards;

    int signInDay = 0;                                       // days signed
    int signedToday = 0, vipSignedToday = 0;                 // 1 once the day's reward is claimed
    bool dailyStale = false;                                 // another day has begun since the calendar came
    int portViewCounter = 0;                                 // always 0, for no port counts its visits
    std::map<int, CCSafeObject<DailyRwdInfo>> dailyRewards;  // by day

    int newPlayerDay = 0;                                         // days signed
    int newPlayerSigned = 0;                                      // 1 once the day's reward is claimed
    std::map<int, CCSafeObject<engine::Array>> newPlayerRewards;  // by day

    bool cargoOn = false;
    int64_t cargoTime = 0;        // when it is there, server time
    std::string cargoRewardInfo;  // "goods,200201,1"

private:
    void beginDay();
    void takeCargoReward(const engine::Dictionary* params);
    void takeOnlineTime(const engine::Dictionary* count);
    void takeNewPlayerDay(const engine::Dictionary* data);
    bool isCalendarFull() const { return !dailyRewards.empty() && signInDay == std::ssize(dailyRewards) && signedToday; }
};

inline PortActController& port() { return *PortActController::getInstance(); }
