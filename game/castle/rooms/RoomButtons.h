#pragma once

#include "engine/widgets/ControlButton.h"
#include "game/base/CCSafeObject.h"
#include "game/castle/rooms/RoomActions.h"

#include <vector>

class CastleLayer;
struct _CASTLE_ROOM;

/// The row of buttons that slides in for the selected room, and what they do.
class RoomButtons : public engine::Node {
public:
    static RoomButtons* create(CastleLayer* castle) { return engine::make<RoomButtons>(castle); }
    explicit RoomButtons(CastleLayer* castle);

    void showButtons(const _CASTLE_ROOM* room);
    void hideButtons();
    /// Does what one of the room's buttons would do.
    void actIn(const _CASTLE_ROOM* room, RoomAction action);
    bool isShown() const { return !m_buttons.empty(); }
    /// The room whose buttons were shown last; null before.
    const _CASTLE_ROOM* getRoom() const { return m_room; }

private:
    engine::ControlButton* createButton(RoomAction action);
    void sortButtons(float delay);

    void followWork();
    void offerFreeEnd();

    bool tellIfNotOpenYet(RoomAction action) const;
    void press(RoomAction action, const char* name);
    void act(RoomAction action);
    /// Opens the room's screen.
    void jumpToRoom();
    void openSecondWork();

    void offerSpeedUp();
    void speedUpForGold(const std::string& job);
    void openSpeedUpItems();

    CCSafeObject<CastleLayer> m_castle;
    const _CASTLE_ROOM* m_room = nullptr;
    std::string m_job;  // what was worked on in the room when its buttons came; empty for nothing
    std::vector<CCSafeObject<engine::ControlButton>> m_buttons;  // from the right
};
