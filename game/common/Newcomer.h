#pragma once

#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"

/// Whether the player has done nothing yet.
inline bool isNewcomer() { return player().level <= 1 && player().exp == 0; }
