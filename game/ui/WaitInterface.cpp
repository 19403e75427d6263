/*
 * Passes both calls on to notBuilt(); show() reads none of its arguments.
 */
#include "game/ui/WaitInterface.h"

#include "game/app/NotBuilt.h"

using namespace engine;

WaitInterface* WaitInterface::show(Node*, Vec2, Size, int, float) { return notBuilt("show that the player has to wait"); }
void WaitInterface::remove() { notBuilt("show that the wait is over"); }
