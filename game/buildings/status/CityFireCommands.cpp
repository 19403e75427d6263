/*
 * Takes over the gold left after the fire was paid for; the defence is left to the sender.
 */
#include "game/buildings/status/CityFireCommands.h"

#include "game/models/State.h"

using namespace engine;

void BuyCityDefCommand::handleSuccess(Dictionary* params) { player().readGold(params, "remainGold"); }
