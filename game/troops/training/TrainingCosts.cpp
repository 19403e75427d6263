/*
 * Sets what training or promotion takes against what the player holds, and turns the gaps into
 * gold or an advance payment. Each constructor copies need and stock into Need pairs, which
 * isShort(), gold() and pay() then read, so a cost has to be built anew once the stock has
 * changed. The free functions find ranks within a line of soldiers, and work out how many
 * promotions or forts are possible by building such costs.
 */
#include "game/troops/training/TrainingCosts.h"

#include "game/base/DeviceStore.h"
#include "game/common/Bonuses.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/prices/Prices.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/troops/TroopRules.h"
#include "game/world/WorldController.h"

#include <climits>
#include <cmath>

using namespace engine;

namespace {

double priceOf(int itemId) {
    auto* item = tools().findTool(itemId);
    return item ? item->priceHot : 0;
}

Need needOfItem(int itemId, int64_t count) {
    auto* item = tools().findTool(itemId);
    return {count, item ? item->getCNT() : 0, itemId};
}

int goldForItems(const Need& need) { return limited(int64_t(std::ceil(need.missing() * priceOf(need.itemId)))); }
int goldFor(int resource, const Need& need) {
    return need.isShort() ? CCCommonUtils::getResGlodByType(resource, need.missing()) : 0;
}

// Both must agree: types at the same position still belong to different lines if their specials
// differ.
bool isSameLine(const ArmyInfo& a, const ArmyInfo& b) { return a.position == b.position && specialOf(a) == specialOf(b); }

int64_t goldForMilitiaman() { return state().playerMaxK4; }

/// How often what is held covers what is needed.
int64_t timesCovered(const Need& need) { return need.needed > 0 ? std::max<int64_t>(need.held, 0) / need.needed : INT_MAX; }

}  // namespace

// Each soldier takes one militiaman, so 50 soldiers need 50, and forts need none. A negative
// number of militiamen counts as 0.
TrainingCost::TrainingCost(const ArmyInfo& type, int count)
    : wood{count * type.wood, state().resourceInfo.wood},
      food{count * type.food, state().resourceInfo.food},
      iron{count * type.iron, state().resourceInfo.iron},
      militia{type.isArmy ? count : 0, std::max(0, world().militiaMan)} {
    for (auto [itemId, each] : gearOf(type))
        if (gear.size() < 2) gear.push_back(needOfItem(itemId, each * count));
}

bool TrainingCost::isShort() const {
    return wood.isShort() || food.isShort() || iron.isShort() || militia.isShort() || std::ranges::any_of(gear, &Need::isShort);
}

int TrainingCost::gold() const {
    // The first cast makes the whole sum 64 bits wide, so large prices are added in full before
    // limited() is applied at the end.
    int64_t sum = int64_t(goldFor(Resource::Wood, wood)) + goldFor(Resource::Food, food) + goldFor(Resource::Iron, iron) +
                  militia.missing() * goldForMilitiaman();
    for (auto& need : gear) sum += goldForItems(need);
    return limited(sum);
}

AdvancePayment* TrainingCost::pay() const {
    auto* payment = AdvancePayment::ofResources({{Resource::Wood, wood.needed},
                                                 {Resource::Food, food.needed},
                                                 {Resource::Iron, iron.needed},
                                                 {Resource::Militia, militia.needed}});
    // Takes the full need and not the missing part, as the resources above do.
    for (auto& need : gear) payment->takeItems(need.itemId, need.needed);
    return payment;
}

// Wood is charged by the difference and never paid back: for 10 soldiers, going from 50 to 80
// takes 300, and going from 80 to 50 takes 0.
PromotionCost::PromotionCost(const ArmyInfo& source, const ArmyInfo& target, int64_t count)
    : wood{count * std::max<int64_t>(target.wood - source.wood, 0), state().resourceInfo.wood} {
    auto oldGear = gearOf(source), newGear = gearOf(target);
    if (newGear.empty()) return;
    gear = needOfItem(newGear[0].itemId, count * newGear[0].count);
    double price = priceOf(gear.itemId);
    // Without old gear there is nothing to credit, and a price of 0 can't be divided by below. The
    // full need stands in both cases.
    if (oldGear.empty() || price <= 0) return;
    double credit = double(count * oldGear[0].count) * priceOf(oldGear[0].itemId);
    // The old gear's worth in gold is turned into pieces of the new. Ten soldiers need 20 new
    // pieces at 30 gold, 600 in all, and give up 10 old ones at 15, worth 150: 450 / 30 leaves 15
    // to find. Fractions round up.
    gear.needed = limited(int64_t(std::ceil((double(gear.needed) * price - credit) / price)));
}

