#include "game/common/Bonuses.h"

#include "game/app/NotBuilt.h"

float CCCommonUtils::getEffectValueByNum(int, bool) { return notBuilt("add up the bonuses that change a value"); }
