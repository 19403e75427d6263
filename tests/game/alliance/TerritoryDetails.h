#pragma once

#include "host/answers/marches/Neighbours.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/TileTaps.h"

#include <stdexcept>

/// Has an ally's troops arrive at a building now.
inline March stationAlly(PracticeServer& server, int index) {
    auto march = marchOf(server, nearestAllies(server, 1).front(), MethodNormal, *Realm(server).at(index));
    march.setOut();
    march->set("et", ServerTime::now());
    server.catchUp();
    return march;
}

/// What an alliance has built on a tile.
inline WorldCityInfo& builtAt(int index) {
    auto* tile = world().findTile(index);
    if (tile && tile->getAllianceBuilding(tile->cityType)) return *tile;
    throw std::runtime_error("no alliance has built there");
}

/// The mine's menu asks the server for its stock, which the mine's screens then show.
inline void openMinesMenu() {
    tapTile(Tiles::mine);
    closeTilePanels();
}
