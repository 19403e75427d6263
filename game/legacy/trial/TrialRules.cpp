/*
 * Works out which chains the board allows, what damage they do and which trophies a trial earns.
 * All of it is computed afresh from the shared trial state, so results change as soon as the
 * server's board or rules do.
 */
#include "game/legacy/trial/TrialRules.h"

using namespace engine;

namespace TrialRules {

namespace {

// Bounded by the received board too, so that with an empty trialScreen no tile counts and nothing
// reads past its end.
bool isOnBoard(int tile) { return tile >= 1 && tile <= std::min(tileCount, int(trial().trialScreen.size())); }

}  // namespace

bool canAttack() { return trial().trialFreeAttacks > 0 && trial().trialRewardMonster.empty(); }

Vec2 gridPos(int tile) { return {float((tile - 1) % side), float((tile - 1) / side)}; }

Element elementOf(int tile) {
    return isOnBoard(tile) ? Element(std::clamp<int>(trial().trialScreen[size_t(tile - 1)], Plain, Fire)) : Plain;
}

bool isLegalNeighbor(int tile, int other) {
    if (!isOnBoard(tile) || !isOnBoard(other) || tile == other) return false;
    // Side by side is a distance of 1 and corner to corner about 1.41, while the next possible
    // distance is 2.
    return elementOf(tile) == elementOf(other) && gridPos(tile).distance(gridPos(other)) < 1.5f;
}

bool isIdsValid(const Chain& chain) {
    if (chain.empty() || !isOnBoard(chain.front())) return false;
    for (size_t place = 1; place < chain.size(); ++place)
        if (!isLegalNeighbor(chain[place - 1], chain[place]) || std::ranges::count(chain, chain[place]) > 1) return false;
    return true;
}

std::optional<std::pair<int, int>> getTwoLegalNeighbor() {
    // A step may leave the row, as from 4 to 5, or the board; isLegalNeighbor turns both away.
    for (int tile = 1; tile < tileCount; ++tile)
        for (int step : {1, side + 1, side})
            if (isLegalNeighbor(tile, tile + step)) return std::pair{tile, tile + step};
    return {};
}

int getOneAtkHarm(const Chain& chain, bool isStrong) {
    auto& rules = trial().trialConfig;
    // A valid chain has one element, so its first tile speaks for all.
    if (chain.empty() || elementOf(chain.front()) >= std::ssize(rules.attackDamage)) return 0;
    return rules.attackDamage[size_t(elementOf(chain.front()))] * (isStrong ? rules.strongFactor : 1);
}

int getTotalAtkHarm(const Chain& chain, bool isStrong) { return getOneAtkHarm(chain, isStrong) * int(chain.size()); }

// Fills the tiers in turn, and the third takes all that is left. With tiers of 3 and 4, nine
// monsters give 3, 4 and 2, while three give just 3. None beaten still gives one entry, 0.
std::vector<int> trophiesFor(int killed) {
    int first = trial().trialConfig.rewardTiers[0], second = trial().trialConfig.rewardTiers[1];
    std::vector counts{std::min(killed, first)};
    if (killed > first) counts.push_back(std::min(killed - first, second));
    if (killed > first + second) counts.push_back(killed - first - second);
    return counts;
}

}  // namespace TrialRules
