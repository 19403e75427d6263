#pragma once

#include "game/common/prices/Prices.h"
#include "game/quests/tutorial/TaskGuideController.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

class QueueInfo;
struct RoomOccupant;

/// What the player can do with a room of the castle.
enum class RoomAction {
    Upgrade,  // or build, where nothing stands
    GoldSpeedUp,
    ItemSpeedUp,
    Work,  // what the room is there for
    SecondWork,
    SignIn,
    Bonuses,
    Reinforcements,
    Equipment,
    Information,
    AskForHelp,  // of the alliance, once for each work
};

/// How the button for an action looks.
struct RoomActionLook {
    const char* name;  // by which the tutorial finds the button
    const char* picture;
    const char* title;  // text key
    TaskGuideController::Kind questTarget = TaskGuideController::nothing;
};

/// The room's actions at present, as their buttons stand from the right.
std::vector<RoomAction> actionsOf(const RoomOccupant& room);
RoomActionLook lookOf(RoomAction action, const RoomOccupant& room);

/// What is heard when a room is selected; empty for nothing.
struct RoomSound {
    std::string name;
    bool loops = false;
};
RoomSound soundOf(const RoomOccupant& room);
/// The picture that shines behind a selected room.
const char* lightOf(const RoomOccupant& room);
/// What a room is busy with.
std::string workNameOf(const RoomOccupant& room);

/// What gold does for the work in a room.
struct RoomSpeedUp {
    int queueId = 0;
    int seconds = 0;
    WorkPrice price{};
    int gold = 0;     // 0: the rest of the work is done for free
    std::string job;  // the key of the work, which may end while the player thinks about the price
};
/// What gold would do now; nothing while nobody works in the room.
std::optional<RoomSpeedUp> speedUpOf(const RoomOccupant& room);
/// The work for which the alliance may still be asked for help; null for none.
const QueueInfo* findWorkToHelpWith(const RoomOccupant& room);
/// What kind of speed-up items the work needs, see `SpeedUp`; 0 for none.
int getSPDTypeByBuildingState(const RoomOccupant& room);
