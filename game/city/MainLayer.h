#pragma once

#include "engine/scene/Scene.h"
#include "game/app/CCSafeObject.h"

#include <string_view>

struct _CASTLE_ROOM;

/// The castle city: a house cut open, in a landscape that the player pans and zooms.
///
/// It carries the camera with the castle, the landscape behind, the weather, and the buttons of the room that is selected.
class MainLayer : public engine::Layer {
public:
    enum Mode : int { Normal = 0, MoveRooms = 1 };

    /// The city, built when there is none. Others ask for it only while it is the current scene.
    static MainLayer* getInstance();
    /// For the scene's start. Null when there is no castle to show.
    static MainLayer* create() { return engine::makeInitialised<MainLayer>(); }
    ~MainLayer() override;
    bool init();

    // Moving the view to a room, and opening its buttons there
    void onMoveToBuildAndPlay(int buildingKey, bool open = true);
    /// Answers how many seconds the way takes; 0 when there is no such room.
    float onMoveToBuildAndPlayByPos(int position, bool open);
    float getBaseLayerScale() const;

    // The buttons of a room
    void showButtons(_CASTLE_ROOM* room);
    /// `stopOpen` also gives up a room that the view is still moving to.
    void hideButtons(bool stopOpen);
    bool isShowingButtons() const;
    void showMainUI();
    void hideMainUI();

    // Rooms and what stands for them on the screen
    _CASTLE_ROOM* getRoomByType(int buildingType) const;
    /// The node of a room by its building type, or by its position when the number is below 100; null for none.
    engine::Node* getBuildById(int id) const;
    /// Where the middle of a room lies on the screen, by the room's node.
    engine::Vec2 getRoomScreenPosByTexture(const engine::Node* roomNode) const;
    /// A button of the selected room, if that has this building type.
    engine::Node* getBuildNameById(int buildingType, std::string_view buttonName) const;
    /// No free room is ever searched for: the answer names none.
    int findCanBuildRoom() const { return -1000; }

    // Swapping rooms
    int getMainLayerType() const { return m_mode; }
    void showMoveLayer();
    void backFromMoveLayer();

private:
    Mode m_mode = Normal;
};
