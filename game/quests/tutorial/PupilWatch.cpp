#include "game/quests/tutorial/PupilWatch.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float longestLoss = 1, longestWait = 120;
constexpr int mostTapsInVain = 8;
constexpr int mostRounds = 20;  // building work that can't be sped up ends by itself before so many
constexpr int mostBeginningsAfterLosses = 2;

}  // namespace

void PupilWatch::beginChapter() {
    m_way.clear();
    m_rounds = 0;
}

void PupilWatch::beginStep(const std::string& id, bool pointsAtSomething) {
    m_soughtSeconds = 0;
    m_forgivenTaps = 0;
    if (!pointsAtSomething) return;
    auto earlier = std::ranges::find(m_way, id);
    if (earlier != m_way.end()) ++m_rounds;
    else m_awaitedSeconds = 0;
    m_way.erase(earlier, m_way.end());
    m_way.push_back(id);
}

PupilWatch::Advice PupilWatch::advise(const Sight& sight, float seconds) {
    bool isSeeking = sight.target == Target::Sought || sight.target == Target::Lost;
    if (!isSeeking) m_soughtSeconds = 0;
    else if (!sight.isReading) m_soughtSeconds += seconds;

    bool mayWait = waitForAnswer(sight, seconds);
    if (isInVain(sight)) {
        if (!mayWait) return help(sight.chapter);
        m_soughtSeconds = 0;  // the answer may change what the pupil sees
        m_forgivenTaps = sight.tapsInVain;
    }
    if (sight.target == Target::Lost && m_soughtSeconds > longestLoss) return wayBack(sight);
    return {sight.isTimeUp && !isSeeking && !mayWait ? Advice::GoOn : Advice::Wait};
}

/// Whether the pupil does as he is told, or would do so, and nothing comes of it.
bool PupilWatch::isInVain(const Sight& sight) const {
    return m_soughtSeconds > sight.patience || sight.tapsInVain - m_forgivenTaps > mostTapsInVain || m_rounds > mostRounds;
}

/// Waits for an answer, and says whether one may still come: nothing is known to have failed until the server has answered. A
/// lost line is made anew, and the pupil reads of that.
bool PupilWatch::waitForAnswer(const Sight& sight, float seconds) {
    if (!sight.hasLine) return true;
    if (sight.isAnswerDue) m_awaitedSeconds += seconds;
    return sight.isAnswerDue && m_awaitedSeconds < longestWait;
}

/// The pupil has left what the step points into, such as a menu. He is shown the way there again, if any of it is in reach.
PupilWatch::Advice PupilWatch::wayBack(const Sight& sight) const {
    auto leadsThere = [&](auto& id) { return id != m_way.back() && sight.isInReach(id); };
    auto latest = std::ranges::find_if(m_way.rbegin(), m_way.rend(), leadsThere);
    return latest == m_way.rend() ? Advice{Advice::Wait} : Advice{Advice::GoBack, *latest};
}

/// What the step waits for does not come. What was refused will be refused again, but what was lost may get through.
PupilWatch::Advice PupilWatch::help(const std::string& chapter) {
    beginChapter();
    if (chapter.empty()) return {Advice::LetGo};
    if (std::exchange(m_begunAnew, chapter) != chapter) m_beginnings = 0;
    int most = std::exchange(m_hasLost, false) ? mostBeginningsAfterLosses : 1;
    return m_beginnings++ < most ? Advice{Advice::BeginAnew, chapter} : Advice{Advice::LetGo};
}
