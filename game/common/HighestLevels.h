#pragma once

#include "game/models/State.h"

// How far things can grow on the player's server.

inline int highestLordLevel() { return state().playerMaxK1; }
inline int highestGeneralLevel() { return state().playerMaxK2; }
/// The castle's highest level, and that of all other buildings.
inline int highestBuildingLevel() { return state().playerMaxK3; }
