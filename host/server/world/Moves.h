#pragma once

#include "engine/base/Values.h"
#include "host/server/world/Place.h"

class PracticeServer;
class Realm;

namespace Refusal {
inline constexpr auto MarchesOut = "world_marches_out";
}

bool hasMarchesOut(PracticeServer& server);
/// Whether the player may settle so wide on a place: it is free, and no other alliance's ground. What has its main tile at the
/// index `leaving` is about to move away, and is not in his way.
bool maySettleOn(PracticeServer& server, const Realm& realm, Place place, int width, int leaving = 0);
/// Some place where the player's city may settle, far from where it is.
std::optional<Place> randomPlaceForCity(PracticeServer& server);

/// Where the player's villages are, by their "pos".
engine::Dictionary* placesOfVillages(PracticeServer& server);
/// Writes down where the player lives. Into another kingdom his villages come along: to where they have been before, or else to
/// the city's side.
void settleIn(PracticeServer& server, Place city, const engine::Dictionary* villagesBefore = nullptr);
/// The place on which something has stood before, or one near by when others have built there since.
Place roomAgainAt(PracticeServer& server, Place before, int width);

/// Moves the city of any lord of this device who lives where another has built, to a free place near by. Who has come later gives
/// way.
void settleApart(PracticeServer& server);

/// Moves the player's city, which stops burning and gets its whole defence back. The game is told.
void moveCity(PracticeServer& server, Place to);
/// Moves the player's village from one place to another. The game is told.
void moveVillage(PracticeServer& server, Place from, Place to);
