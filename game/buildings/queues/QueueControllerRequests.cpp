/*
 * Carries queues through speeding up, cancelling, renting, opening and collecting: one method
 * sends the request, and for most of these another takes the answer and brings the game's records
 * into line. The end of some work is also kept by the building, army, hospital or research it
 * belongs to, so `moveEnd` writes both. `startFinishQueue` empties a queue's key, and an empty key
 * marks an idle queue, so whatever needs the key has to read it first. When a speed-up fails,
 * `takeBackSpeedUp` can put back a copy of the queue taken at sending.
 */
#include "engine/base/Log.h"
#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueCommands.h"
#include "game/buildings/queues/QueueRent.h"
#include "game/channel/FBUtilies.h"
#include "game/city/CrazyParam.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/PushSettings.h"
#include "game/common/Queues.h"
#include "game/common/Resources.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/ForgeViews.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/ScienceController.h"
#include "game/texts/city/Buildings.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopReplies.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/WaitInterface.h"

#include <fmt/format.h>
#include <utility>

using namespace engine;

namespace {

/// The queue that a reply is about; null when the player has none such.
QueueInfo* queueOf(const Dictionary* data) { return QueueController::findQueue(QueueController::qidOf(data)); }

// Counts on `Training2` to `Training4` having neighbouring values with no other kind between them;
// `Training` is compared by itself.
bool isSoldiers(int type) {
    return type == QueueType::Training || (type >= QueueType::Training2 && type <= QueueType::Training4);
}

/// Whether a kind of work ends by asking for what it has made: only that answer tells what it is.
bool isCollected(int type) { return type == QueueType::Forging || type == QueueType::Material; }

/// The key of the building in which a kind of work is done; 0 for none.
int workplaceOf(int queueType) {
    for (auto& [key, building] : state().imperialInfo)
        if (CCCommonUtils::getQueueTypeByBuildType(building.type) == queueType) return city().getMaxLvBuildByType(building.type);
    return 0;
}

/// The soldiers or forts that a queue makes; null when the player's list lacks them.
ArmyInfo* armyOf(const QueueInfo& queue) {
    auto id = std::to_string(queue.itemId);
    return queue.type == QueueType::Fort ? ArmyController::findForts(id) : ArmyController::findSoldiers(id);
}

/// What else happens when work has been sped up to its end.
void celebrate(int type, const std::string& job, const Dictionary* params) {
    // `job` is passed in because the queue's own key is already empty when this runs. Kinds
    // without a case get nothing more.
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
            post("msg_quick_troops", boxed(fmt::format("{};{}", workplaceOf(type), isWatched)));
            break;
        }
    }
}

}  // namespace

void QueueController::moveEnd(QueueInfo& queue, double endOfJob) {
    queue.updateTime = endOfJob;
    // The end is kept a second time by what the work belongs to, and has to be changed there too,
    // or the two would disagree. For kinds without a branch, such as forging, only the queue's own
    // time changes.
    if (queue.isBuilding()) {
        if (auto* building = findBuilding(queue)) building->workEndTime = endOfJob;
    } else if (isSoldiers(queue.type) || queue.type == QueueType::Fort) {
        if (auto* army = armyOf(queue)) army->setEndTime(endOfJob, false);
    } else if (queue.type == QueueType::Healing) {
        army().setTreatEndTime(endOfJob);
    } else if (queue.type == QueueType::Research) {
        if (auto* research = ScienceController::findScience(queue.itemId)) research->cd = endOfJob;
    }
    announceEnd(queue);
    post("msg_queue_time_update");
}

void QueueController::startFinishQueue(int qid, bool send) {
    auto* queue = findQueue(qid);
    if (!queue) return;
    // The key is taken out and the queue left idle in one step; `job` keeps it for
    // `completeUpOrCreate` below. The queue is cleared before the news goes out, so that listeners
    // find it idle.
    auto job = std::exchange(queue->key, {}), uuid = queue->uuid;
    queue->updateTime = queue->startTime = 0;
    queue->canHelp = true;
    post("msg_queue_remove", boxed(qid));
    if (queue->isBuilding()) {
        city().completeUpOrCreate(intOf(job), false);
        post("msg_update_castle_level");
        post("msg_refreash_build_upgrade");
    }
    // Callers pass false when the server has ended the work itself or hears of it by another
    // request, as after a cancellation or a speed-up.
    if (!send) return;
    // What the work has made counts already, but the server ends the work only when it hears of this.
    sendOrDoubt(new QueueFinishCommand(uuid));
}

