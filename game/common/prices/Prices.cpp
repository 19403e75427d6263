/*
 * Feeds the price curves kept in the game's state to the formulas in `PriceCurves`, and picks the
 * formula by the kind of work.
 */
#include "game/common/prices/Prices.h"

#include "game/common/prices/PriceCurves.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/State.h"

int CCCommonUtils::getGoldByTime(int seconds) { return goldForSeconds(state().speedUpPriceCurve, seconds); }

int CCCommonUtils::getGoldByTimeForZHILIAO(int seconds) { return goldForHealingSeconds(seconds); }

int CCCommonUtils::getResGlodByType(int type, int amount) {
    // The order follows the fields of `ResourcePrices`: bands, inBands, beyond, weights.
    return goldForResource({state().resPriceCurve4, state().resPriceCurve1, state().resPriceCurve2, state().resPriceCurve3}, type,
                           amount);
}

bool CCCommonUtils::isLackOfGold(int64_t amount) { return player().gold < amount; }

WorkPrice workPriceOf(int queueType) {
    switch (queueType) {
        case QueueType::Building:
        case QueueType::Building2:
        case QueueType::VillageBuilding:
        case QueueType::DragonBuilding:
        case QueueType::Research: return WorkPrice::FreeAtLast;
        case QueueType::Healing: return WorkPrice::Healing;
        default: return WorkPrice::Full;
    }
}

int goldToFinish(int secondsLeft, WorkPrice price) {
    // Needed for healing, whose formula asks 1 gold even for no time.
    if (secondsLeft <= 0) return 0;
    switch (price) {
        // With `freeSpdT` at 300, 900 seconds cost as much as 600; 250 leave -50, which
        // `goldForSeconds` prices at 0.
        case WorkPrice::FreeAtLast: return CCCommonUtils::getGoldByTime(secondsLeft - int(state().freeSpdT));
        case WorkPrice::Healing: return CCCommonUtils::getGoldByTimeForZHILIAO(secondsLeft);
        default: return CCCommonUtils::getGoldByTime(secondsLeft);
    }
}
