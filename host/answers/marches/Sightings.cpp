/*
 * Describes marches to the game: as sightings of approaching armies, as lines on the map and as
 * answers about troops. describeTroops makes the common record, which announce and describeMarch
 * extend with their own fields. Sightings are kept in the world's "enemy" list, where announce
 * adds them and withdrawSighting finds them again by uuid. When a city moves, followMove brings
 * the marches into line with its new place.
 */
#include "host/answers/marches/Sightings.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/NeededLevel.h"
#include "host/answers/marches/Ways.h"
#include "host/server/player/User.h"
#include "host/server/ServerCity.h"

using namespace engine;
using ServerTime::now;

// Starts from the lord's own record and lays the figures of the troops over it. An arrival time of
// 0 means that they are no longer under way to where they were to stay.
Dictionary* describeTroops(const March& march) {
    bool hasArrived = march.isStaying() || march->has("follows");  // where they were to stay, or to join their leader
    auto* troops = describeLord(march.server, march.owner());
    update(*troops, *recordOf({{"uuid", march.uuid()},
                               {"state", march->integer("sType")},
                               {"startTime", march->integer64("st")},
                               {"arrivalTime", hasArrived ? 0 : march->integer64("et")},
                               {"totalTroops", sizeOf(march.army())},
                               {"power", int64_t(sumOf(march.army(), "power"))},
                               {"soldiers", listArmy(march.army())}}));
    return troops;
}

// Makes up research and talents for a made-up lord from his levels; for a real one it adds
// nothing.
void addLearning(const Lord& lord, Dictionary& seen) {
    constexpr size_t mostResearch = 6;
    constexpr auto treeOfWar = "50000";
    if (!lord.isMadeUp) return;
    auto& research = listAt(seen, "science");
    for (auto& id : groupFor("science")->keys()) {
        auto* row = rowFor(id);
        auto academy = NeededLevel::ofBuilding(row->integer("building_condition"));
        // Research opens at level 1 once the castle has reached the level that the row asks of its
        // building, and gains one with each castle level up to its maximum. A castle of 12 against
        // a needed 10 gives 1 + 12 - 10 = 3; a castle of 9 gives 0 and the row is left out.
        int level = std::min(1 + lord.castleLevel - academy.level, row->integer("max_lv"));
        // The first six that qualify are taken, in the order of the group's keys.
        if (level > 0 && research.size() < mostResearch) research.add(recordOf({{"id", id}, {"level", level}}));
    }
    // The skills of the tree are parted by bars, and only the first gets a level.
    auto root = CCCommonUtils::splitString(groupFor("ability")->dictionary(treeOfWar)->text("skill"), "|").front();
    auto* tree = recordOf({{"id", treeOfWar}});
    tree->set(root, std::min(lord.level, rowFor(root)->integer("max_lv")));
    listAt(seen, "ability").add(tree);
}

namespace {

/// Adds what the watchtower tells of an army's leader: the higher the tower, the more.
void addWhatTowerSees(const March& march, Dictionary& sighting) {
    constexpr int seesTalents = 5, seesResearch = 10;
    int tower = ServerCity(march.server).levelOf(BuildingType::Watchtower);
    addLearning(march.owner(), sighting);
    // Everything is added first and then cut down to what the tower shows: at level 4 neither part
    // stays, from 5 the talents do, from 10 the research as well.
    if (tower < seesTalents) sighting.remove("ability");
    if (tower < seesResearch) sighting.remove("science");
}

}  // namespace

// Files a sighting of the march in the "enemy" list and pushes it to the game. The fields that
// describeTroops lacks, such as both ends of the way and its length in time, are added before it
// is stored.
void announce(const March& march) {
    auto* sighting = describeTroops(march);
    update(*sighting, *recordOf({{"type", int(march.kind())},
                                 {"defType", int(march.targetType())},
                                 {"xy", march->integer("sp")},
                                 {"defXy", march.targetIndex()},
                                 {"createTime", march->integer64("st")},
                                 {"marchTime", march->integer64("et") - march->integer64("st")}}));
    update(*sighting, *copyOf(*march, {"monsterCount", "monsterLevel"}));
    // A march with a monster count shows its monsters as a team; what a watchtower learns about a
    // lord is left out for it.
    if (march->has("monsterCount"))
        listAt(*sighting, "team").add(recordOf({{"monsterId", march.owner().uid}, {"soldiers", listArmy(march.army())}}));
    else addWhatTowerSees(march, *sighting);
    sighting->set("tradeRes", march->object("res"));
    auto& approaching = listAt(worldOf(march.server), "enemy");
    // Sightings whose arrival time has passed are cleared out whenever a new one is added, which
    // keeps the list from growing without end.
    for (auto& earlier : recordsIn(approaching))
        if (earlier->integer64("arrivalTime") <= now()) approaching.remove(earlier);
    approaching.add(sighting);
    // The record itself stays in the list, so the message gets a copy.
    march.server.push("push.enemy.report", copyOf(*sighting));
}

