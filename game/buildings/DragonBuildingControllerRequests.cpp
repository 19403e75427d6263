/*
 * Sends the player's orders about dragon buildings to the server and takes in its answers. An
 * order to build, upgrade or tear down is checked first, then entered in the building's record as
 * if it were granted, and only then sent. All three go through send(), which books the queue and
 * leaves a callback that ends the queue and sets an error state if the request fails. Answers are
 * handed on to KeptBuildings, apart from gold and collected resources, which are read here.
 */
#include "game/base/News.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/BuildingStep.h"
#include "game/buildings/BuildingWork.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/KeptBuildings.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/models/State.h"
#include "game/net/Sent.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/Buildings.h"
#include "game/ui/dialogs/GoldCheck.h"

using namespace engine;
using namespace BuildingWork;

namespace {

/// The free queue for the work; null also when gold ends it at once.
QueueInfo* queueFor(const FunBuildInfo& building, GoldMode mode) {
    return mode == GoldMode::All ? nullptr : queues().findFree(QueueType::DragonBuilding, building.secondsOfWork());
}

/// Whether the work can't begin; the player is told why.
bool tellIfUnableToBegin(const FunBuildInfo& building, const QueueInfo* queue, int64_t gold, GoldMode mode) {
    // Missing items stop the work only when no gold is offered. With gold at 0 they are reported;
    // with gold at 50 the last check alone decides, on whether the player has 50.
    if (mode != GoldMode::All && !queue) tell(Text::allWorkersAreBusy);
    else if (gold <= 0 && !BuildingStep(building).has(Requirement::Item)) tell(Text::notEnoughItems);
    else return tellIfTooLittleGold(gold);
    return true;
}

}  // namespace

bool DragonBuildingController::startOpenFunBuild(int type, int pos, int64_t gold, GoldMode mode) {
    auto building = FunBuildInfo::planned(type, pos);
    auto* queue = queueFor(building, mode);
    // A type that is no dragon building and a place already taken are refused silently. The second
    // check also keeps the assignment below from overwriting a building that stands.
    if (tellIfUnableToBegin(building, queue, gold, mode) || !DragonBuilding::isOne(type) ||
        state().dragonBuildings.contains(getBuildKey(type, pos)))
        return false;
    building.itemId = getBuildKey(type, pos);
    BuildingWork::begin(building, BuildingState::ConstructionRequested, building.secondsOfWork());
    // The map receives a copy, so the key and the begun work have to be in the building before
    // this line.
    state().dragonBuildings[building.itemId] = building;
    auto* command = new DragonBuildCreate(type, pos, mode);
    command->setAdvance(pay(building));
    send(command, building, queue, BuildingState::ConstructionError);
    return true;
}

bool DragonBuildingController::startUpFunBuild(int key, int64_t gold, GoldMode mode) {
    auto& building = getFunbuildById(key);
    // Here the silent refusals come first: only an idle building that has a uuid gets as far as
    // messages about workers, items or gold.
    if (building.uuid.empty() || building.state != BuildingState::Idle) return false;
    auto* queue = queueFor(building, mode);
    if (tellIfUnableToBegin(building, queue, gold, mode)) return false;
    BuildingWork::begin(building, BuildingState::Upgrading, building.secondsOfWork());
    auto* command = new DragonBuildUpgradeCommand(building.uuid, mode);
    command->setAdvance(pay(building));
    send(command, building, queue, BuildingState::UpgradeError);
    return true;
}

bool DragonBuildingController::startDestroyBuild(int key) {
    auto& building = getFunbuildById(key);
    auto* queue = queues().findFree(QueueType::DragonBuilding, int(building.destroyTime));
    if (!queue) tell(Text::allWorkersAreBusy);
    // There is no gold mode for a demolition, so a free queue is needed in every case. The message
    // about busy workers appears even if the building could not be torn down anyway.
    if (!queue || building.num <= 1 || building.state != BuildingState::Idle) return false;
    BuildingWork::begin(building, BuildingState::Demolishing, building.destroyTime);
    send(new DragonBuildDestroyCommand(building.uuid), building, queue, DragonBuilding::demolitionError);
    return true;
}

void DragonBuildingController::send(CommandBase* command, const FunBuildInfo& building, const QueueInfo* queue,
                                    int stateOnFailure) {
    // The callback may run long after this call, so it keeps the key and looks the building up
    // again instead of holding the reference.
    int key = building.itemId;
    // Without a queue, when gold ends the work at once, there is nothing to book.
    if (queue) queues().updateQueueInfo(queue->qid, building.workEndTime, key);
    post(News::buildingWorkBegan, IntValue::create(key));
    command->setFailCallback(Callback::create(this, [=, this](Object*) {
        endQueue(key, false);
        if (state().dragonBuildings.contains(key)) getFunbuildById(key).state = stateOnFailure;
    }));
    command->sendAndRelease();
}

/// Begins or finishes some work, to which the server has agreed.
void DragonBuildingController::settle(const Dictionary* params, GoldMode mode, int done, const char* guideStep) {
    auto& dragons = KeptBuildings::ofDragons();
    bool isPaid = player().readGold(params, "remainGold");
    // Finishing at once takes both the gold mode and gold in the answer; otherwise the work begins
    // normally. beginWork() runs inside the guide's message because it returns the key: 5012 gives
    // type 5, and so "BC_5_" plus the step.
    if (mode == GoldMode::All && isPaid) dragons.finishAtOnce(params, done);
    else tellGuide(fmt::format("BC_{}_{}", FunBuildController::typeOfKey(dragons.beginWork(params)), guideStep));
}

void DragonBuildingController::endDestroyBuild(const Dictionary* params, const std::string& uuid) {
    KeptBuildings::ofDragons().beginDemolition(params, uuid);
}

bool DragonBuildingController::costCD(int key, std::string_view itemId, int64_t gold, int count) {
    // A speed-up needs an entry for what the building is to become; without one speedUp() is not
    // called.
    bool isAgreedTo = state().dragonBuildingsInSetUp.contains(key);
    auto* showVillageAnew = Callback::create(this, [](Object*) { post(News::buildingsRead); });
    return isAgreedTo && KeptBuildings::ofDragons().speedUp(key, itemId, gold, count, showVillageAnew);
}

bool DragonBuildingController::startGetFunBuildProduct(int key, int kind) {
    auto& building = getFunbuildById(key);
    if (building.uuid.empty()) return false;
    // Collection counts from now on, before the server has answered.
    building.refreshTime = gameTime();
    return sent(new DragonCollectCommand(building.uuid, kind == 1));
}

// The whole answer is read as resource data here, not a "resource" entry within it.
void DragonBuildingController::endGetFunBuildProduct(const Dictionary* params) { state().resourceInfo.setResourceData(params); }
