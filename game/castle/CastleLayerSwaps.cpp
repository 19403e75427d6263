// How two rooms of the castle change places. No player gets here, for nothing calls what begins it, the city's `showMoveLayer`.
// He moves buildings with an item instead, see `chooseToMove`.

#include "engine/scene/Actions.h"
#include "game/castle/CastleLayer.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr int moveTag = 1003;

}  // namespace

void CastleLayer::chooseToSwap(_CASTLE_ROOM& room) {
    highlight(room);
    if (m_firstToMove) startMoveRoom(&room, m_firstToMove);
    else m_firstToMove = &room;
}

void CastleLayer::startMoveRoom(_CASTLE_ROOM* a, _CASTLE_ROOM* b) {
    m_firstToMove = nullptr;
    if (a == b) return;
    std::swap(static_cast<RoomOccupant&>(*a), static_cast<RoomOccupant&>(*b));
    m_moving = {a, b};
    Vec2 places[] = {b->node->getPosition(), a->node->getPosition()};
    for (size_t i = 0; i < m_moving.size(); ++i) {
        auto& room = *m_moving[i];
        refreshRoomUI(room, false);
        room.setGoods(nullptr);  // they come again where their maker is now
        room.isMoving = true;
        auto* travel = sequence({moveTo(1, room.node->getPosition()), call(this, &CastleLayer::stopMoveRoom)});
        room.node->setPosition(places[i]);
        room.node->runAction(travel)->setTag(moveTag);
    }
}

void CastleLayer::stopMoveRoom() {
    m_firstToMove = nullptr;
    for (auto*& room : m_moving) {
        if (!room) continue;
        room->isMoving = false;
        room->node->stopActionByTag(moveTag);
        room->node->setPosition(room->place);
        room = nullptr;
    }
}
