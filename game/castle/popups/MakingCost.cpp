/*
 * Multiplies a recipe by the number wanted and sets four of its resources against the player's
 * stock at that moment. Prices and payment are worked out from these stored figures, so a changed
 * count or stock calls for a new object.
 */
#include "game/castle/popups/MakingCost.h"

#include "game/buildings/FunBuildController.h"
#include "game/castle/WorkshopRecipes.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/prices/Prices.h"
#include "game/common/Resources.h"
#include "game/models/city/ResourceInfo.h"

MakingCost::MakingCost(const _MAKE_LEVEL_INFO& recipe, int count) : seconds(recipe.makingTime * count) {
    auto needOf = [&](int resource) {
        // The cost is widened to 64 bits before it is multiplied, so a large order does not
        // overflow an int here.
        return Need{int64_t(recipe.cost[size_t(resource)]) * count, CCCommonUtils::getCurResourceByType(resource)};
    };
    wood = needOf(Resource::Wood);
    food = needOf(Resource::Food);
    iron = needOf(Resource::Iron);
    silver = needOf(Resource::Silver);
}

int MakingCost::goldForWood() const {
    return wood.isShort() ? CCCommonUtils::getResGlodByType(Resource::Wood, wood.missing()) : 0;
}
int MakingCost::goldAtOnce() const { return CCCommonUtils::getGoldByTime(seconds) + goldForWood(); }

AdvancePayment* MakingCost::pay() const {
    return AdvancePayment::ofResources({{Resource::Wood, wood.needed},
                                        {Resource::Food, food.needed},
                                        {Resource::Iron, iron.needed},
                                        {Resource::Silver, silver.needed}});
}

// A recipe is open as soon as the building's level equals its unlock level.
bool isLocked(const _MAKE_LEVEL_INFO& recipe) { return recipe.unlockLevel > city().getMaxLvByType(recipe.buildingType); }
