/*
 * Copies the amounts in server replies into the game's state, and answers what the player has of a
 * resource and what it weighs. The queries use the type as an index into tables of member
 * pointers, so the order of these tables must match `Resource`.
 */
#include "game/common/Resources.h"

#include "game/models/State.h"

using namespace engine;

void takeResources(const Dictionary* reply) {
    if (auto* resources = reply->as<Dictionary>("resource")) state().resourceInfo.setResourceData(resources);
}

void takeCrystals(const Dictionary* reply, std::string_view key) {
    if (reply->has(key)) player().setCrystal(reply->integer64(key));
}

namespace {

/// What is kept in the city, by `Resource`.
constexpr int64_t ResourceInfo::*stores[] = {&ResourceInfo::wood, &ResourceInfo::stone, &ResourceInfo::iron, &ResourceInfo::food,
                                             &ResourceInfo::silver};
/// What a unit weighs, by `Resource`; gold is carried home, too.
constexpr int GlobalData::*weights[] = {&GlobalData::resourcesWeightK1, &GlobalData::resourcesWeightK2,
                                        &GlobalData::resourcesWeightK3, &GlobalData::resourcesWeightK4,
                                        &GlobalData::resourcesWeightK5, &GlobalData::resourcesWeightK6};

// Guards both tables: with five stores and six weights, type 5 has a weight but no store.
bool isIn(const auto& table, int type) { return type >= 0 && type < std::ssize(table); }

}  // namespace

int64_t CCCommonUtils::getCurResourceByType(int type) { return isIn(stores, type) ? state().resourceInfo.*stores[type] : 0; }

bool CCCommonUtils::isEnoughResourceByType(int type, int64_t amount) {
    if (type == Resource::Gold) return player().gold >= amount;
    if (type == Resource::Crystal) return player().crystal >= amount;
    // Without `isIn`, an unknown type would count as 0 in store and pass for an amount of 0.
    return isIn(stores, type) && getCurResourceByType(type) >= amount;
}

int CCCommonUtils::getResourceLoadByType(int type) { return isIn(weights, type) ? state().*weights[type] : 1; }
