#pragma once

#include "game/alliance/economy/Caravan.h"
#include "game/net/SendAndThen.h"
#include "game/world/commands/MarchCommands.h"

/// Sends off what the player has chosen in a view, which then empties the choice by `unload`; `onSent` follows when the server
/// has agreed. Without an answer the goods may be on their way all the same: they are not offered a second time. After a refusal
/// all stays as it is.
template <class View>
void sendCaravan(const MarchOrder& order, View* view, void (View::*unload)(), void (View::*onSent)()) {
    auto* command = new WorldMarchCommand(order);
    if (order.resourceMode == MarchOrder::Bring) command->setAdvance(Caravan::load(*order.resources));
    command->waitOver();
    sendAndHear(command, view, [=](NetResult* result) {
        bool isSent = result->isSuccess();
        if (isSent || result->getErrorCode() == NetResult::ConnectionLost) (view->*unload)();
        if (isSent) (view->*onSent)();
    });
}
