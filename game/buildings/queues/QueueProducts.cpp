/*
 * Hands finished work to the controller that owns the product, naming the queue by its uuid.
 * Soldiers, forts and workshop goods are requested first, and then the queue itself is finished;
 * for forged equipment only the request is made here. Signs on workshops follow through posted
 * news.
 */
#include "game/buildings/queues/QueueProducts.h"

#include "game/base/News.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueCommands.h"
#include "game/buildings/queues/QueueStatus.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/troops/ArmyController.h"

using namespace engine;
using namespace QueueStatus;

void QueueProducts::collectSolider(int qid) {
    auto* queue = queues().findQueue(qid);
    if (!queue) return;
    // The key holds the item's id times 100 plus a rest below 100: 10702 gives 107.
    auto item = std::to_string(QueueLookup::getItemId(queue->key));
    // A queue of another type is left as it is, not finished.
    if (trainsSoldiers(*queue)) army().startFinishForce(item, queue->uuid);
    else if (queue->type == QueueType::Fort) army().startFinishFort(item, queue->uuid);
    else return;
    queues().startFinishQueue(qid, false);
}

void QueueProducts::autoHavestEquip(int qid) {
    auto* queue = queues().findQueue(qid);
    if (queue && !queue->key.empty()) equipment().startFinishCrtEquip(queue->uuid);
}

void QueueProducts::autoHavestMateTool(int qid, int workshop) {
    auto* queue = queues().findQueue(qid);
    if (!queue || queue->key.empty()) return;
    tools().getMakeTool(queue->uuid);
    queues().startFinishQueue(qid, false);
    post(News::productsTaken, boxed(workshop));
}

void QueueProducts::refreshMateQueue(int workshop) {
    post(News::productsTaken, boxed(workshop));
    (new QueueRefreshCommand)->sendAndRelease();
}

void QueueProducts::endRefreshMateQueue(const Dictionary* params) {
    // Without a positive end time the queue's data stay unchanged, but the news goes out either
    // way.
    if (params->number("updateTime") > 0) queues().addQueueInfo(params);
    post(News::workshopChanged);
}
