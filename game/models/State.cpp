/*
 * Reads the map's clock from the world controller, so that State.h need not include it.
 */
#include "game/models/State.h"

#include "game/world/WorldController.h"

double mapTime() { return world().getTime(); }
