#include "game/common/prices/Prices.h"

#include "game/common/prices/PriceCurves.h"
#include "game/models/State.h"

int CCCommonUtils::getGoldByTime(int seconds) { return goldForSeconds(state().speedUpPriceCurve, seconds); }

int CCCommonUtils::getGoldByTimeForZHILIAO(int seconds) { return goldForHealingSeconds(seconds); }

int CCCommonUtils::getResGlodByType(int type, int amount) {
    return goldForResource({state().resPriceCurve4, state().resPriceCurve1, state().resPriceCurve2, state().resPriceCurve3}, type,
                           amount);
}

bool CCCommonUtils::isLackOfGold(int64_t amount) { return player().gold < amount; }
