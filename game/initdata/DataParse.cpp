#include "game/initdata/InitData.h"

#include "engine/scene/Scheduler.h"
#include "game/app/CCSafeNotificationCenter.h"
#include "game/app/CCSafeObject.h"
#include "game/models/GlobalData.h"

using namespace engine;

namespace {

CCSafeObject<DataParse> running;

}  // namespace

bool DataParse::isRunning() { return running.get() != nullptr; }

void DataParse::parseObject(Dictionary* data) {
    if (isRunning()) return;
    running = make<DataParse>(data);
    CCCommonUtils::resetData(data);
    running->update();
    Scheduler::shared().scheduleUpdate(running, 0, [parse = running.get()](float) { parse->update(); });
    CCSafeNotificationCenter::sharedNotificationCenter()->addObserver(running.get(), &DataParse::killSelf, "xiaomiChangeAccount");
}

void DataParse::update() {
    auto* state = GlobalData::shared();
    bool isLoggedOut = !state->isInitRunning && !state->isInitFinish;  // the state that was being filled is gone
    if (isLoggedOut || m_step > CCCommonUtils::lastInitStep) return killSelf();
    CCCommonUtils::initOperation(m_step++, m_data);
}

void DataParse::killSelf(Object*) { running = nullptr; }
