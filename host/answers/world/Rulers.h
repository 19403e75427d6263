#pragma once

#include "host/server/world/Place.h"

class PracticeServer;
struct Lord;
struct Seat;

// Who has won a seat for his alliance does not rule it yet: their leader has a day to choose its ruler. After that, and where
// there is nobody to choose, the winner rules. The seat is then its ruler's, and he keeps it until somebody else has won it.

/// Gives a seat to who has won it in a war that ended then, or has his alliance choose.
void award(PracticeServer& server, const Seat& seat, const Lord& winner, int64_t endOfWar);
/// Until when the ruler of a seat may be chosen; 0 when he is.
int64_t appointmentEndOf(PracticeServer& server, Place place);
