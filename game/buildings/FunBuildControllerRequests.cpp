#include "engine/base/Log.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/BuildingStep.h"
#include "game/buildings/BuildingWork.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/KeptBuildings.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/channel/AppLibHelper.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/models/Fields.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TutorialBuildings.h"
#include "game/texts/castle/Buildings.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/world/villages/Village.h"

#include <algorithm>
#include <fmt/format.h>

using namespace engine;
using namespace BuildingWork;

/// What a level of the wall or the castle changes besides the building, as it was before a speed-up.
struct FunBuildController::SpeedUp {
    int buildingType;
    int64_t defence = state().cityDefValue;
    double protectEndTime = player().protectEndTime;
    std::map<int, double> statusEndTime = state().statusEndTime;
};

namespace {

/// Whether the player can't begin work on a building; he is told why. Gold stands in for resources, items and a free queue;
/// what is done at once needs no queue.
bool tellIfUnableToBegin(const FunBuildInfo& building, bool hasQueue, int64_t gold) {
    BuildingStep step(building);
    const char* obstacle = nullptr;
    if (gold <= 0 && !hasQueue) obstacle = Text::allWorkersAreBusy;
    else if (gold <= 0 && !step.has(Requirement::Resource)) obstacle = Text::notEnoughResources;
    else if (!step.has(Requirement::Building)) obstacle = Text::otherBuildingsComeFirst;
    else if (tellIfTooLittleGold(gold)) return true;
    else if (gold <= 0 && !step.has(Requirement::Item)) obstacle = Text::notEnoughItems;
    if (obstacle) tell(obstacle);
    return obstacle;
}

/// Chooses how work is paid for. What is done at once for gold may cost any amount of it: a raid may just have taken the
/// resources that the player reads. So what is free begins like other work, without gold, and `endIfFree` ends it. That needs a
/// builder.
GoldMode modeOf(const FunBuildInfo& building, int64_t gold, bool payNow) {
    bool isFree = gold <= 0 && queues().findFreeBuilder(building.pos, building.secondsOfWork());
    return goldModeOf(gold, payNow && !isFree);
}

/// Ends work as soon as it has begun, if the player wanted it at once and it costs no gold, just as he would end it for nothing.
void endIfFree(CommandBase* start, int key, bool payNow, GoldMode mode) {
    if (payNow && mode == GoldMode::None)
        start->setSuccessCallback(Callback::create(nullptr, [key](Object*) { city().finishForGold(key, 0); }));
}

}  // namespace

bool FunBuildController::startOpenFunBuild(int type, int pos, int64_t gold, int pointId, bool payNow) {
    if (type <= 0) return false;
    auto building = FunBuildInfo::planned(type, pos);
    bool needsBuilders = !payNow && pos < FunBuildInfo::firstVillagePos;
    if (tellIfUnableToBegin(building, !needsBuilders || hasBuilders(building), gold)) return false;

    auto mode = modeOf(building, gold, payNow);
    int key = getBuildKey(type, pos);
    building.itemId = key;
    BuildingWork::begin(building, BuildingState::ConstructionRequested, building.secondsOfWork());
    building.isTimeBarPending = mode == GoldMode::All;
    building.properDegree = Village::highestProsperity();
    if (pos >= 0) state().imperialInfo[key] = building;
    if (auto* played = TutorialBuildings::getInstance()->play(type, pos)) {
        post(News::buildingWorkBegan, IntValue::create(key));
        endOpenFunBuild(played, GoldMode::None);
        return true;
    }

    auto* command = new FunBuildCreate(type, pos, pointId, mode);
    endIfFree(command, key, payNow, mode);
    send(command, key, pay(building));
    if (mode != GoldMode::All) post(News::buildingWorkBegan, IntValue::create(key));
    return true;
}

bool FunBuildController::startUpFunBuild(int key, int64_t gold, bool payNow, int upStar) {
    auto* found = find(key);
    if (!found) {
        logWarning("not exist {}", key);
        return false;
    }
    auto& building = *found;
    if (!isKnownToServer(building) || building.state != BuildingState::Idle) return false;
    if (tellIfInUse(building)) return false;
    if (tellIfUnableToBegin(building, payNow || hasBuilders(building), gold)) return false;
    clearForUpgrade(building);

    auto mode = modeOf(building, gold, payNow);
    auto* command = new BuildUpgradeCommand(building.uuid, mode, upStar);
    endIfFree(command, key, payNow, mode);
    auto* payment = pay(building);
    BuildingWork::begin(building, BuildingState::Upgrading, building.secondsOfWork());
    send(command, key, payment);
    if (building.type == BuildingType::Main) reportCastle(building);
    building.isTimeBarPending = mode == GoldMode::All;
    if (!building.isTimeBarPending) post(News::buildingWorkBegan, IntValue::create(key));
    return true;
}

/// Tells the tutorial and the statistics how far the castle grows.
void FunBuildController::reportCastle(const FunBuildInfo& castle) {
    if (castle.level == 5) remember("guide_maincity_lv_up", player().uid + "_5");
    AppLibHelper::triggerEventMainBuildingLevel(castle.level + 1);
}

