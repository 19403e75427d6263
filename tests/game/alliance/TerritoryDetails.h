#pragma once

#include "host/answers/marches/Neighbours.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"
#include "tests/game/world/TileTaps.h"

/// Has an ally's troops arrive at a building now.
inline March stationAlly(PracticeServer& server, int index) {
    auto march = marchOf(server, nearestAllies(server, 1).front(), MethodNormal, *Realm(server).at(index));
    march.setOut();
    march->set("et", ServerTime::now());
    server.catchUp();
    return march;
}
