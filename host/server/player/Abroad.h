#pragma once

#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

/// Whether the player fights in another kingdom.
inline bool isAbroad(PracticeServer& server) { return userOf(server).integer("crossFightSrcServerId") > 0; }
