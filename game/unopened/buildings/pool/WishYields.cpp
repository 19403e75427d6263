#include "game/unopened/buildings/pool/WishYields.h"

#include "game/base/Lists.h"
#include "game/models/State.h"

namespace {

/// What a wish yields, by what the pool says of a kind of goods and by research.
int64_t wishYield(double (*yieldOf)(const FunBuildInfo& pool)) {
    constexpr int poolKey = 423000;
    constexpr auto yieldOfWishes = "210";
    auto* pool = findIn(state().imperialInfo, poolKey);
    auto* research = findIn(state().prayScienceEffect, yieldOfWishes);
    int percent = 100 + (research ? *research : 0);
    return pool ? int64_t(yieldOf(*pool) * percent / 100) : 0;
}

}  // namespace

int64_t CCCommonUtils::getNormalPray() {
    return wishYield([](const FunBuildInfo& pool) { return double(pool.para2); });
}

int64_t CCCommonUtils::getIronPray() {
    return wishYield([](const FunBuildInfo& pool) { return double(pool.para4); });
}
