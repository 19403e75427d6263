#pragma once

#include "engine/scene/Scene.h"
#include "game/castle/rooms/CastleRoom.h"

#include <array>
#include <string_view>
#include <vector>

class MainLayer;
class QueueInfo;
enum class RefusalNotice;

/// The castle, cut open from the side: a room for every position that a building can stand at, and the tavern.
///
/// Rooms follow the game state by themselves, in every frame. They are found once; pointers to them stay good.
class CastleLayer : public engine::Layer {
public:
    /// Builds the castle. Without a layout it has no rooms. `city` shows the buttons of the selected room.
    static CastleLayer* create(MainLayer* city);
    bool init(MainLayer* city);

    // Finding rooms; null where there is none
    _CASTLE_ROOM* getRoomByPos(int position);
    _CASTLE_ROOM* getRoomByType(int buildingType);
    _CASTLE_ROOM* getRoomByTexture(const engine::Node* roomNode);
    /// The first empty room on the open floors in which this building may stand.
    _CASTLE_ROOM* getFreeRoomFor(int buildingType);
    _CASTLE_ROOM* getMainRoom() { return getRoomByType(BuildingType::Main); }

    // Taps
    /// Selects the room at a place of the castle. Where there is none, the buttons of the last one go.
    void onTap(engine::Vec2 point);
    /// Selects a room and opens its buttons. False for null.
    bool showRoomButton(_CASTLE_ROOM* room);
    /// Puts out the selected room's light.
    void cancelChoseStatus();

    // Two rooms change places (CastleLayerSwaps.cpp)
    void startMoveRoom(_CASTLE_ROOM* a, _CASTLE_ROOM* b);
    void stopMoveRoom();
    /// Does nothing: the order of the rooms belongs to the server, which is not told.
    void saveRoomInfo() {}

    /// Opens the floors that a castle of this level has.
    void updateCastleLevel(int level);
    /// Follows the castle's level.
    void updateRoomDisable();

    /// Brings all rooms up to date with the game state.
    void update(float seconds) override;

protected:
    void onEnter() override;

private:
    // The rooms and their buildings
    void initRoom();
    void addRooms(std::string_view group);
    void findBuildings();
    const FunBuildInfo* buildingIn(const _CASTLE_ROOM& room) const;
    /// Reads the building that a room holds.
    void loadParamByServer(_CASTLE_ROOM& room);
    void refreshRoomUI(_CASTLE_ROOM& room, bool animate);
    void clearLeftRooms();
    void ChangeCastleLevel() { updateRoomDisable(); }

    // What happens on a tap
    _CASTLE_ROOM* roomAt(engine::Vec2 point);
    void chooseToMove(_CASTLE_ROOM* room);
    /// Shows which building is about to move.
    void highlightMoving();
    void chooseToSwap(_CASTLE_ROOM& room);
    bool followNotice(const _CASTLE_ROOM& room, engine::Vec2 point);
    bool takeOffer(_CASTLE_ROOM& room);
    bool collect(_CASTLE_ROOM& room);
    void fetchGoods(_CASTLE_ROOM& room, RefusalNotice notice);
    void callMilitia(int position);
    engine::Callback* openingInstead(int position);
    void openInstead(int position);
    bool openPort(_CASTLE_ROOM& room);
    bool openCargo();
    void highlight(_CASTLE_ROOM& room);

    // What goes on in the rooms
    /// Shows the work in all rooms.
    void refreshQueue();
    void showBuildingWork(const QueueInfo& queue);
    void showCrafting(_CASTLE_ROOM* room, const QueueInfo& queue);
    void offerGoods();
    void tellOfFloors();
    void offer(int buildingType, bool isReady, std::string_view icon);
    void showUI(_CASTLE_ROOM& room);
    void writePanel(const _CASTLE_ROOM& room, const FunBuildInfo* building);

    MainLayer* m_city = nullptr;
    CCSafeObject<engine::Node> m_root;
    float m_roomScale = 1;
    std::vector<_CASTLE_ROOM> m_rooms;             // by position, the tavern last
    std::vector<const FunBuildInfo*> m_buildings;  // what stands at each position, of this frame
    int64_t m_time = -1;                           // of the game clock, when the rooms were last looked over
    _CASTLE_ROOM* m_selected = nullptr;
    _CASTLE_ROOM* m_firstToMove = nullptr;    // the first of two rooms that are to change places
    std::array<_CASTLE_ROOM*, 2> m_moving{};  // those that change places just now
};
