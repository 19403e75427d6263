#include "host/answers/world/WarEnds.h"

#include "game/base/LocalController.h"
#include "game/models/world/OfficeInfo.h"
#include "host/answers/events/Calendar.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/March.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/Players.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/ServerTime.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Wars.h"
#include "host/server/world/Wilds.h"

#include <numeric>

using namespace engine;
using enum WorldCityType;

namespace {

constexpr int64_t timeToAppoint = ServerTime::day;
constexpr int throne = 0;  // among the numbers of the palaces

Place seatOf(int number) { return number == throne ? Place::middleOf(homeKingdom) : placeOfPalace(homeKingdom, number); }

std::vector<int> seatsIn(WorldCityType war) {
    if (war == Throne) return {throne};
    std::vector<int> numbers(palaces);
    std::iota(numbers.begin(), numbers.end(), 1);
    return numbers;
}

/// The seats whose ruler is still to be chosen, by their tile: "number", "holder", "allianceId" and "until".
Dictionary& vacancies(PracticeServer& server) { return recordAt(server.world("wars"), "vacancies"); }

/// What the pushes about a seat say of whoever has won it.
Dictionary* newsOf(PracticeServer& server, int number, const Lord& lord) {
    auto* alliance = allianceOf(server, lord.allianceId);
    return recordOf({{"l", number},
                     {"name", lord.name},
                     {"allianceId", lord.allianceId},
                     {"allianceName", alliance ? alliance->text("alliancename") : ""},
                     {"kingdomName", server.world("kingdom").text("kingdomName")},
                     {"serverId", homeKingdom}});
}

/// The seat is its ruler's from now on, whoever has won it for him.
void handOver(PracticeServer& server, int number, const Lord& ruler) {
    Realm realm(server, homeKingdom);
    auto* tile = realm.at(seatOf(number));
    tile->set("oid", ruler.uid);
    realm.put(seatOf(number).index(), *tile);
    refreshMap(server);
}

void enthrone(PracticeServer& server, int number, const Lord& ruler) {
    vacancies(server).remove(seatOf(number).index());
    handOver(server, number, ruler);
    listAt(chronicleOf(server, seatOf(number)), "rulers").insert(0, recordOf({{"uid", ruler.uid}, {"time", ServerTime::now()}}));
    auto* news = newsOf(server, number, ruler);
    news->set("kingName", ruler.name);
    server.push("push.kingdom.king", news);
}

void makeGuardian(PracticeServer& server, int number, const Lord& guardian) {
    auto title = std::to_string(palaceRows + number);
    if (auto last = lordOf(server, rulerOf(server, seatOf(number)))) {
        auto* record = playerRecordOf(server, last->uid);
        if (record && record->dictionary("user")->text("guardian") == title) {
            recordAt(*record, "user").set("guardian", "");
            server.push("push.zodiac.officer.cls", recordOf({{"o", last->name}, {"uid", last->uid}}));
        }
    }
    if (auto* record = playerRecordOf(server, guardian.uid)) recordAt(*record, "user").set("guardian", title);
    server.push("push.zodiac.officer.add", recordOf({{"o", guardian.name}, {"guardian", title}}));
    enthrone(server, number, guardian);
}

void makeRuler(PracticeServer& server, int number, const Lord& lord) {
    if (number == throne) crownKing(server, lord);
    else makeGuardian(server, number, lord);
}

void award(PracticeServer& server, int number, const Lord& winner, int64_t end) {
    if (winner.uid == rulerOf(server, seatOf(number))) return;  // he has kept what was his
    int64_t until = end + timeToAppoint;
    auto* news = newsOf(server, number, winner);
    news->set(number == throne ? "relinquishEndTime" : "appointEndTime", until);
    server.push(number == throne ? "push.kingdom.winner" : "push.zodiac.winner", news);
    if (winner.allianceId.empty()) return makeRuler(server, number, winner);
    if (number == throne) {
        appoint(server, OfficeInfo::king, "");  // the court offers the choice of a king only while it has none
        server.world("kingdom").set("winner", winner.allianceId);
    }
    vacancies(server).set(
        seatOf(number).index(),
        recordOf({{"number", number}, {"holder", winner.uid}, {"allianceId", winner.allianceId}, {"until", until}}));
}

void awardSeats(PracticeServer& server, WorldCityType war, int64_t end) {
    Realm realm(server, homeKingdom);
    if (war == ZodiacBuilding) palacesWon(server).clear();
    for (int number : seatsIn(war)) {
        auto winner = lordOf(server, realm.at(seatOf(number))->text("oid"));
        if (!winner) continue;
        award(server, number, *winner, end);
        if (war == ZodiacBuilding) addTo(palacesWon(server), winner->uid, 1);
    }
    refreshMap(server);
}

/// Where nobody was chosen in time, the holder rules.
void fillVacancies(PracticeServer& server) {
    for (auto& vacancy : recordsIn(vacancies(server)))
        if (vacancy->integer64("until") <= ServerTime::now())
            makeRuler(server, vacancy->integer("number"), lordOf(server, vacancy->text("holder")).value_or(Lord{}));
}

void sendTroopsHome(PracticeServer& server, WorldCityType war) {
    for (auto& march : March::all(server)) {
        bool isInWar = isWarBuilding(march.targetType()) && (march.targetType() == ZodiacBuilding) == (war == ZodiacBuilding);
        if (isInWar && march.isStaying()) march.turnBack();
    }
}

/// All members share the prize of an alliance that has won a palace.
void rewardWinners(PracticeServer& server) {
    auto player = ownLord(server);
    bool hasWon = std::ranges::any_of(palacesWon(server).keys(), [&](auto& uid) { return isFriend(server, player, uid); });
    if (!hasWon) return;
    mailPrize(server, EventId::PalaceWar, itemFor(int(EventId::PalaceWar))->text("prize"), textFor("event_prize_palace"));
}

/// True once after each end of a war: the record remembers the last.
bool takeEnd(Dictionary& record, WorldCityType war, int64_t end) {
    if (end <= record.integer64(settledKeyOf(war))) return false;
    record.set(settledKeyOf(war), end);
    return true;
}

/// Before lords had notes of their own, the wars that the world had settled were over for all of them.
void noteForEachLord(PracticeServer& server) {
    auto& world = server.world("wars");
    world.set("isNotedByLord", true);
    for (auto& uid : server.players().state().dictionary("players")->keys()) {
        auto& lord = server.players().keptOf(uid, "wars");
        for (auto* key : {settledKeyOf(Throne), settledKeyOf(ZodiacBuilding)})
            if (!lord.has(key)) lord.set(key, world.integer64(key));
    }
}

/// When a war or a time to appoint somebody ends next.
int64_t nextEnd(PracticeServer& server) {
    int64_t next = ServerTime::never;
    for (auto war : {Throne, ZodiacBuilding})
        for (auto* record : {&server.world("wars"), &server.kept("wars")})
            next = std::min(next, nextWarEndOf(server, war, record->integer64(settledKeyOf(war))));
    for (auto& vacancy : recordsIn(vacancies(server))) next = std::min(next, vacancy->integer64("until"));
    return next;
}

/// A war ends once for the kingdom, and for each player when he is next here. What is known of its winners is that of the last.
void endWhatIsDue(PracticeServer& server) {
    fillVacancies(server);
    for (auto war : {Throne, ZodiacBuilding}) {
        int64_t end = lastWarEndOf(server, war);
        if (takeEnd(server.world("wars"), war, end)) awardSeats(server, war, end);
        if (!takeEnd(server.kept("wars"), war, end)) continue;
        sendTroopsHome(server, war);
        for (auto* times : describeTimesOf(server, war)) server.push("push.act.time", times);  // the next one's
        bool isLast = end == server.world("wars").integer64(settledKeyOf(war));
        if (war == ZodiacBuilding && isLast) rewardWinners(server);
    }
}

void chooseGuardian(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    int number = request.integer("zodiacId") % palaceRows;  // its number, or its row in the table
    if (number < 1 || number > palaces) return reply.refuse(Refusal::BadRequest);
    if (vacancies(server).dictionary(seatOf(number).index())->text("allianceId") != alliance.text("uid"))
        return reply.refuse(Refusal::NotAllowed);
    auto guardian = lordOf(server, request.text("uid"));
    if (!guardian || guardian->allianceId != alliance.text("uid")) return reply.refuse(Refusal::NotFound);
    makeGuardian(server, number, *guardian);
}

void tellVacancies(PracticeServer& server, Dictionary& data) {
    auto& user = *copyOf(*data.dictionary("user"));  // or his record would keep a choice that has been made
    for (auto& vacancy : recordsIn(vacancies(server))) {
        if (vacancy->text("allianceId") != ownLord(server).allianceId) continue;
        int number = vacancy->integer("number");
        int64_t until = vacancy->integer64("until");
        if (number == throne) user.set("relinquishEndTime", until);
        else listAt(user, "appointGuardianArr").add(recordOf({{"l", number}, {"appointEndTime", until}}));
    }
    data.set("user", &user);
}

const Answers answers([](PracticeServer& server) {
    server.onDue([](PracticeServer& server) { return server.world("wars").flag("isNotedByLord") ? ServerTime::never : 0; },
                 noteForEachLord);
    server.onDue(nextEnd, endWhatIsDue);
    server.onLogIn(tellVacancies);
    onAlliance(server, "zodiac.guardian.choose", "transfer", chooseGuardian);
});

}  // namespace

int64_t appointmentEndOf(PracticeServer& server, Place place) {
    return place.kingdom == homeKingdom ? vacancies(server).dictionary(place.index())->integer64("until") : 0;
}

Dictionary& palacesWon(PracticeServer& server) { return recordAt(server.world("wars"), "palacesWon"); }

void crownKing(PracticeServer& server, const Lord& king) {
    server.world("kingdom").remove("winner");
    appoint(server, OfficeInfo::king, king.uid);
    enthrone(server, throne, king);
}
