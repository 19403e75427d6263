#pragma once

#include "game/models/quests/AchievementInfo.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace engine {
class Callback;
}

/// Keeper of the player's achievements, one for each series, and of the medals that they earn. It also tells the games service of
/// the app's store. Records are replaced as the player goes on: keep a series' key or a medal's id.
class AchievementController : public engine::Object {
public:
    using Medals = std::map<std::string, MedalInfo>;  // by id

    static AchievementController* getInstance();
    AchievementController();

    /// Forgets all achievements and medals.
    void purgeData();
    int getOpenFlag() const { return m_openFlag; }
    void setOpenFlag(int flag) { m_openFlag = flag; }

    // Requests
    void getDataFromServer();
    void getMedalDataFormServer();
    /// Tells the server that the player has looked, once for each log-in.
    void firstOpenPopup();
    /// Tells the server which medal the player wears now: `GlobalData::medalId`.
    void changePlayerMedalId();
    /// Claims an achievement; `onEnd` is given the `NetResult`, however that ends.
    void getReward(const std::string& id, engine::Callback* onEnd = nullptr);

    // What the server says
    void endGetData(const engine::Array* list);
    void endGetReward(const std::string& id, const engine::Dictionary* next);
    void updateAchievement(const engine::Dictionary* data, bool notify);
    void updateAchievement(const engine::Array* list);

    /// The series of an achievement.
    std::string getKeyByItemId(const std::string& id) const;
    /// The series that the player sees now.
    std::vector<std::string> getVisbleAchievement() const;
    /// The level of the castle that opens the next achievement of the same series; 0 for the last.
    static int castleForNext(const AchievementInfo& achievement);
    /// How many can be claimed.
    int getRewardAchieve() const;
    /// The share of all achievements that is reached, from 0 to 1.
    float getAchieveProgress() const;

    // Medals
    void initMedalInfo(const engine::Array* earned);
    /// Takes the medals of the player who is being looked at.
    void getOtherMedalInfo(const engine::Array* earned);
    /// Raises the medals to what the achievements say.
    void updateMyMedalInfo();
    std::vector<std::string> getMyMedalInfo() const;
    std::vector<std::string> getOtherMedalInfo() const;
    int getMedalComCnt() const;
    std::string getMedalIconName(const std::string& medalId) const;
    /// The colours of a medal's glow, for its particles 1 and 2: two of four numbers each. Empty for an unknown medal.
    std::map<int, std::vector<float>> getMedalIconColor(const std::string& medalId) const;

    // The services of the app's store
    /// Tells Google Play of the achievement.
    static void doWhenComplete(const std::string& id);
    /// Reports the castle's level and all that is claimed, as soon as that is known.
    void postCompleteAchievementToGoogle();
    static void doOpenGooglePlay();
    static void doOpenGooglePlayAchievement();
    static void doGooglePay(const std::string& productId, const std::string& uid);

    // Nothing in the game calls these.
    void refreshAllAchievementVisibleFlag();

    std::map<std::string, CCSafeObject<AchievementInfo>> achievements;  // by series
    std::set<std::string> completedAchievements;                        // the ids of all that are claimed
    Medals myMedals, otherMedals;
    bool isDataLoaded = false;

private:
    void postCompleteAchievement(const std::string& platformNews);

    bool isPlatformPostPending = false;
    bool isFirstOpen = true;
    int m_openFlag = 1;  // whether the server offers achievements
};

inline AchievementController& achievements() { return *AchievementController::getInstance(); }
