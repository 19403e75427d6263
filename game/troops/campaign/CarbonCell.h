#pragma once

#include "game/world/villages/VillageMoveView.h"

/// The choice between the castle and the villages before a move, by its older name.
using CarbonCell = VillageMoveView;
