#include "game/common/Resources.h"

#include "game/base/Lists.h"
#include "game/models/State.h"

using namespace engine;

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

void takeResources(const Dictionary* reply) {
    if (auto* resources = reply->as<Dictionary>("resource")) state().resourceInfo.setResourceData(resources);
}

void takeCrystals(const Dictionary* reply, std::string_view key) {
    if (reply->has(key)) player().setCrystal(reply->integer64(key));
}

int64_t CCCommonUtils::getCurResourceByType(int type) {
    auto& store = state().resourceInfo;
    switch (type) {
        case Resource::Wood: return store.wood;
        case Resource::Stone: return store.stone;
        case Resource::Iron: return store.iron;
        case Resource::Food: return store.food;
        case Resource::Silver: return store.silver;
        default: return 0;
    }
}

bool CCCommonUtils::isEnoughResourceByType(int type, int64_t amount) {
    switch (type) {
        case Resource::Wood:
        case Resource::Stone:
        case Resource::Iron:
        case Resource::Food:
        case Resource::Silver: return getCurResourceByType(type) >= amount;
        case Resource::Gold: return player().gold >= amount;
        case Resource::Crystal: return player().crystal >= amount;
        default: return false;
    }
}

int CCCommonUtils::getResourceLoadByType(int type) {
    switch (type) {
        case Resource::Wood: return state().resourcesWeightK1;
        case Resource::Stone: return state().resourcesWeightK2;
        case Resource::Iron: return state().resourcesWeightK3;
        case Resource::Food: return state().resourcesWeightK4;
        case Resource::Silver: return state().resourcesWeightK5;
        case Resource::Gold: return state().resourcesWeightK6;
        default: return 1;
    }
}

int64_t CCCommonUtils::getNormalPray() {
    return wishYield([](const FunBuildInfo& pool) { return double(pool.para2); });
}

int64_t CCCommonUtils::getIronPray() {
    return wishYield([](const FunBuildInfo& pool) { return double(pool.para4); });
}