void QueueController::endFinishQueue(const Dictionary* params) {
    auto* queue = queueOf(params);
    if (!queue) return;
    CCCommonUtils::cancelNotice(queue->qid);
    // News of the army that knew nothing of the healed may have come in between.
    if (queue->type == QueueType::Healing) TreatResultParser::parseResult(params);
    if (queue->type == QueueType::Material) logInfo("finish create mate tool");
    if (queue->type == QueueType::DragonBirth) logInfo("finish bron a dragon");
    if (queue->type == QueueType::DragonEgg) logInfo("finish create a dragon egg");
}

void QueueController::startCCDQueue(int qid, const std::string& itemId, bool finishNow, int gold, const std::string& mark,
                                    int analyticsType, const std::string& guideFlag, int itemCount, Callback* onRefused) {
    auto* queue = findQueue(qid);
    if (!queue) return;
    auto* item = tools().findTool(intOf(itemId));
    if (itemCount <= 0 && gold == 0) itemCount = 1;

    // Has to be made before `startFinishQueue` below empties the key: the command copies it as the
    // work that the answer is matched against.
    auto* command = new QueueCCDCommand(*queue, item ? item->uuid : "", gold);
    if (!mark.empty()) command->putParam("mark", mark);
    if (!guideFlag.empty()) command->putParam("guideStep", GuideController::share()->getCurGuideStep());
    if (itemCount > 0) command->putParam("itemCount", itemCount);
    command->setAdvance(AdvancePayment::ofItems(intOf(itemId), item ? itemCount : 0));
    // `before` is a whole copy, taken while the queue still has its work, and `refused` keeps hold
    // of the caller's callback until the answer.
    command->setFailCallback(Callback::create(
        this, [=, this, before = *queue, refused = CCSafeObject(onRefused)](Object*) { takeBackSpeedUp(before, refused); }));
    command->sendAndRelease();

    // Ends the work on the spot without a `QueueFinishCommand`, as the speed-up request already
    // goes to the server.
    if (finishNow) startFinishQueue(qid, false);
    if (gold > 0) {
        // The gold is rounded up to steps of 50 and capped at step 10: 1 gives 1, 120 gives (120 +
        // 49) / 50 = 3, and 501 gives 11, cut to 10.
        constexpr int goldPerStep = 50, highestStep = 10;
        FBUtilies::appEventSpeedUp(city().getMainCityLv(), player().level, analyticsType,
                                   std::min(highestStep, (gold + goldPerStep - 1) / goldPerStep));
    }
}

void QueueController::finishForGold(int qid, int gold, SpeedUpFor purpose) {
    Waiting waiting;
    startCCDQueue(qid, "", false, gold, {}, int(purpose));
}

bool QueueController::speedUpWithItem(const std::string& key, const std::string& itemId, SpeedUpFor purpose) {
    auto* queue = findWorkOn(key);
    if (!queue) return false;
    if (!itemId.empty()) {
        auto* item = tools().findTool(intOf(itemId));
        if (!item || item->getCNT() < 1) {
            CCCommonUtils::tellInDialog(textFor(Text::notEnoughItems));
            return false;
        }
        item->setCNT(item->getCNT() - 1);
    }
    startCCDQueue(queue->qid, itemId, false, 0, {}, int(purpose));
    return true;
}

/// The work goes on as if nothing had happened, unless the queue has got other work since.
void QueueController::takeBackSpeedUp(const QueueInfo& before, Callback* onRefused) {
    auto* queue = findQueue(before.qid);
    // An empty key means that the queue is idle, as after an end in advance, so the copy goes back
    // whole. A queue with a key was either not ended in advance or has new work, and stays as it
    // is.
    if (queue && queue->key.empty()) *queue = before;
    if (onRefused) onRefused->run();
    post("msg_queue_add");
    post("msg_queue_time_update");
}

