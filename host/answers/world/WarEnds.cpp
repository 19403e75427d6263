#include "host/answers/world/WarEnds.h"

#include "game/base/LocalController.h"
#include "host/answers/events/Calendar.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/world/Rulers.h"
#include "host/server/Players.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Wars.h"

using namespace engine;
using enum WorldCityType;

namespace {

/// True once after each end of a war: the record remembers the last.
bool takeEnd(Dictionary& record, const War& war, int64_t end) {
    if (end <= record.integer64(war.settled)) return false;
    record.set(war.settled, end);
    return true;
}

/// Awards the seats: whoever holds one when its war ends has won it.
void awardSeats(PracticeServer& server, const War& war, int64_t end) {
    Realm realm(server, homeKingdom);
    auto* won = Dictionary::create();
    for (auto& seat : Seat::allIn(war)) {
        auto winner = lordOf(server, realm.at(seat.place)->text("oid"));
        if (!winner) continue;
        award(server, seat, *winner, end);
        addTo(*won, winner->uid, 1);
    }
    if (war.building == ZodiacBuilding) server.world("wars").set("palacesWon", won);
    refreshMap(server);
}

void sendTroopsHome(PracticeServer& server, const War& war) {
    for (auto& march : March::all(server))
        if (march.isStaying() && isWarBuilding(march.targetType()) && &warFor(march.targetType()) == &war) march.turnBack();
}

/// Mails the player the prize when his alliance has won a palace: each of its members gets it.
void rewardWinners(PracticeServer& server) {
    auto player = ownLord(server);
    bool hasWon = std::ranges::any_of(palacesWon(server).keys(), [&](auto& uid) { return isFriend(server, player, uid); });
    if (!hasWon) return;
    mailPrize(server, EventId::PalaceWar, rowFor(int(EventId::PalaceWar))->text("prize"), textFor("event_prize_palace"));
}

/// Ends a war for the player: his troops go home, and he learns when the next one is. Who has won is known only of the last war.
void endForPlayer(PracticeServer& server, const War& war, int64_t end) {
    sendTroopsHome(server, war);
    for (auto* times : describeTimesOf(server, war)) server.push("push.act.time", times);
    bool isLast = end == server.world("wars").integer64(war.settled);
    if (war.building == ZodiacBuilding && isLast) rewardWinners(server);
}

/// Ends wars that are over: once for the kingdom, and for each player when he is next here.
void endWars(PracticeServer& server) {
    for (auto& war : allWars()) {
        int64_t end = lastEndOf(server, war);
        if (takeEnd(server.world("wars"), war, end)) awardSeats(server, war, end);
        if (takeEnd(server.kept("wars"), war, end)) endForPlayer(server, war, end);
    }
}

int64_t nextEnd(PracticeServer& server) {
    int64_t next = ServerTime::never;
    for (auto& war : allWars())
        for (auto* settled : {&server.world("wars"), &server.kept("wars")})
            next = std::min(next, nextEndOf(server, war, settled->integer64(war.settled)));
    return next;
}

const Answers answers([](PracticeServer& server) { server.onDue(nextEnd, endWars); });

}  // namespace

Dictionary& palacesWon(PracticeServer& server) { return recordAt(server.world("wars"), "palacesWon"); }
