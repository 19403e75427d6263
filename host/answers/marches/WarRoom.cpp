/*
 * Finds the marches that count as wars and describes them with attackers, defenders and helpers
 * for the alliance's war room. `warsOf` makes the selection both for the list that is asked for
 * and for the number that is pushed, so the two agree. `strongholdUnder` serves as a filter there
 * and again as the source of details in `describeWar`. The bulletin of past fights is separate and
 * comes from the alliance's own record.
 */
#include "host/answers/marches/WarRoom.h"

#include "engine/system/Json.h"
#include "game/world/model/TileKinds.h"
#include "host/answers/marches/Rallies.h"
#include "host/answers/marches/Sightings.h"
#include "host/server/people/Alliances.h"
#include "host/server/world/Territory.h"

using namespace engine;

namespace {

/// Another alliance's fortress or banner that a march is to tear down, as the game is told of it; else null.
Dictionary* strongholdUnder(const March& march) {
    // These tests spare most marches the building of a `Territory`, as `warsOf` may ask this for
    // every march. One that returns, follows another or has no soldiers threatens no stronghold.
    if (!isStronghold(march.targetType()) || march.isReturning() || march->has("follows") || sizeOf(march.army()) == 0)
        return nullptr;
    Territory territory(march.server, Realm(march.server).kingdom());
    auto* building = territory.on(march.targetIndex());
    // Once the building is gone or belongs to the march's own alliance, the result is null, and
    // the march drops out of the wars unless it counts for another reason.
    return building && building->text("allianceId") != march.owner().allianceId ? territory.describe(*building) : nullptr;
}

/// Rallies, the attacks of the player and on him, and those on strongholds until these fall.
std::vector<March> warsOf(PracticeServer& server) {
    return March::where(server, [](auto& march) {
        bool isAttack = march.kind() == MethodNormal || march.kind() == MethodType8;
        // An attack on a lord counts only on its way out, but one on a stronghold also while the
        // march stays there.
        return march.leadsRally() || (march.isOutbound() && isAttack && march->has("foe")) || strongholdUnder(march);
    });
}

/// Names a lord on one side of a war. `side` is how the keys begin.
void nameSide(PracticeServer& server, const std::string& side, const std::string& uid, Dictionary& war) {
    auto lord = lordOf(server, uid);
    war.set(side + "Uid", uid);
    // The uid is set even if no lord is found for it; name, castle and alliance are then left out.
    if (!lord) return;
    war.set(side + "Name", lord->name);
    war.set(side + "Pic", lord->pic);
    war.set(side + "PicVer", lord->picVer);
    war.set(side + "CityLevel", lord->castleLevel);
    auto* alliance = allianceOf(server, lord->allianceId);
    if (!alliance) return;
    war.set(side + "AName", alliance->text("alliancename"));
    war.set(side + "AAbbr", alliance->text("abbr"));
    war.set(side + "AIcon", alliance->text("icon"));
}

void nameStronghold(const March& march, Dictionary& war) {
    auto* building = strongholdUnder(march);
    if (!building) return;
    bool isBanner = march.targetType() == WorldCityType::AllianceBanner;
    update(war, *recordOf({{"territoryFight", "true"}, {"building", isBanner ? "flag" : "tower"}, {"territory", building}}));
    // This replaces the "marchTime" that `describeWar` has set, so it must run after that. A march
    // that leads a rally keeps its own time.
    if (march.isStaying() && !march.leadsRally()) war.set("marchTime", building->integer64("startTime"));
}

void listWars(PracticeServer& server, Dictionary&, const Dictionary&, Reply& reply) {
    auto& list = listAt(*reply.params, "list");
    for (auto& march : warsOf(server)) list.add(describeWar(march));
}

void countWars(PracticeServer& server) {
    if (!ownAlliance(server)) return;
    int wars = int(warsOf(server).size());
    // The clock calls this again and again, so the push goes out only when the number has changed.
    if (membership(server).integer("militaryNum") == wars) return;
    membership(server).set("militaryNum", wars);
    server.push("push.alliance.num", recordOf({{"t", 0}, {"n", wars}}));
}

void listFights(PracticeServer&, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto *fights = alliance.array("fights"), *page = &listAt(*reply.params, "result");
    // The range asked for is cut to the list, and its end is not included: from -5 to 20 with 8
    // fights gives those from 0 to 7. Each fight is sent as JSON text, not as a record.
    for (int i = std::max(request.integer("start"), 0); i < std::min(request.integer("end"), int(fights->size())); ++i)
        page->add(writeJson(fights->dictionary(size_t(i))));
}

const Answers answers([](PracticeServer& server) {
    server.onTime(countWars);
    onAlliance(server, "alliance.team.ls", listWars);
    onAlliance(server, "al.fight.bulletin", listFights);
});

}  // namespace

Dictionary* describeWar(const March& march) {
    auto& server = march.server;
    // A lone attack is treated as a party of one, so the sum of soldiers and the list of members
    // work for both cases.
    auto members = march.leadsRally() ? marchesIn(server, march->text("team")) : std::vector{march};
    auto* war = copyOf(*march, {"uuid", "mType", "maxSoldiers", "monsterId", "monsterCount"});
    // A march without "tct" gets its "st" as both "createTime" and "waitTime".
    update(*war, *recordOf({{"teamId", march->text("team")},
                            {"mySide", int(march->integer("oType") != Relation::Other)},
                            {"attackId", march->integer("sp")},
                            {"targetId", march.targetIndex()},
                            {"targetType", int(march.targetType())},
                            {"createTime", march->integer64(march->has("tct") ? "tct" : "st")},
                            {"waitTime", march->integer64("st")},
                            {"marchTime", march->integer64("et")},
                            {"currSoldiers", soldiersIn(members)}}));
    nameSide(server, "attack", march->text("ouid"), *war);
    nameSide(server, "target", march->text("foe"), *war);
    nameStronghold(march, *war);
    for (auto& member : members) {
        auto& list = listAt(*war, "member");
        // The march that is described goes to the front, and the others keep their order: for the
        // members A, B and C and the march B, the list is B, A, C.
        list.insert(member.uuid() == march.uuid() ? 0 : list.size(), describeTroops(member));
    }
    auto helpers = march.comrades();
    for (auto& helper : helpers) listAt(*war, "reinforce").add(describeTroops(helper));
    war->set("reinfoceCount", soldiersIn(helpers));
    // Room for helpers depends on the lord under attack, so the key is missing when there is none.
    if (auto host = lordOf(server, march->text("foe"))) war->set("reinforceMax", roomForHelp(server, *host));
    return war;
}
