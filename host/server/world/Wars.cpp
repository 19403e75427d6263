/*
 * Derives the weekly timetable of both wars from one stored moment for each, its first end, and
 * tells who holds or rules the seats. Starts and later ends are computed by adding or taking off
 * whole weeks, so moving that moment would move the entire timetable. The table of wars supplies
 * what differs between throne and palaces, and a `Seat` joins a number to its war and its place.
 * Questions about rulers are answered from the chronicles, whose lists begin with the newest
 * entry.
 */
#include "host/server/world/Wars.h"

#include "game/models/world/OfficeInfo.h"
#include "game/world/model/WorldActivities.h"
#include "host/server/people/Lords.h"
#include "host/server/people/Offices.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Wilds.h"

using namespace engine;
using enum WorldCityType;
using ServerTime::week;

namespace {

constexpr int64_t fight = 8 * ServerTime::hour;

// The order matters: `warFor` picks the palaces' war by index 1 and uses index 0 for any other
// building.
constexpr War wars[] = {{.building = Throne,
                         .firstSeat = Seat::throne,
                         .lastSeat = Seat::throne,
                         .heldBefore = 1,
                         .activity = WorldActivityType::ThroneWar,
                         .firstEnd = "throneEnds",
                         .settled = "throneSettled",
                         .winnerPush = "push.kingdom.winner",
                         .choiceEnd = "relinquishEndTime"},
                        {.building = ZodiacBuilding,
                         .firstSeat = 1,
                         .lastSeat = palaces,
                         .heldBefore = 0,
                         .activity = WorldActivityType::ZodiacWar,
                         .firstEnd = "palacesEnd",
                         .settled = "palacesSettled",
                         .winnerPush = "push.zodiac.winner",
                         .choiceEnd = "appointEndTime"}};

/// A world that has lost this time awaits its first war anew, not all since 1970.
int64_t firstEndOf(PracticeServer& server, const War& war) {
    auto& kept = server.world("wars");
    if (!kept.has(war.firstEnd)) kept.set(war.firstEnd, ServerTime::now() + week);
    return kept.integer64(war.firstEnd);
}

}  // namespace

std::span<const War> allWars() { return wars; }

const War& warFor(WorldCityType building) { return building == ZodiacBuilding ? wars[1] : wars[0]; }

// The end returned is strictly later than the moment: asked exactly at an end, it gives the one a
// week after. Ten days after the first end, 10 / 7 + 1 = 2 weeks are added, so the answer is day
// 14.
int64_t nextEndOf(PracticeServer& server, const War& war, int64_t moment) {
    int64_t first = firstEndOf(server, war);
    return moment < first ? first : first + ((moment - first) / week + 1) * week;
}

int64_t lastEndOf(PracticeServer& server, const War& war) {
    // This call also stores the first end if there was none, so the comparison below sees the same
    // value. Ten days after the first end, the next is day 14 and the last day 7.
    int64_t next = nextEndOf(server, war, ServerTime::now());
    return next == firstEndOf(server, war) ? 0 : next - week;
}

Dictionary* warTimesOf(PracticeServer& server, WorldCityType building) {
    using namespace ServerTime;
    constexpr int64_t preparation = day;
    auto& war = warFor(building);
    int64_t end = nextEndOf(server, war, now());
    // Counted from the first end, not the next, so that "opt" stays put while "st" and "et" move
    // on weekly. With the first end 7 days after a world begins, the palaces open after 7 days - 8
    // hours - 1 day = 5 days 16 hours; the throne, a week earlier, has opened before the
    // beginning.
    int64_t opening = firstEndOf(server, war) - fight - preparation - war.heldBefore * week;
    return recordOf({{"opt", opening / second}, {"st", (end - fight) / second}, {"et", end / second}});
}

std::vector<Dictionary*> describeTimesOf(PracticeServer& server, const War& war) {
    std::vector<Dictionary*> all;
    for (auto& seat : Seat::allIn(war)) {
        // Each seat needs a record of its own, since "i" differs from palace to palace though the
        // times are the same.
        auto* times = all.emplace_back(warTimesOf(server, war.building));
        update(*times, *recordOf({{"t", int(war.activity)}, {"i", seat.number == Seat::throne ? 0 : seat.place.index()}}));
    }
    return all;
}

bool isWarOn(PracticeServer& server, WorldCityType building) {
    using namespace ServerTime;
    auto& war = warFor(building);
    if (now() < server.world("wars").integer64(war.settled)) return false;
    // Both sides are cut to whole seconds, so the war begins in the very second that `warTimesOf`
    // gives as "st".
    return (nextEndOf(server, war, now()) - fight) / second <= now() / second;
}

// The war is a reference into the constant table, so it stays valid in copies of a seat, but a
// seat can't be assigned to.
Seat::Seat(int number)
    : number(number),
      war(warFor(number == throne ? Throne : ZodiacBuilding)),
      place(number == throne ? Place::middleOf(homeKingdom) : placeOfPalace(homeKingdom, number)) {}

std::vector<Seat> Seat::allIn(const War& war) {
    std::vector<Seat> seats;
    for (int number = war.firstSeat; number <= war.lastSeat; ++number) seats.emplace_back(number);
    return seats;
}

Dictionary& chronicleOf(PracticeServer& server, Place place) {
    return recordAt(recordAt(server.world("chronicles"), place.kingdom), place.index());
}

std::string holderOfSeat(PracticeServer& server, int kingdom, const Dictionary& building) {
    bool isKings = !building.has("oid") && typeOf(building) == Throne && kingdom == homeKingdom;
    return isKings ? holderOf(server, OfficeInfo::king) : building.text("oid");
}

std::string rulerOf(PracticeServer& server, Place place) {
    return chronicleOf(server, place).array("rulers")->dictionary(0)->text("uid");
}

int palaceGuardedBy(PracticeServer& server, const std::string& uid) {
    int latest = 0;
    int64_t since = 0;
    for (auto& palace : Seat::allIn(warFor(ZodiacBuilding))) {
        auto* ruler = chronicleOf(server, palace.place).array("rulers")->dictionary(0);
        // Only the newest ruler of each palace counts. If a lord got palace 3 at 100, 7 at 200 and
        // 9 at 150, the answer is 7; at equal times the higher number wins.
        if (ruler->text("uid") != uid || ruler->integer64("time") < since) continue;
        latest = palace.number;
        since = ruler->integer64("time");
    }
    return latest;
}
