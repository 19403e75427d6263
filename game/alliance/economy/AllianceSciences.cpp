/*
 * Answers what the screens of the alliance's research ask, from the academy, the state and the
 * player's alliance, and caches none of it. Times are compared with gameTime at each call, so
 * stages, pauses and prices change without any news.
 */
#include "game/alliance/economy/AllianceSciences.h"

#include "game/base/Lists.h"
#include "game/models/city/ScienceInfo.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"

namespace AllianceSciences {

namespace {

int secondsBeforeFirstDonation() { return state().allianceScienceK3; }
// At least 1, since goldToEndPause divides by it.
int secondsOfPausePerGold() { return std::max(state().allianceScienceK4, 1); }
int secondsOfLongPause() { return state().allianceScienceK6; }

}  // namespace

const AllianceScienceInfo& get(int scienceId) {
    // Stands in for ids that the map lacks, so callers get a reference that lasts.
    static const AllianceScienceInfo unknown;
    auto* known = findIn(academy().allianceScienceMap, scienceId);
    return known ? *known : unknown;
}

Stage stageOf(const AllianceScienceInfo& science) {
    if (science.level >= science.maxLv) return Stage::Mastered;
    if (gameTime() < science.finishTime) return Stage::Researching;
    return science.star == science.donate && science.currentPro >= science.needPro ? Stage::StarsFull : Stage::Donating;
}

Option optionOf(const AllianceScienceInfo& science, int number) {
    // While the smallest option has no amount, the other two count as offered, so that they are
    // not shown as locked.
    bool isUntold = science.lowNum < 1;
    if (number == 1) return {science.lowRes, science.lowNum, science.lowContribute, science.lowProgress, true};
    if (number == 2)
        return {science.midRes, science.midNum, science.midContribute, science.midProgress,
                isUntold || science.midAvailable != 0};
    return {science.highRes, science.highNum, science.highContribute, science.highProgress,
            isUntold || science.highAvailable != 0};
}

// The first research of a floor speaks for it; the floor must be in the map and not empty.
int pointsFor(int floor) { return get(academy().allianceFloorMap.at(floor).front()).points; }

std::vector<Floor> floors() {
    std::vector<Floor> floors;
    // With floors that need 0, 10 and 25 points and a total of 12, floors 1 and 2 come open and 3
    // locked.
    for (auto& [number, ids] : academy().allianceFloorMap)
        if (pointsFor(number) <= academy().getTotalAllScPoints()) floors.push_back({number, false});
    int next = floors.empty() ? 1 : floors.back().number + 1;
    if (academy().allianceFloorMap.contains(next)) floors.push_back({next, true});
    return floors;
}

int64_t secondsToFirstDonation() {
    // Nobody has to wait in the first alliance of his life.
    return player().isfirstJoin == 0 ? ownAlliance().joinTime + secondsBeforeFirstDonation() - gameTime() : 0;
}

int64_t secondsOfPause() { return ownAlliance().donateCDTime - gameTime(); }

bool mustPause() { return !ownAlliance().donateAvailable && secondsOfPause() > 0; }

// At 10 seconds per gold, 95 seconds cost 9, and 4 seconds still cost 1.
int goldToEndPause() { return int(std::clamp<int64_t>(secondsOfPause() / secondsOfPausePerGold(), 1, INT_MAX)); }

bool isPauseLong() { return secondsOfPause() >= secondsOfLongPause() || mustPause(); }

}  // namespace AllianceSciences
