/*
 * Runs the numbered steps of the log-in data in order, the first at once and then one with each
 * update, and lets go of itself after the last one.
 */
#include "game/initdata/DataParse.h"

#include "engine/scene/Scheduler.h"
#include "game/base/Observing.h"
#include "game/channel/News.h"
#include "game/initdata/InitData.h"

using namespace engine;

namespace {

CCSafeObject<DataParse>& running() {
    // Kept on the heap and not freed, so that it outlasts other statics at exit.
    static auto& parse = *new CCSafeObject<DataParse>;
    return parse;
}

}  // namespace

void DataParse::parseObject(Dictionary* data) { running() = make<DataParse>(data); }

void DataParse::stop() { running() = nullptr; }

DataParse::DataParse(Dictionary* data) : m_data(data) {
    CCCommonUtils::resetData(data);
    update(0);
    Scheduler::shared().scheduleUpdate(this, 0, [this](float seconds) { update(seconds); });
    observe(this, News::accountChanged, &DataParse::stop);
}

void DataParse::update(float) {
    // Dropping the reference may destroy this object, so nothing may touch its members afterwards.
    if (m_step > CCCommonUtils::lastInitStep) stop();
    else CCCommonUtils::initOperation(m_step++, m_data);
}
