#pragma once

#include "host/server/world/Place.h"

class PracticeServer;
class Realm;

namespace Refusal {
inline constexpr auto MarchesOut = "world_marches_out";
}

bool hasMarchesOut(PracticeServer& server);
/// Whether the player may settle so wide on a place: it is free, and no other alliance's ground.
bool maySettleOn(PracticeServer& server, const Realm& realm, Place place, int width, int leaving = 0);
/// Some such place for his city, far from where it is.
std::optional<Place> randomPlaceForCity(PracticeServer& server);

/// Moves the player's city, which stops burning and gets its whole defence back. The game is told.
void moveCity(PracticeServer& server, Place to);
/// The same for his village on a place.
void moveVillage(PracticeServer& server, Place from, Place to);
