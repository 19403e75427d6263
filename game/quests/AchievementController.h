#pragma once

#include "engine/base/Object.h"

/// Keeper of the player's achievements and medals.
class AchievementController : public engine::Object {
public:
    static AchievementController* getInstance();

    /// Forgets all achievements and medals.
    void purgeData();
    /// Asks the server for them.
    void getDataFromServer();
    void getMedalDataFormServer();

    /// Opens the achievements that the app's store keeps.
    static void doOpenGooglePlayAchievement();

    int getOpenFlag() const { return m_openFlag; }
    void setOpenFlag(int flag) { m_openFlag = flag; }

private:
    int m_openFlag = 0;  // whether the server offers achievements
};
