/*
 * Carries a building through its work by changing its record: checks before an upgrade, payment,
 * the start of the work and its end. A record's state and workEndTime belong together, and an end
 * time of 0 means that no work is under way. What the building will become waits in a separate map
 * under the same key: keepNextLevel puts it there and reachNextLevel takes it out.
 */
#include "game/buildings/BuildingWork.h"

#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/BuildingStep.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueStatus.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/PushSettings.h"
#include "game/common/Queues.h"
#include "game/common/texts/Names.h"
#include "game/items/ToolController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/texts/castle/Buildings.h"
#include "game/troops/ArmyController.h"
#include "game/ui/hints/Hints.h"
#include "game/world/villages/Village.h"

using engine::Dictionary;

namespace {

/// The kind of work that a building has to end before it can be upgraded; nothing when it goes on meanwhile.
std::optional<int> workBeforeUpgrade(int type) {
    if (type == BuildingType::Forge) return QueueType::Forging;  // the materials that it makes can wait
    if (type == BuildingType::Research || type == BuildingType::MaterialWorkshop || BuildingType::isCamp(type))
        return CCCommonUtils::getQueueTypeByBuildType(type);
    return std::nullopt;
}

/// Why a building can't be upgraded while it is in use; nothing when it isn't, though what it has made may still lie there.
std::optional<std::string> useOf(const FunBuildInfo& building) {
    if (building.type == BuildingType::Hospital && army().getTotalTreat() > 0) return textFor(Text::woundedBlockUpgrade);
    auto work = workBeforeUpgrade(building.type);
    if (!work) return std::nullopt;
    auto* queue = queues().findBusy(*work);
    // A queue that is over does not block the upgrade: its product can be handed out by
    // clearForUpgrade.
    if (!queue || QueueStatus::isOver(*queue)) return std::nullopt;
    auto product = CCCommonUtils::getNameById(std::to_string(QueueController::getItemId(queue->key)));
    return BuildingType::isCamp(building.type) ? textFor(Text::trainingBlocksUpgrade, product, textFor(building.name))
                                               : textFor(Text::workBlocksUpgrade, product);
}

// Fields that are not listed, such as itemId, pos and state, stay as they are, so the record keeps
// its key and place.
void takeOverLevel(FunBuildInfo& building, const FunBuildInfo& next) {
    // The old exp has to be saved before it is overwritten below: with 120 now and 150 next,
    // lastExp becomes 120 and exp 150.
    building.lastExp = building.exp;
    building.level = next.level;
    building.time = next.time;
    building.destroyTime = next.destroyTime;
    building.exp = next.exp;
    building.silver = next.silver;
    building.wood = next.wood;
    building.food = next.food;
    building.iron = next.iron;
    building.stone = next.stone;
    building.item = next.item;
    building.building = next.building;
    if (building.type != BuildingType::Village) building.starNum = next.starNum;  // a village keeps what it was told to yield
    building.starRate = next.starRate;
    building.para1 = next.para1;
    building.para2 = next.para2;
    building.para3 = next.para3;
    building.para4 = next.para4;
    building.para5 = next.para5;
    building.nextLevelParas = next.nextLevelParas;
    for (auto& [number, para] : next.paras) building.paras[number] = para;
}

}  // namespace

