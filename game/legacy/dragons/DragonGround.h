#pragma once

#include "game/buildings/DragonBuildingController.h"
#include "game/legacy/buildings/BuildingGround.h"

inline DragonBuildingController& dragonBuildings() { return *DragonBuildingController::getInstance(); }

/// The dragon village as building nodes, bubbles and rings see it.
const BuildingGround& dragonGround();
