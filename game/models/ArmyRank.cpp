/*
 * Finds the highest rank among the armies that are not marked as unranked and whose `building`
 * does not exceed the best barracks' level, or 0 if none qualifies.
 */
#include "game/buildings/FunBuildController.h"
#include "game/models/GlobalData.h"

using namespace engine;

int GlobalData::getMaxRankLevel() {
    constexpr int unranked = 2;
    int barracksLevel = FunBuildController::getInstance()->getMaxLvByType(BuildingType::Barracks);
    int64_t highest = 0;
    for (auto& [id, army] : shared()->armyList) {
        bool isRanked = integerOf(army.getTypeSpecial()) != unranked;
        if (isRanked && army.building <= barracksLevel) highest = std::max(highest, integerOf(army.getRank()));
    }
    return int(highest);
}
