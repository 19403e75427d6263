/*
 * Works out what constructing or raising a building takes, which part of it gold can replace, and
 * whether the work can start or be finished at once. Resources and items come first and add up
 * missingGold, on which the instant price is based. The queue and the needed buildings then settle
 * the two flags.
 */
#include "game/buildings/BuildingStep.h"

#include "game/buildings/queues/QueueController.h"
#include "game/common/HighestLevels.h"
#include "game/common/prices/Prices.h"
#include "game/items/ToolController.h"
#include "game/models/city/DragonBuildingTypes.h"

#include <algorithm>

namespace {

/// A village is founded at once, and without builders.
bool isVillageSite(const FunBuildInfo& building) { return building.type == BuildingType::Village && building.level == 0; }

}  // namespace

BuildingStep::BuildingStep(const FunBuildInfo& building) {
    seconds = isVillageSite(building) ? 0 : building.secondsOfWork();
    addResource(Resource::Silver, building.silver, missing.silver);
    addResource(Resource::Stone, building.stone, missing.stone);
    addResource(Resource::Iron, building.iron, missing.iron);
    addResource(Resource::Food, building.food, missing.food);
    addResource(Resource::Wood, building.wood, missing.wood);
    addItems(building);
    // Must follow all resources and items, as it includes their total: 30 gold for missing goods
    // and 50 for the time make 80.
    instantGold = missingGold + goldToFinish(seconds, WorkPrice::FreeAtLast);
    // Has to run before addBuildings and the level check: it may assign canStart outright and
    // would overwrite a false set by them.
    findQueue(building);
    addBuildings(building);
    if (building.level >= highestBuildingLevel()) canStart = canFinishAtOnce = false;
}

bool BuildingStep::has(Requirement::Kind kind) const {
    // A kind that the step doesn't require at all counts as had.
    return std::ranges::all_of(requirements, [=](auto& needed) { return needed.kind != kind || needed.isMet(); });
}

void BuildingStep::addResource(int resource, int64_t needed, int& shortage) {
    if (needed <= 0) return;
    auto& requirement = requirements.emplace_back(resource == Resource::Silver ? Requirement::Silver : Requirement::Resource,
                                                  resource, needed);
    // With 500 needed and 320 owned the shortage is 180, and only those 180 are priced in gold. A
    // surplus gives 0, not a negative shortage.
    shortage = int(std::max<int64_t>(needed - requirement.owned(), 0));
    if (shortage > 0) missingGold += CCCommonUtils::getResGlodByType(resource, shortage);
}

void BuildingStep::addItems(const FunBuildInfo& building) {
    for (auto& [item, count] : building.neededItems()) {
        auto& requirement = requirements.emplace_back(Requirement::Item, item, count);
        if (requirement.isMet()) continue;
        float price = tools().getToolInfoById(item).price;
        // The sum is cut to a whole number after each item: 10 gold so far and 3 missing items at
        // 2.5 make 17.5, kept as 17.
        missingGold = int(float(missingGold) + float(count - requirement.owned()) * price);
    }
}

/// Seeks a free queue for the work. When there is none, the player has to wait for the one that is done first, or to rent another
/// for the castle.
void BuildingStep::findQueue(const FunBuildInfo& building) {
    if (isVillageSite(building)) return;
    int pos = building.pos;
    bool isDragons = DragonBuilding::isOne(building.type);
    queueId = QueueController::idOf(isDragons ? queues().findFree(QueueType::DragonBuilding, 1)
                                              : queues().findFreeBuilder(pos, 1));
    if (queueId) return;
    queueId = QueueController::idOf(isDragons ? queues().findBusy(QueueType::DragonBuilding) : queues().findBusyBuilder(pos));
    // Here amount holds the id of the busy queue, not a quantity; it is 0 if none was found.
    requirements.push_back(
        {.kind = isDragons ? Requirement::DragonQueue : Requirement::Queue, .id = pos, .amount = queueId.value_or(0)});
    // Without a free queue, dragon buildings can't start but may still be finished at once.
    // Villages are the reverse: canStart stays true for them. A castle building can start only if
    // another queue can be rented.
    if (isDragons) canStart = false;
    else if (pos >= FunBuildInfo::firstVillagePos) canFinishAtOnce = false;
    else canStart = queues().getRentableQueue(QueueType::Building, {});  // the start then offers to rent it
}

void BuildingStep::addBuildings(const FunBuildInfo& building) {
    for (auto& [type, level] : building.neededBuildings()) {
        // A dragon building is identified by type and level in one number: type 1000 at level 3
        // becomes 1003.
        requirements.push_back(DragonBuilding::isOne(building.type) ? Requirement{Requirement::DragonBuilding, type + level}
                                                                    : Requirement::ofBuilding(type, level, building.pos));
        // Gold can't stand in for a needed building, so one that is unmet rules out both ways and
        // adds nothing to missingGold.
        if (!requirements.back().isMet()) canStart = canFinishAtOnce = false;
    }
}
