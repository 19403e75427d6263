/*
 * Works out what the forge's screens show from the recipe, the player's goods, his building and
 * the forging queue. No results are kept here; each call asks the controllers anew. The results
 * build on one another: familiesOf gives the slots, bestIngredients fills them, and oddsOf takes
 * what came of it. Two calls do more than read: work() may set a queue's start, and speedUp can
 * spend gold.
 */
#include "game/equipment/forge/Forging.h"

#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/prices/Prices.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/ForgingOdds.h"
#include "game/items/ToolController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/GlobalData.h"
#include "game/models/lord/EquipInfo.h"
#include "game/models/State.h"
#include "game/ui/dialogs/GoldCheck.h"

using namespace engine;

namespace {

constexpr int bestColour = ForgingOdds::colours - 1;

/// Its "para1" is by how many percent it is faster, "para2" by how many percent cheaper.
const FunBuildInfo& building() { return city().getFunbuildById(Forging::buildingKey()); }

}  // namespace

namespace Forging {

int buildingKey() { return city().getMaxLvBuildByType(BuildingType::Forge); }

std::optional<Work> work() {
    auto* queue = queues().findBusy(QueueType::Forging);
    if (!queue) return std::nullopt;
    // Written into the queue itself, so later calls go on from the same start and the time runs
    // down.
    if (queue->startTime == 0) queue->startTime = gameTime();
    QueueProgress progress(queue);
    return Work{queue->qid, QueueController::getItemId(queue->key), progress.secondsLeft, progress.percent};
}

void speedUp() {
    auto running = work();
    if (!running || running->secondsLeft == 0) return;
    // The price goes by the time left at this moment, not by what a dialog showed earlier.
    int gold = CCCommonUtils::getGoldByTime(running->secondsLeft);
    if (!tellIfTooLittleGold(gold)) queues().finishForGold(running->qid, gold, SpeedUpFor::Making);
}

std::vector<int> recipesFor(int site) {
    constexpr int highestUnlisted = 10;
    auto recipes = equipment().SelEquipmentsByType(site, EquipmentController::any);
    std::erase_if(recipes, [](int id) {
        auto& kind = equipment().getKind(id);
        return !kind.isWearable() || kind.level <= highestUnlisted;
    });
    std::ranges::reverse(recipes);
    return recipes;
}

std::optional<Price> priceOf(const EquipmentInfo& recipe) {
    auto cost = fieldsIn<int, int64_t>(recipe.cost, ";", rows::OrMore);
    if (!cost) return std::nullopt;
    auto [resource, amount] = *cost;
    // At 15 percent, 1000 becomes 850 and 99 becomes 85, as the reduction of 14.85 is cut to 14.
    return Price{resource, amount - amount * building().para2 / 100};
}

// The percentage raises the speed and isn't taken off the time: at 20 percent, 3600 seconds become
// 3600 * 100 / 120 = 3000, not 2880. The lower bound of 1 keeps the divisor above zero.
int64_t secondsFor(const EquipmentInfo& recipe) { return recipe.time * 100 / std::max(100 + building().para1, 1); }

std::vector<int> familiesOf(const EquipmentInfo& recipe) {
    std::vector<int> families;
    for (auto& material : recipe.materials)
        if (int family = intOf(material)) families.push_back(family);
    return families;
}

Ingredients bestIngredients(const EquipmentInfo& recipe) {
    Ingredients best;
    auto isAtHand = [&](int id) {
        auto* item = tools().findTool(id);
        // More must be held than are already chosen, so with a single best item and two slots of
        // its family, the second slot falls to a lower colour.
        return item && item->getCNT() > std::ranges::count(best.materials, id);
    };
    for (int family : familiesOf(recipe)) {
        int id = family + bestColour;
        while (id >= family && !isAtHand(id)) --id;
        best.materials.push_back(id >= family ? id : 0);
    }
    return best;
}

std::optional<Ingredients> usedIngredients(const EquipmentInfo& recipe) {
    if (equipment().forgeCost.empty()) return std::nullopt;
    Ingredients used;
    for (int id : numbersIn<int>(equipment().forgeCost, "|")) {
        if (recipe.sonEquipment > 0 && used.baseId == 0) used.baseId = id;
        else used.materials.push_back(id);
    }
    return used;
}

std::vector<float> oddsOf(const EquipmentInfo& recipe, const Ingredients& ingredients) {
    auto& [baseId, materials] = ingredients;
    bool lacksBase = recipe.sonEquipment != 0 && baseId == 0;
    bool lacksMaterial = materials.size() < recipe.materials.size() || std::ranges::count(materials, 0) > 0;
    if (lacksBase || lacksMaterial) return std::vector<float>(ForgingOdds::colours);
    return equipment().MakeEquipmentPro(std::to_string(baseId), materials, false);
}

const EquipmentInfo* versionOf(const EquipmentInfo& recipe, int colour) {
    // The search goes down from the recipe's own id, for 1001015 as far as 1001010, and passes
    // over ids that have no kind.
    for (int id = recipe.id; id >= recipe.id - bestColour; --id)
        if (auto& kind = equipment().getKind(id); kind.id != 0 && kind.color == colour) return &kind;
    return nullptr;
}

}  // namespace Forging
