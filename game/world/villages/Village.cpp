/*
 * Works out what can be told of the player's villages: levels, upgrades, fire, prosperity, yield,
 * barn and guards. A Village is no more than a pointer to its record in state().imperialInfo, so
 * each call answers from the present state and no result is stored. Parts are looked up in the
 * city by a key made of their type and the village's position. Fire and inspection times are in
 * milliseconds, while the intervals set against them are in seconds.
 */
#include "game/world/villages/Village.h"

#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/VillageYield.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/status/CityFire.h"
#include "game/common/Bonuses.h"
#include "game/common/prices/Prices.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/world/model/MarchInfo.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr int yieldWithoutBonus = 5;  // a "starNum"; the bonus is told as part of the plain yield

int highestLevelOf(int type) {
    return type == BuildingType::Village ? state().villageProperDegreeK11 : state().villageProperDegreeK12;
}

/// How long a fire burns until it has cost the village one more point of prosperity.
int secondsOfFirePerPoint() { return std::max(state().villageProperDegreeK2, 1); }
int secondsBetweenInspections() { return state().villageProperDegreeK9; }

int secondsLeftUntil(double time) { return int(std::max(secondsUntil(time), 0.0)); }

// Falls back on one empty record that is never freed, so the reference handed out stays valid and
// callers need no null check.
const FunBuildInfo& buildingOf(int key) {
    static const auto& none = *new FunBuildInfo;
    auto* building = city().find(key);
    return building ? *building : none;
}

}  // namespace

int Village::Work::secondsUntilFree() const { return seconds - int(state().freeSpdT); }

int Village::Work::gold() const { return goldToFinish(seconds, WorkPrice::FreeAtLast); }

std::optional<Village> Village::at(int tile) {
    for (auto& village : all())
        if (village.tile() == tile) return village;
    return std::nullopt;
}

std::vector<Village> Village::all() {
    std::vector<Village> villages;
    // The records must be taken by reference, since each Village keeps the address. Records
    // without a tile are passed over.
    for (auto& [key, building] : state().imperialInfo)
        if (building.isVillage() && building.worldPointId > 0) villages.push_back(Village(building));
    return villages;
}

int Village::typeAt(int position) {
    bool isPart = position > FunBuildInfo::lastVillagePos;
    // The last digit picks the part: a position ending in 3 gives parts[0] + 2000. The part types
    // must therefore lie 1000 apart, in the order of their digits.
    return isPart ? parts[0] + (position % 10 - 1) * 1000 : BuildingType::Village;
}

int Village::number() const { return m_record->pos - FunBuildInfo::firstVillagePos + 1; }

const FunBuildInfo& Village::building(int type) const {
    return type == BuildingType::Village ? *m_record : buildingOf(FunBuildController::keyOfVillagePart(type, m_record->pos));
}

bool Village::isAtHighestLevel(int type) const { return building(type).level >= highestLevelOf(type); }

std::optional<Village::Work> Village::work() const {
    auto* queue = queues().findBusyBuilder(m_record->pos);
    int seconds = QueueProgress(queue).secondsLeft;
    if (seconds == 0) return std::nullopt;
    return Work{queue->qid, intOf(queue->key), seconds};
}

std::optional<Village::Work> Village::workOn(int type) const {
    auto running = work();
    return running && FunBuildController::typeOfKey(running->buildingKey) == type ? running : std::nullopt;
}

// Prosperity

int Village::highestProsperity() { return state().villageProperDegreeK4; }

bool Village::isBurning() const { return m_record->stopFireTime > mapTime(); }

int Village::secondsOfFire() const { return secondsLeftUntil(m_record->stopFireTime); }

// Counts the time from the start of the fire to now, or to its end once that is past, so the loss
// stops growing when the fire does. At 60 seconds a point, 150 seconds burn 2 points. A start that
// lies ahead counts as no fire at all.
int Village::burnedDegree() const {
    double burning = std::max(std::min(m_record->stopFireTime, mapTime()) - m_record->startFireTime, 0.0);
    return int(burning / (secondsOfFirePerPoint() * 1000.0));
}

int Village::prosperity() const { return std::max(m_record->properDegree - burnedDegree(), 0); }

double Village::nextInspection() const { return m_record->lastDetectTime + secondsBetweenInspections() * 1000.0; }

bool Village::mayBeInspected() const { return nextInspection() < mapTime(); }

int Village::secondsToInspection() const { return secondsLeftUntil(nextInspection()); }

// What it yields

int Village::furthered(double figure) {
    return int(figure * buildingOf(FunBuildController::getBuildKey(BuildingType::Main, 0)).para4 / 100);
}

int Village::boostPercent() {
    if (state().villageAddOutPutEndTime <= mapTime()) return 0;
    return int(numberOf(tools().getToolInfoById(ItemId::VillageBoost).getPara()));
}

int Village::secondsOfBoost() { return secondsLeftUntil(state().villageAddOutPutEndTime); }

// The boost is added before the bonus is taken, so the bonus grows with it: 1000 from the fields
// with a boost of 20 percent make 1200, and an effect of 10 adds 120. That is told as 1200 and
// 120, or as 1320 and 0 where starNum is 5. A village that is not at work yields nothing.
Village::Output Village::output() const {
    if (!isVillageAtWork(*m_record)) return {};
    int plain = furthered(building(BuildingType::VillageFields).para1);
    plain += plain * boostPercent() / 100;
    int bonus = int(std::lround(plain * CCCommonUtils::getEffectValueByNum(Effect::WoodOutput) / 100));  // whatever grows there
    return m_record->starNum == yieldWithoutBonus ? Output{plain + bonus, 0} : Output{plain, bonus};
}

int Village::stock() const { return city().getOutPut(m_record->itemId); }
int Village::capacity() const { return villageStore(building(BuildingType::VillageBarn).para1); }

// villagePercent is a share, not a number of hundredths: at 0.5, a barn for 1000 is worth a cart
// from 500 on.
bool Village::isWorthCollecting() const { return stock() >= state().villagePercent * capacity(); }

bool Village::isBeingCollected() const {
    return std::ranges::any_of(world().marches | std::views::values, [this](auto& march) {
        return march.isOwn() && march.marchType == MethodVillageCollect && march.startIndex == tile();
    });
}

std::vector<std::string> Village::garrisons() const {
    std::vector<std::string> uuids;
    // The owner is not asked for, so a march of someone else that stays here counts as well.
    for (auto& [uuid, march] : world().marches)
        if (march.targetIndex == tile() && march.marchType == MethodType11 && march.stateType == MarchState::Staying)
            uuids.push_back(uuid);
    return uuids;
}

int Village::extraArtifactSeconds() const { return furthered(building(BuildingType::VillageHouses).para1); }

// One artifact at work in any village rules out the rest. An old goodsId no longer counts once its
// effectTime is past, and that is measured by gameTime(), not by mapTime().
bool Village::hasIdleArtifact() {
    auto isHeld = [=](int id) { return tools().getToolInfoById(id).getCNT() > 0; };
    auto hasOneAtWork = [](const Village& village) {
        return village.record().goodsId != 0 && village.record().effectTime > gameTime();
    };
    return std::ranges::any_of(tools().m_type20Tools, isHeld) && std::ranges::none_of(all(), hasOneAtWork);
}
