/*
 * Keeps the records of the city's buildings and carries their work to its end. Two maps in the
 * shared state, under the same keys, hold what stands and what it is to become. Server data enters
 * through take() or, for buildings in doubt, retSetData(). Each frame leadBuildings() collects the
 * buildings with a step to take and lead() takes it: finished work goes through
 * completeUpOrCreate(), demolitions through completeDestroy() and startFinish(). Changes end in
 * fresh output figures and a posted notice, so that views need not watch the records.
 */
#include "game/buildings/FunBuildController.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"
#include "game/alliance/News.h"
#include "game/app/GameController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/base/Unasked.h"
#include "game/buildings/BuildingWork.h"
#include "game/buildings/KeptBuildings.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/status/CityFire.h"
#include "game/buildings/status/CityShield.h"
#include "game/buildings/upgrade/Openings.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TutorialBuildings.h"

#include <algorithm>
#include <ranges>

using namespace engine;
using namespace BuildingWork;

namespace {

std::map<int, FunBuildInfo>& buildings() { return state().imperialInfo; }
std::map<int, FunBuildInfo>& nextLevels() { return state().buildingsInSetUp; }

/// The buildings of a type with their keys, without those that the server is being asked about.
auto buildingsOf(int type) {
    // The view is lazy and walks the live map, so nothing may be erased from the map while it is
    // in use.
    return buildings() |
           std::views::filter([type](auto& entry) { return entry.second.type == type && !entry.second.pendingUpdate; });
}

/// Whether there is work on a building that can come to its end.
bool isWorkedOn(const FunBuildInfo& building) {
    return building.isBeingBuilt() || building.state == BuildingState::ConstructionDone ||
           building.state == BuildingState::UpgradeDone;
}

/// Whether a building has a step to take: all but those that stand, or are worked on for a while yet.
bool isInTransition(const FunBuildInfo& building) {
    switch (building.state) {
        case BuildingState::Idle:
        case BuildingState::Unset:
        case BuildingState::Constructing:
        case BuildingState::Upgrading: return false;
        // The end must have passed: a demolition that ends at 500 is still left alone at 500 and
        // is led on at 501.
        case BuildingState::Demolishing: return building.workEndTime < gameTime();
        default: return true;
    }
}

}  // namespace

FunBuildController* FunBuildController::getInstance() { return PlayerObjects::get<FunBuildController>(); }

FunBuildController::FunBuildController() {
    readTiles();
    constexpr int beforeAllViews = -1;
    // The priority puts this step ahead of the views, which then find states that have already
    // moved on in the same frame.
    Scheduler::shared().scheduleUpdate(this, beforeAllViews, [this](float) { leadBuildings(); });
    Scheduler::shared().schedule(this, &FunBuildController::updateResPreSed, 1);
    observe(this, News::allianceGroundChanged, &FunBuildController::onShowMarkLineNotice);
}

int FunBuildController::getBuildKey(int64_t type, int64_t pos) { return FunBuildInfo::keyOf(type, pos); }

FunBuildInfo* FunBuildController::find(int key) const { return findIn(buildings(), key); }

// With no such building the key is 0, and looking that up gives null.
FunBuildInfo* FunBuildController::findHighest(int type) const { return find(getMaxLvBuildByType(type)); }

FunBuildInfo& FunBuildController::getFunbuildById(int key) {
    auto* building = find(key);
    if (expect(building, "the building stands")) return *building;
    static FunBuildInfo none;
    // The blank record is shared by all failed lookups and wiped at each one, so what a caller
    // writes into it does not reach the next.
    return none = {};
}

int FunBuildController::getMainCityLv() const {
    // Goes through all records instead of buildingsOf(), so the castle keeps its level while the
    // server is being asked about it.
    for (auto& [key, building] : buildings())
        if (building.type == BuildingType::Main) return building.level;
    return 0;
}

int FunBuildController::getItemIdByType(int type) const {
    if (!expect(type != BuildingType::Village && !BuildingType::isVillagePart(type),
                "error: this type number>1,cant use this  function"))
        return -1;
    // Returns in the first round: if there are several, the lowest key wins, as the map is ordered
    // by key.
    for (auto& [key, building] : buildingsOf(type)) return key;
    return -1;
}

