/*
 * Works out what the city and its villages yield, how much a building can hold and how much lies
 * waiting in it. The city's rates are summed up by updateAllOutPut into m_hourlyOutput and
 * m_outputPerSecond, and must be refreshed when buildings or bonuses change. A village's amount is
 * not counted up anywhere: getOutPut derives it on each call from start and stop times, the rate
 * and the boost, and caps it at the store. The free speed-up time is kept up to date here too.
 */
#include "game/base/Lists.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/VillageYield.h"
#include "game/common/Bonuses.h"
#include "game/common/VipUtil.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

constexpr double secondsPerHour = Seconds::hour;

/// The factor of a bonus in percent; a loss takes at most everything.
double factorOf(int effect) { return std::max(0.0, (CCCommonUtils::getEffectValueByNum(effect) + 100.0) / 100); }

float storeFactor() { return 1 + CCCommonUtils::getEffectValueByNum(Effect::StoreCapacity) / 100; }

// A figure that the building lacks counts as 0.
int numberAt(const FunBuildInfo& building, int para) {
    auto found = building.paras.find(para);
    return found == building.paras.end() ? 0 : intOf(found->second);
}

/// Where a producer's yield is summed up; null for all other buildings.
double* sumOf(int type, CityOutput& output) {
    // The pointer leads into the given output, so the caller adds to the right sum directly.
    switch (type) {
        case BuildingType::Wood: return &output.wood;
        case BuildingType::Stone: return &output.stone;
        case BuildingType::Iron: return &output.iron;
        case BuildingType::Food: return &output.food;
        case BuildingType::Embassy: return &output.embassy;
        default: return nullptr;
    }
}

/// How far the castle's level furthers the villages.
float castleFactor() {
    // The castle's figure is a percentage: 150 gives 1.5. Without a castle the villages count in
    // full.
    for (auto& [key, building] : state().imperialInfo)
        if (building.type == BuildingType::Main) return building.para4 / 100;
    return 1;
}

/// The figure of one of a village's parts.
int figureOf(const FunBuildInfo& village, int type) {
    // A village's parts are buildings of their own, found by type and the village's place. A
    // missing part gives 0, so a village without fields yields nothing.
    auto* part = city().find(FunBuildController::keyOfVillagePart(type, village.pos));
    return part ? part->para1 : 0;
}

/// The seconds that a store has been filled, without and with the boost of all villages.
struct FillingTime {
    double plain = 0;
    double boosted = 0;
};

/// The share of a span that lies before the end of the boost counts as boosted.
FillingTime split(double start, double end, double boostEnd) {
    // With start 100, end 400 and a boost until 250, 150 seconds are boosted and 150 plain. A
    // boost that ended before the start gives 0 boosted seconds, and an end before the start gives
    // 0 for both.
    double boosted = std::clamp(boostEnd - start, 0.0, std::max(0.0, end - start));
    return {std::max(0.0, end - start) - boosted, boosted};
}

/// The prosperity that a village must have to yield anything.
int prosperityToYield() { return state().villageProperDegreeK5; }

bool hasStopped(const FunBuildInfo& building) {
    // A stop counts only if it is set, has passed and does not lie before the start of the present
    // occupation.
    double stop = building.stopProductTime;
    return stop > 0 && stop >= building.startOccupyTime && stop < gameTime();
}

FillingTime fillingTime(const FunBuildInfo& building) {
    constexpr FillingTime justTaken{5, 0};  // for players to see that something comes
    double start = building.startOccupyTime;
    auto boostEnd = double(state().changeTime(int64_t(state().villageAddOutPutEndTime / 1000)));
    // Must be asked before isVillageAtWork, which is false for a stopped village too: otherwise
    // what was gathered up to the stop would vanish.
    if (hasStopped(building)) return split(start, building.stopProductTime, boostEnd);
    if (!isVillageAtWork(building)) return {};
    return start <= 0 ? justTaken : split(start, gameTime(), boostEnd);
}

}  // namespace

bool isVillageAtWork(const FunBuildInfo& village) { return !hasStopped(village) && village.properDegree >= prosperityToYield(); }

// Castle, general store bonus and village bonus multiply: a barn of 1000 with the castle at 150
// percent, a store bonus of 50 and a village bonus of 20 goes from 1000 to 1500, 2250 and 2700.
int villageStore(double barn) {
    float furthered = float(barn) * castleFactor();
    return int(furthered * storeFactor() * (CCCommonUtils::getEffectValueByNum(Effect::VillageCapacity) + 100) / 100);
}

