/*
 * Hands each record in the reply's "act" list to the world controller.
 */
#include "game/world/commands/WorldActivityGetCommand.h"

#include "game/base/Lists.h"
#include "game/world/WorldController.h"

void WorldActivityGetCommand::handleSuccess(engine::Dictionary* params) {
    for (auto* war : recordsOf(params->array("act"))) world().updateWorldActivityTime(war);
}
