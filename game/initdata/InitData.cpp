#include "game/initdata/InitData.h"

#include "game/app/CCSafeNotificationCenter.h"
#include "game/app/NotBuilt.h"
#include "game/app/SceneController.h"
#include "game/models/GlobalData.h"

using namespace engine;

namespace {

void doWhenInitComplete() {
    bool isFirst = SceneController::getInstance()->currentSceneId == SceneController::Loading;
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification(isFirst ? "InitFinish" : "city_resources_update");

    auto* state = GlobalData::shared();
    state->isInitFinish = state->isInitPushReady = true;
    state->isInitRunning = false;
}

}  // namespace

void CCCommonUtils::resetData(Dictionary*) { GlobalData::shared()->isInitRunning = true; }

void CCCommonUtils::initOperation(int step, Dictionary*) {
    notBuilt("take what the log-in data says");
    if (step == 43) doWhenInitComplete();
}

void CCCommonUtils::parseData(Dictionary* data) {
    resetData(data);
    for (int step = 0; step < lastInitStep; ++step) initOperation(step, data);
}
