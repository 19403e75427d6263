#pragma once

#include "host/answers/marches/March.h"

/// Some made-up members of the player's alliance, those first who live nearest to him.
std::vector<Lord> nearestAllies(PracticeServer& server, size_t count);
/// A march of a made-up lord with a part of his army, or without any where its kind has none. It has yet to set out.
March marchOf(PracticeServer& server, const Lord& lord, MarchMethodType kind, const engine::Dictionary& tile);
