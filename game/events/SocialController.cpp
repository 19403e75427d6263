/*
 * Keeps the state of the shared mine as the server reports it, with its times converted to the
 * game clock, so that `isResting` can compare them directly.
 */
#include "game/events/SocialController.h"

#include "game/base/PlayerObjects.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

SocialController* SocialController::getInstance() { return PlayerObjects::get<SocialController>(); }

void SocialController::parse(const Dictionary* data) {
    readPresent(data, {{"miner", miner},
                       {"xml_miner", xml_miner},
                       {"mineTime", gameClock(mineTime)},
                       {"helpTime", gameClock(helpTime)},
                       {"rewards", rewards}});
}

void SocialController::parseCollect(const Dictionary* data) {
    // Cleared before parsing, since a reply without "miner" would otherwise leave the old number
    // standing.
    miner = 0;
    parse(data);
}

bool SocialController::isResting() const { return mineTime > gameTime(); }
