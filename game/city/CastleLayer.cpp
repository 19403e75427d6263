/*
 * Keeps the city that the castle belongs to; all the room operations pass `notBuilt` a phrase that
 * names the action, and those with a result return its answer.
 */
#include "game/city/CastleLayer.h"

#include "game/app/NotBuilt.h"

using namespace engine;

CastleLayer* CastleLayer::create(MainLayer* city) { return makeInitialised<CastleLayer>(city); }

// The city is kept as a plain pointer: the castle neither retains nor checks it, so the city has
// to outlive its use here. Initialising cannot fail.
bool CastleLayer::init(MainLayer* city) {
    m_city = city;
    return true;
}

_CASTLE_ROOM* CastleLayer::getRoomByPos(int) { return notBuilt("find a room"); }
_CASTLE_ROOM* CastleLayer::getRoomByType(int) { return notBuilt("find a room"); }
_CASTLE_ROOM* CastleLayer::getRoomByTexture(const Node*) { return notBuilt("find a room"); }

void CastleLayer::onTap(Vec2) { notBuilt("select a room"); }
bool CastleLayer::showRoomButton(_CASTLE_ROOM*) { return notBuilt("select a room"); }
void CastleLayer::cancelChoseStatus() { notBuilt("deselect a room"); }

void CastleLayer::startMoveRoom(_CASTLE_ROOM*, _CASTLE_ROOM*) { notBuilt("swap two rooms"); }
void CastleLayer::stopMoveRoom() { notBuilt("swap two rooms"); }

void CastleLayer::updateCastleLevel(int) { notBuilt("open the castle's floors"); }
void CastleLayer::updateRoomDisable() { notBuilt("open the castle's floors"); }
