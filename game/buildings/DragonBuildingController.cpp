/*
 * Keeps the records of the dragon village's buildings and moves them through their states once a
 * second. The server's list fills the records; orders and answers set states, and the tick acts on
 * them: advance ends work that is due, postOutcome reports failures and deletes buildings that are
 * gone. The clock ends work only once pushBuildQueue has stored the next level under the
 * building's key. News about a building carries its key, not its record, since a listener may
 * change the map.
 */
#include "game/buildings/DragonBuildingController.h"

#include "game/app/GameController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/buildings/BuildingWork.h"
#include "game/buildings/KeptBuildings.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Bonuses.h"
#include "game/models/State.h"

using namespace engine;
using namespace BuildingState;

namespace {

std::map<int, FunBuildInfo>& buildings() { return state().dragonBuildings; }
std::map<int, FunBuildInfo>& nextLevels() { return state().dragonBuildingsInSetUp; }

void postAbout(const FunBuildInfo& building, NewsName news) { post(news, IntValue::create(building.itemId)); }

/// The news that work on a building has come to nothing; none for a state that does not say so.
std::optional<NewsName> newsOfWorkInVain(int state) {
    switch (state) {
        case UpgradeError: return News::dragonUpgradeFailed;
        case DragonBuilding::demolitionError: return News::dragonDemolitionFailed;
        case Cancelled: return News::dragonWorkCancelled;
        default: return std::nullopt;
    }
}

}  // namespace

DragonBuildingController* DragonBuildingController::getInstance() { return PlayerObjects::get<DragonBuildingController>(); }

DragonBuildingController::DragonBuildingController() {
    tiles = KeptBuildings::ofDragons().places();
    Scheduler::shared().schedule(this, &DragonBuildingController::updatePreSed, 1);
}

// An unknown key gives one shared spare record, emptied at each miss: what is written to it is
// lost, and an earlier reference to it changes too.
FunBuildInfo& DragonBuildingController::getFunbuildById(int key) {
    if (auto* building = findIn(buildings(), key)) return *building;
    logWarning("error error: this build error : {}", key);
    static FunBuildInfo none;
    return none = {};
}

int DragonBuildingController::getMainCityLv() const {
    auto* castle = findIn(buildings(), getBuildKey(BuildingType::Main, 0));
    return castle ? castle->level : 1;
}

int DragonBuildingController::getBuildNumByType(int type) const {
    return int(std::ranges::count(buildings(), type, [](auto& entry) { return entry.second.type; }));
}

int DragonBuildingController::getMaxLvBuildByType(int type) const { return KeptBuildings::ofDragons().highest(type); }

int DragonBuildingController::getCanBoostBuild(int type) const { return KeptBuildings::ofDragons().highestWithoutBoost(type); }

int DragonBuildingController::getBuildIdByPos(int pos) const { return KeptBuildings::ofDragons().standingAt(pos); }

bool DragonBuildingController::isExistBuildByTypeLv(int type, int level) const {
    return KeptBuildings::ofDragons().hasUsable(type, level);
}

bool DragonBuildingController::isExistHereOrInCity(int type, int level) const {
    return isExistBuildByTypeLv(type, level) || city().isExistBuildByTypeLv(type, level);
}

std::string DragonBuildingController::getBuildByPos(int pos) const { return KeptBuildings::ofDragons().typesAt(pos); }

std::string DragonBuildingController::orderBuild(std::string_view types) const {
    auto ordered = CCCommonUtils::splitString(types, ";");
    // The rank is 0 for what can be built, 1 at the limit, 2 for locked; equal ranks keep their
    // order. With a locked, b at its limit and c free, a;b;c becomes c;b;a.
    std::ranges::stable_sort(
        ordered, {}, [this](auto& type) { return FunBuildInfo(rowFor(type)).isUnLock() ? int(bReachLimit(intOf(type))) : 2; });
    return joined(ordered, ";");
}

int DragonBuildingController::getLimitNum(int type) const {
    auto* nest = findIn(buildings(), getMaxLvBuildByType(DragonBuilding::Nest));
    bool isLimited = type == DragonBuilding::Farm || DragonBuilding::isLair(type);
    if (!isLimited || !nest || !nest->paras.contains(1)) return 0;
    // The nest's para 1 holds both limits, farms before lairs: 4|2 allows 4 farms and 2 lairs.
    return numberAt<int>(nest->paras.at(1), "|", DragonBuilding::isLair(type) ? 1 : 0);
}

void DragonBuildingController::updateLimitNum() {
    for (auto& [key, building] : buildings())
        if (int limit = getLimitNum(building.type); limit > 0) building.num = limit;
}

int DragonBuildingController::getCurTotalNum(int type) const {
    if (!DragonBuilding::isLair(type)) return type == DragonBuilding::Farm ? getBuildNumByType(type) : 0;
    // Lairs of all types count together, as they share one limit, and those still being built
    // count too.
    return int(std::ranges::count_if(buildings(), [](auto& entry) { return DragonBuilding::isLair(entry.second.type); }));
}

bool DragonBuildingController::bReachLimit(int type) const {
    int limit = getLimitNum(type);
    // Without the first test a limit of 0, which means none, would count as reached.
    return limit >= 1 && getCurTotalNum(type) >= limit;
}

