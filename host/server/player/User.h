#pragma once

#include "game/models/lord/PlayerGrade.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"

// The parts of the player's record that many answers read and change.

/// Who he is: name, level, gold, portrait, kingdom.
inline engine::Dictionary& userOf(PracticeServer& server) { return recordAt(*server.player(), "user"); }
/// See `PlayerGrade`.
inline int gradeOf(PracticeServer& server) { return userOf(server).integer("gmFlag"); }
/// His city's tile, and all that is counted out there: marches, wall, stamina, militia, taxes.
inline engine::Dictionary& worldOf(PracticeServer& server) { return recordAt(*server.player(), "world"); }
/// His energy, his medal, and the strongest monsters that he has beaten.
inline engine::Dictionary& lordRecordOf(PracticeServer& server) { return recordAt(*server.player(), "lord"); }
/// His powers, and how he has fared in battle.
inline engine::Dictionary& figuresOf(PracticeServer& server) { return recordAt(*server.player(), "playerInfo"); }
/// His switches, and other small things that he has chosen or bought.
inline engine::Dictionary& choicesOf(PracticeServer& server) { return recordAt(*server.player(), "mixedInfo"); }
