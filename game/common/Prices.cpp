#include "game/common/Prices.h"

#include "game/app/NotBuilt.h"

int CCCommonUtils::getGoldByTime(int) { return notBuilt("price a wait"); }
int CCCommonUtils::getGoldByTimeForZHILIAO(int) { return notBuilt("price healing"); }
