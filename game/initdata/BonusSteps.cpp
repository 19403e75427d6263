#include "game/initdata/InitSteps.h"

#include "game/base/text/Strings.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/GlobalData.h"

#include <climits>

using namespace engine;

namespace CCCommonUtils {

void initTime(const Dictionary* data) {
    // The names of the keys do not say what they hold: the server's Unix time, and its time zone in hours.
    auto* state = GlobalData::shared();
    state->setWorldTime(data->integer64("db_timezone_offset"), data->integer("db_utc_timestamp"));
    state->timeStamps[int(TimeStampType::Idle)] = {TimeStampType::Idle, INT_MAX - 1};
}

void initEffect(const Dictionary* data) {
    auto* effects = data->as<Dictionary>("effect");
    if (!effects) return;
    GlobalData::shared()->scienceEffect.clear();
    for (auto& [effect, value] : *effects)
        GlobalData::shared()->scienceEffect[int(integerOf(effect))] = float(effects->integer(effect));
}

void initEffectState(const Dictionary* data) {
    auto* ends = data->as<Dictionary>("effectState");
    if (!ends) return;
    auto* state = GlobalData::shared();
    constexpr int firstProtection = 500000, afterProtections = 500010, lordSkill = 501051;
    state->playerInfo.protectEndTime = 0;
    for (int id = firstProtection; id < afterProtections; ++id) ends->readIfPresent(id, state->playerInfo.protectEndTime);
    state->playerInfo.skillStateEndTime = ends->number(lordSkill);
    state->statusEndTime.clear();
    for (auto& [id, end] : *ends) readAll(ends, {{id.c_str(), gameClock(state->statusEndTime[int(integerOf(id))])}});
    ToolController::getInstance()->checkMaincityCustom();
}

void initStatus(const Dictionary* data) {
    if (!data->has("status")) return;
    auto& effects = GlobalData::shared()->statusEffects;
    effects.clear();
    for (auto& element : *data->array("status")) {
        stateEffect effect;
        readAll(castDict(element), {{"effVal", effect.value}, {"effNum", effect.effectNumber}, {"stateId", effect.stateId}});
        effects[effect.effectNumber].push_back(effect);
    }
}

void initTestSwitches(const Dictionary* data) {
    auto* entries = data->as<Array>("switches");
    if (!entries) return;
    auto& switches = GlobalData::shared()->testSwitches;
    switches.clear();
    for (auto& element : *entries) {
        auto* entry = castDict(element);
        switches[entry->text("name")] = entry->integer("stat");
    }
}

}  // namespace CCCommonUtils
