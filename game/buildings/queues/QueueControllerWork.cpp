#include "game/app/SceneController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueCommands.h"
#include "game/buildings/queues/QueueStatus.h"
#include "game/castle/CrazyParam.h"
#include "game/common/PushSettings.h"
#include "game/common/Resources.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/research/News.h"
#include "game/research/ScienceController.h"
#include "game/texts/castle/Buildings.h"
#include "game/troops/ArmyController.h"
#include "game/ui/hints/Hints.h"

using namespace engine;
using namespace QueueStatus;

// Those who own the work of a queue learn that it ends at another time than planned, or that it is called off.

namespace {

/// The soldiers or forts that a queue makes; null when the player's list lacks them.
ArmyInfo* armyOf(const QueueInfo& queue) {
    auto id = std::to_string(queue.itemId);
    return queue.type == QueueType::Fort ? ArmyController::findForts(id) : ArmyController::findSoldiers(id);
}

}  // namespace

void QueueController::moveEnd(QueueInfo& queue, double endOfJob) {
    queue.updateTime = endOfJob;
    if (queue.isBuilding()) {
        if (auto* building = findBuilding(queue)) building->workEndTime = endOfJob;
    } else if (trainsSoldiers(queue) || queue.type == QueueType::Fort) {
        if (auto* army = armyOf(queue)) {
            army->setEndTime(endOfJob, false);
            if (endOfJob == 0) ArmyController::tellReady(*army);
        }
    } else if (queue.type == QueueType::Healing) {
        army().setTreatEndTime(endOfJob);
    } else if (queue.type == QueueType::Research) {
        if (auto* research = ScienceController::findScience(queue.itemId)) research->cd = endOfJob;
    }
    announceEnd(queue);
    post(News::workTimeChanged);
}

// Calling work off. Only the dragon village, which nothing opens, has a button for it.

namespace {

/// Takes what the server gives back. In the old city it flies from the building whose work was called off.
void takeRefund(const Dictionary* amounts, const QueueInfo* queue) {
    std::map<int, int64_t> before;
    for (int kind : {Resource::Food, Resource::Wood, Resource::Stone, Resource::Iron})
        before[kind] = CCCommonUtils::getCurResourceByType(kind);
    state().resourceInfo.setResourceData(amounts);
    if (!queue) return;
    int building = queue->isBuilding() ? intOf(queue->key) : queues().workplaceOf(queue->type);
    for (auto [kind, amount] : before)
        if (auto rise = CCCommonUtils::getCurResourceByType(kind) - amount; rise > 0)
            scenes().onFlyOutPut(building, int(rise), kind);
}

/// Lets those who own the work of a queue take it back, and tells the player.
void cancelWork(const QueueInfo& queue) {
    const char* title = "";
    int workplace = queues().workplaceOf(queue.type);
    if (queue.type == QueueType::DragonBuilding) {
        dragonBuildings().cancelBuildState(intOf(queue.key));
    } else if (queue.isBuilding()) {
        auto* building = queues().findBuilding(queue);
        if (!building) return;
        workplace = intOf(queue.key);
        title = building->state == BuildingState::Constructing ? Text::constructionCancelled : Text::upgradeCancelled;
        city().cancelBuildState(workplace);
    } else if (trainsSoldiers(queue) || queue.type == QueueType::Fort) {
        title = queue.type == QueueType::Fort ? Text::constructionCancelled : Text::trainingCancelled;
        if (auto* army = armyOf(queue)) army->setEndTime(0, true);
    } else if (queue.type == QueueType::Healing) {
        title = Text::healingCancelled;
        army().cancelTreate();
    } else if (queue.type == QueueType::Research) {
        title = Text::researchCancelled;
        if (auto* research = ScienceController::findScience(queue.itemId)) research->cd = 0;
        post(News::researchStateChanged);
    }
    if (workplace <= 0) return;
    auto picture = CrazyParam::getInstance()->roomPictureOf(FunBuildController::typeOfKey(workplace));
    CCCommonUtils::flyHint(picture, textFor(title), textFor(Text::halfCostIsBack));
}

}  // namespace

void QueueController::startCancelQueue(int qid) {
    if (auto* queue = findQueue(qid)) sendAndWait(new QueueCancelCommand(queue->uuid));
}

void QueueController::endCancelQueue(const Dictionary* params) {
    for (auto* item : recordsOf(params->array("goods"))) tools().pushAddTool(item);
    auto* queue = findNamedIn(params->dictionary("queue"));
    takeRefund(params->dictionary("resource"), queue);
    if (!queue) return;
    CCCommonUtils::cancelNotice(queue->qid);
    cancelWork(*queue);
    startFinishQueue(queue->qid, false);
}
