/*
 * Sends speed-ups of queue work to the server and takes over what it answers. The two shorthands,
 * for gold and for an item, fill in an order and hand it to startCCDQueue, which keeps a copy of
 * the queue so that a refusal can bring the work back. An answer goes through endCCDQueue, which
 * reads gold, items and times, and then either moves the end of the work or passes the queue to
 * endWork. That one finishes the queue, asks for what was made and tells those who own this kind
 * of work.
 */
#include "game/buildings/queues/QueueSpeedUp.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueCommands.h"
#include "game/channel/FBUtilies.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/PushSettings.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/ForgeViews.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/ScienceController.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/items/Items.h"
#include "game/troops/ArmyController.h"
#include "game/ui/hints/Hints.h"

#include <fmt/format.h>

using namespace engine;

namespace {

// Gold is reported in steps of 50, rounded up and capped at 10: 1 to 50 gold is step 1, 120 is
// (120 + 49) / 50 = 3, and from 451 on it stays at 10.
void tellStatistics(int gold, SpeedUpFor purpose) {
    constexpr int goldPerStep = 50, highestStep = 10;
    int step = std::min(highestStep, (gold + goldPerStep - 1) / goldPerStep);
    FBUtilies::appEventSpeedUp(city().getMainCityLv(), player().level, int(purpose), step);
}

void tellOfUse(const ToolInfo& item, int count) {
    CCCommonUtils::flyHint(CCCommonUtils::getIcon(item.itemId), "",
                           textFor(Text::itemUsed, item.getName() + " " + amountText(count)));
}

/// Lets the work go on, unless the queue has got other work since.
void takeBack(const QueueInfo& before, Callback* onRefused) {
    auto* queue = queues().findQueue(before.qid);
    // The copy goes back only into a queue without a key. One that holds a key keeps its present
    // times, whether the work is the old or a new one.
    if (queue && queue->key.empty()) *queue = before;
    // The caller's own undoing comes before the news, so that whoever redraws on it finds
    // everything put back.
    if (onRefused) onRefused->run();
    post(News::workBegan);
    post(News::workTimeChanged);
}

/// Tells those who own the work that it has been sped up to its end.
void handOnEnd(int type, const std::string& job, const Dictionary* params) {
    // Kinds without a case here, such as training, hear of the end only through the general news
    // that endWork posts.
    switch (type) {
        case QueueType::Building:
        case QueueType::VillageBuilding:
            tellGuide(fmt::format("BU_{}_cd", FunBuildController::typeOfKey(intOf(job))));
            queues().showHintByType(intOf(job), 0);
            break;
        case QueueType::Healing: army().setTreatEndTime(0); break;
        case QueueType::Research: academy().retFinishScience(params->dictionary("itemObj")); break;
        case QueueType::Forging:
        case QueueType::Material: {
            int isWatched = ForgeViews::isWorkshopShown(type);
            post(News::workFinishedAtOnce, boxed(fmt::format("{};{}", queues().workplaceOf(type), isWatched)));
            break;
        }
    }
}

void endWork(const QueueInfo& queue, const std::string& job, const Dictionary* params) {
    int qid = queue.qid, type = queue.type;
    // Copied before the queue is finished below, as `queue` refers to the live entry. If its key
    // is already gone, the caller's `job` stands in, so that the owners still learn which work
    // ended.
    auto uuid = queue.uuid, ended = queue.key.empty() ? job : queue.key;
    // What these have made is asked for below: that ends the work on the server, too.
    bool isCollected = type == QueueType::Forging || type == QueueType::Material;
    CCCommonUtils::cancelNotice(qid);
    queues().startFinishQueue(qid, !isCollected);
    if (type == QueueType::Forging) equipment().startFinishCrtEquip(uuid);
    if (type == QueueType::Material) tools().getMakeTool(uuid);
    handOnEnd(type, ended, params);
    post(News::workEnded, boxed(qid));
}

}  // namespace

void QueueSpeedUp::startCCDQueue(int qid, const SpeedUpOrder& order) {
    auto* queue = queues().findQueue(qid);
    if (!queue) return;
    auto* item = tools().findTool(intOf(order.itemId));
    // An order with neither a count nor gold means one item. With 50 gold and no count it stays 0,
    // and no "itemCount" is sent.
    int itemCount = order.itemCount <= 0 && order.gold == 0 ? 1 : order.itemCount;

    auto* command = new QueueCCDCommand(*queue, item ? item->uuid : "", order.gold);
    if (!order.mark.empty()) command->putParam("mark", order.mark);
    if (order.tellsGuideStep) command->putParam("guideStep", GuideController::share()->getCurGuideStep());
    if (itemCount > 0) command->putParam("itemCount", itemCount);
    // The caller has already taken the items, so they are noted as paid in advance, which a
    // refusal gives back. Without a known item the count is 0.
    command->setAdvance(AdvancePayment::ofTakenItems(intOf(order.itemId), item ? itemCount : 0));
    // The callback keeps the item's id and looks the item up again when the answer comes, instead
    // of holding a pointer for that long.
    if (item)
        command->setSuccessCallback(
            Callback::create(nullptr, [id = item->itemId, itemCount](Object*) { tellOfUse(toolOf(id), itemCount); }));
    // The queue is copied by value at this point, and the safe object keeps the caller's callback
    // alive until the answer.
    command->setFailCallback(Callback::create(
        &queues(), [before = *queue, refused = CCSafeObject(order.onRefused)](Object*) { takeBack(before, refused); }));
    command->sendAndRelease();

    // Has to follow the copy made for a refusal: finished earlier, the queue would be restored in
    // its ended state.
    if (order.endsWork) queues().startFinishQueue(qid, false);
    if (order.gold > 0) tellStatistics(order.gold, order.purpose);
}

void QueueSpeedUp::finishForGold(int qid, int gold, SpeedUpFor purpose) {
    Waiting waiting;
    startCCDQueue(qid, {.gold = gold, .purpose = purpose});
}

bool QueueSpeedUp::speedUpWithItem(const std::string& key, const std::string& itemId, SpeedUpFor purpose) {
    auto* queue = queues().findWorkOn(key);
    if (!queue) return false;
    if (!itemId.empty()) {
        auto* item = tools().findTool(intOf(itemId));
        if (!item || item->getCNT() < 1) {
            CCCommonUtils::tellInDialog(textFor(Text::notEnoughItems));
            return false;
        }
        // Taken before the order is sent, as startCCDQueue expects. A second tap made before the
        // answer already meets the lowered count.
        item->setCNT(item->getCNT() - 1);
    }
    startCCDQueue(queue->qid, {.itemId = itemId, .purpose = purpose});
    return true;
}

void QueueSpeedUp::endCCDQueue(const Dictionary* params, const std::string& job) {
    auto* queue = queues().findNamedIn(params);
    if (!queue) return;
    player().readGold(params, "remainGold");
    if (params->has("count") && tools().findTool(params->integer("itemId")))
        tools().addTool(params->integer("itemId"), params->integer("count"));

    // Gold and items are taken in any case, but the times belong to the old work. If `job` is
    // "4001" and the queue now holds "4005", going on would move or end the wrong work.
    bool hasNewWork = !job.empty() && !queue->key.empty() && queue->key != job;
    if (hasNewWork) return;
    readAll(params, {{"updateTime", gameClock(queue->updateTime)}, {"startTime", gameClock(queue->startTime)}});
    // readAll has just written the new end into updateTime, so moveEnd gets the server's time and
    // not the former one.
    if (params->flag("finished")) endWork(*queue, job, params);
    else queues().moveEnd(*queue, queue->updateTime);
}
