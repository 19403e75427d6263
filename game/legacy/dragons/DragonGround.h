#pragma once

#include "game/buildings/DragonBuildingController.h"
#include "game/legacy/buildings/BuildingGround.h"

/// The dragon village as building nodes, bubbles and rings see it.
const BuildingGround& dragonGround();
