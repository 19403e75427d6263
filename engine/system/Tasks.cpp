/*
 * Moves work between threads through two queues, each with its own mutex. Background work waits in
 * the first until a worker takes it; what has to run on the main thread waits in the second until
 * `runMainThreadTasks` empties it. `runInBackground` joins them: its worker puts `done` into the
 * second queue after `work` has returned.
 */
#include "engine/system/Tasks.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <SDL_thread.h>
#include <thread>
#include <vector>

namespace engine {

namespace {

using Task = std::function<void()>;

/// A few threads that wait for work as long as the program runs.
class Workers {
public:
    Workers() {
        // The system may answer 0 when it doesn't know; that becomes 2, and 16 becomes 4.
        unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 4u);
        for (unsigned i = 0; i < count; ++i)
            m_threads.emplace_back([this](std::stop_token stop) {
                work(stop);
                SDL_TLSCleanup();  // SDL keeps something for each thread that decodes pictures
            });
    }

    void add(Task task) {
        {
            std::lock_guard lock(m_mutex);
            m_tasks.push_back(std::move(task));
            ++m_unfinished;
        }
        m_wake.notify_one();
    }

    void waitUntilIdle() {
        std::unique_lock lock(m_mutex);
        m_finished.wait(lock, [this] { return m_unfinished == 0; });
    }

private:
    void work(std::stop_token stop) {
        for (;;) {
            Task task;
            {
                std::unique_lock lock(m_mutex);
                // After a stop request this still returns true while tasks are queued, so a worker
                // ends only once the queue is empty.
                if (!m_wake.wait(lock, stop, [this] { return !m_tasks.empty(); })) return;
                task = std::move(m_tasks.front());
                m_tasks.pop_front();
            }
            task();
            std::lock_guard lock(m_mutex);
            if (--m_unfinished == 0) m_finished.notify_all();
        }
    }

    std::mutex m_mutex;
    std::condition_variable_any m_wake;
    std::condition_variable m_finished;
    // Counts tasks that wait and tasks that run, so an empty queue alone does not mean idle.
    int m_unfinished = 0;
    std::deque<Task> m_tasks;
    // Declared last and so destroyed first: the threads are stopped and joined while the mutex and
    // the queue still exist.
    std::vector<std::jthread> m_threads;
};

Workers& workers() {
    static Workers workers;
    return workers;
}

std::mutex handedOverMutex;
std::vector<Task> handedOver;

}  // namespace

void runOnMainThread(Task task) {
    std::lock_guard lock(handedOverMutex);
    handedOver.push_back(std::move(task));
}

void LaterWork::add(Task task) {
    runOnMainThread([life = std::weak_ptr(m_life), task = std::move(task)] {
        if (!life.expired()) task();
    });
}

void runInBackground(Task work, Task done) {
    workers().add([work = std::move(work), done = std::move(done)]() mutable {
        work();
        // This comes before the worker counts the task as finished, so `done` is already queued
        // when `finishBackgroundWork` returns.
        runOnMainThread(std::move(done));
    });
}

void finishBackgroundWork() { workers().waitUntilIdle(); }

void runMainThreadTasks() {
    std::vector<Task> tasks;
    {
        std::lock_guard lock(handedOverMutex);
        // The tasks run without the lock and may hand over more, which then waits for the next
        // call.
        tasks.swap(handedOver);
    }
    for (auto& task : tasks) task();
}

}  // namespace engine
