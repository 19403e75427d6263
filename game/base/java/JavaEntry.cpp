#include "game/base/java/JavaEntry.h"

#include "engine/base/Log.h"
#include "engine/system/Tasks.h"

#include <condition_variable>
#include <mutex>
#include <thread>

namespace {

using Work = std::function<void()>;

struct EntryGate {
    std::mutex mutex;
    StartStage stage = StartStage::Launched;
    std::thread::id gameThread = std::this_thread::get_id();
    std::map<StartStage, std::vector<Work>> waiting;  // by the stage that it needs
    std::vector<Work> ofOtherThreads;
};

EntryGate& entry() {
    static EntryGate entry;
    return entry;
}

[[maybe_unused]] const EntryGate& madeOnTheLoadingThread = entry();

enum class TooEarly { Waits, IsDropped };

/// Whether the work is done, or will be.
bool runAt(StartStage needed, TooEarly tooEarly, Work work) {
    std::unique_lock lock(entry().mutex);
    if (entry().stage < needed) {
        if (tooEarly == TooEarly::IsDropped) return false;
        entry().waiting[needed].push_back(std::move(work));
        return true;
    }
    if (entry().gameThread != std::this_thread::get_id()) {
        entry().ofOtherThreads.push_back(std::move(work));
        if (entry().ofOtherThreads.size() == 1) engine::runOnMainThread(doWorkOfOtherThreads);
        return true;
    }
    lock.unlock();
    work();
    return true;
}

}  // namespace

void onceFoldersAreSet(Work work) { runAt(StartStage::HasFolders, TooEarly::Waits, std::move(work)); }
void onceLaunched(Work work) { runAt(StartStage::Launched, TooEarly::Waits, std::move(work)); }
void ifLaunched(Work work) { runAt(StartStage::Launched, TooEarly::IsDropped, std::move(work)); }

bool waitForGame(StartStage needed, const Work& work) {
    constexpr std::chrono::seconds patience(2);  // the game's thread may itself be waiting for the caller
    struct Request {
        std::mutex mutex;
        std::condition_variable finished;
        bool isDone = false, isGivenUp = false;
    };
    auto request = std::make_shared<Request>();
    bool isHeard = runAt(needed, TooEarly::IsDropped, [request, &work] {
        std::lock_guard lock(request->mutex);
        if (request->isGivenUp) return;
        work();
        request->isDone = true;
        request->finished.notify_one();
    });
    if (!isHeard) return false;
    std::unique_lock lock(request->mutex);
    request->isGivenUp = !request->finished.wait_for(lock, patience, [&] { return request->isDone; });
    if (request->isGivenUp) engine::logWarning("A question from another thread has no answer: the game makes no frames.");
    return request->isDone;
}

void becomeGameThread() {
    std::lock_guard lock(entry().mutex);
    entry().gameThread = std::this_thread::get_id();
}

void doWorkOfOtherThreads() {
    std::unique_lock lock(entry().mutex);
    auto due = std::exchange(entry().ofOtherThreads, {});
    lock.unlock();
    for (auto& work : due) work();
}

void reachStage(StartStage stage) {
    std::unique_lock lock(entry().mutex);
    entry().stage = stage;
    entry().gameThread = std::this_thread::get_id();
    auto due = std::exchange(entry().waiting[stage], {});
    lock.unlock();
    for (auto& work : due) work();
}
