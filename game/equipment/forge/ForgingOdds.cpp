/*
 * Shares out 100 percent among the six colours by the mix of materials, after the fixed chances
 * above the best colour are taken off.
 */
#include "game/equipment/forge/ForgingOdds.h"
#include "game/base/text/NumberLists.h"

#include <algorithm>
#include <cmath>
#include <numeric>

void ForgingOdds::read(std::string_view setting, Shares& shares) {
    auto numbers = numbersIn<float>(setting, "|");
    if (numbers.size() == shares.size()) std::ranges::copy(numbers, shares.begin());
}

ForgingOdds::Shares ForgingOdds::of(const Counts& materials, const Shares& fixed, const Shares& rankWeights) {
    Shares chances{};
    double rest = 100;
    int best = colours - 1;
    for (; best >= 0 && materials[best] <= 0; --best) rest -= chances[best] = fixed[best];
    if (best < 0) return chances;
    int worst = int(std::ranges::find_if(materials, [](int count) { return count > 0; }) - materials.begin());

    std::array<double, colours> weights{};
    double rankWeight = 0;
    // With two of colour 1, one of colour 2 and rankWeights starting 0, 1, colour 2 weighs 1 + 3 *
    // 0 = 1 and colour 1 weighs 2 + 2 * 1 = 4.
    for (int colour = best; colour >= worst; --colour) {
        rankWeight += rankWeights[best - colour];
        double upToHere = std::accumulate(materials.begin(), materials.begin() + colour + 1, 0.0);
        weights[colour] = materials[colour] + upToHere * rankWeight;
    }

    double shared = rest, total = std::accumulate(weights.begin(), weights.end(), 0.0);
    for (int colour = best; colour > worst && total > 0; --colour)
        rest -= chances[colour] = float(std::trunc(shared * 100 * weights[colour] / total) / 100);
    // The shares above are cut to two decimals, and the worst colour takes what is left: weights 1
    // and 4 of 100 give 20 and 80.
    chances[worst] = float(rest);
    return chances;
}
