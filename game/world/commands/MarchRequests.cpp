#include "game/world/commands/MarchRequests.h"

#include "engine/scene/Actions.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

template <class Command>
void sendWithItem(const std::string& marchId, int itemId, Callback* onSuccess = nullptr) {
    auto* payment = AdvancePayment::create();
    if (!tools().takeAhead(*payment, itemId)) return;
    auto* command = new Command(marchId, tools().getToolInfoById(itemId).uuid);
    command->setAdvance(payment);
    command->setSuccessCallback(onSuccess);
    command->sendAndRelease();
}

/// Shows a wheel until the game knows what an item has done to a march. The server tells it by a push, which may follow the
/// answer, and before it the player can't know whether the march needs another.
void awaitNewEnd(const std::string& marchId, double formerEnd) {
    constexpr float longestWait = 3, pause = 0.1f;
    auto isKnown = [=] {
        auto* march = world().findMarch(marchId);
        return !march || march->endTime != formerEnd;
    };
    auto* wheel = isKnown() ? nullptr : WaitInterface::showOverScreen();
    if (!wheel) return;
    auto look = [=] {
        if (isKnown()) wheel->remove();
    };
    wheel->runAction(actions::repeatForever(actions::sequence({actions::delay(pause), actions::call(look)})));
    wheel->runAction(actions::sequence({actions::delay(longestWait), actions::removeSelf()}));
}

}  // namespace

void MarchRequests::afterMarchSpeedUp(const std::string& marchId, int itemId) {
    auto* march = world().findMarch(marchId);
    bool isInRally = march && march->marchType == MethodRallyStart && !march->team.empty() &&
                     march->stateType == MarchState::Outbound;
    Waiting waiting;  // the player sees what one item has done before he can use the next
    auto* onSuccess = Callback::create(nullptr, [=, end = march ? march->endTime : 0](Object*) { awaitNewEnd(marchId, end); });
    sendWithItem<WorldMarchSpeedUpCommand>(isInRally ? march->team : marchId, itemId, onSuccess);
}

void MarchRequests::afterMarchCancel(const std::string& marchId, int itemId) {
    Waiting waiting;
    sendWithItem<WorldMarchCancelCommand>(marchId, itemId);
}

bool MarchRequests::needsRecall(const std::string& marchId) {
    auto* march = world().findMarch(marchId);
    return march && march->stateType == MarchState::Outbound && march->endTime > mapTime();
}
