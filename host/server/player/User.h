#pragma once

#include "host/server/PracticeServer.h"
#include "host/server/Records.h"

/// The player's name, level, picture and the like.
inline engine::Dictionary& userOf(PracticeServer& server) { return recordAt(*server.player(), "user"); }