int FunBuildController::getBuildNumByType(int type) const { return int(std::ranges::distance(buildingsOf(type))); }

int FunBuildController::getMaxLvBuildByType(int type) const { return KeptBuildings::ofCity().highest(type); }

int FunBuildController::getMaxLvByType(int type) const {
    auto* highest = findHighest(type);
    return highest ? highest->level : -1;
}

bool FunBuildController::isExistBuildByTypeLv(int type, int level) const {
    return KeptBuildings::ofCity().hasUsable(type, level);
}

int FunBuildController::getBuildIdByPos(int pos) const { return KeptBuildings::ofCity().standingAt(pos); }

int FunBuildController::getCanBoostBuild(int type) const { return KeptBuildings::ofCity().highestWithoutBoost(type); }

int FunBuildController::getVillageNum() const {
    // Villages that the server is being asked about are counted too, unlike in
    // getBuildNumByType().
    return int(std::ranges::count_if(buildings(), [](auto& entry) { return entry.second.isVillage(); }));
}

FunBuildInfo* FunBuildController::getVillageByWorldPoint(int point) {
    // A village that the server is being asked about is passed over, and so ends in the error
    // below.
    for (auto& [key, building] : buildingsOf(BuildingType::Village))
        if (building.worldPointId == point) return &building;
    expect(false, "error error: this build error");
    return nullptr;
}

ToolInfo& FunBuildController::getArtifactType(int key) { return tools().getToolInfoById(getFunbuildById(key).goodsId); }

std::string FunBuildController::getBuildByPos(int pos) const { return KeptBuildings::ofCity().typesAt(pos); }

std::string FunBuildController::orderBuild(std::string_view types) const {
    auto ordered = CCCommonUtils::splitString(types, ";");
    // The partition is stable, so each half keeps its order: "a;b;c" with only b and c unlocked
    // becomes "b;c;a".
    std::ranges::stable_partition(ordered, [](auto& type) { return FunBuildInfo(rowFor(type)).isUnLock(); });
    return joined(ordered, ";");
}

std::vector<int> FunBuildController::getAllNextLVCanLockBuild() const {
    auto types = buildingsByOpeningLevel();
    // Looks for the first opening level strictly above the castle's. With openings at 3, 5 and 8,
    // a castle of level 5 gets the types of 8, and one of level 8 gets an empty list.
    auto next = types.upper_bound(getMainCityLv());
    return next == types.end() ? std::vector<int>() : next->second;
}

/// Leads buildings through the last steps of their work. At most one leaves in a frame.
void FunBuildController::leadBuildings() {
    std::vector<int> keys;  // work that ends tells observers, who may change the records
    for (auto& [key, building] : buildings())
        if (isInTransition(building)) keys.push_back(key);
    // When a building leaves, the remaining keys wait. Their states still call for a step, so the
    // next frame collects them again.
    for (int key : keys)
        if (!lead(key)) return;
}

/// Takes a building's next step; false when the building has left.
bool FunBuildController::lead(int key) {
    auto found = buildings().find(key);
    // An earlier step in this frame may have removed the building. That is no reason to hold up
    // the others, hence true.
    if (found == buildings().end()) return true;
    // This reference hides the function state() for the rest of the method, and it dangles once
    // the record is erased.
    auto& state = found->second.state;
    switch (state) {
        // A requested construction moves on at the next frame, whether or not the server has
        // answered.
        case BuildingState::ConstructionRequested: state = BuildingState::Constructing; break;
        case BuildingState::ConstructionDone: completeUpOrCreate(key, true); break;
        case BuildingState::UpgradeDone: completeUpOrCreate(key, false); break;
        case BuildingState::UpgradeError:
        case BuildingState::Cancelled: state = BuildingState::Idle; break;
        // The building never came to stand, so its record goes as a whole.
        case BuildingState::ConstructionError:
        case BuildingState::ConstructionCancelled: buildings().erase(found); return false;
        case BuildingState::Demolishing:
        case BuildingState::DemolitionDone:
            // The check has to come before startFinish(), which erases the very entry that
            // completeDestroy() looks for.
            if (completeDestroy(key)) {
                startFinish(key);
                buildings().erase(key);
                return false;
            }
            clearUpBuildingInfo(key);
            break;
        default: break;
    }
    return true;
}

