#pragma once

class PracticeServer;

namespace engine {
class Dictionary;
}

// When a war ends, all troops go home, and who holds a seat has won it. See `Rulers.h` for what becomes of that.

/// How many palaces each lord has won in the last war, by his "uid".
engine::Dictionary& palacesWon(PracticeServer& server);
