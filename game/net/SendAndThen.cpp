/*
 * Sends a command whose failure makes the transport doubt the game state.
 */
#include "game/net/SendAndThen.h"

#include "game/net/NetController.h"

void sendOrDoubt(CommandBase* command) {
    command->setFailCallback(engine::Callback::create(&transport(), &NetController::doubtState));
    command->sendAndRelease();
}
