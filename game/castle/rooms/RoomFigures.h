#pragma once

struct _CASTLE_ROOM;
namespace engine {
class SkeletonAnimation;
}

/// What moves in a room: its worker, the scaffold of a building site, and the curtain behind which things change.
namespace RoomFigures {

/// Sends the worker to the middle of the room, to work there.
void showBusyArmature(_CASTLE_ROOM& room);
/// Sends the worker of a room that is only shown to its middle: he takes so many seconds for the way.
void goToWork(engine::SkeletonAnimation* worker, float roomWidth, float seconds);
/// Lets the worker stroll and rest. In an empty room that is the spider on the ceiling.
void hideBusyArmature(_CASTLE_ROOM& room);
/// Takes the worker away, before another one comes in his place.
void removeArmature(_CASTLE_ROOM& room);

/// Draws the curtain for a moment.
void addLianZi(_CASTLE_ROOM& room);
/// Puts up the scaffold, with a builder on it, if there is none yet. `behindCurtain` hides how that happens.
void addBuildPic(_CASTLE_ROOM& room, bool behindCurtain);
/// Draws the curtain and takes the scaffold away behind it.
void revealBuilding(_CASTLE_ROOM& room);
/// Takes away the scaffold of work that was given up.
void removeBuildPic(_CASTLE_ROOM& room);

/// A number by chance, from 0 to just below 1.
float chance();

}  // namespace RoomFigures
