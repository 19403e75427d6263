#include "game/world/commands/MarchRequests.h"

#include "game/common/prices/AdvancePayment.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/WorldController.h"

namespace {

template <class Command>
void sendWithItem(const std::string& marchId, int itemId) {
    auto* payment = AdvancePayment::create();
    if (!tools().takeAhead(*payment, itemId)) return;
    auto* command = new Command(marchId, tools().getToolInfoById(itemId).uuid);
    command->setAdvance(payment);
    command->sendAndRelease();
}

}  // namespace

void MarchRequests::afterMarchSpeedUp(const std::string& marchId, int itemId) {
    auto* march = world().findMarch(marchId);
    bool isInRally = march && march->marchType == MethodRallyStart && !march->team.empty() &&
                     march->stateType == MarchState::Outbound;
    Waiting waiting;  // the player sees what one item has done before he can use the next
    sendWithItem<WorldMarchSpeedUpCommand>(isInRally ? march->team : marchId, itemId);
}

void MarchRequests::afterMarchCancel(const std::string& marchId, int itemId) {
    Waiting waiting;
    sendWithItem<WorldMarchCancelCommand>(marchId, itemId);
}

bool MarchRequests::needsRecall(const std::string& marchId) {
    auto* march = world().findMarch(marchId);
    return march && march->stateType == MarchState::Outbound && march->endTime > mapTime();
}
