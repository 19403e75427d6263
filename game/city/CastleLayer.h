#pragma once

#include "engine/scene/Scene.h"
#include "game/city/CastleRoom.h"
#include "game/city/CrazyParam.h"

#include <vector>

class MainLayer;

/// The castle, cut open from the side: a room for every position that a
/// building can stand at, and the tavern.
///
/// Rooms follow the game state by themselves, in every frame. They are found
/// once; pointers to them stay good.
class CastleLayer : public engine::Layer {
public:
    /// `city` shows the buttons of the selected room. Without a layout the castle
    /// has no rooms.
    static CastleLayer* create(MainLayer* city);
    bool init(MainLayer* city);

    // Finding rooms; null where there is none
    _CASTLE_ROOM* getRoomByPos(int position);
    _CASTLE_ROOM* getRoomByType(int buildingType);
    _CASTLE_ROOM* getRoomByTexture(const engine::Node* roomNode);
    _CASTLE_ROOM* getMainRoom() { return getRoomByType(BuildingType::Main); }
    /// The room that was tapped last, or null.
    _CASTLE_ROOM* getSelectedRoom() const { return m_selected; }

    // Taps
    /// Selects the room at a place of the castle. Where there is none, the
    /// buttons of the last one go.
    void onTap(engine::Vec2 point);
    /// Selects a room and does what a tap on it does: collects what it has made,
    /// or opens its buttons. False for null.
    bool showRoomButton(_CASTLE_ROOM* room);
    void cancelChoseStatus();

    // Changing the places of rooms
    void startMoveRoom(_CASTLE_ROOM* a, _CASTLE_ROOM* b);
    void stopMoveRoom();
    /// The order of the rooms belongs to the server, which is not told: nothing
    /// to keep.
    void saveRoomInfo() {}

    /// Opens the floors that a castle of this level has.
    void updateCastleLevel(int level);
    void updateRoomDisable();

private:
    MainLayer* m_city = nullptr;
    std::vector<_CASTLE_ROOM> m_rooms;  // by position
    _CASTLE_ROOM* m_selected = nullptr;
};