namespace BuildingWork {

FunBuildInfo* findAnywhere(int key) {
    auto* ofDragons = findIn(state().dragonBuildings, key);
    return ofDragons ? ofDragons : city().find(key);
}

void tell(const char* text) { CCCommonUtils::tellInDialog(textFor(text)); }

bool tellIfInUse(const FunBuildInfo& building) {
    auto use = building.level == 0 ? std::nullopt : useOf(building);
    if (use) CCCommonUtils::tellInDialog(*use);
    return use.has_value();
}

bool hasBuilders(const FunBuildInfo& building) {
    int seconds = building.secondsOfWork();
    return DragonBuilding::isOne(building.type) ? queues().findFree(QueueType::DragonBuilding, seconds)
                                                : queues().findFreeBuilder(building.pos, seconds);
}

void clearForUpgrade(const FunBuildInfo& building) {
    // The kind of work is the one that tellIfInUse looks for, so what blocks while it runs is what
    // gets collected when done.
    auto work = workBeforeUpgrade(building.type);
    auto* done = work ? queues().findDone(*work) : nullptr;
    if (!done) return;
    if (building.type == BuildingType::Forge) queues().autoHavestEquip(done->qid);
    else if (building.type == BuildingType::MaterialWorkshop) queues().autoHavestMateTool(done->qid, building.itemId);
    else queues().collectSolider(done->qid);
}

int stateWhenDone(const FunBuildInfo& building) {
    switch (building.state) {
        case BuildingState::ConstructionRequested:
        case BuildingState::Constructing: return BuildingState::ConstructionDone;
        case BuildingState::Upgrading: return BuildingState::UpgradeDone;
        case BuildingState::Demolishing: return BuildingState::DemolitionDone;
        // A village gets UpgradeDone from any other state, Idle included. Other buildings get
        // their own state back, from which a caller can tell that no work is to end.
        default: return building.type == BuildingType::Village ? BuildingState::UpgradeDone : building.state;
    }
}

AdvancePayment* pay(const FunBuildInfo& building) {
    auto* payment = AdvancePayment::create();
    for (auto& need : BuildingStep(building).requirements) {
        if (need.kind == Requirement::Resource) payment->take(need.id, need.amount);  // silver is left to the server
        if (need.kind != Requirement::Item) continue;
        // Takes no more than the player owns: of 10 needed with 4 owned, 4 are taken.
        tools().takeAhead(*payment, need.id, int(std::min(need.owned(), need.amount)));
    }
    post(News::resourcesChanged);
    return payment;
}

void begin(FunBuildInfo& building, int state, int64_t seconds) {
    // The end is kept as a point in game time: 300 seconds begun at 1000 end at 1300.
    building.state = state;
    building.workEndTime = gameTime() + double(seconds);
}

void end(FunBuildInfo& building) {
    building.state = BuildingState::Idle;
    building.workEndTime = 0;
}

void doubt(FunBuildInfo& building) {
    building.pendingUpdate = 1;
    end(building);
}

void takeNews(FunBuildInfo& building, const Dictionary* news) {
    // The record has to be filled first, because the two calls at the end read the new values from
    // it.
    building.SetInfoFromServer(news);
    if (auto* nextLevel = news->as<Dictionary>("nextLevelInfo")) city().initSetUpBuildingInfo(nextLevel);
    planBoostNotice(building);
    rememberCastleLevel(building);
}

void planBoostNotice(const FunBuildInfo& village) {
    auto now = gameTime();
    bool isNextLevel = village.itemId == 0;  // not the village itself, but what it is to become
    // No notice without a boost, with an end not after its start, or with an end already past. At
    // 1000, a boost from 900 to 1600 gives a notice in 600 seconds.
    if (isNextLevel || village.artifactStart == 0 || village.effectTime <= village.artifactStart || village.effectTime <= now)
        return;
    CCCommonUtils::planNotice(NoticeKind::Work, village.itemId, int64_t(village.effectTime - now),
                              textFor(Text::villageBoostEnded));
}

void rememberCastleLevel(const FunBuildInfo& building) {
    if (building.type == BuildingType::Main) remember("fun_build_main_level", building.level);
}

void keepNextLevel(std::map<int, FunBuildInfo>& nextLevels, const Dictionary* building) {
    // The server's itemId is the type; with the place it makes the key. News of the same building
    // again updates the record that is there.
    takeNews(nextLevels[FunBuildInfo::keyOf(building->integer("itemId"), building->integer("pos"))], building);
}

bool reachNextLevel(FunBuildInfo& building, std::map<int, FunBuildInfo>& nextLevels) {
    // Taking the record out of the map keeps a level from being given twice.
    auto next = nextLevels.extract(building.itemId);
    if (next.empty()) {
        doubt(building);
        return false;
    }
    takeOverLevel(building, next.mapped());
    end(building);
    return true;
}

void resumeWork(FunBuildInfo& building) {
    constexpr int demolition = 2;  // an "opType"
    // The queue is found by the building's key as text, so itemId has to hold the key by now.
    // Level 0 is tested before opType, so a building without a level counts as under construction
    // whatever its opType.
    building.workEndTime = queues().getFinishTimeByKey(std::to_string(building.itemId));
    if (building.workEndTime == 0) building.state = BuildingState::Idle;
    else if (building.level == 0) building.state = BuildingState::Constructing;
    else building.state = building.opType == demolition ? BuildingState::Demolishing : BuildingState::Upgrading;
}

void resumeAfterDoubt(FunBuildInfo& building) {
    if (building.level > 0) return resumeWork(building);
    // Here the queue is not asked: workEndTime counts as it stands. ConstructionError makes the
    // dragon village's tick delete the building.
    building.state = building.workEndTime == 0 ? BuildingState::ConstructionError : BuildingState::Constructing;
}

}  // namespace BuildingWork
