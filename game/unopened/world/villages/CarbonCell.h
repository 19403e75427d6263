#pragma once

#include "game/world/villages/VillageMoveView.h"

/// The choice between the castle and the villages before a move, as the campaign calls it.
using CarbonCell = VillageMoveView;