bool FunBuildController::completeUpOrCreate(int key, bool keepCollectTime) {
    auto found = buildings().find(key);
    if (found == buildings().end()) return false;
    auto& building = found->second;
    // True means only that the building exists; calling this again after the work has ended
    // changes nothing.
    if (!isWorkedOn(building)) return true;

    // Read before reachNextLevel() changes the record, as only the difference is added to the
    // defence: from 1000 to 1500 it rises by 500.
    int formerDefence = building.para2;  // of a wall
    // If the next level can't be taken over, the records are no longer relied on and the server is
    // asked for all buildings.
    if (!reachNextLevel(building, nextLevels())) {
        onCreateOrUpError();
    } else {
        if (building.type == BuildingType::Wall) CityFire::raiseDefence(building.para2 - formerDefence);
        // Equality makes the shield end on reaching this one level, not again at each later one.
        if (building.type == BuildingType::Main && building.level == state().shieldBase2) endNewcomersShield();
        auto now = double(gameTime());
        bool wasCollected = building.refreshTime > 0 && building.refreshTime < now;
        // The old time stays only if it is asked for and lies between 0 and now. With a last
        // collection at 400 and now at 1000, keeping it leaves 600 seconds to collect; otherwise
        // counting restarts at 1000. A time of 0 or in the future is replaced in either case.
        if (building.isProducer() && !(keepCollectTime && wasCollected)) building.refreshTime = now;
        rememberCastleLevel(building);
        // Comes after the level has changed, because it reads the new level back from the records.
        updateDataAboutBuild(key);
    }
    post(News::buildingsChanged);
    return true;
}

bool FunBuildController::completeDestroy(int key) {
    // An entry for what the building is to become serves as the sign that the demolition is known;
    // without it the server is asked.
    if (nextLevels().contains(key)) return true;
    askAnew(getFunbuildById(key));
    return false;
}

void FunBuildController::startFinish(int key) {
    // Taken before the queue is ended, since the queue is told whether the work belonged to the
    // tutorial.
    bool isTutorials = TutorialBuildings::getInstance()->takePlayed(key);
    if (auto* queue = queues().findWorkOn(key)) queues().startFinishQueue(queue->qid, !isTutorials);
    clearUpBuildingInfo(key);
}

void FunBuildController::cancelBuildState(int key) {
    clearUpBuildingInfo(key);
    auto& building = getFunbuildById(key);
    building.workEndTime = 0;
    // Level 0 means that it was never finished: lead() then erases the record. A building of level
    // 3 stays at 3 and is idle again.
    building.state = building.level == 0 ? BuildingState::ConstructionCancelled : BuildingState::Idle;
}

void FunBuildController::clearUpBuildingInfo(int key) { nextLevels().erase(key); }

void FunBuildController::updateDataAboutBuild(int key) {
    GuideController::share()->buildingUpdate(key);
    int type = typeOfKey(key);
    if (type == BuildingType::Main) greetCastle(getMainCityLv());
    // Level 1 marks a hall that has just been built; later upgrades leave the time alone.
    if (type == BuildingType::AllianceHall && getFunbuildById(key).level == 1) allianceHallBuiltAt = gameTime();
    updateAllOutPut();
}

/// Shows what the castle's level brings besides buildings.
void FunBuildController::greetCastle(int level) {
    Unasked unasked;
    post(News::castleOpensMore);
    hud().showResBar();
    hud().onOpenShowBuildQueue2();
    // These levels are matched exactly, so a castle that reaches 4 or 6 triggers neither branch.
    if (level == 5) hud().checkShowQuestPrc();
    if (level == 3) {
        hud().showFlygold();
        post(News::passersByMayTalk);
    }
    dailyTasks().setHasUnlockItem(true);
}

void FunBuildController::replaceBuildings(const Dictionary* data) {
    // The known buildings are dropped only if there is a list to replace them. Such a list also
    // ends the doubt after an error.
    if (data->as<Array>("building")) {
        buildings().clear();
        m_hadError = false;
    }
    retDataFromServer(data);
}

