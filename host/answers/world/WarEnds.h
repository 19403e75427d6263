#pragma once

#include "host/server/people/Lords.h"
#include "host/server/world/Place.h"

class PracticeServer;
namespace engine {
class Dictionary;
}

// When a war ends, all troops go home, and who holds a building has won it. The leader of his alliance has a day to choose its
// ruler; after that, and where there is nobody to choose, the holder rules. The seat is then its ruler's, and he keeps both until
// somebody else has won it.

/// Until when the ruler of a building may be chosen; 0 when he is.
int64_t appointmentEndOf(PracticeServer& server, Place place);
/// How many palaces each lord has won in the last war, by his "uid".
engine::Dictionary& palacesWon(PracticeServer& server);
/// Makes a lord king, and enters him in the chronicle.
void crownKing(PracticeServer& server, const Lord& king);
