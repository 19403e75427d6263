// The side of `GameController` that keeps time: who waits for a moment, and what a new day brings.
#include "engine/scene/Scheduler.h"
#include "engine/system/Clock.h"
#include "game/app/GameController.h"
#include "game/app/News.h"
#include "game/base/LocalTime.h"
#include "game/base/News.h"
#include "game/base/Unasked.h"
#include "game/buildings/income/Taxes.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/world/model/DailyAttempts.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

int64_t endOfDay(int64_t now) {
    auto time = localTime(now);
    time.tm_hour = 23;
    time.tm_min = time.tm_sec = 59;
    return std::mktime(&time);
}

}  // namespace

void GameController::addTimeObserver(TimeStampType type, Object* target, std::function<void(int64_t)> tick,
                                     std::function<void()> finish) {
    if (!timeObserverExisted(type, target))
        m_timeObservers.emplace(type, TimeStampObserver{target, std::move(tick), std::move(finish)});
}

bool GameController::timeObserverExisted(TimeStampType type, const Object* target) const {
    auto [first, last] = m_timeObservers.equal_range(type);
    return std::any_of(first, last, [=](auto& entry) { return entry.second.target == target; });
}

void GameController::removeTimeObserver(TimeStampType type, const Object* target) {
    std::erase_if(m_timeObservers, [=](auto& entry) { return entry.first == type && entry.second.target == target; });
}

void GameController::onTime(float) {
    followDeviceClock();
    announceNewDay();
    int64_t now = gameTime();
    for (auto [key, stamp] : std::map(state().timeStamps)) {
        if (stamp.finishTime > 0 && stamp.finishTime >= now) {
            tickTimeStamp(stamp.type, stamp.finishTime - now);
        } else {
            state().timeStamps.erase(key);
            if (stamp.finishTime > 0) finishTimeStamp(stamp.type);
        }
    }
}

/// Fetches fresh data when the device's clock was set: it says little of how the time has gone on, and the server tells it anew.
void GameController::followDeviceClock() {
    constexpr int64_t unnoticed = 5'000;  // milliseconds
    if (std::abs(takeClockJump()) > unnoticed && state().isInitFinish) transport().doubtState();
}

/// Also keeps the game's clocks right, which go by the device's. Until the server tells the time anew, all that is written down
/// would otherwise get a wrong one.
int64_t GameController::takeClockJump() {
    auto& clock = Clock::shared();
    int64_t lead = clock.wallTime() - clock.steadyTime();
    int64_t jump = lead - std::exchange(m_clockLead, lead).value_or(lead);
    state().localTimeAtSync += jump / 1000;
    if (state().isInitFinish) world().resetTime(mapTime() - double(jump));
    return jump;
}

void GameController::announceNewDay() {
    if (!state().isInitFinish) return;
    int64_t now = unixTime(), end = std::exchange(m_endOfDay, state().getTomorrowTime());
    if (end <= 0 || end > now) return;
    Unasked unasked;
    for (auto& [id, card] : state().monthCardList) card->resetCard();
    state().imposeCount = state().sacrificeInfo.prayCount = world().sweepAccount = 0;  // the server does not tell
    DailyAttempts::forget();
    Taxes::announce();

    // The server's clock may differ a little: what it has just granted may be the new day's already, and answers that are under
    // way may still count as yesterday's.
    constexpr int64_t differenceOfClocks = 30;
    int64_t lastAnswer = now - transport().secondsSinceAnswer();
    bool mayBeNewDays = std::abs(lastAnswer - end) < differenceOfClocks;
    if (mayBeNewDays || transport().countUnderWay() > 0) transport().doubtState();
    post(News::dayChanged);
    post(News::freshState);  // open screens still show yesterday's counts
}

void GameController::tickTimeStamp(TimeStampType type, int64_t remaining) {
    for (auto& [observed, observer] : std::multimap(m_timeObservers)) {
        auto kept = observer.target.keep();
        if (observed == type && kept && observer.tick) observer.tick(remaining);
    }
}

void GameController::finishTimeStamp(TimeStampType type) {
    std::vector<TimeStampObserver> finished;
    std::erase_if(m_timeObservers, [&](auto& entry) {
        if (entry.first != type || !entry.second.finish) return false;
        finished.push_back(entry.second);
        return true;
    });
    for (auto& observer : finished)
        if (auto kept = observer.target.keep()) observer.finish();
}

void GameController::addMidnightObserver(float) {
    state().timeStamps[int(TimeStampType::Midnight)] = {TimeStampType::Midnight, endOfDay(gameTime())};
    addTimeObserver(TimeStampType::Midnight, this, nullptr, [this] { midnightUpdate(); });
}

void GameController::midnightUpdate() {
    state().lordInfo.singleRndGenFreeNum = state().generalConfig.flushHeroK3;
    state().lordInfo.feedCount = 0;
    constexpr float tillNextDayHasBegun = 3;  // seconds
    Scheduler::shared().scheduleOnce(this, &GameController::addMidnightObserver, tillNextDayHasBegun);
}