void withdrawSighting(const March& march) {
    auto& approaching = listAt(worldOf(march.server), "enemy");
    auto* sighting = findRecord(approaching, "uuid", march.uuid());
    // Nothing is sent for a march that was never announced or whose arrival time has passed.
    if (!sighting || sighting->integer64("arrivalTime") <= now()) return;
    approaching.remove(sighting);
    march.server.push("push.enemy.report", recordOf({{"uuid", march.uuid()}, {"et", now()}}));  // what has arrived is forgotten
}

namespace {

/// Whether any of the way between two places is in the window around a third.
bool passes(Place from, Place to, Place centre) {
    constexpr int tilesApart = 4;
    // The figure grows by one for every 4 tiles: a way of 40 gives 40 / 4 + 1 = 11. The added 1
    // keeps it from being 0 on a very short way.
    return anyOnWay(from, to, from.tilesTo(to) / tilesApart + 1, [=](Place tile) { return Realm::isInWindow(centre, tile); });
}

void showInWindow(PracticeServer& server, Place centre, const Dictionary& request, Array& marches) {
    Realm realm(server);
    if (centre.kingdom != realm.kingdom()) return;
    for (auto& march : March::all(server)) {
        // The player's own marches and the one he asks for by uuid are shown even if they pass far
        // from the window.
        bool isAskedFor = march.isOwn() || march.uuid() == request.text("extendMarchUuid");
        if (isAskedFor || passes(realm.place(march->integer("sp")), realm.place(march->integer("dp")), centre))
            marches.add(copyOf(*march));
    }
}

void describeMarch(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto march = March::find(server, request.text("uuid"));
    if (!march) return reply.refuse(Refusal::NotFound);
    // This replaces the parameters as a whole, so it has to come before the other fields are
    // added.
    reply.params = describeTroops(*march);
    update(*reply.params, *recordOf({{"targetPointIndex", march->targetIndex()},
                                     {"marchState", (*march)->integer("sType")},
                                     {"targetType", int(march->targetType())},
                                     {"marchType", int(march->kind())},
                                     {"startStamp", (*march)->integer64("st")},
                                     {"endStamp", (*march)->integer64("et")}}));
    // A march that is alone in its party gets no list of members.
    if (auto party = march->party(); party.size() > 1)
        for (auto& member : party) listAt(*reply.params, "members").add(describeTroops(member));
}

void showSoldiersOnTile(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Army army;
    // Marches of others at the same place count as empty armies, so the sum holds the player's
    // soldiers only.
    for (auto& march : March::stayingAt(server, request.integer("point")))
        for (auto [id, count] : march.isOwn() ? march.army() : Army{}) army[id] += count;
    reply.set("point", request.integer("point"));
    reply.set("army", listArmy(army));
}

void listOwnMarches(PracticeServer& server, const Dictionary&, Reply& reply) {
    // The reply gets a clone, so that it does not share the list in which the world keeps its
    // marches.
    reply.set("m", worldOf(server).array("m")->clone());
    reply.set("army", countUnits(server));
}

/// Brings a march home that the game has seen arrive, and counts the soldiers. The game's clock may be a little ahead.
void welcomeHome(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int64_t lead = 3 * ServerTime::second;
    auto march = March::find(server, request.text("uuid"));
    // A march due in 2 seconds is brought home at once; one due in 3 or more is not.
    if (march && march->isOwn() && march->isReturning() && (*march)->integer64("et") < now() + lead) march->comeHome();
    // The answer is the same whether or not a march came home, so the game gets a fresh count of
    // soldiers in either case.
    reply.set("uuid", request.text("uuid"));
    reply.set("soldiers", countUnits(server));
}

/// Turns marches back that were bound for what is gone, and leads the player's to where their city is now.
void followMove(PracticeServer& server, Place from, Place to) {
    for (auto& march : March::all(server)) {
        // Home is where a returning march is going, but where any other march started from.
        const char* city = march.isReturning() ? "dp" : "sp";
        if (!march.isReturning() && march.targetIndex() == from.index()) {
            march.turnBack();
        } else if (march->integer(city) == from.index() && to.isOnMap()) {
            march->set(city, to.index());
            march.tell("push.world.march.add");
        }
    }
    // A move within the kingdom ends here; the marches and sightings of the old kingdom are
    // dropped only when the city leaves it.
    if (from.kingdom == to.kingdom) return;
    server.kept("marches").remove("m");  // those of others stay behind in the old kingdom
    worldOf(server).array("enemy")->clear();
}

const Answers answers([](PracticeServer& server) {
    // The window step runs when a part of the map is shown, the vacated one when a place is left.
    server.part<RealmSteps>().window.push_back(showInWindow);
    server.part<RealmSteps>().vacated.push_back(followMove);
    server.on("world.get.march", describeMarch);
    server.on("world.user.army", showSoldiersOnTile);
    server.on("world.user.march", listOwnMarches);
    server.on("common.res.syn", welcomeHome);
});

}  // namespace
