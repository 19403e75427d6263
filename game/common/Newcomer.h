#pragma once

#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"

/// Whether the player has done nothing yet.
inline bool isNewcomer() { return player().level <= 1 && player().exp == 0; }

/// Whether a lord who registered at that second of the server's clock is still so new that the game looks after him.
inline bool hasJustBegun(double registerTime) {
    double hoursPlayed = (double(unixTime()) - registerTime) / Seconds::hour;
    bool isProtectionOn = state().accountK2 == 1;
    return isProtectionOn && hoursPlayed <= state().accountK4;
}
/// The level of his castle from which a lord can look after himself.
inline int levelOfGrownCastle() { return state().accountK3; }
