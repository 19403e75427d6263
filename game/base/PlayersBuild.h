#pragma once

#include "game/base/LocalController.h"

/// Whether this is the build that players get: developers are shown more.
inline bool isPlayersBuild() { return rowFor("game_platform")->integer("on") > 0; }
