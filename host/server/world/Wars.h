#pragma once

#include "game/world/model/TileKinds.h"
#include "host/server/world/Place.h"
#include "host/server/world/Tiles.h"

class PracticeServer;

// The wars for the throne and for the palaces come each week, counted from the first ends in `world("wars")`: a new world
// begins in peace, whatever the day. Who holds such a building is the "oid" of its tile.

/// "opt", "st" and "et" in seconds: when the building has opened for good, and the start and end of the war that is on or comes
/// next.
engine::Dictionary* warTimesOf(PracticeServer& server, WorldCityType type);
/// A war that another lord of this world has seen to its end is over also for a march that was due before.
bool isWarOn(PracticeServer& server, WorldCityType type);
/// Where `world("wars")` has the end that was settled last.
inline const char* keyOfSettledEnd(WorldCityType type) {
    return type == WorldCityType::ZodiacBuilding ? "palacesSettled" : "throneSettled";
}
/// 0 before the first.
int64_t lastWarEndOf(PracticeServer& server, WorldCityType type);
/// The first after a time.
int64_t nextWarEndOf(PracticeServer& server, WorldCityType type, int64_t time);

/// What is remembered of a war building, newest first: its "fights" ("time", "type", "att", "def") and its "rulers" ("uid",
/// "time").
engine::Dictionary& chronicleOf(PracticeServer& server, Place place);
