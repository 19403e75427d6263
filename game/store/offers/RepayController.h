#pragma once

#include "engine/base/Values.h"

#include <string>
#include <vector>

/// One reward for purchases.
struct RepayRewardStruct1 {
    enum Kind : int { Unknown = 0, Item = 1, Equipment = 2, Goods = 3, Power = 4, Experience = 5 };

    int type = 0;
    std::string id;  // of an item or a piece of equipment; else the type
    int64_t number = 0;
    Kind kind = Unknown;
};

/// What so many points bring.
struct RepayRewardStruct {
    int point = 0;
    std::vector<RepayRewardStruct1> rewards;
};

/// Events that give something back for purchases.
class RepayController : public engine::Object {
public:
    using Levels = std::vector<RepayRewardStruct>;

    static RepayController* getInstance();

    // What the log-in data say of these events; null when none is on
    void initRepayInfo(const engine::Dictionary* data);
    void initSevenReward(const engine::Dictionary* data) { setRewardData(data, sevenRewards); }
    void initNewYearReward(const engine::Dictionary* data) { setRewardData(data, newYearRewards); }

    /// Whether purchases count now.
    bool isBegin() const;
    /// Takes the points that the player has after a purchase.
    void addPoint(int points);
    /// The level that so many points are on the way to, or the last; -1 without any.
    int getLVIndexByPoint(int points) const;

    /// The points that the player was last shown, and those that he has.
    int getOldPayPoint() const { return m_oldPayPoint; }
    int getNewPayPoint() const { return m_newPayPoint; }
    /// Forgets how the player's points have changed, once he has been shown it.
    void resetChangeLV() { m_oldPayPoint = m_newPayPoint; }
    /// Until purchases count no more.
    int64_t getSecondsLeft() const;

    // Nothing in the game calls these.
    /// Whether a level lies between the points last shown and the present ones.
    bool getChangeLV() const { return getLVIndexByPoint(m_oldPayPoint) != getLVIndexByPoint(m_newPayPoint); }
    // Server time
    double getStartTime() const { return m_startTime; }
    double getEndTime() const { return m_endTime; }

    Levels payRewards;  // the lowest first
    Levels sevenRewards, newYearRewards;

private:
    static void setRewardData(const engine::Dictionary* data, Levels& levels);

    int m_oldPayPoint = 0, m_newPayPoint = 0;
    double m_startTime = 0, m_endTime = 0;
};

inline RepayController& repayEvents() { return *RepayController::getInstance(); }
