/*
 * Rents a queue for as many whole periods as a piece of work needs. offerRent picks the queue,
 * works out the price and asks the player; a yes leads to rentQueue, which checks the gold again
 * and sends the command. The reply comes to endRentQueue, which reads the gold before it passes on
 * the queue's data.
 */
#include "game/buildings/queues/QueueRent.h"

#include "engine/base/Log.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/BuildingStep.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueCommands.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

// Rounds up, and gives at least one period: with periods of 86400 seconds, 86401 seconds make 2
// and 0 seconds make 1. Without a positive period the result is 0, which callers take as a missing
// price.
int rentsFor(int seconds, int secondsOfRent) {
    return secondsOfRent > 0 ? std::max((seconds + secondsOfRent - 1) / secondsOfRent, 1) : 0;
}

bool offerRent(const BuildingStep& work, const FunBuildInfo& building) {
    bool isNew = building.level < 1;
    int type = DragonBuilding::isOne(building.type) ? QueueType::DragonBuilding : QueueType::Building;
    auto* queue = queues().getRentableQueue(type, work.queueId);
    int secondsLeft = queue ? std::max(int(queue->endTime - gameTime()), 0) : 0;
    // A queue whose rent outlasts the work gains nothing from more rent, so the player is only
    // told that the builders are busy.
    if (!queue || secondsLeft >= work.seconds) {
        CCCommonUtils::flyHint("icon_time.png", "", textFor(Text::allBuildersAreBusy));
        return false;
    }
    if (work.canFinishAtOnce && work.instantGold < 1) {
        auto button = textFor(isNew ? Text::constructBuildingNow : Text::upgradeBuildingNow);
        CCCommonUtils::flyHint("icon_time.png", "", textFor(Text::workIsFreeAtOnce, button));
        return false;
    }
    auto& price = city().settings;
    // Only the time not yet covered is rented: work of 100000 seconds with 20000 left needs 80000,
    // which is one period of 86400.
    int rents = rentsFor(work.seconds - secondsLeft, price.rentSeconds), rentedSeconds = rents * price.rentSeconds;
    if (!expect(rents > 0, "the server has named the price of a queue")) return false;
    int gold = rents * price.rentGold;
    // With 500 gold, a rent of 300 and 250 for missing goods, the rent alone could be paid but not
    // both, so no question is asked. Less than 300 passes here and is caught in rentQueue.
    bool rentTakesGoldForGoods = player().gold >= gold && player().gold < gold + work.missingGold;
    if (rentTakesGoldForGoods) {
        CCCommonUtils::flyWarning(textFor(Text::notEnoughResources));
        return true;
    }

    // Keeps the id, not the pointer, since fresh data may replace the queue while the dialog is
    // open.
    auto rent = [qid = queue->qid, rentedSeconds](Object*) { queues().rentQueue(qid, rentedSeconds, true); };
    auto purpose = textFor(isNew ? Text::constructionNeedsTime : Text::upgradeNeedsTime, textFor(building.name));
    int days = rentsFor(rentedSeconds, Seconds::day);
    auto question = textFor(secondsLeft > 0 ? Text::askToKeepBuilders : Text::askToHireAgain, CC_ITOA(days));
    if (work.missingGold > 0) question = textFor(Text::goodsCostMoreGold, CC_CMDITOA(work.missingGold)) + "\n" + question;
    YesNoDialog::showQueueConfirm(question, Callback::create(nullptr, rent), textFor(Text::buildersStayFor), purpose, secondsLeft,
                                  work.seconds, textFor(Text::hireBuilders), gold);
    return true;
}

void QueueRent::rentQueue(int qid, int seconds, bool checkDuplicate) {
    auto& price = city().settings;
    int rents = rentsFor(seconds, price.rentSeconds);
    if (!expect(rents > 0, "the server has named the price of a queue")) return;
    // Widened before multiplying, so that a large price does not overflow an int.
    if (tellIfTooLittleGold(int64_t(rents) * price.rentGold)) return;
    auto* queue = queues().findQueue(qid);
    if (!queue) return;

    auto* checkDict = checkDuplicate ? Dictionary::create() : nullptr;
    if (checkDict) checkDict->set("qUUID", queue->uuid);
    sendAndWait(new QueueRentCommand(queue->uuid, rents * price.rentSeconds, checkDict));
}

void QueueRent::endRentQueue(const Dictionary* params) {
    player().readGold(params, "gold");
    endOpenQueue(params->dictionary("queue"));
    post(News::buildingsChanged);
}

void QueueRent::openQueue(const Dictionary* data) {
    if (!data->has("qid")) return;
    // The key is read before the new data go in, so that the work the queue already had is passed
    // along; 0 stands for an unknown queue.
    auto* known = queues().findNamedIn(data);
    queues().addQueueInfo(data, known ? intOf(known->key) : 0);
    post(News::workEnded);
}

void QueueRent::startOpenQueue(const std::string& uuid) { (new QueueOpenCommand(uuid))->sendAndRelease(); }
