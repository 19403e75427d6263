#include "game/events/score/ScoreStanding.h"

#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"

namespace {

constexpr int lastRank = 5000;

std::string rankText(int rank) { return rank >= 1 && rank <= lastRank ? CC_CMDITOA(rank) : "5000+"; }

float shareOf(int64_t score, int64_t from, int64_t to) { return to > from ? float(double(score - from) / double(to - from)) : 1; }

}  // namespace

int targetPercent(int64_t score, const std::array<int64_t, 3>& targets) {
    auto [first, second, third] = targets;
    float fill = score <= first    ? 0.3f * shareOf(score, 0, first)
                 : score <= second ? 0.33f + 0.33f * shareOf(score, first, second)
                 : third > second  ? 0.66f + 0.33f * shareOf(score, second, third)
                                   : 1;
    return int(std::clamp(fill, 0.f, 1.f) * 100);
}

std::string stageRankText(int rank, const ActivityEventInfo& event) {
    int64_t now = state().getWorldTime();
    return rank != 0 || (event.beginTime <= now && now < event.endTime) ? rankText(rank) : noFigure;
}

std::string totalRankText(int rank, const ActivityEventInfo& event) {
    if (event.totalRankReward && event.totalRankReward->empty()) return noFigure;
    return std::min(event.curPhase, event.maxPhase) > 1 ? rankText(rank) : stageRankText(rank, event);
}
