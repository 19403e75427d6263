/*
 * Keeps a queue of callbacks and runs at most one on each scheduler update. The update is paused
 * while nothing waits: the first `push` into an empty queue resumes it, and `runNext` pauses it
 * again.
 */
#include "game/net/CCAsyncTask.h"

#include "engine/scene/Scheduler.h"

using namespace engine;

CCAsyncTask* CCAsyncTask::sharedTaskManager() {
    static auto* manager = new CCAsyncTask;
    return manager;
}

CCAsyncTask::CCAsyncTask() {
    Scheduler::shared().scheduleUpdate(
        this, 0, [this](float) { runNext(); }, true);
}

void CCAsyncTask::push(Callback* task) {
    if (m_tasks.empty()) Scheduler::shared().resumeTarget(this);
    m_tasks.push_back(task);
}

void CCAsyncTask::goOn() {
    if (!isIdle()) Scheduler::shared().resumeTarget(this);
}

void CCAsyncTask::clear() {
    m_tasks.clear();
    Scheduler::shared().pauseTarget(this);
}

void CCAsyncTask::runNext() {
    if (isIdle()) return Scheduler::shared().pauseTarget(this);  // the queue was woken with all else that stood still
    // Taken out and held before it runs, and the pause comes first too, so the task may itself
    // call `push` or `clear`.
    CCSafeObject<Callback> task = std::move(m_tasks.front());
    m_tasks.pop_front();
    if (m_tasks.empty()) Scheduler::shared().pauseTarget(this);
    task->run();
}
