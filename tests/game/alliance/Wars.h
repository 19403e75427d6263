#pragma once

#include "engine/system/Json.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "host/answers/marches/Neighbours.h"
#include "host/server/Records.h"
#include "host/server/ServerTime.h"
#include "tests/game/app/PlayedGame.h"

/// Wars as the server lists them.
namespace Wars {

using engine::Dictionary;

inline int64_t in(int seconds) { return ServerTime::now() + seconds * ServerTime::second; }

inline Dictionary* troopsOf(const std::string& uid, const std::string& name, int arrivesIn = 0) {
    auto* troops = engine::parseJsonDictionary(R"({"pic": "g012", "power": 25000, "totalTroops": 1000, "soldiers": [
        {"armyId": 107001, "count": 300}, {"armyId": 107102, "count": 400}, {"armyId": 107201, "count": 200}, {"armyId": 107301, "count": 100}]})");
    update(*troops, *recordOf({{"uid", uid},
                               {"uuid", "march of " + name},
                               {"name", name},
                               {"startTime", in(-60)},
                               {"arrivalTime", arrivesIn ? in(arrivesIn) : 0}}));
    return troops;
}

/// Osmund marches on Baldur's city and arrives in two minutes, unless the JSON says otherwise.
inline Dictionary* march(std::string_view changes = "{}") {
    auto* war = engine::parseJsonDictionary(
        R"({"uuid": "march of Osmund", "mySide": 1, "attackUid": "osmund", "attackName": "Osmund",
        "attackAAbbr": "RVN", "attackPic": "g008", "attackId": 768001, "targetUid": "baldur", "targetName": "Baldur", "targetAAbbr": "WLF",
        "targetPic": "g015", "targetId": 783618, "targetType": 1, "targetCityLevel": 12, "currSoldiers": 3000, "maxSoldiers": 9000})");
    update(*war, *recordOf({{"createTime", in(-60)},
                            {"waitTime", in(-60)},
                            {"marchTime", in(120)},
                            {"member", listOf({troopsOf("osmund", "Osmund")})}}));
    update(*war, *engine::parseJsonDictionary(changes));
    return war;
}

/// The same as a rally that gathers for another minute. Kay is there, Percy will be late.
inline Dictionary* rally(std::string_view changes = "{}") {
    auto* war = march(changes);
    auto* leader = troopsOf(war->text("attackUid"), war->text("attackName"));
    update(*war, *recordOf({{"teamId", "team"},
                            {"waitTime", in(60)},
                            {"member", listOf({leader, troopsOf("kay", "Kay"), troopsOf("percy", "Percy", 90)})}}));
    return war;
}

inline constexpr auto ledByRowena = R"({"attackUid": "100000417", "attackName": "Rowena"})";
inline constexpr auto againstUs = R"({"mySide": 0, "attackName": "Mordred", "targetName": "Elaine", "reinforceMax": 4000})";
inline constexpr auto ofMonsters = R"({"mySide": 0, "monsterCount": 1, "attackUid": "9901", "mType": 8})";

/// A march that arrives in so many seconds, and takes five minutes more to raze a tower.
inline Dictionary* razing(int arrivesIn) {
    auto* war = march(
        R"({"territoryFight": "true", "building": "tower", "targetType": 14, "territory": {"stat": 6, "allianceAbbr": "WLF"}})");
    war->set("marchTime", in(arrivesIn));
    war->dictionary("territory")->set("updateTime", in(arrivesIn + 300));
    return war;
}

inline void list(PracticeServer& server, std::initializer_list<engine::Object*> wars) {
    server.on("alliance.team.ls",
              [list = engine::Ref(listOf(wars))](const Dictionary&, Reply& reply) { reply.set("list", list->clone()); });
}

inline AllianceTeamInfo* recordFor(const Dictionary* war) {
    auto* team = engine::make<AllianceTeamInfo>();
    team->parseInfo(war);
    return team;
}

/// Brings all marches home, and lets no neighbour come until `bringOn` calls one. The game learns of it with fresh data.
inline void quietWorld(PracticeServer& server) {
    for (auto& march : March::all(server)) march.comeHome();
    server.kept("neighbours").set("nextVisit", ServerTime::now() + 30 * ServerTime::day);
}

/// The neighbours' visits that `bringOn` lets happen now.
enum Visit { RaidAndHelp = 1, AllysRally = 3 };
inline void bringOn(PracticeServer& server, Visit visit) {
    update(server.kept("neighbours"), *recordOf({{"visits", int(visit)}, {"nextVisit", ServerTime::now()}}));
    PlayedGame::skip(1);
}

}  // namespace Wars
