#include "game/common/prices/PriceCurves.h"

#include "game/base/Lists.h"
#include "game/models/city/ResourceInfo.h"

#include <algorithm>
#include <cmath>

namespace {

/// A value of the server's price curves; 0 where it has sent none.
float at(const PriceCurve& curve, int number) {
    auto* value = findIn(curve, "k" + std::to_string(number));
    return value ? *value : 0;
}

/// A price in whole gold, at least 1.
int priced(float price) {
    constexpr float highest = 100'000'000;  // several of them can be added
    return price >= 1 ? int(std::min(price, highest)) : 1;
}

/// How much a unit of a resource counts beside the others; k1 is food.
float weightOf(int type, const PriceCurve& weights) {
    switch (type) {
        case Resource::Food: return at(weights, 1);
        case Resource::Wood: return at(weights, 2);
        case Resource::Iron: return at(weights, 3);
        case Resource::Stone: return at(weights, 4);
        default: return 0;
    }
}

}  // namespace

int goldForSeconds(const PriceCurve& curve, int seconds) {
    if (seconds <= 0) return 0;
    auto hours = float(seconds / 3600.0);
    float scale = at(curve, 1) > 0 ? at(curve, 1) : 1;  // the server may have sent none
    return priced(float(seconds) / (scale * std::pow(hours, at(curve, 2) / 100)));
}

int goldForHealingSeconds(int seconds) {
    int hours = seconds / 3600, blocks = seconds / 420;
    return hours < 1 ? 1 : priced(float(blocks) * std::pow(float(hours), 0.01f));
}

int goldForResource(const ResourcePrices& prices, int type, int amount) {
    if (type == Resource::Silver) return priced(float(amount) * at(prices.weights, 5));

    constexpr int bands = 4;
    int band = 0;  // the dearer, the more is bought at once
    while (band != bands && float(amount) > at(prices.bands, band + 1)) ++band;
    auto& curve = band < bands ? prices.inBands : prices.beyond;
    int first = band < bands ? band * 3 + 1 : 1;
    return priced(at(curve, first) * std::pow(float(amount) * weightOf(type, prices.weights), at(curve, first + 1)) +
                  at(curve, first + 2));
}