void QueueController::endCCDQueue(const Dictionary* params, const std::string& job) {
    auto* queue = queueOf(params);
    if (!queue) return;
    player().readGold(params, "remainGold");
    if (params->has("count") && tools().findTool(params->integer("itemId")))
        tools().addTool(params->integer("itemId"), params->integer("count"));

    // Gold and items are booked above in any case, but the times belong to `job`. If that was `A`
    // and the queue now has `B`, writing them would change the end of `B`. An empty key passes, as
    // it is left by work ended in advance.
    bool hasNewWork = !job.empty() && !queue->key.empty() && queue->key != job;
    if (hasNewWork) return;
    int qid = queue->qid, type = queue->type;
    readAll(params, {{"updateTime", gameClock(queue->updateTime)}, {"startTime", gameClock(queue->startTime)}});
    if (params->flag("finished")) {
        // Work ended in advance has left the key empty, so the key noted at sending is used. This
        // is read before `startFinishQueue`, which empties the key.
        auto ended = queue->key.empty() ? job : queue->key;
        CCCommonUtils::cancelNotice(qid);
        auto uuid = queue->uuid;
        // Forging and material work send no `QueueFinishCommand`; the two lines below ask for the
        // product by the queue's uuid instead.
        startFinishQueue(qid, !isCollected(type));
        if (type == QueueType::Forging) equipment().startFinishCrtEquip(uuid);
        if (type == QueueType::Material) tools().getMakeTool(uuid);
        celebrate(type, ended, params);
        post("msg_queue_remove", boxed(qid));
    } else {
        // The queue has its new end from `readAll`; this carries it on to the building, army or
        // research and to the notice.
        moveEnd(*queue, queue->updateTime);
    }
}

void QueueController::startCancelQueue(int qid) {
    if (auto* queue = findQueue(qid)) sendAndWait(new QueueCancelCommand(queue->uuid));
}

/// In the old city it flies from the building whose work was called off.
static void takeRefund(const Dictionary* amounts, const QueueInfo* queue) {
    // The amounts are noted before the reply changes them, since only the difference shows what
    // came back: food going from 500 to 800 sends 300 flying, and a kind that has not risen sends
    // nothing.
    std::map<int, int64_t> before;
    for (int kind : {Resource::Food, Resource::Wood, Resource::Stone, Resource::Iron})
        before[kind] = CCCommonUtils::getCurResourceByType(kind);
    state().resourceInfo.setResourceData(amounts);
    if (!queue) return;
    int building = queue->isBuilding() ? intOf(queue->key) : workplaceOf(queue->type);
    for (auto [kind, amount] : before)
        if (auto rise = CCCommonUtils::getCurResourceByType(kind) - amount; rise > 0)
            scenes().onFlyOutPut(building, int(rise), kind);
}

void QueueController::endCancelQueue(const Dictionary* params) {
    for (auto* item : recordsOf(params->array("goods"))) tools().pushAddTool(item);
    auto* queue = queueOf(params->dictionary("queue"));
    // Needs the queue's key to find the building, so it runs before `startFinishQueue` below, as
    // `cancelWork` must.
    takeRefund(params->dictionary("resource"), queue);
    if (!queue) return;
    CCCommonUtils::cancelNotice(queue->qid);
    cancelWork(*queue);
    startFinishQueue(queue->qid, false);
}

/// Lets those who own the work of a queue take it back, and tells the player.
void QueueController::cancelWork(const QueueInfo& queue) {
    const char* title = "";
    int workplace = workplaceOf(queue.type);
    if (queue.type == QueueType::DragonBuilding) {
        dragonBuildings().cancelBuildState(intOf(queue.key));
    } else if (queue.isBuilding()) {
        auto* building = findBuilding(queue);
        if (!building) return;
        workplace = intOf(queue.key);
        // Chosen before `cancelBuildState` is called, while the record still says whether this was
        // a new building or an upgrade.
        title = building->state == BuildingState::Constructing ? Text::constructionCancelled : Text::upgradeCancelled;
        city().cancelBuildState(workplace);
    } else if (isSoldiers(queue.type) || queue.type == QueueType::Fort) {
        title = queue.type == QueueType::Fort ? Text::constructionCancelled : Text::trainingCancelled;
        if (auto* army = armyOf(queue)) army->setEndTime(0, true);
    } else if (queue.type == QueueType::Healing) {
        title = Text::healingCancelled;
        army().cancelTreate();
    } else if (queue.type == QueueType::Research) {
        title = Text::researchCancelled;
        if (auto* research = ScienceController::findScience(queue.itemId)) research->cd = 0;
        post("msg_science_cell_state");
    }
    if (workplace <= 0) return;
    auto picture = CrazyParam::getInstance()->roomPictureOf(FunBuildController::typeOfKey(workplace));
    CCCommonUtils::flyHint(picture, textFor(title), textFor(Text::halfCostIsBack));
}