bool FunBuildController::startDestroyBuild(int key) {
    auto& building = getFunbuildById(key);
    if (!isKnownToServer(building)) return false;
    auto* queue = queues().findFreeBuilder(building.pos, int(building.destroyTime));
    if (!queue) {
        tell(Text::allWorkersAreBusy);
        return false;
    }
    if (building.num <= 1 || building.state != BuildingState::Idle) return false;
    BuildingWork::begin(building, BuildingState::Demolishing, building.destroyTime);
    post(News::resourcesChanged);
    send(new BuildDestroyCommand(building.uuid), key, AdvancePayment::create());
    queues().updateQueueInfo(queue->qid, building.workEndTime, key);
    post(News::buildingWorkBegan, IntValue::create(key));
    return true;
}

bool FunBuildController::startOpenTile(int groupId, int64_t gold) {
    auto* group = findIn(bigTiles, groupId);
    if (!group) return false;
    FunBuildInfo ground;
    ground.wood = group->wood;
    ground.food = group->food;
    ground.stone = group->stone;
    ground.iron = group->iron;
    if (tellIfUnableToBegin(ground, true, gold)) return false;

    auto* command = new TileOpenCommand(groupId, gold > 0);
    command->setAdvance(pay(ground));
    sendAndWait(command);
    if (m_hadError) getDataFromServer();
    return true;
}

/// Whether the server has told of a building; if not, it is asked.
bool FunBuildController::isKnownToServer(const FunBuildInfo& building) {
    if (building.uuid.empty()) getDataFromServer();
    return !building.uuid.empty();
}

void FunBuildController::send(CommandBase* command, int key, AdvancePayment* payment) {
    command->setAdvance(payment);
    command->setFailCallback(Callback::create(this, [=, this](Object*) { takeBack(key); }));
    command->sendAndRelease();
    if (m_hadError) getDataFromServer();
}

/// Takes back work that has not begun, and asks the server how the building stands.
void FunBuildController::takeBack(int key) {
    auto* building = find(key);
    if (!building) return;
    auto* queue = queues().findWorkOn(key);
    if (queue && building->state == BuildingState::Demolishing) queues().startFinishQueue(queue->qid, false);
    building->isTimeBarPending = false;
    askAnew(*building);
    post(News::buildingsChanged);
}

bool FunBuildController::costCD(int key, std::string_view itemId, int64_t gold, int count) {
    auto& building = getFunbuildById(key);
    if (!isKnownToServer(building)) return false;
    auto* onRefused = Callback::create(this, [this, before = SpeedUp{building.type}](Object*) { takeBack(before); });
    return KeptBuildings::ofCity().speedUp(key, itemId, gold, count, onRefused);
}

/// Takes back a speed-up that was refused: the work goes on as if nothing had happened.
void FunBuildController::takeBack(const SpeedUp& speedUp) {
    if (speedUp.buildingType == BuildingType::Wall) state().cityDefValue = speedUp.defence;
    if (speedUp.buildingType == BuildingType::Main) {
        player().protectEndTime = speedUp.protectEndTime;
        state().statusEndTime = speedUp.statusEndTime;
    }
    updateAllOutPut();
    post(News::buildingsChanged);
}

void FunBuildController::retCostCD(const Dictionary* params) { queues().endCCDQueue(params); }

void FunBuildController::getDataFromServer() { sendOrDoubt(new FunBuildAllCommand); }

void FunBuildController::onCreateOrUpError() {
    m_hadError = true;
    getDataFromServer();
}

void FunBuildController::askAnew(FunBuildInfo& building) {
    doubt(building);
    onCreateOrUpError();
}

void FunBuildController::endOpenFunBuild(const Dictionary* params, GoldMode mode) {
    settle(params, mode, BuildingState::ConstructionDone, "build");
}

void FunBuildController::endUpFunBuild(const Dictionary* params, GoldMode mode) {
    settle(params, mode, BuildingState::UpgradeDone, "up");
}

/// Begins or finishes some work, to which the server has agreed.
void FunBuildController::settle(const Dictionary* params, GoldMode mode, int done, const char* guideStep) {
    bool isPaid = player().readGold(params, "remainGold");
    if (mode == GoldMode::All && isPaid) finishAtOnce(params, done);
    else beginWork(params, guideStep);
}

/// Finishes work that is paid for: the new level comes with the next frame.
void FunBuildController::finishAtOnce(const Dictionary* params, int done) {
    queues().showHintByType(KeptBuildings::ofCity().finishAtOnce(params, done), 1);
}

void FunBuildController::beginWork(const Dictionary* params, const char* guideStep) {
    int key = KeptBuildings::ofCity().beginWork(params);
    tellGuide(fmt::format("BC_{}_{}", typeOfKey(key), guideStep));
}

void FunBuildController::endDestroyBuild(const Dictionary* params, const std::string& uuid) {
    KeptBuildings::ofCity().beginDemolition(params, uuid);
}

int FunBuildController::keyOf(const std::string& uuid) const { return KeptBuildings::ofCity().keyOf(uuid); }
