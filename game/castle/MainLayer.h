#pragma once

#include "engine/scene/Scene.h"
#include "game/base/CCSafeObject.h"

#include <string_view>

class BattleFiledLayer;
class CastleLayer;
class CityBackdrop;
class CityWeather;
class RoomButtons;
enum class RoomAction;
struct _CASTLE_ROOM;

/// The castle city: a house cut open, in a landscape that the player pans and zooms.
///
/// It carries the camera with the castle, the landscape behind, the weather, and the buttons of the room that is selected.
class MainLayer : public engine::Layer {
public:
    enum Mode : int { Normal = 0, MoveRooms = 1 };

    /// The city, built when there is none. Others ask for it only while it is the current scene.
    static MainLayer* getInstance();
    /// Builds the city at the scene's start. Null when there is no castle to show.
    static MainLayer* create() { return engine::makeInitialised<MainLayer>(); }
    /// Opens what the player has chosen to do after a battle, if anything, over the views from which he has gone to a replay. The
    /// world map does that too.
    static void showgotoItemTypeView();
    MainLayer();
    ~MainLayer() override;
    bool init();

    // Moving the view to a room, and opening its buttons there
    void onMoveToBuildAndPlay(int buildingKey, bool open = true);
    /// Returns how many seconds the way takes; 0 when there is no such room.
    float onMoveToBuildAndPlayByPos(int position, bool open);
    /// Opens the room of a building, or an empty one for it while it does not stand yet.
    void openRoomFor(int buildingType);

    // The buttons of a room
    void showButtons(_CASTLE_ROOM* room);
    /// Hides the buttons of a room. `stopOpen` also gives up a room that the view is still moving to.
    void hideButtons(bool stopOpen = true);
    /// Hides the buttons that are shown or about to be. False when there are none.
    bool leaveRoom();
    /// Does what one of a room's buttons would do, without showing them.
    void actInRoom(const _CASTLE_ROOM& room, RoomAction action);
    /// Centres a room that is cut off, and opens it there. False for one that is in sight, and while the view may not move.
    bool bringIntoSight(const _CASTLE_ROOM& room);
    bool isShowingButtons() const;
    /// Whether the player has gone to a room, or is on his way there.
    bool isVisitingRoom() const;
    void showMainUI();
    void hideMainUI();

    // Rooms and what stands for them on the screen
    _CASTLE_ROOM* getRoomByType(int buildingType) const;
    /// The node of a room by its building type, or by its position when the number is below 100; null for none.
    engine::Node* getBuildById(int id) const;
    /// A button of the selected room, if the room has this building type.
    engine::Node* getBuildNameById(int buildingType, std::string_view buttonName) const;
    static constexpr int noRoom = -1000;
    /// Finds nothing: no free room is ever searched for.
    int findCanBuildRoom() const { return noRoom; }

    // Two rooms change places (MainLayerSwaps.cpp)
    int getMainLayerType() const { return m_mode; }
    /// Leaves the mode in which the player moves rooms.
    void backFromMoveLayer();

    void update(float seconds) override;

    // Nothing in the game calls these.
    float getBaseLayerScale() const;
    /// Where the middle of a room lies on the screen, by the room's node.
    engine::Vec2 getRoomScreenPosByTexture(const engine::Node* roomNode) const;
    /// Enters the mode in which the player moves rooms.
    void showMoveLayer();
    /// Fetches the server's newer tables.
    void downloadXML();
    /// Asks for the next gift that the lord's level has earned.
    void updateLevelRef();

protected:
    void onEnter() override;
    void onExit() override;

private:
    bool initBaselayer();
    void addMoveScene();
    void onTap(engine::Vec2 onScreen);
    bool isInSight(const _CASTLE_ROOM& room) const;
    void onPosChanged(engine::Vec2 view);
    void checkDayTime();
    void openRoom(float);

    // What other screens have left to be shown here
    /// Opens the campaign.
    void showCarbonView();
    void startGuide(float);
    void greet();
    void showForgedItem();
    void tellOfWorkDone();

    CCSafeObject<BattleFiledLayer> m_camera;
    CCSafeObject<CastleLayer> m_castle;
    CCSafeObject<CityBackdrop> m_backdrop;
    CCSafeObject<CityWeather> m_weather;
    CCSafeObject<RoomButtons> m_buttons;
    CCSafeObject<engine::Node> m_moveScene;
    engine::Vec2 m_viewAtButtons;  // where the view was when the buttons were shown, or at the last zoom since
    float m_scale = 0;             // of the view, as last heard of
    _CASTLE_ROOM* m_roomToOpen = nullptr;
    Mode m_mode = Normal;
    bool m_isFirstEntry = true;  // since log-in
    int m_frames = 0;
};

/// The city while it is the scene on the screen; else null.
MainLayer* shownCity();
