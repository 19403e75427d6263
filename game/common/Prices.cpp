#include "game/common/Prices.h"

#include "game/models/GlobalData.h"

#include <climits>
#include <cmath>

namespace {

using Curve = std::map<std::string, float>;

/// A value of the server's price curves; 0 where it has sent none.
float at(const Curve& curve, int number) {
    auto entry = curve.find("k" + std::to_string(number));
    return entry == curve.end() ? 0 : entry->second;
}

/// A price in whole gold, at least 1.
int priced(float price) {
    if (!(price >= 1)) return 1;
    return price < float(INT_MAX) ? int(price) : INT_MAX;
}

/// How much a unit of a resource counts beside the others; k1 is food.
float weightOf(int type, const Curve& weights) {
    switch (type) {
        case Resource::Food: return at(weights, 1);
        case Resource::Wood: return at(weights, 2);
        case Resource::Iron: return at(weights, 3);
        case Resource::Stone: return at(weights, 4);
        default: return 0;
    }
}

}  // namespace

int CCCommonUtils::getGoldByTime(int seconds) {
    if (seconds <= 0) return 0;
    auto& curve = GlobalData::shared()->speedUpPriceCurve;
    auto hours = float(seconds / 3600.0);
    float scale = at(curve, 1) > 0 ? at(curve, 1) : 1;  // the server may have sent none
    return priced(float(seconds) / (scale * std::pow(hours, at(curve, 2) / 100)));
}

int CCCommonUtils::getGoldByTimeForZHILIAO(int seconds) {
    int hours = seconds / 3600, blocks = seconds / 420;
    return hours < 1 ? 1 : priced(float(blocks) * std::pow(float(hours), 0.01f));
}

int CCCommonUtils::getResGlodByType(int type, int amount) {
    auto& prices = *GlobalData::shared();
    if (type == Resource::Silver) return priced(float(amount) * at(prices.resPriceCurve3, 5));

    int band = 0;  // the dearer, the more is bought at once
    while (band < 4 && float(amount) > at(prices.resPriceCurve4, band + 1)) ++band;
    auto& curve = band < 4 ? prices.resPriceCurve1 : prices.resPriceCurve2;
    int first = band < 4 ? band * 3 + 1 : 1;
    return priced(at(curve, first) * std::pow(float(amount) * weightOf(type, prices.resPriceCurve3), at(curve, first + 1)) +
                  at(curve, first + 2));
}

bool CCCommonUtils::isLackOfGold(int64_t amount) { return GlobalData::shared()->playerInfo.gold < amount; }
