#pragma once

#include "host/answers/marches/March.h"

/// Mails the player that his march has taken a place.
void reportOccupation(const March& march, const engine::Dictionary& tile);
/// Fights whoever holds a thing against the march. Returns what the push of its arrival has to say, or null when it has turned
/// back.
engine::Dictionary* forceEntry(March& march, const engine::Dictionary& tile);
