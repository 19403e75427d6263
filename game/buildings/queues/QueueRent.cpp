#include "game/buildings/queues/QueueRent.h"

#include "engine/base/Log.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/BuildingStep.h"
#include "game/buildings/DragonBuildingTypes.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/State.h"
#include "game/texts/city/Requirements.h"
#include "game/texts/city/RoomBuild.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

int rentsFor(int seconds, int secondsOfRent) {
    return secondsOfRent > 0 ? std::max((seconds + secondsOfRent - 1) / secondsOfRent, 1) : 0;
}

bool offerRent(const BuildingStep& work, const FunBuildInfo& building) {
    constexpr int day = 86400;
    int type = DragonBuilding::isOne(building.type) ? QueueType::DragonBuilding : QueueType::Building;
    auto* queue = queues().getRentableQueue(type, work.queueId);
    int secondsLeft = queue ? std::max(int(queue->endTime - gameTime()), 0) : 0;
    if (!queue || secondsLeft >= work.seconds) {
        CCCommonUtils::flyHint("icon_time.png", "", textFor(Text::allBuildersAreBusy));
        return false;
    }
    auto& price = city().settings;
    int rents = rentsFor(work.seconds - secondsLeft, price.rentSeconds), seconds = rents * price.rentSeconds;
    if (!expect(rents > 0, "the server has named the price of a queue")) return false;

    auto rent = [qid = queue->qid, seconds](Object*) { queues().rentQueue(qid, seconds, true); };
    auto purpose = textFor(building.level < 1 ? Text::constructionNeedsTime : Text::upgradeNeedsTime, textFor(building.name));
    YesNoDialog::showQueueConfirm(textFor(Text::askToKeepBuilders, CC_ITOA(rentsFor(seconds, day))),
                                  Callback::create(nullptr, rent), textFor(Text::buildersStayFor), purpose, secondsLeft,
                                  work.seconds, textFor(Text::hireBuilders), rents * price.rentGold);
    return true;
}