int PromotionCost::goldForGear() const { return goldForItems(gear); }
int PromotionCost::gold() const { return limited(int64_t(goldFor(Resource::Wood, wood)) + goldForGear()); }

AdvancePayment* PromotionCost::pay() const {
    auto* payment = AdvancePayment::ofResources({{Resource::Wood, wood.needed}});
    payment->takeItems(gear.itemId, gear.needed);
    return payment;
}

// The result points into state().armyList, so it is good only as long as that entry stays there.
const ArmyInfo* findRankInLine(const ArmyInfo& source, int rank) {
    for (auto& [id, type] : state().armyList)
        if (isSameLine(source, type) && rankOf(type) == rank) return &type;
    return nullptr;
}

// Gives 0 when the barracks' level opens no type of the line.
int highestRankInLine(const ArmyInfo& source) {
    int highest = 0, level = barracksLevel();
    for (auto& [id, type] : state().armyList)
        if (isSameLine(source, type) && type.building <= level) highest = std::max(highest, rankOf(type));
    return highest;
}

int64_t affordablePromotions(const ArmyInfo& source, const ArmyInfo& target) {
    constexpr int lastLevelWithoutGear = 5;
    // Gear counts from building level 6 on; for a target at level 5 or below, missing gear doesn't
    // limit the number.
    bool takesGear = target.building > lastLevelWithoutGear;
    auto isAffordable = [&](int64_t count) {
        PromotionCost cost(source, target, count);
        return !cost.wood.isShort() && !(takesGear && cost.gear.isShort());
    };
    auto counts = std::views::iota(int64_t(1), std::max<int64_t>(source.free, 0) + 1);
    // Halves the range instead of trying each count, which works because a count that is too dear
    // makes every higher one too dear. With 100 soldiers and enough for 37, the search stops at
    // 38, which lies 37 past the start. With no soldiers the range is empty and the result is 0.
    return int64_t(std::ranges::partition_point(counts, isAffordable) - counts.begin());
}

int getFortResourceTrainMax(const ArmyInfo& type) {
    TrainingCost one(type, 1);
    // The scarcest resource decides: 1000 wood at 200 and 900 food at 300 cover 5 and 3, so 3. A
    // resource that isn't needed gives INT_MAX and drops out. Gear isn't looked at.
    return limited(std::min({timesCovered(one.wood), timesCovered(one.food), timesCovered(one.iron)}));
}

int getFortCountByHour(const ArmyInfo& type, int hours) {
    float workshops = 0;
    for (auto& [key, building] : state().imperialInfo)
        if (building.type == BuildingType::Forts) workshops += float(building.para2);
    // The workshops' percentages are added up before they multiply. With 30 and 20 and no other
    // effect the speed is 1.5, so 4 hours give 21600 seconds of work, or 360 forts of 60 seconds.
    // A training time below 1 counts as 1.
    float speed = (1 + CCCommonUtils::getEffectValueByNum(Effect::FortSpeed) / 100) * (1 + workshops / 100);
    return wholeCount(float(hours) * 3600 * speed / float(std::max<int64_t>(type.trainTime, 1)));
}

void writeLastGoldBuyCount(const ArmyInfo& type, int count) {
    // Only forts are remembered; the key must match the one in getLastGoldBuyCount().
    if (type.isArmy) return;
    remember("trap_" + type.armyId, count);
}

int getLastGoldBuyCount(const ArmyInfo& type, int otherwise) {
    // Soldiers give 0 and not `otherwise`, since nothing is ever written for them.
    return type.isArmy ? 0 : deviceStore().integer("trap_" + type.armyId, otherwise);
}
