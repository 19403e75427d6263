#pragma once

#include "host/server/PracticeServer.h"

/// Whether the player fights in another kingdom.
inline bool isAbroad(PracticeServer& server) { return server.player()->dictionary("user")->integer("crossFightSrcServerId") > 0; }
