#include "bench/Comparison.h"
#include "bench/RicherPlayer.h"
#include "engine/scene/Director.h"
#include "engine/system/Clock.h"
#include "game/base/PlayerObjects.h"
#include "game/initdata/InitData.h"
#include "game/models/GlobalData.h"
#include "game/net/NetController.h"
#include "host/server/PracticeServer.h"

#include <algorithm>

using namespace engine;

namespace {

/// The log-in data of a player who has so many times as much of everything.
Ref<Dictionary> playerData(int times) {
    static PracticeServer server;
    return bench::richer(*server.player(), times);
}

void logOut() {
    transport().clearAllRequest();
    PlayerObjects::purge();
    GlobalData::purgeData();
    releaseFrameObjects();
}

auto logIn(int times) {
    return [times](benchmark::State& state) {
        auto data = playerData(times);
        for (auto _ : state) {
            CCCommonUtils::parseData(data);
            logOut();
        }
    };
}

/// A bare copy of the same data.
auto copyData(int times) {
    return [times](benchmark::State& state) {
        auto data = playerData(times);
        for (auto _ : state) {
            benchmark::DoNotOptimize(data->clone());
            releaseFrameObjects();
        }
    };
}
const bool player = bench::compare("log-in", logIn(1), copyData(1));
const bool richPlayer = bench::compare("log-in x10", logIn(10), copyData(10));

void logInUpTo(int step, Dictionary* data) {
    CCCommonUtils::resetData(data);
    for (int earlier = 0; earlier < step; ++earlier) CCCommonUtils::initOperation(earlier, data);
}

/// The step that takes longest with the data.
int longestStep(Dictionary* data) {
    std::pair<double, int> longest;
    for (int step = 1; step < CCCommonUtils::lastInitStep; ++step) {
        logInUpTo(step, data);
        double start = secondsWorked();
        CCCommonUtils::initOperation(step, data);
        longest = std::max(longest, {secondsWorked() - start, step});
        logOut();
    }
    return longest.second;
}

/// That step with the richer player, each time in a log-in of its own: some steps do nothing a second time.
void applyLongestStep(benchmark::State& state) {
    auto data = playerData(10);
    int step = longestStep(data);
    for (auto _ : state) {
        state.PauseTiming();
        logInUpTo(step, data);
        state.ResumeTiming();
        CCCommonUtils::initOperation(step, data);
        state.PauseTiming();
        logOut();
        state.ResumeTiming();
    }
}

void frame(benchmark::State& state) {
    for (auto _ : state)
        for (double end = secondsWorked() + Director::frameSeconds; secondsWorked() < end;) {
        }
}
const bool step = bench::compare("log-in step", applyLongestStep, frame);

}  // namespace
