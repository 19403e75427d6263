#pragma once

#include "game/world/model/TileKinds.h"
#include "host/server/ServerTime.h"
#include "host/server/world/Place.h"
#include "host/server/world/Tiles.h"

#include <span>

class PracticeServer;
enum class WorldActivityType : int;

// Whole kingdoms fight for their seats: for the throne in one war, for the palaces in another. Each comes every week, counted
// from its first end in `world("wars")`: a new world begins in peace, whatever the day. Who holds a seat is the "oid" of its
// tile.

/// What is different from war to war.
struct War {
    WorldCityType building;   // what its seats are
    int firstSeat, lastSeat;  // their numbers, see `Seat`
    int heldBefore;           // how many such wars there have been when a world begins
    WorldActivityType activity;
    const char* firstEnd;                // a key of `world("wars")`
    const char* settled;                 // a key there, and of each player's "wars": the end of the last war that is settled
    const char *winnerPush, *choiceEnd;  // how the game hears who has won a seat, and until when its ruler may be chosen
};

std::span<const War> allWars();
/// The war that a building is fought for in. The trebuchets belong to the throne.
const War& warFor(WorldCityType building);

/// "opt", "st" and "et" in seconds: when the building has opened for good, and the start and end of the war that is on or comes
/// next.
engine::Dictionary* warTimesOf(PracticeServer& server, WorldCityType building);
/// The times of a war as the game keeps them, which tells the wars by their "t" and the palaces by their "i".
std::vector<engine::Dictionary*> describeTimesOf(PracticeServer& server, const War& war);
/// Whether a war is on. At a `PastMoment`, one that has been settled since is over, too.
bool isWarOn(PracticeServer& server, WorldCityType building);
/// When the last war ended; 0 before the first.
int64_t lastEndOf(PracticeServer& server, const War& war);
/// The first end of a war after a moment: of the war that is on then, or comes next.
int64_t nextEndOf(PracticeServer& server, const War& war, int64_t moment);

/// The throne or a palace at home.
struct Seat {
    static constexpr int throne = 0;  // the palaces have the numbers from 1 on

    explicit Seat(int number);
    static std::vector<Seat> allIn(const War& war);

    int number;
    const War& war;
    Place place;
};

/// What is remembered of a seat, newest first: its "fights" ("time", "type", "att", "def") and its "rulers" ("uid", "time").
engine::Dictionary& chronicleOf(PracticeServer& server, Place place);
/// The uid of whose a seat is; empty for nobody. The throne at home is the king's while no troops stand on it.
std::string holderOfSeat(PracticeServer& server, int kingdom, const engine::Dictionary& building);
/// The uid of who was last made the ruler of a seat.
std::string rulerOf(PracticeServer& server, Place place);
/// The number of the palace that a lord guards, of several the last that he got; 0 for none.
int palaceGuardedBy(PracticeServer& server, const std::string& uid);
