#include "engine/system/Json.h"
#include "game/base/LocalController.h"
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

/// Who holds a war building, and the times of its war.
Dictionary* stateOf(PracticeServer& server, int kingdom, const Dictionary& building) {
    auto* state = warTimesOf(server, typeOf(building));
    state->set("isStart", isWarOn(server, typeOf(building)));
    state->set("appointEndTime", appointmentEndOf(server, Place::of(kingdom, building.integer("i"))) / ServerTime::second);
    auto holder = lordOf(server, holderOfSeat(server, kingdom, building));
    if (!holder) return state;
    update(*state, *copyOf(*describeLord(server, *holder), {"uid", "name", "pic", "picVer", "abbr"}));
    if (auto* alliance = allianceOf(server, holder->allianceId)) {
        state->set("allianceName", alliance->text("alliancename"));
        state->set("allianceIcon", alliance->text("icon"));
        state->set("banner", alliance->text("country"));
    }
    return state;
}

Dictionary* stateOn(PracticeServer& server, const Realm& realm, Place place) {
    auto* building = realm.at(place);
    return building && isWarBuilding(typeOf(*building)) ? stateOf(server, realm.kingdom(), *building) : nullptr;
}

void addWindowOfWar(Dictionary& state) {
    state.set("startTime", state.integer64("st") * ServerTime::second);
    state.set("endTime", state.integer64("et") * ServerTime::second);
}

void showBuilding(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto realm = Realm::askedFor(server, request);
    auto* state = stateOn(server, realm, realm.place(request.integer("pointId")));
    if (!state) return reply.refuse(Refusal::NotFound);
    addWindowOfWar(*state);
    for (auto& march : March::stayingAt(server, request.integer("pointId"))) {
        addTo(*state, "currSoldiers", sizeOf(march.army()));
        state->set("maxSoldiers", garrisonSize);
    }
    reply.params = state;
}

std::vector<Dictionary*> statesOfPalaces(PracticeServer& server, const Realm& realm) {
    std::vector<Dictionary*> states;
    for (int number = 1; number <= palaces; ++number)
        if (auto* state = stateOn(server, realm, placeOfPalace(realm.kingdom(), number))) states.push_back(state);
    return states;
}

void showPalaces(PracticeServer& server, const Dictionary& request, Reply& reply) {
    reply.params = warTimesOf(server, ZodiacBuilding);
    addWindowOfWar(*reply.params);
    int row = palaceRows;
    for (auto* state : statesOfPalaces(server, Realm::askedFor(server, request))) {
        state->set("zodiacName", textFor(rowFor(++row)->text("name")));
        listAt(*reply.params, "zodiacArr").add(state);
    }
}

void listWars(PracticeServer& server, const Dictionary&, Reply& reply) {
    for (auto& war : allWars())
        for (auto* times : describeTimesOf(server, war)) listAt(*reply.params, "act").add(times);
}

/// Describes the kingdoms whose ids and names `assets/server/` has, with their rulers.
void listKingdoms(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto rulerIn = [](const Dictionary& state, const char* abbreviation) {
        auto* ruler = copyOf(state, {"isStart", "banner"});
        update(*ruler, *recordOf({{"kingName", state.text("name")}, {abbreviation, state.text("abbr")}}));
        return ruler;
    };
    for (auto& kingdom : recordsIn(*reply.params->array("list"))) {
        Realm realm(server, kingdom->integer("id"));
        if (auto* throne = stateOn(server, realm, Place::middleOf(realm.kingdom()))) update(*kingdom, *rulerIn(*throne, "abbr"));
        for (auto* palace : statesOfPalaces(server, realm))
            listAt(*kingdom, "guardianInfoArr").add(rulerIn(*palace, "kingAllianceAbbr"));
        kingdom->set("name", nameOfKingdom(server, realm.kingdom()));
        auto banner = server.world("kingdom").text("banner");
        if (realm.kingdom() == homeKingdom && !banner.empty()) kingdom->set("banner", banner);
    }
}

const Dictionary& chronicleAskedFor(PracticeServer& server, const Dictionary& request) {
    return chronicleOf(server, Realm::askedFor(server, request).place(request.integer("pointId")));
}

void listFights(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto fights = recordsIn(*chronicleAskedFor(server, request).array("fights"));
    auto& result = listAt(*reply.params, "result");
    for (int at = std::max(request.integer("start"), 0); at <= request.integer("end") && at < std::ssize(fights); ++at)
        result.add(writeJson(fights[size_t(at)]));
}

void listRulers(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto rulers = recordsIn(*chronicleAskedFor(server, request).array("rulers"));
    auto& list = listAt(*reply.params, "list");
    reply.set("totalPage", 1);
    auto period = std::ssize(rulers);
    for (auto& ruler : rulers) {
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
    for (auto* command : {"kingdom.throne.info", "zodiac.info"}) server.on(command, showBuilding);
    for (auto* command : {"kingdom.fight.bulletin", "zodiac.fight.bulletin"}) server.on(command, listFights);
    for (auto* command : {"Get.FightOfKing.Record", "zodiac.protecter.history"}) server.on(command, listRulers);
});

}  // namespace
