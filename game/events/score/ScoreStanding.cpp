/*
 * Turns a score into the fill of a bar with three targets, and a rank into text, where the total
 * rank follows the stage's rules until the second phase.
 */
#include "game/events/score/ScoreStanding.h"

#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"

namespace {

constexpr int lastRank = 5000;

// Rank 4999 is told as a number; 0 or 5001 becomes "5000+".
std::string rankText(int rank) { return rank >= 1 && rank <= lastRank ? CC_CMDITOA(rank) : fmt::format("{}+", lastRank); }

// Equal bounds count as a full share, which avoids a division by zero.
float shareOf(int64_t score, int64_t from, int64_t to) { return to > from ? float(double(score - from) / double(to - from)) : 1; }

}  // namespace

// With targets 100, 200 and 400, a score of 150 gives 0.33 + 0.33 * 0.5, so 49. Exactly 100 gives
// 30, just short of the first mark.
int targetPercent(int64_t score, const std::array<int64_t, 3>& targets) {
    constexpr float firstMark = 0.33f, secondMark = 0.66f, stage = 0.33f;  // of the bar
    constexpr float shortOfFirstMark = 0.3f;
    auto [first, second, third] = targets;
    float fill = score <= first    ? shortOfFirstMark * shareOf(score, 0, first)
                 : score <= second ? firstMark + stage * shareOf(score, first, second)
                 : third > second  ? secondMark + stage * shareOf(score, second, third)
                                   : 1;
    return int(std::clamp(fill, 0.f, 1.f) * 100);
}

std::string stageRankText(int rank, const ActivityEventInfo& event) {
    int64_t now = gameTime();
    return rank != 0 || (event.beginTime <= now && now < event.endTime) ? rankText(rank) : noFigure;
}

std::string totalRankText(int rank, const ActivityEventInfo& event) {
    // An empty list of prizes means no total rank; a null one does not, and the rank is still
    // told.
    if (event.totalRankReward && event.totalRankReward->empty()) return noFigure;
    return std::min(event.curPhase, event.maxPhase) > 1 ? rankText(rank) : stageRankText(rank, event);
}
