#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <array>
#include <map>
#include <string>

/// What so many socks are exchanged for.
struct SocksExInfo {
    int level = 0;
    int needNum = 0;
    std::string rewardId;
    CCSafeObject<engine::Array> reward;
};

/// The gifts of the winter holidays: a stocking, a calendar of fourteen days, a snowball fight.
/// The operations that begin with "end" take what the server has granted.
class ChristmasActController : public engine::Object {
public:
    static ChristmasActController* getInstance();
    ChristmasActController();

    /// Takes what has been put into the player's stocking.
    void pushSocksMsg(const engine::Dictionary* news);

    // Nothing in the game calls these.
    void endGetActTime(const engine::Dictionary* params);
    /// How far the event is: from 1 before it is announced to 7 when all is over.
    int checkActState() const;
    int64_t getSnowTime() const { return timeOf("snowBallStartTime"); }
    /// Forgets the rewards of log-ins.
    void startGetLogin14Day() { loginRewards.clear(); }
    void endGetLogin14Day(const engine::Dictionary* params);
    void endGetLogin14RD(const engine::Dictionary* params);
    /// Notes how the next data are told: with kind 1 also as the event's first.
    void startGetSnowActData(int kind) { snowRequestKind = kind; }
    void endGetSnowActData(const engine::Dictionary* params);
    /// When the calendar begins and ends, by the game clock.
    int64_t getStartTime() const { return timeOf("checkInStartTime"); }
    int64_t getEndTime() const { return timeOf("checkInEndTime"); }
    /// Takes what socks are exchanged for; `notify` tells the screens.
    void endGetExchangeData(const engine::Dictionary* params, bool notify);
    void endExchange(const engine::Dictionary* params);

    std::map<std::string, int64_t> schedule;

    int64_t sockRefreshTime = 0;  // game clock
    int sockLevel = 0;
    std::string sockHistory;                 // its lines, split by "|"
    std::map<int, SocksExInfo> sockRewards;  // by level

    int loginDay = 0;
    int loginValid = 0;                                       // today's reward is taken
    std::map<int, CCSafeObject<engine::Array>> loginRewards;  // by day
    bool dayChanged = false;                                  // since the calendar's data came

    double snowRefreshTime = 0;
    int maxThrowCount = 0, todayThrowCount = 0, snowFree = 0;
    int snowLevel = 0, snowMyExp = 0;
    std::array<int, 5> snowExp{};  // "expArr", its last first
    int goldCostRecover = 0, goldThrowMultiply = 0, goldCostThrow = 0, snowRemainGold = 0;
    int snowResourceType = 0, snowResourceNum = 0;
    int snowRequestKind = 0;

private:
    int64_t timeOf(const std::string& moment) const { return schedule.contains(moment) ? schedule.at(moment) : 0; }
};

inline ChristmasActController& winterGifts() { return *ChristmasActController::getInstance(); }
