/*
 * Adds up the time and resources that a choice of wounded takes, next to what the player holds.
 * The constructor does all the counting, and the gold prices and the payment are derived from its
 * sums. An object does not follow later changes of the choice or the stock, so callers build a new
 * one each time.
 */
#include "game/troops/HealingCost.h"

#include "game/common/prices/AdvancePayment.h"
#include "game/common/prices/Prices.h"
#include "game/common/Resources.h"
#include "game/models/State.h"
#include "game/troops/TroopRules.h"

HealingCost::HealingCost(const SoldierCounts& chosen) {
    for (int resource = 0; auto& need : needs) need.held = CCCommonUtils::getCurResourceByType(resource++);
    int64_t time = 0;
    for (auto& [id, count] : chosen) {
        auto* wounded = ArmyController::findWounded(id);
        // Sliders leave entries of 0, and a chosen type may be gone from the hospital.
        if (!wounded || count <= 0) continue;
        soldiers += count;
        time += army().getTreatTime(count, *wounded);
        // Comes after the soldiers and the time, which count in a fight between kingdoms too.
        if (state().isCrossFight) continue;
        needs[Resource::Wood].needed += army().getTreatWood(count, *wounded);
        needs[Resource::Stone].needed += army().getTreatStone(count, *wounded);
        needs[Resource::Iron].needed += army().getTreatIron(count, *wounded);
        needs[Resource::Food].needed += army().getTreatFood(count, *wounded);
    }
    seconds = limited(time);
}

bool HealingCost::isShort() const { return std::ranges::any_of(needs, &Need::isShort); }

int HealingCost::goldForMissing() const {
    int64_t gold = 0;
    for (size_t resource = 0; resource < needs.size(); ++resource)
        if (needs[resource].isShort()) gold += CCCommonUtils::getResGlodByType(int(resource), needs[resource].missing());
    return limited(gold);
}

int HealingCost::goldAtOnce() const {
    // Missing goods for 120 gold and time for 30 make 150. The sum is formed in 64 bits and only
    // then limited.
    return soldiers > 0 ? limited(int64_t(goldForMissing()) + CCCommonUtils::getGoldByTimeForZHILIAO(seconds)) : 0;
}

AdvancePayment* HealingCost::pay() const {
    return AdvancePayment::ofResources({{Resource::Wood, needs[Resource::Wood].needed},
                                        {Resource::Stone, needs[Resource::Stone].needed},
                                        {Resource::Iron, needs[Resource::Iron].needed},
                                        {Resource::Food, needs[Resource::Food].needed}});
}
