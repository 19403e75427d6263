/*
 * Fills the player's dragons from the server's "dragon" records and sends requests about single
 * dragons, found by id in the same list.
 */
#include "game/buildings/DragonController.h"

#include "game/app/GameController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/models/State.h"

using namespace engine;

namespace {

template <class Command>
bool sendAbout(int dragonId) {
    auto* dragon = findIn(state().dragonList, dragonId);
    // An unknown id sends nothing, and the null pointer returned below becomes false.
    if (dragon) (new Command(dragon->uuid))->sendAndRelease();
    return dragon;
}

}  // namespace

DragonController* DragonController::getInstance() { return PlayerObjects::get<DragonController>(); }

void DragonController::setDragonDataFromServer(const Dictionary* data) {
    auto* entries = data->as<Array>("dragon");
    // Without a list the known dragons stay as they are.
    if (!entries) return theGame().removeWaitInterface();
    for (auto* entry : recordsOf(entries)) {
        auto& dragon = state().dragonList[entry->integer("id")];
        // The row comes first, so that the server's values are laid over it.
        dragon.SetInfoFromXml(rowFor(entry->integer("id")));
        dragon.SetInfoFromServer(entry);
    }
}

bool DragonController::startFeedDragon(int dragonId) { return sendAbout<DragonFeedCommand>(dragonId); }
bool DragonController::startSellDragon(int dragonId) { return sendAbout<DragonSellCommand>(dragonId); }
