#pragma once

#include "game/castle/rooms/CastleRoom.h"
#include "tests/game/StateTest.h"

/// The fixture of what the castle's rooms offer and say. The last five minutes of work are free.
class RoomTest : public StateTest {
protected:
    RoomTest() { state().freeSpdT = 300; }

    /// A room with so many seconds of work left. Its building is put into the state.
    static RoomOccupant room(int type, float seconds = 0, int work = RoomWork::Queue) {
        RoomOccupant room;
        room.position = 5;
        room.level = 1;
        room.buildingType = type;
        room.buildingKey = type * 1000 + room.position;
        room.remainingTime = seconds;
        room.workState = work;
        auto& building = state().imperialInfo[room.buildingKey];
        building.type = type;
        building.state = seconds > 0 && work != RoomWork::Queue ? BuildingState::Upgrading : BuildingState::Idle;
        return room;
    }
};
