#pragma once

#include "engine/base/Object.h"

/// The day's tasks, their points, and the chests that these open.
class DailyActiveController : public engine::Object {
public:
    static DailyActiveController* shared();

    /// Asks the server for the day's tasks.
    void getDataFormServer();
    /// The castle's new level may have opened further tasks.
    void setHasUnlockItem(bool has);

    int getDailyActiveOpenFlag() const { return m_openFlag; }
    void setDailyActiveOpenFlag(int flag) { m_openFlag = flag; }

private:
    int m_openFlag = 0;  // 1: the server offers daily tasks
};
