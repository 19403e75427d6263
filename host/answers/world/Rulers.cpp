/*
 * Settles who rules a seat, the throne or a palace, once a war for it is won. It starts with
 * award: a winner without an alliance is enthroned at once, and for any other a vacancy is stored
 * in the world's "wars" record. That vacancy ends in enthrone, either because the winning alliance
 * names a member or because the deadline passes and fillVacancies puts in the winner himself.
 * Until then addVacancies tells members of that alliance the deadline when they log in.
 */
#include "host/answers/world/Rulers.h"

#include "game/models/world/OfficeInfo.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Wars.h"
#include "host/server/world/Wilds.h"

using namespace engine;

namespace {

/// The seats whose ruler is still to be chosen, by their tile: "number", "holder", "allianceId" and "until".
Dictionary& vacancies(PracticeServer& server) { return recordAt(server.world("wars"), "vacancies"); }

/// What the pushes about a seat say of whoever has won it.
Dictionary* newsOf(PracticeServer& server, const Seat& seat, const Lord& lord) {
    auto* alliance = allianceOf(server, lord.allianceId);
    return recordOf({{"l", seat.number},
                     {"name", lord.name},
                     {"allianceId", lord.allianceId},
                     {"allianceName", alliance ? alliance->text("alliancename") : ""},
                     {"kingdomName", server.world("kingdom").text("kingdomName")},
                     {"serverId", homeKingdom}});
}

/// Makes the tile the ruler's from now on, whoever has won it for him.
void handOver(PracticeServer& server, const Seat& seat, const Lord& ruler) {
    // The seats lie in the home kingdom, whichever one the player is in.
    Realm realm(server, homeKingdom);
    auto* tile = realm.at(seat.place);
    tile->set("oid", ruler.uid);
    realm.put(seat.place.index(), *tile);
    refreshMap(server);
}

/// Tells the game which palace's sign a lord wears by now, if any.
void tellGuardian(PracticeServer& server, const Lord& lord) {
    auto guardian = titlesOf(server, lord.uid)->text("guardian");
    if (guardian.empty()) server.push("push.zodiac.officer.cls", recordOf({{"o", lord.name}, {"uid", lord.uid}}));
    else server.push("push.zodiac.officer.add", recordOf({{"o", lord.name}, {"guardian", guardian}}));
}

void enthrone(PracticeServer& server, const Seat& seat, const Lord& ruler) {
    // Both questions are asked before anything changes: once the seat is handed over, rulerOf
    // would name the new ruler. The last one loses his sign only if it is this palace's and he
    // isn't simply staying on.
    auto last = lordOf(server, rulerOf(server, seat.place));
    bool losesSign = last && last->uid != ruler.uid && palaceGuardedBy(server, last->uid) == seat.number;
    // Closes the seat's vacancy. If it stayed, the deadline would later put the winner of the war
    // in place of the ruler who was chosen.
    vacancies(server).remove(seat.place.index());
    handOver(server, seat, ruler);
    // The newest ruler stands first in the chronicle.
    listAt(chronicleOf(server, seat.place), "rulers").insert(0, recordOf({{"uid", ruler.uid}, {"time", ServerTime::now()}}));
    if (seat.number == Seat::throne) {
        appoint(server, OfficeInfo::king, ruler.uid);
    } else {
        if (losesSign) tellGuardian(server, *last);
        tellGuardian(server, ruler);
    }
    auto* news = newsOf(server, seat, ruler);
    news->set("kingName", ruler.name);
    server.push("push.kingdom.king", news);
}

/// Answers the leader of an alliance that has won a seat, who names one of his members.
void chooseRuler(PracticeServer& server, const Dictionary& alliance, const Seat& seat, const Dictionary& request, Reply& reply) {
    bool hasWon = vacancies(server).dictionary(seat.place.index())->text("allianceId") == alliance.text("uid");
    if (!hasWon) return reply.refuse(Refusal::NotAllowed);
    auto ruler = memberCalled(server, request.text("uid"), alliance);
    if (!ruler) return reply.refuse(Refusal::NotFound);
    enthrone(server, seat, *ruler);
}

void chooseKing(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    chooseRuler(server, alliance, Seat(Seat::throne), request, reply);
}

void chooseGuardian(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    int palace = request.integer("zodiacId") % palaceRows;  // its number, or its row in the table
    // A multiple of palaceRows leaves 0, which is no palace, so the lower bound matters as much as
    // the upper.
    if (palace < 1 || palace > palaces) return reply.refuse(Refusal::BadRequest);
    chooseRuler(server, alliance, Seat(palace), request, reply);
}

int64_t nextDeadline(PracticeServer& server) {
    // Without vacancies this stays at never, so nothing falls due.
    int64_t next = ServerTime::never;
    for (auto& vacancy : recordsIn(vacancies(server))) next = std::min(next, vacancy->integer64("until"));
    return next;
}

/// Lets the holder rule where nobody was chosen in time.
void fillVacancies(PracticeServer& server) {
    for (auto& vacancy : recordsIn(vacancies(server)))
        if (vacancy->integer64("until") <= ServerTime::now())
            enthrone(server, Seat(vacancy->integer("number")), lordOf(server, vacancy->text("holder")).value_or(Lord{}));
}

void addVacancies(PracticeServer& server, Dictionary& data) {
    auto& user = recordAt(data, "user");
    for (auto& vacancy : recordsIn(vacancies(server))) {
        if (vacancy->text("allianceId") != ownLord(server).allianceId) continue;
        Seat seat(vacancy->integer("number"));
        int64_t until = vacancy->integer64("until");
        // There is one throne, so its deadline is a plain value of the user, while the palaces
        // share a list. The key is the one that award uses in its push.
        if (seat.number == Seat::throne) user.set(seat.war.choiceEnd, until);
        else listAt(user, "appointGuardianArr").add(recordOf({{"l", seat.number}, {seat.war.choiceEnd, until}}));
    }
}

const Answers answers([](PracticeServer& server) {
    server.onDue(nextDeadline, fillVacancies);
    server.onLogIn(addVacancies);
    onAlliance(server, "kingdom.king.choose", "transfer", chooseKing);
    onAlliance(server, "zodiac.guardian.choose", "transfer", chooseGuardian);
});

}  // namespace

void award(PracticeServer& server, const Seat& seat, const Lord& winner, int64_t endOfWar) {
    constexpr int64_t timeToChoose = ServerTime::day;
    if (winner.uid == rulerOf(server, seat.place)) return;  // he has kept what was his
    // The day counts from the end of the war and not from now: an award made 5 hours late leaves
    // 19 hours to choose.
    int64_t until = endOfWar + timeToChoose;
    auto* news = newsOf(server, seat, winner);
    news->set(seat.war.choiceEnd, until);
    server.push(seat.war.winnerPush, news);
    if (winner.allianceId.empty()) return enthrone(server, seat, winner);
    if (seat.number == Seat::throne) appoint(server, OfficeInfo::king, "");  // a king is chosen only while there is none
    // Stored by the tile's index, so a seat has one vacancy at most and a later winner takes the
    // place of an earlier one.
    vacancies(server).set(
        seat.place.index(),
        recordOf({{"number", seat.number}, {"holder", winner.uid}, {"allianceId", winner.allianceId}, {"until", until}}));
}

int64_t appointmentEndOf(PracticeServer& server, Place place) {
    // An index alone doesn't tell the kingdom, so a place elsewhere gets 0 before the vacancies
    // are searched for it.
    return place.kingdom == homeKingdom ? vacancies(server).dictionary(place.index())->integer64("until") : 0;
}
