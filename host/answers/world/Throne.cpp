/*
 * Tells of the war buildings, which are a kingdom's throne and its palaces: who holds them, when
 * their wars are, who has ruled them and how the fights went. For a single building,
 * Realm::askedFor() finds the realm of a request, warBuildingOn() makes sure that such a building
 * stands there, and stateOf() puts together its holder and times. Holding and ruling are kept
 * apart: a building's state names its holder, the list of kingdoms only who has been crowned. Past
 * fights and rulers come from the seat's chronicle.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/models/world/OfficeInfo.h"
#include "host/answers/marches/Army.h"
#include "host/answers/marches/March.h"
#include "host/answers/world/Rulers.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Wars.h"
#include "host/server/world/Wilds.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr int garrisonSize = 1'000'000;

/// Adds a lord and his alliance to what is told of a war building; nothing for an empty uid.
void addLord(PracticeServer& server, Dictionary& state, const std::string& uid) {
    auto lord = lordOf(server, uid);
    if (!lord) return;
    // Takes over just these fields, so that nothing else from the lord's description gets into the
    // state. Without an alliance, the three below stay unset.
    update(state, *copyOf(*describeLord(server, *lord), {"uid", "name", "pic", "picVer", "abbr"}));
    if (auto* alliance = allianceOf(server, lord->allianceId)) {
        state.set("allianceName", alliance->text("alliancename"));
        state.set("allianceIcon", alliance->text("icon"));
        state.set("banner", alliance->text("country"));
    }
}

/// Who holds a war building, and the times of its war.
Dictionary* stateOf(PracticeServer& server, int kingdom, const Dictionary& building) {
    auto* state = warTimesOf(server, typeOf(building));
    state->set("isStart", isWarOn(server, typeOf(building)));
    // Told in whole seconds; 0, for a ruler who is chosen already, stays 0.
    state->set("appointEndTime", appointmentEndOf(server, Place::of(kingdom, building.integer("i"))) / ServerTime::second);
    addLord(server, *state, holderOfSeat(server, kingdom, building));
    return state;
}

// Null for an empty place as well as for one where something else stands, so callers have one case
// to handle.
Dictionary* warBuildingOn(const Realm& realm, Place place) {
    auto* building = realm.at(place);
    return building && isWarBuilding(typeOf(*building)) ? building : nullptr;
}

Dictionary* stateOn(PracticeServer& server, const Realm& realm, Place place) {
    auto* building = warBuildingOn(realm, place);
    return building ? stateOf(server, realm.kingdom(), *building) : nullptr;
}

// The times of a war come in seconds as "st" and "et". This adds them in the unit of ServerTime
// under the names that a building's view has, and keeps the first two.
void addWindowOfWar(Dictionary& state) {
    state.set("startTime", state.integer64("st") * ServerTime::second);
    state.set("endTime", state.integer64("et") * ServerTime::second);
}

void showBuilding(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto realm = Realm::askedFor(server, request);
    auto* state = stateOn(server, realm, realm.place(request.integer("pointId")));
    if (!state) return reply.refuse(Refusal::NotFound);
    addWindowOfWar(*state);
    // The limit is set along with the soldiers, so a building without a garrison gets neither from
    // here.
    for (auto& march : March::stayingAt(server, request.integer("pointId"))) {
        addTo(*state, "currSoldiers", sizeOf(march.army()));
        state->set("maxSoldiers", garrisonSize);
    }
    reply.params = state;
}

std::vector<Dictionary*> statesOfPalaces(PracticeServer& server, const Realm& realm) {
    // Palaces count from 1, and the states keep that order. A place without a war building is left
    // out.
    std::vector<Dictionary*> states;
    for (int number = 1; number <= palaces; ++number)
        if (auto* state = stateOn(server, realm, placeOfPalace(realm.kingdom(), number))) states.push_back(state);
    return states;
}

void showPalaces(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // The times of the war are the same for all palaces, so they are told once for the whole
    // overview, besides those in each state.
    reply.params = warTimesOf(server, ZodiacBuilding);
    addWindowOfWar(*reply.params);
    int row = palaceRows;
    for (auto* state : statesOfPalaces(server, Realm::askedFor(server, request))) {
        // The row is raised before it is used: the first state gets the name in row palaceRows +
        // 1, the second that in palaceRows + 2.
        state->set("zodiacName", textFor(rowFor(++row)->text("name")));
        listAt(*reply.params, "zodiacArr").add(state);
    }
}

void listWars(PracticeServer& server, const Dictionary&, Reply& reply) {
    for (auto& war : allWars())
        for (auto* times : describeTimesOf(server, war)) listAt(*reply.params, "act").add(times);
}

/// The uid of who has been crowned, or made a palace's guardian. Whoever holds the seat in a war, or has won it, is not yet.
std::string crownedOn(PracticeServer& server, Place seat) {
    // Nobody is named for a seat in another kingdom. With the empty uid, addLord() then adds
    // nothing.
    if (seat.kingdom != homeKingdom) return "";
    bool isThrone = seat.index() == Place::middleOf(homeKingdom).index();
    // The king is found by his office, a palace's guardian by his seat.
    return isThrone ? holderOf(server, OfficeInfo::king) : rulerOf(server, seat);
}

/// Who rules a seat, as the list of kingdoms has it; null where none stands.
Dictionary* describeRuler(PracticeServer& server, const Realm& realm, Place seat, const char* abbreviation) {
    auto* building = warBuildingOn(realm, seat);
    if (!building) return nullptr;
    auto* lord = Dictionary::create();
    addLord(server, *lord, crownedOn(server, seat));
    // Only the banner keeps its name. Name and abbreviation are told under other keys, and the
    // caller chooses the one for the abbreviation, as throne and palaces differ in it.
    auto* ruler = copyOf(*lord, {"banner"});
    update(*ruler, *recordOf({{"isStart", isWarOn(server, typeOf(*building))},
                              {"kingName", lord->text("name")},
                              {abbreviation, lord->text("abbr")}}));
    return ruler;
}

/// Describes the kingdoms whose ids and names `assets/server/` has, with their rulers.
void listKingdoms(PracticeServer& server, const Dictionary&, Reply& reply) {
    // The records are already in the reply and are completed in place.
    for (auto& kingdom : recordsIn(*reply.params->array("list"))) {
        Realm realm(server, kingdom->integer("id"));
        if (auto* king = describeRuler(server, realm, Place::middleOf(realm.kingdom()), "abbr")) update(*kingdom, *king);
        for (int number = 1; number <= palaces; ++number)
            if (auto* guardian = describeRuler(server, realm, placeOfPalace(realm.kingdom(), number), "kingAllianceAbbr"))
                listAt(*kingdom, "guardianInfoArr").add(guardian);
        kingdom->set("name", nameOfKingdom(server, realm.kingdom()));
        auto banner = server.world("kingdom").text("banner");
        // Comes after the king's entry has been merged, so that the kingdom's own banner replaces
        // that of his alliance. An empty one leaves his.
        if (realm.kingdom() == homeKingdom && !banner.empty()) kingdom->set("banner", banner);
    }
}

const Dictionary& chronicleAskedFor(PracticeServer& server, const Dictionary& request) {
    return chronicleOf(server, Realm::askedFor(server, request).place(request.integer("pointId")));
}

void listFights(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto fights = recordsIn(*chronicleAskedFor(server, request).array("fights"));
    auto& result = listAt(*reply.params, "result");
    // Both ends are included and cut to what there is: of 30 fights, 20 to 39 gives the ten from
    // 20 to 29. An "end" before "start" gives none.
    for (int at = std::max(request.integer("start"), 0); at <= request.integer("end") && at < std::ssize(fights); ++at)
        result.add(writeJson(fights[size_t(at)]));
}

void listRulers(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto rulers = recordsIn(*chronicleAskedFor(server, request).array("rulers"));
    auto& list = listAt(*reply.params, "list");
    // The whole list goes into one answer, whatever page was asked for.
    reply.set("totalPage", 1);
    // Counts down to 1: of three rulers, the first in the chronicle has period 3 and the last
    // period 1.
    auto period = std::ssize(rulers);
    for (auto& ruler : rulers) {
        // A ruler who is no longer found keeps his entry, with the time and period, so the numbers
        // have no gap.
        auto* lord = describeLord(server, lordOf(server, ruler->text("uid")).value_or(Lord{}));
        list.add(recordOf({{"kUid", lord->text("uid")},
                           {"kName", lord->text("name")},
                           {"kPic", lord->text("pic")},
                           {"kPicVer", lord->integer("picVer")},
                           {"kAbbr", lord->text("abbr")},
                           {"kTime", ruler->integer64("time")},
                           {"kPeriodId", int(period--)}}));
    }
}

const Answers answers([](PracticeServer& server) {
    server.on("act.ls", listWars);
    server.on("cross.server.ls", listKingdoms);
    server.on("get.zodiac.overview", showPalaces);
    // The throne and the palaces have commands of their own but share the handlers, since the
    // point in the request decides which building is meant.
    for (auto* command : {"kingdom.throne.info", "zodiac.info"}) server.on(command, showBuilding);
    for (auto* command : {"kingdom.fight.bulletin", "zodiac.fight.bulletin"}) server.on(command, listFights);
    for (auto* command : {"Get.FightOfKing.Record", "zodiac.protecter.history"}) server.on(command, listRulers);
});

}  // namespace
