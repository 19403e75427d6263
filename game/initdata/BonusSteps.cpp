/*
 * Takes the server's time, the bonuses and running effects, and the test switches from the log-in
 * data into the game state. The steps for effects and switches replace what an earlier log-in
 * left: they return early if their part is missing, and otherwise clear the old entries before
 * they read the new ones. That order keeps known values when the server is silent, and lets ended
 * ones disappear when it is not.
 */
#include "game/base/Lists.h"
#include "game/buildings/status/CityShield.h"
#include "game/buildings/status/SkillStatus.h"
#include "game/initdata/InitSteps.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/ServerClock.h"
#include "game/models/State.h"

#include <climits>

using namespace engine;

namespace {

/// Shields that are over may still stand beside the one that protects the city.
double endOfProtection(const Dictionary& ends) {
    double latest = 0;
    for (auto& [status, end] : ends)
        if (isCityShield(intOf(status))) latest = std::max(latest, ends.number(status));
    // Of two shields that end at 100 and 250, the city is protected until 250; without a shield
    // the result is 0.
    return latest;
}

}  // namespace

namespace CCCommonUtils {

void initTime(const Dictionary* data) {
    state().setWorldTime(data->integer64(serverTimeKey), data->integer(timeZoneKey));
    state().timeStamps[int(TimeStampType::Idle)] = {TimeStampType::Idle, INT_MAX - 1};  // never comes
}

void initEffect(const Dictionary* data) {
    auto* effects = data->as<Dictionary>("effect");
    if (!effects) return;
    state().scienceEffect.clear();
    for (auto& [effect, value] : *effects) state().scienceEffect[intOf(effect)] = float(effects->integer(effect));
}

void initEffectState(const Dictionary* data) {
    auto* ends = data->as<Dictionary>("effectState");
    if (!ends) return;
    // These two times are stored as the server sent them, whereas the map below receives its times
    // through gameClock.
    player().protectEndTime = endOfProtection(*ends);
    player().skillStateEndTime = ends->number(int(SkillStatus::Protection));
    state().statusEndTime.clear();
    // The keys are the status numbers themselves, so each entry is read under its own key into a
    // slot made for it.
    for (auto& [id, end] : *ends) readAll(ends, {{id.c_str(), gameClock(state().statusEndTime[intOf(id)])}});
    tools().checkMaincityCustom();
}

void initStatus(const Dictionary* data) {
    if (!data->has("status")) return;
    auto& effects = state().statusEffects;
    effects.clear();
    for (auto* entry : recordsOf(data->array("status"))) {
        stateEffect effect;
        readAll(entry, {{"effVal", effect.value}, {"effNum", effect.effectNumber}, {"stateId", effect.stateId}});
        // Several states may work on the same effect number, so they are collected in a list
        // instead of replacing one another.
        effects[effect.effectNumber].push_back(effect);
    }
}

void initTestSwitches(const Dictionary* data) {
    auto* entries = data->as<Array>("switches");
    if (!entries) return;
    auto& switches = state().testSwitches;
    switches.clear();
    // If a name comes twice, the later entry counts.
    for (auto* entry : recordsOf(entries)) switches[entry->text("name")] = entry->integer("stat");
}

}  // namespace CCCommonUtils
