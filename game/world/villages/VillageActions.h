#pragma once

#include "game/world/villages/Village.h"

class CommandBase;

/// What the player asks of a village, from whichever screen. He is told why nothing happens.
namespace VillageActions {

/// Shows a village on the map, with its menu.
void visit(const Village& village);
/// Opens a village's buildings; while it burns, offers to put the fire out instead.
void manage(const Village& village);
void askToPutOutFire(int tile);
void inspect(const Village& village);
/// The march of a cart that fetches what lies in its barn, to be sent. Null, and he is told, when that is less than `least`.
CommandBase* cartTo(const Village& village, int least);
/// Sends a cart if at least so much lies in the village's barn, and shows the village on the map.
void collect(const Village& village, int least);

/// Ends a village's upgrade: for nothing in the last minutes, else for gold. Says whether that was asked for.
bool finishWork(const Village& village);
/// Ends a village's upgrade, for a button that says that it is free: nothing happens when it costs gold by now.
bool finishForFree(const Village& village);
void speedUpWithItems(const Village& village);

}  // namespace VillageActions
