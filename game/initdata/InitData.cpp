#include "game/initdata/InitData.h"

#include "game/app/NotBuilt.h"

void CCCommonUtils::resetData(engine::Dictionary*) { notBuilt("forget an earlier log-in's data"); }
void CCCommonUtils::initOperation(int, engine::Dictionary*) { notBuilt("apply a step of the log-in data"); }

void CCCommonUtils::parseData(engine::Dictionary* data) {
    resetData(data);
    for (int step = 0; step < lastInitStep; ++step) initOperation(step, data);
}
