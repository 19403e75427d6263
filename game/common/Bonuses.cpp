/*
 * Answers what an effect number is worth to the lord. getEffectValueByNum adds up shares read
 * afresh on each call from State, the controllers and configuration rows, so nothing here has to
 * be refreshed when a source changes. A map that lacks the effect counts as 0. Both territory
 * functions share territoryValue and scale its result by counters in State. The speed functions at
 * the end stand apart from the sum and read the status items by queue type.
 */
#include "game/common/Bonuses.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ToolController.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/TalentController.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"

#include <algorithm>

using namespace engine;

namespace {

template <class T>
float valueOf(const std::map<int, T>& effects, int effect) {
    auto* value = findIn(effects, effect);
    return value ? float(*value) : 0;
}

/// What the states that are in force bring.
float stateValue(int effect) {
    auto* entries = findIn(state().statusEffects, effect);
    if (!entries) return 0;
    auto now = double(gameTime());
    float value = 0;
    for (auto& entry : *entries) {
        // A state counts only while its end lies ahead of the game clock. One without an end time
        // is left out, so an entry may outlive its state without raising the sum.
        auto* end = findIn(state().statusEndTime, entry.stateId);
        if (end && *end > now) value += float(entry.value);
    }
    return value;
}

/// What the alliance's ground brings for an effect at the alliance's level. Where several rows name the effect, the last holds.
float territoryValue(int effect) {
    int level = ownAlliance().allianceLevel;
    constexpr size_t levels = 6;
    float value = 0;
    for (auto* row : recordsOf(groupFor("territory_effect"))) {
        auto effects = numbersIn<int>(row->text("k1"), ";");
        bool isRow = (effects.size() == 1 || effects.size() == 4) && std::ranges::count(effects, effect) > 0;
        if (!isRow) continue;
        // Level 1 takes the first number of "k2" and level 3 the third; level 0 is treated as
        // level 1.
        auto index = size_t(std::max(level - 1, 0));
        value = float(numberAt<int>(row->text("k2"), ";", index < levels ? index : 0));
    }
    return value;
}

}  // namespace

namespace CCCommonUtils {

float getEffectValueByNum(int effect, bool withGenerals) {
    float value = valueOf(state().scienceEffect, effect) + getVipEffectValueByNum(effect);
    if (withGenerals) value += generals().getValueByEffect(effect) + talents().getValueByEffect(effect);
    value += getOfficerValueByNum(effect);
    value += getTerritoryEffectValueByNum(effect);
    value += stateValue(effect);
    value += valueOf(equipment().m_effectValueMap, effect);
    // Outside an alliance the map is passed over, whatever it still holds.
    if (player().isInAlliance()) value += valueOf(academy().allianceEffectMap, effect);
    return value;
}

float getVipEffectValueByNum(int effect) { return valueOf(state().vipEffect, effect); }
float getLevelEffectValueByNum(int effect) { return valueOf(state().lordLevelEffect, effect); }

float getOfficerValueByNum(int effect) {
    auto& office = player().officer;
    if (office.empty()) return 0;
    // The two lists match by position: "50;51" beside "5;10" gives 10 for effect 51. Lists of
    // unequal length give nothing, which also keeps the index below in range.
    auto effects = numbersIn<int>(rowFor(office)->text("para1"), ";"),
         values = numbersIn<int>(rowFor(office)->text("para2"), ";");
    if (effects.size() != values.size()) return 0;
    auto found = std::ranges::find(effects, effect);
    return found == effects.end() ? 0 : float(values[size_t(found - effects.begin())]);
}

float getTerritoryEffectValueByNum(int effect) {
    // This effect is switched on by exactly 1 and is not multiplied. Others grow with the counter:
    // a value of 5 with a counter of 2 gives 10.
    if (effect == Effect::GatheringOnTerritory) return state().territoryCollectEffect == 1 ? territoryValue(effect) : 0;
    return state().territoryPositiveEffect < 1 ? 0 : territoryValue(effect) * float(state().territoryPositiveEffect);
}

float getTerritoryNegativeEffectValueByNum(int effect) {
    int count = state().territoryNegativeEffect;
    return count < 1 ? 0 : territoryValue(effect) * float(count);
}

bool hasSpeedEffect(int queueType) { return getSpeedEffectTime(queueType) > 0; }

double getSpeedEffectTime(int queueType) {
    auto* item = findObjectIn(tools().m_statusItems, queueType);
    return item ? secondsUntil(item->number("endTime")) : 0;
}

}  // namespace CCCommonUtils