void FunBuildController::updateResPreSed(float) {
    if (!state().isInitFinish) return;
    checkFreeTime(false);
    updateAllOutPut();
}

void FunBuildController::updateAllOutPut() {
    if (!state().isInitFinish) return;
    // The sums are built anew each time, so they must start from zero. They hold the yield before
    // bonuses, which enter only the rates per second.
    m_hourlyOutput = {};
    for (auto& [key, building] : state().imperialInfo) {
        auto* sum = sumOf(building.type, m_hourlyOutput);
        if (sum && building.isUsable()) *sum += numberAt(building, 1);
    }
    // 3600 wood an hour with a bonus of 50 percent makes 1.5 per second.
    m_outputPerSecond = {m_hourlyOutput.wood * factorOf(Effect::WoodOutput) / secondsPerHour,
                         m_hourlyOutput.stone * factorOf(Effect::StoneOutput) / secondsPerHour,
                         m_hourlyOutput.iron * factorOf(Effect::IronOutput) / secondsPerHour,
                         m_hourlyOutput.food * factorOf(Effect::FoodOutput) / secondsPerHour,
                         m_hourlyOutput.embassy * factorOf(Effect::EmbassyOutput) / secondsPerHour};
}

// Villages only; any other building gives 0. The rate is capped at the store, so a village without
// a barn yields nothing.
float FunBuildController::getOutPutPerSecond(int key) const {
    auto* village = find(key);
    if (!village || village->type != BuildingType::Village) return 0;
    int hourly = int(float(figureOf(*village, BuildingType::VillageFields)) * castleFactor());
    int store = villageStore(figureOf(*village, BuildingType::VillageBarn));
    // The bonus on wood counts in every village, whatever it yields.
    return std::min(float(hourly / secondsPerHour * factorOf(Effect::WoodOutput)), float(store));
}

int FunBuildController::getMaxOutPut(int key) const {
    auto* building = find(key);
    return building && building->isProducer() ? int(float(building->para2) * storeFactor()) : 0;
}

// What was left over plus what came since, at most the store. With 40 left over, 0.5 per second,
// 100 plain and 200 boosted seconds and a boost of 50 percent, it is 40 + 0.5 * (100 + 200 * 1.5)
// = 240. For buildings other than villages the rate is 0, so only alreadyOwnRes counts.
int FunBuildController::getOutPut(int key) const {
    auto* building = find(key);
    if (!building || building->uuid.empty()) return 0;
    auto time = fillingTime(*building);
    double boost = numberOf(tools().getToolInfoById(ItemId::VillageBoost).getPara()) / 100;
    double total = double(std::max<int64_t>(building->alreadyOwnRes, 0)) +
                   getOutPutPerSecond(key) * (time.plain + time.boosted * (1 + boost));
    bool isVillage = building->type == BuildingType::Village;
    int store = isVillage ? villageStore(figureOf(*building, BuildingType::VillageBarn))
                          : int(float(building->para2) * storeFactor());
    return int(std::min<double>(total, store));
}

int FunBuildController::getArtifactOutPut(int key) {
    auto* building = find(key);
    if (!building || building->artifactStart <= 0) return 0;
    // Time counts only up to effectTime, so the yield stops growing after that.
    double elapsed = std::min<double>(gameTime(), building->effectTime) - building->artifactStart;
    return int(elapsed * (getArtifactType(key).speed / int(secondsPerHour)));
}

// Once VIP has run out, the base time holds again. While it lasts, the extra minutes are added to
// the base and not to the present value, so repeated calls don't pile up: a base of 300 seconds
// and 5 minutes give 600. A value that already differs from the base is left alone unless forced.
void FunBuildController::checkFreeTime(bool force) {
    auto& free = state().freeSpdT;
    int64_t base = settings.freeSpeedUpSeconds;
    if (double(player().vipEndTime) <= gameTime()) {
        free = base;
    } else if (free == base || force) {
        int64_t more = Seconds::minute * VipUtil::getCurVipValueByKey("speedup");
        if (more > 0) free = base + more;
    }
}

void FunBuildController::refreshResTime(const Dictionary* params) {
    for (auto* data : recordsOf(params->array("refreshBuildings"))) {
        // The record gives type and place, from which the key is made. Buildings that the city
        // doesn't have are skipped.
        auto* building = find(getBuildKey(data->integer("itemId"), data->integer("pos")));
        if (building) readAll(data, {{"refreshTime", gameClock(building->refreshTime)}});
    }
}
