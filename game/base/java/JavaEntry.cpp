#include "game/base/java/JavaEntry.h"

#include "engine/base/Log.h"
#include "engine/system/Tasks.h"

#include <condition_variable>
#include <mutex>
#include <thread>

namespace {

using Work = std::function<void()>;

struct EntryGate {
    EntryGate() { game.lock(); }  // a program that links the game itself never lets go

    std::recursive_timed_mutex game;  // whoever holds it has the game for himself
    int drivingCalls = 0;             // one within the other, when Java calls back; guarded by `game`
    std::mutex mutex;                 // for what follows
    StartStage stage = StartStage::Launched;
    std::thread::id gameThread = std::this_thread::get_id();
    std::map<StartStage, std::vector<Work>> waiting;  // by the stage that it needs
    std::vector<Work> ofOtherThreads;
};

EntryGate& entry() {
    static auto& entry = *new EntryGate;  // other threads may still call at the program's end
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
    std::lock_guard game(entry().game);
    work();
    return true;
}

}  // namespace

void onceFoldersAreSet(Work work) { runAt(StartStage::HasFolders, TooEarly::Waits, std::move(work)); }
void onceLaunched(Work work) { runAt(StartStage::Launched, TooEarly::Waits, std::move(work)); }
void ifLaunched(Work work) { runAt(StartStage::Launched, TooEarly::IsDropped, std::move(work)); }

bool waitForGame(StartStage needed, const Work& work) {
    constexpr std::chrono::milliseconds someFrames(100), patience(2000);
    struct Request {
        std::mutex mutex;
        std::condition_variable ended;
        bool isOver = false;
    };
    auto request = std::make_shared<Request>();
    bool isHeard = runAt(needed, TooEarly::IsDropped, [request, &work] {
        std::lock_guard lock(request->mutex);
        if (std::exchange(request->isOver, true)) return;
        work();
        request->ended.notify_one();
    });
    if (!isHeard) return false;
    std::unique_lock lock(request->mutex);
    if (request->ended.wait_for(lock, someFrames, [&] { return request->isOver; })) return true;
    lock.unlock();

    // No frames come, as in the background. Or there is a long one: the game's thread may itself be waiting for the caller.
    std::unique_lock game(entry().game, patience);
    lock.lock();
    if (std::exchange(request->isOver, true)) return true;
    if (game) work();
    else engine::logWarning("A question from another thread has no answer: the game is busy.");
    return game.owns_lock();
}

DrivingCall::DrivingCall() {
    entry().game.lock();
    ++entry().drivingCalls;
    std::lock_guard lock(entry().mutex);
    entry().gameThread = std::this_thread::get_id();
}

/// Does what other threads have handed over during a long call. Whoever waits for an answer would otherwise work it out himself
/// now, before what he said earlier is done.
DrivingCall::~DrivingCall() {
    if (--entry().drivingCalls == 0) doWorkOfOtherThreads();
    entry().game.unlock();
}

void doWorkOfOtherThreads() {
    std::unique_lock lock(entry().mutex);
    auto due = std::exchange(entry().ofOtherThreads, {});
    lock.unlock();
    for (auto& work : due) work();
}

void reachStage(StartStage stage) {
    if (stage == StartStage::Loaded) entry().game.unlock();  // the library is driven call by call
    std::unique_lock lock(entry().mutex);
    entry().stage = stage;
    entry().gameThread = std::this_thread::get_id();
    auto due = std::exchange(entry().waiting[stage], {});
    lock.unlock();
    for (auto& work : due) work();
}
