/*
 * Holds work back until the start has come to the stage that the work needs. runAt queues it under
 * that stage, passes it to the game's thread or calls it on the spot; reachStage sets the stage
 * and runs what waited for it. One mutex guards the stage, the thread and the queues.
 */
#include "game/base/JavaEntry.h"

#include "engine/system/Tasks.h"

#include <mutex>
#include <thread>

namespace {

using Work = std::function<void()>;

struct Entry {
    std::mutex mutex;
    StartStage stage = StartStage::Launched;
    std::thread::id gameThread = std::this_thread::get_id();
    std::map<StartStage, std::vector<Work>> waiting;  // by the stage that it needs
};

Entry& entry() {
    static Entry entry;
    return entry;
}

// Made while static objects are set up, so that gameThread is the loading thread and not that of
// the first caller.
[[maybe_unused]] const Entry& madeOnTheLoadingThread = entry();

bool hasReached(StartStage stage) {
    std::lock_guard lock(entry().mutex);
    return entry().stage >= stage;
}

void runAt(StartStage needed, Work work) {
    std::unique_lock lock(entry().mutex);
    if (entry().stage < needed) return entry().waiting[needed].push_back(std::move(work));
    if (entry().gameThread != std::this_thread::get_id()) return engine::runOnMainThread(std::move(work));
    lock.unlock();
    work();
}

}  // namespace

void onceFoldersAreSet(Work work) { runAt(StartStage::HasFolders, std::move(work)); }
void onceLaunched(Work work) { runAt(StartStage::Launched, std::move(work)); }

bool areFoldersSet() { return hasReached(StartStage::HasFolders); }
bool isLaunched() { return hasReached(StartStage::Launched); }

void reachStage(StartStage stage) {
    std::unique_lock lock(entry().mutex);
    entry().stage = stage;
    entry().gameThread = std::this_thread::get_id();
    auto due = std::exchange(entry().waiting[stage], {});
    // Unlocked before the work runs, because the work may come back to runAt, which takes the same
    // mutex.
    lock.unlock();
    for (auto& work : due) work();
}
