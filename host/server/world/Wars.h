#pragma once

#include "game/world/model/TileKinds.h"
#include "host/server/ServerTime.h"
#include "host/server/world/Place.h"
#include "host/server/world/Tiles.h"

class PracticeServer;

// The wars for the throne and for the palaces come each week, counted from the first ends in `world("wars")`: a new world
// begins in peace, whatever the day. Who holds such a building is the "oid" of its tile.

/// "opt", "st" and "et" in seconds: when the building has opened for good, and the start and end of the war that is on or comes
/// next.
engine::Dictionary* warTimesOf(PracticeServer& server, WorldCityType type);
/// The times of a war as the game keeps them, which tells the wars by their "t" and the palaces by their "i".
std::vector<engine::Dictionary*> describeTimesOf(PracticeServer& server, WorldCityType war);
/// A war that has been settled is over for whoever comes to hear later of his army's arrival.
bool isWarOn(PracticeServer& server, WorldCityType type);
/// When the last war ended; 0 before the first.
int64_t lastWarEndOf(PracticeServer& server, WorldCityType type);
/// The first end of a war after a moment: of the war that is on then, or comes next.
int64_t nextWarEndOf(PracticeServer& server, WorldCityType type, int64_t moment);
/// Where `world("wars")` and a player's "wars" keep the end of the last war that has been settled for them.
constexpr const char* settledKeyOf(WorldCityType type) {
    return type == WorldCityType::ZodiacBuilding ? "palacesSettled" : "throneSettled";
}

/// What is remembered of a war building, newest first: its "fights" ("time", "type", "att", "def") and its "rulers" ("uid",
/// "time").
engine::Dictionary& chronicleOf(PracticeServer& server, Place place);
/// The uid of whose a war building is; empty for nobody. The throne at home is the king's while no troops stand on it.
std::string holderOfSeat(PracticeServer& server, int kingdom, const engine::Dictionary& building);
/// The uid of who was last made the ruler of a war building.
std::string rulerOf(PracticeServer& server, Place place);