void FunBuildController::retDataFromServer(const Dictionary* data) {
    auto* entries = data->as<Array>("building");
    if (!entries) return theGame().removeWaitInterface();
    // Buildings that the list doesn't mention stay. The output is added up once, after the last
    // entry.
    for (auto* building : recordsOf(entries)) take(building);
    updateAllOutPut();
    post(News::buildingsRead);
}

/// Enters a building as the server describes it. Its queue tells whether it is being worked on.
void FunBuildController::take(const Dictionary* data) {
    // The server's "itemId" is the type, while itemId in the record is the key made of type and
    // place.
    int type = data->integer("itemId"), key = getBuildKey(type, data->integer("pos"));
    // Creates the record if the key is new; otherwise the existing one is updated in place.
    auto& building = buildings()[key];
    building.SetInfoFromXml(rowFor(type));
    building.itemId = key;
    takeNews(building, data);
    // Set after the row and the news have been read, so that the type used for the key is the one
    // that stands.
    building.type = type;
    readAll(data, {{"worldPointId", building.worldPointId},
                   {"lastDetectTime", building.lastDetectTime},
                   {"alreadyOwnRes", building.alreadyOwnRes},
                   {"startOccupyTime", gameClock(building.startOccupyTime)},
                   {"stopProductTime", gameClock(building.stopProductTime)}});
    readPresent(data, {{"properDegree", building.properDegree}});
    // The fire's times are read only if both start and stop are there; with one missing, all three
    // keep their values.
    if (data->has("startFireTime") && data->has("stopFireTime"))
        readPresent(data, {{"startFireTime", building.startFireTime},
                           {"stopFireTime", building.stopFireTime},
                           {"lastOutfireTime", building.lastOutfireTime}});

    // Only a player still at level 1 without experience has his buildings handed to the tutorial.
    if (player().level == 1 && player().exp == 0) TutorialBuildings::getInstance()->keep(data);

    // Comes last, when the fields above have been filled in.
    resumeWork(building);
}

void FunBuildController::retSetData(const Dictionary* params) {
    m_hadError = false;
    player().readGold(params, "gold");
    state().resourceInfo.setResourceData(params->dictionary("resource"));
    auto* entries = params->as<Array>("building");
    if (!entries) return theGame().removeWaitInterface();

    for (auto* data : recordsOf(entries)) {
        auto found = buildings().find(getBuildKey(data->integer("itemId"), data->integer("pos")));
        // Only buildings in doubt are updated from this answer; the others, and keys not known
        // here, are skipped.
        if (found == buildings().end() || !found->second.pendingUpdate) continue;
        auto& building = found->second;
        // Clearing the mark is what saves the building from the removal after the loop.
        building.pendingUpdate = 0;
        takeNews(building, data);
        resumeAfterDoubt(building);
    }
    // What is still marked was not in the answer, so it goes. Records with a key of 0 or below are
    // spared.
    std::erase_if(buildings(), [](auto& entry) { return entry.second.pendingUpdate && entry.first > 0; });
    updateAllOutPut();
    post(News::buildingsChanged);
}

void FunBuildController::pushBuildQueue(const Dictionary* building) { keepNextLevel(nextLevels(), building); }

FunBuildInfo& FunBuildController::initSetUpBuildingInfo(const Dictionary* building) {
    pushBuildQueue(building);
    // The reference points into the map and holds until the entry is erased, for instance by
    // clearUpBuildingInfo().
    auto& next = nextLevels()[getBuildKey(building->integer("itemId"), building->integer("pos"))];
    next.workEndTime = 0;
    return next;
}

// Nothing in the game calls these.

FunBuildInfo* FunBuildController::getVillageBuild(int point, int type) {
    auto* village = getVillageByWorldPoint(point);
    if (!village) return nullptr;
    // The part's place comes from the village's: type 412000 has the number 2, so in the village
    // at 25 it stands at 252.
    auto* part = find(keyOfVillagePart(type, village->pos));
    expect(part, "error error: this build error");
    return part;
}
