#include "engine/system/Tasks.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

namespace {

using Task = std::function<void()>;

/// A few threads that wait for work as long as the program runs.
class Workers {
public:
    Workers() {
        unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 4u);
        for (unsigned i = 0; i < count; ++i) m_threads.emplace_back([this](std::stop_token stop) { work(stop); });
    }

    void add(Task task) {
        {
            std::lock_guard lock(m_mutex);
            m_tasks.push_back(std::move(task));
        }
        m_wake.notify_one();
    }

private:
    void work(std::stop_token stop) {
        for (;;) {
            Task task;
            {
                std::unique_lock lock(m_mutex);
                if (!m_wake.wait(lock, stop, [this] { return !m_tasks.empty(); })) return;
                task = std::move(m_tasks.front());
                m_tasks.pop_front();
            }
            task();
        }
    }

    std::mutex m_mutex;
    std::condition_variable_any m_wake;
    std::deque<Task> m_tasks;
    std::vector<std::jthread> m_threads;
};

std::mutex handedOverMutex;
std::vector<Task> handedOver;

}  // namespace

void runOnMainThread(Task task) {
    std::lock_guard lock(handedOverMutex);
    handedOver.push_back(std::move(task));
}

void runInBackground(Task work, Task done) {
    static Workers workers;
    workers.add([work = std::move(work), done = std::move(done)]() mutable {
        work();
        runOnMainThread(std::move(done));
    });
}

void runMainThreadTasks() {
    std::vector<Task> tasks;
    {
        std::lock_guard lock(handedOverMutex);
        tasks.swap(handedOver);
    }
    for (auto& task : tasks) task();
}

}  // namespace engine
