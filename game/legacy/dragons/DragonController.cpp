/*
 * Fills the shared dragon list from server data and sends the commands to feed or sell a dragon.
 * Callers name a dragon by its id in the list, the commands by its uuid, so the data must be read
 * before a command can go out.
 */
#include "game/legacy/dragons/DragonController.h"

#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/models/State.h"

using namespace engine;

namespace {

// The result tells whether the dragon is in the list, not whether the server agreed.
template <class Command>
bool sendAbout(int dragonId) {
    auto& dragons = state().dragonList;
    auto dragon = dragons.find(dragonId);
    if (dragon != dragons.end()) (new Command(dragon->second.uuid))->sendAndRelease();
    return dragon != dragons.end();
}

}  // namespace

DragonController* DragonController::getInstance() { return PlayerObjects::get<DragonController>(); }

void DragonController::setDragonDataFromServer(const Dictionary* data) {
    auto* entries = data->as<Array>("dragon");
    if (!entries) return theGame().removeWaitInterface();
    for (auto& element : *entries) {
        auto* entry = dynamic_cast<Dictionary*>(element.get());
        if (!entry) continue;
        // A new id gets a fresh record here and a known one is updated in place; dragons that the
        // data leaves out stay in the list.
        auto& dragon = state().dragonList[entry->integer("id")];
        dragon.SetInfoFromXml(itemFor(entry->integer("id")));
        dragon.SetInfoFromServer(entry);
    }
}

bool DragonController::startFeedDragon(int dragonId) { return sendAbout<DragonFeedCommand>(dragonId); }
bool DragonController::startSellDragon(int dragonId) { return sendAbout<DragonSellCommand>(dragonId); }
