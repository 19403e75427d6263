/*
 * Turns the city's table of makeable items into recipe lists for one workshop. Each call builds
 * its list anew from the table and no list is kept here, so callers that want to hold one do so
 * themselves. The sale price and the look ahead both start from that full list and then search or
 * thin it out.
 */
#include "game/castle/WorkshopRecipes.h"

#include "game/base/Lists.h"
#include "game/base/text/Rows.h"
#include "game/castle/CityTable.h"
#include "game/models/State.h"

#include <algorithm>

using namespace engine;

namespace {

/// A price such as "0-1000;3-500": the amount of each type of resource.
std::array<int, 20> costOf(const std::string& text) {
    // Resources that the text does not name stay at 0. "0-1000;3-500" gives cost[0] = 1000 and
    // cost[3] = 500; a type outside 0 to 19 is dropped, and of two rows for one type the later
    // wins.
    std::array<int, 20> cost{};
    for (auto [type, amount] : rowsIn<int, int>(text, ";-", rows::OrMore))
        if (type >= 0 && type < std::ssize(cost)) cost[size_t(type)] = amount;
    return cost;
}

}  // namespace

std::vector<_MAKE_LEVEL_INFO> WorkshopRecipes::getItemVecByBuildID(int buildingType) {
    std::vector<_MAKE_LEVEL_INFO> items;
    for (auto* row : recordsOf(readCityTable("magicItem", "initSkillTable"))) {
        if (row->integer("BuildingID") != buildingType) continue;
        items.push_back({.itemId = row->integer("ItemID"),
                         .buildingType = buildingType,
                         .unlockLevel = row->integer("UnlockLv"),
                         .makingTime = row->integer("CostTime"),
                         .itemKind = row->integer("Itemtype"),
                         .cost = costOf(row->text("Cost"))});
    }
    return items;
}

void WorkshopRecipes::readMakeTable(std::vector<_MAKE_LEVEL_INFO>& items, int buildingType) {
    // Only emptiness is checked, not the building that the entries belong to, so a caller needs a
    // separate list for each workshop.
    if (items.empty()) items = getItemVecByBuildID(buildingType);
}

int WorkshopRecipes::woodForSaleOf(int itemId) {
    constexpr int percentBack = 80;  // of the wood that has gone into it
    auto recipes = getItemVecByBuildID(BuildingType::Forge);
    auto recipe = std::ranges::find(recipes, itemId, &_MAKE_LEVEL_INFO::itemId);
    // The division comes last and rounds down: 33 wood gives 2640 / 100, so 26 comes back.
    return recipe == recipes.end() ? 0 : recipe->cost[Resource::Wood] * percentBack / 100;
}

std::vector<_MAKE_LEVEL_INFO> WorkshopRecipes::getAllNextLVCanLockItems(int buildingType, int buildingKey) {
    auto* building = findIn(state().imperialInfo, buildingKey);
    if (!building) return {};
    auto items = getItemVecByBuildID(buildingType);
    // At building level 5, unlock levels 3, 8, 8 and 12 lose the 3 here; 8 is then the lowest, and
    // both items of level 8 are returned.
    std::erase_if(items, [&](auto& item) { return item.unlockLevel <= building->level; });
    auto next = std::ranges::min_element(items, {}, &_MAKE_LEVEL_INFO::unlockLevel);
    if (next == items.end()) return {};
    // The level is copied into the lambda because erasing moves elements about in the vector, and
    // `next` points into it.
    std::erase_if(items, [level = next->unlockLevel](auto& item) { return item.unlockLevel != level; });
    return items;
}
