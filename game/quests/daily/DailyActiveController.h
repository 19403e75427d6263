#pragma once

#include "game/models/quests/DailyActiveInfo.h"

#include <map>
#include <string>
#include <vector>

/// The day's tasks, their points, and the chests that these open one after the other. It begins each new day by itself.
///
/// `News::dailyQuestsCame` tells of a new list, `News::dailyPointsChanged` of new points and states of chests.
class DailyActiveController : public engine::Object {
public:
    static DailyActiveController* shared();
    DailyActiveController();

    void setDailyActiveOpenFlag(int flag) { m_openFlag = flag; }
    /// Whether the server offers daily tasks.
    bool isOpen() const { return m_openFlag == 1; }

    /// Asks the server for the tasks. Those that are known stay until it has told them: it may refuse.
    void getDataFormServer();
    void init(const engine::Dictionary* params);
    bool getHasInit() const { return m_hasInit; }
    /// When today's tasks end, as the server's Unix time.
    int64_t getTomorrowTime() const;
    /// Sets all progress back to nothing.
    void resetAllData();

    // Tasks
    void updateItemInfo(const std::string& id, const engine::Dictionary* data, bool fromPush);
    /// The ids of the tasks as the player sees them: just finished, just opened, the furthest first, finished, locked.
    std::vector<std::string> getSortItemArr();
    /// Notes whether the castle's new level may have opened further tasks.
    void setHasUnlockItem(bool has) { m_hasUnlockItem = has; }
    /// Leads the player to where a task is done.
    void goActTarget(const std::string& id);

    // Points
    void updateActivePoint();
    int getActivePoints() const { return m_activePoints; }
    /// What the last chest needs.
    int getTotalPoint() const;
    /// The points that the screen's bar has shown last.
    int getPreActPoint() const { return m_preActPoint; }
    void setPreActPoint(int points) { m_preActPoint = points; }

    // Chests
    void updateBoxInfo();
    bool canGetReward() const;
    /// 1 while any chest can be opened, else 0.
    int getRewardNum() const { return canGetReward(); }
    /// Opens the chest of so many points, if it is its turn.
    void getBoxReward(int points);
    /// Counts the chest as opened, once the server has agreed.
    void updateCurReward();
    /// Ends the request to open a chest, whatever came of it.
    void endGetBoxReward();

    // Nothing in the game calls these.
    /// Whether a task is left to do.
    bool needShow() const;
    bool getHasUnlockItem() const { return m_hasUnlockItem; }
    int getDailyActiveOpenFlag() const { return m_openFlag; }

    std::map<std::string, DailyActiveItemInfo> itemInfoMap;  // by id
    std::map<int, DailyActiveBoxInfo> boxInfoMap;            // by the points they need
    int curReward = 0;                                       // the points of the last chest that was opened today
    int lastMainCityLv = 0;                                  // the castle's, when the screen last asked for the list

private:
    void initItemInfo(const engine::Array* tasks);
    void initBoxInfo(const engine::Array* chests);
    void beginDay();

    int m_openFlag = 0;
    int m_activePoints = 0;
    int m_preActPoint = 0;
    int m_gettingBoxPoint = 0;  // of the chest that is being opened
    bool m_hasUnlockItem = false;
    bool m_hasInit = false;
};

inline DailyActiveController& dailyTasks() { return *DailyActiveController::shared(); }
