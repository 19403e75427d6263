#include "game/common/Resources.h"

#include "game/models/State.h"

using namespace engine;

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
