#pragma once

#include "engine/base/Callback.h"
#include "game/base/CCSafeObject.h"

#include <deque>

/// Calls that wait for a frame of their own, the oldest first: whoever is walking through a list can start work that changes
/// it, and a burst of failures is spread over many frames.
class CCAsyncTask : public engine::Object {
public:
    static CCAsyncTask* sharedTaskManager();

    void push(engine::Callback* task);
    /// Does what waits although the game stands still.
    void goOn();
    /// Forgets what still waits.
    void clear();
    bool isIdle() const { return m_tasks.empty(); }

private:
    CCAsyncTask();
    void runNext();

    std::deque<CCSafeObject<engine::Callback>> m_tasks;
};
