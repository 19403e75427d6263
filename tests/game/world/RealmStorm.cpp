#include "game/world/WorldController.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

const Agreement places([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto* world = WorldController::getInstance();
    inGame.note("the city's tile", world->getOwnCityIndex());
    onServer.note("the city's tile", Realm(server).home().index());
    inGame.note("treasure maps", world->getTreasureInfoCount());
    onServer.note("treasure maps", int(server.player()->array("treasureMap")->size()));
});

const Whim unroll("unrolls a treasure map", [](Dice&) { WorldController::sendGetTreasureCMD(200043); });

}  // namespace