void QueueController::rentQueue(int qid, int seconds, bool checkDuplicate) {
    auto& price = city().settings;
    int rents = rentsFor(seconds, price.rentSeconds);
    if (!expect(rents > 0, "the server has named the price of a queue")) return;
    // Multiplied in 64 bits: 50,000 rents at 50,000 gold make 2,500,000,000, more than a 32-bit
    // int holds.
    if (!checkGold(int64_t(rents) * price.rentGold)) return;
    auto* queue = findQueue(qid);
    if (!queue) return;

    showRentOverlay();
    auto* checkDict = checkDuplicate ? Dictionary::create() : nullptr;
    if (checkDict) checkDict->set("qUUID", queue->uuid);
    // Asks for whole rents, the same number that the gold check was made for, and not for
    // `seconds` as given.
    auto* command = new QueueRentCommand(queue->uuid, rents * price.rentSeconds, checkDict);
    command->setFailCallback(Callback::create(this, &QueueController::removeRentOverlay));
    command->sendAndRelease();
}

void QueueController::showRentOverlay() {
    auto* place = hud().m_buildNode.get();
    if (rentWaitOverlay || !place) return;
    rentWaitOverlay = theGame().showWaitInterface(place);
    if (rentWaitOverlay) rentWaitOverlay->setPosition({50, -70});
}

void QueueController::removeRentOverlay() {
    // The member is emptied before the overlay goes, so further calls do nothing: a rent's answer
    // leads here twice, from `endRentQueue` and from `openQueue`.
    if (auto overlay = std::exchange(rentWaitOverlay, nullptr)) overlay->remove();
}

void QueueController::endRentQueue(const Dictionary* params) {
    removeRentOverlay();
    player().readGold(params, "gold");
    endOpenQueue(params->dictionary("queue"));
    post("msg_refreash_build_upgrade");
}

void QueueController::startOpenQueue(const std::string& uuid) { (new QueueOpenCommand(uuid))->sendAndRelease(); }

void QueueController::endOpenQueue(const Dictionary* params) { openQueue(params); }

void QueueController::openQueue(const Dictionary* data) {
    removeRentOverlay();
    if (!data->has("qid")) return;
    auto* known = queueOf(data);
    // The building already known is passed as the forced key, so the reply cannot replace it; 0
    // forces nothing.
    addQueueInfo(data, known ? intOf(known->key) : 0);
    post("msg_queue_remove");
}

void QueueController::refreshMateQueue(int state) {
    post("msg_remove_state", boxed(state));
    (new QueueRefreshCommand)->sendAndRelease();
}

void QueueController::endRefreshMateQueue(const Dictionary* params) {
    // A reply with no end time above 0 adds no queue, but the news below goes out either way.
    if (params->number("updateTime") > 0) addQueueInfo(params);
    post("mateTool.create.end");
}

void QueueController::collectSolider(int qid) {
    auto* queue = findQueue(qid);
    if (!queue) return;
    // Read from the key before `startFinishQueue` empties it.
    auto item = std::to_string(getItemId(queue->key));
    if (isSoldiers(queue->type)) army().startFinishForce(item, queue->uuid);
    else if (queue->type == QueueType::Fort) army().startFinishFort(item, queue->uuid);
    else return;
    startFinishQueue(qid, false);
}

void QueueController::autoHavestEquip(int qid) {
    auto* queue = findQueue(qid);
    // An idle queue is passed over. Unlike `autoHavestMateTool`, this does not call
    // `startFinishQueue` after asking for the product.
    if (queue && !queue->key.empty()) equipment().startFinishCrtEquip(queue->uuid);
}

void QueueController::autoHavestMateTool(int qid, int state) {
    auto* queue = findQueue(qid);
    if (!queue || queue->key.empty()) return;
    tools().getMakeTool(queue->uuid);
    startFinishQueue(qid, false);
    post("msg_remove_state", boxed(state));
}