int DragonBuildingController::getMaxOutPut(int key) const {
    auto* building = findIn(buildings(), key);
    // The bonus is a percentage: a para2 of 800 with a bonus of 25 gives 1000, and a fraction is
    // cut off.
    return building ? int(float(building->para2) * (1 + CCCommonUtils::getEffectValueByNum(Effect::StoreCapacity) / 100)) : 0;
}

void DragonBuildingController::retDataFromServer(const Dictionary* data) {
    auto* entries = data->as<Array>("dragonBuilding");
    if (!entries) return theGame().removeWaitInterface();
    buildings().clear();
    for (auto* entry : recordsOf(entries)) {
        int type = entry->integer("itemId"), key = getBuildKey(type, entry->integer("pos"));
        auto& building = buildings()[key] = FunBuildInfo(rowFor(type));
        BuildingWork::takeNews(building, entry);
        // The server's itemId is a type, but here the field holds the key. It has to be set before
        // resumeWork, which finds the queue by it.
        building.itemId = key;
        building.type = type;
        BuildingWork::resumeWork(building);
    }
    updateLimitNum();
    post(News::buildingsRead);
}

void DragonBuildingController::pushBuildQueue(const Dictionary* building) { BuildingWork::keepNextLevel(nextLevels(), building); }

void DragonBuildingController::cancelBuildState(int key) {
    nextLevels().erase(key);
    auto& building = getFunbuildById(key);
    // Just marks the building; the next tick deletes it at level 0, or else puts it at rest and
    // posts that its work was cancelled.
    building.state = building.level == 0 ? ConstructionCancelled : Cancelled;
    building.workEndTime = 0;
}

void DragonBuildingController::SetMoveBuildPos(int pos) {
    if (movePositions.size() == 2) return;
    movePositions.push_back(pos);
    post(News::moveMarked, boxed(std::to_string(pos)));
}

// The tick

void DragonBuildingController::updatePreSed(float) {
    std::vector<int> keys;  // who hears the news may change the records
    for (auto& [key, building] : buildings()) keys.push_back(key);
    for (int key : keys) {
        // The building is looked up again before each step, as the news of the step before may
        // have removed it.
        if (auto* building = findIn(buildings(), key); building && key >= 1) advance(*building);
        // After a deletion the rest of the round waits for the next tick.
        if (auto* building = findIn(buildings(), key); building && !postOutcome(*building)) return;
    }
}

void DragonBuildingController::advance(FunBuildInfo& building) {
    int done = BuildingWork::stateWhenDone(building);
    bool isDue = done != building.state && gameTime() >= building.workEndTime;
    if (isDue && !nextLevels().contains(building.itemId)) return;  // the server has yet to agree to the work
    if (isDue) {
        if (building.state == ConstructionRequested) postAbout(building, News::dragonBuildingPlaced);
        building.state = done;
    } else if (done != building.state) {
        postAbout(building, News::dragonWorkGoesOn);
    }

    if (building.state == Idle) {
        postAbout(building, News::dragonBuildingRests);
    } else if (building.state == ConstructionRequested) {
        building.state = Constructing;
        postAbout(building, News::dragonBuildingBegun);
    } else if (building.state == ConstructionDone || building.state == UpgradeDone) {
        // Chosen before completeUpOrCreate, which puts the building at rest and so loses the
        // state.
        NewsName news = building.state == ConstructionDone ? News::dragonBuildingBuilt : News::dragonUpgradeEnded;
        auto qid = QueueController::idOf(queues().findWorkOn(building.itemId));
        completeUpOrCreate(building);
        postAbout(building, news);
        // isDue is false for a building that came in already done; then the server is not told.
        if (qid) queues().startFinishQueue(*qid, isDue);  // by its id, for the scene may have taken the key off the queue
    }
    if (building.state == Idle || (building.state == Upgrading && building.type != DragonBuilding::Farm))
        postAbout(building, News::dragonBuildingMayShowState);
}

bool DragonBuildingController::postOutcome(FunBuildInfo& building) {
    if (isAmong(building.state, {DemolitionDone, ConstructionError, ConstructionCancelled})) {
        int key = building.itemId;
        if (building.state == DemolitionDone) endQueue(key, true);
        // The record is still there when the news is posted and is deleted by its key afterwards,
        // so a listener may have removed it already.
        post(News::dragonBuildingRefused, IntValue::create(key));
        buildings().erase(key);
        return false;
    }
    if (auto news = newsOfWorkInVain(building.state)) {
        // At rest before the news, so that the failure is told once and not at each tick.
        building.state = Idle;
        postAbout(building, *news);
    }
    return true;
}

void DragonBuildingController::completeUpOrCreate(FunBuildInfo& building) {
    // Without a stored next level the building is at rest but in doubt. The limits follow because
    // the nest may have grown.
    BuildingWork::reachNextLevel(building, nextLevels());
    updateLimitNum();
}

void DragonBuildingController::endQueue(int key, bool tellsServer) {
    if (auto* queue = queues().findWorkOn(key)) queues().startFinishQueue(queue->qid, tellsServer);
    // Also without a queue: a leftover next level would let later work on this key pass the check
    // in advance.
    nextLevels().erase(key);
}
