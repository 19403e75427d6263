#include "game/buildings/queues/QueueRent.h"

#include "engine/base/Log.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/BuildingStep.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/State.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

int rentsFor(int seconds, int secondsOfRent) {
    return secondsOfRent > 0 ? std::max((seconds + secondsOfRent - 1) / secondsOfRent, 1) : 0;
}

bool offerRent(const BuildingStep& work, const FunBuildInfo& building) {
    constexpr int day = 86400;
    auto* queue = QueueController::getInstance()->getRentableQueue(work.queueId);
    int secondsLeft = queue ? std::max(int(queue->endTime - gameTime()), 0) : 0;
    if (!queue || secondsLeft >= work.seconds) {
        CCCommonUtils::flyHint("icon_time.png", "", textFor("102120"));
        return false;
    }
    auto& price = FunBuildController::getInstance()->settings;
    int rents = rentsFor(work.seconds - secondsLeft, price.rentSeconds), seconds = rents * price.rentSeconds;
    if (!expect(rents > 0, "the server has named the price of a queue")) return false;

    auto rent = [qid = queue->qid, seconds](Object*) { QueueController::getInstance()->rentQueue(qid, seconds, true); };
    auto purpose = textFor(building.level < 1 ? "102503" : "102502", textFor(building.name));
    YesNoDialog::showQueueConfirm(textFor("102297", CC_ITOA(rentsFor(seconds, day))), Callback::create(nullptr, rent),
                                  textFor("102501"), purpose, secondsLeft, work.seconds, textFor("102174"),
                                  rents * price.rentGold);
    return true;
}
