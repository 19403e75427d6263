#pragma once

#include "engine/base/Values.h"
#include "host/server/ServerTime.h"

#include <string>
#include <vector>

class PracticeServer;

// Events come again and again, as their rows of the data table's group "activity" say. A new world begins their calendar.

namespace Refusal {
inline constexpr auto EventOver = "event_over";
}

namespace EventId {
enum : int {
    Siege = 57003,
    KingdomFight = 57004,
    Exchange = 57005,
    Boss = 57006,
    DragonBattle = 57007,
    Horde = 57010,
    PalaceWar = 57011,
    PayBack = 57012
};
}

/// One time that an event is held.
struct EventRun {
    bool isOn() const { return start <= ServerTime::now() && ServerTime::now() < end; }

    int id = 0;
    int64_t start = 0, end = 0;
};

/// The run of an event that is on, or else the next.
EventRun runOf(PracticeServer& server, int eventId);
/// The first run of the events that a key of the log-in tells of, such as "scoreAct".
EventRun runUnder(PracticeServer& server, std::string_view key);
/// The times of a run, as the log-in tells them under such a key as "scoreAct".
engine::Dictionary* describeRun(const EventRun& run);
/// What is kept of the player for one run: it begins empty with each.
engine::Dictionary& keptDuring(PracticeServer& server, const EventRun& run);

/// Mails the player rewards, see `rewardsOf`: resources and items. The letter begins with what they are for.
void mailPrize(PracticeServer& server, int eventId, std::string_view rewards, const std::string& reason);

/// What the game shows of a prize, see `rewardsOf`, for the lords from one rank to another.
engine::Dictionary* prizeForRanks(int from, int to, std::string_view rewards);

/// Some events have one prize for the best lords, whatever their ranks: what the game shows of it.
engine::Dictionary* prizeForTheBest(int eventId);
/// Mails the prize for the best lords to the player if he was among them.
void rewardTheBest(PracticeServer& server, const EventRun& contest, int64_t ownScore);

/// Writes down what the player has in a contest now: the device's other lords read it in its ranking.
void noteScore(PracticeServer& server, const EventRun& contest, int64_t score);
/// The best first, each with "rank", "num", "uid", "name" and "allianceAbbr". The made-up lords score by their power, the more
/// the longer a contest has lasted; the player is ranked unless he has nothing.
std::vector<engine::Dictionary*> rankingOf(PracticeServer& server, const EventRun& contest, int64_t ownScore);
/// Sorts entries by their "num", the highest first, and gives each its "rank".
void putInOrder(std::vector<engine::Dictionary*>& ranking);
/// The player's rank in a contest; 0 for none.
int ownRankIn(PracticeServer& server, const EventRun& contest, int64_t ownScore);
/// The first ten of a ranking, for a list of the best.
engine::Array* topOf(const std::vector<engine::Dictionary*>& ranking);
