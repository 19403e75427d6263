#pragma once

#include "game/models/lord/PlayerGrade.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"

/// The player's name, level, picture and the like.
inline engine::Dictionary& userOf(PracticeServer& server) { return recordAt(*server.player(), "user"); }
/// See `PlayerGrade`.
inline int gradeOf(PracticeServer& server) { return userOf(server).integer("gmFlag"); }
