/*
 * Answers where things are that the player looks for: monsters, mines, ponds, towns, the boss,
 * other lords and his alliance's places. Searches for things that stand on tiles go through
 * nearest(), which tries the places around his city with a test for what fits. The handlers
 * registered at the end write the finds into the reply. A search for a single thing answers with
 * the index of its main tile, and 0 if nothing fits.
 */
#include "game/models/city/ResourceInfo.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"
#include "host/server/world/Wilds.h"

#include <cstring>

using namespace engine;
using enum WorldCityType;

namespace {

// What lies farther from the home city than this counts as not found, for nearest() and for ponds
// alike.
constexpr int searchReach = 120;

/// The nearest things around the player's city that fit and that nobody holds.
template <class Fits>
std::vector<Realm::Tile> nearest(PracticeServer& server, size_t wanted, Fits fits) {
    Realm realm(server);
    std::vector<Realm::Tile> found;
    findNear(realm.home(), searchReach, [&](Place place) {
        auto* tile = realm.standingOn(place);
        if (tile && !tile->has("oid") && fits(*tile)) found.emplace_back(tile);
        // True ends the walk. If the reach is used up first, fewer than wanted come back, so
        // callers must not count on the number.
        return found.size() >= wanted;
    });
    return found;
}

/// The main tile of the nearest thing that fits; 0 for none.
template <class Fits>
int indexOfNearest(PracticeServer& server, Fits fits) {
    auto found = nearest(server, 1, fits);
    return found.empty() ? 0 : found.front()->integer("i");
}

// Both ends are included, so equal ids fit a single kind. The bounds are captured by value, as the
// test is used after this call has returned.
auto isMonsterOf(int lowestId, int highestId) {
    return [=](const Dictionary& tile) {
        return typeOf(tile) == WildMonster && tile.integer("t1") >= lowestId && tile.integer("t1") <= highestId;
    };
}

int indexOfMonster(PracticeServer& server, int id) { return indexOfNearest(server, isMonsterOf(id, id)); }

// The order of the enumerators is the number that a request has as its "type": 0 for Monsters up
// to 4 for Ponds. Inserting one in between would shift the others.
int search(PracticeServer& server, int kind, int level) {
    enum { Monsters, Goblins, Relics, SilverMines, Ponds };
    switch (kind) {
        // The level is forced into the range that exists before it is added to the base id: 0
        // searches for level 1, and one that is too high for the highest.
        case Monsters: return indexOfMonster(server, Monster::ordinary + std::clamp(level, 1, Monster::highestOrdinary));
        case Goblins: return indexOfMonster(server, Monster::goblins + std::clamp(level, 1, Monster::highestGoblin));
        case Relics: return indexOfNearest(server, [](const Dictionary& tile) { return typeOf(tile) == Relic; });
        // Here the level is not clamped but has to match exactly, so a level that no free mine in
        // reach has gives 0.
        case SilverMines:
            return indexOfNearest(server, [&](const Dictionary& tile) {
                return typeOf(tile) == ResourcePoint && tile.integer("t1") == Resource::Silver && tile.integer("l") == level;
            });
        case Ponds: return findNear(Realm(server).home(), searchReach, isFishingWater).value_or(Place{}).index();
        default: return 0;
    }
}

/// Finds monsters that the player is ready for, when he shakes his phone.
void findMonsters(PracticeServer& server, const Dictionary&, Reply& reply) {
    constexpr int wanted = 5;
    // One level beyond his record: with a "pveLevel" of 4, the ids from ordinary + 1 to ordinary +
    // 5 fit.
    int level = std::min(lordRecordOf(server).integer("pveLevel") + 1, Monster::highestOrdinary);
    auto& monsters = listAt(*reply.params, "monsters");
    for (auto& tile : nearest(server, wanted, isMonsterOf(Monster::ordinary + 1, Monster::ordinary + level)))
        monsters.add(recordOf({{"id", tile->integer("i")}, {"pointItem", tile->integer("t1")}}));
}

void findWelfareTowns(PracticeServer& server, const Dictionary&, Reply& reply) {
    constexpr int wanted = 5;
    auto& towns = listAt(*reply.params, "list");
    for (auto& town : nearest(server, wanted, [](const Dictionary& tile) { return typeOf(tile) == WelfareTown; }))
        towns.add(town);
}

void findBoss(PracticeServer& server, const Dictionary&, Reply& reply) {
    Realm realm(server);
    auto* boss = realm.at(lairOfBoss(realm.kingdom()));
    if (!boss) return reply.refuse(Refusal::NotFound);
    reply.set("id", boss->integer("i"));
}

void findLords(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int pageSize = 20;
    auto wanted = request.text("name");
    // Pages count from 1: page 1 skips nobody, page 3 skips 40 lords.
    int64_t toSkip = (request.integer64("page") - 1) * pageSize;
    auto& list = listAt(*reply.params, "list");
    for (auto& lord : allLords(server)) {
        bool fits = lord.uid != server.uid() && strcasestr(lord.name.c_str(), wanted.c_str());
        // The order of the tests matters: only a lord who fits may lower toSkip. On page 2 it
        // starts at 20, the first twenty who fit bring it to 0, and the twenty-first is listed.
        if (fits && toSkip-- <= 0 && list.size() < pageSize) list.add(describeLord(server, lord));
    }
}

/// Lists what the minimap marks: the alliance's leader, its members and its fortresses, and the fortresses of the others.
void findAllies(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto allianceId = ownLord(server).allianceId;
    if (allianceId.empty()) return;
    int kingdom = Realm(server).kingdom();
    auto members = membersOf(server, allianceId);
    // Read before the members in other kingdoms are erased, since the leader is the first of the
    // whole list. If he is elsewhere himself, no leader's "pointId" is told.
    auto leader = members.front().uid;
    std::erase_if(members, [=](auto& member) { return member.kingdom != kingdom; });
    for (auto& member : members) {
        if (member.uid == leader) reply.set("pointId", member.point);
        if (member.uid != server.uid()) listAt(*reply.params, "memberPointId").add(recordOf({{"pointId", member.point}}));
    }
    for (auto& building : Territory(server, kingdom).all()) {
        auto* alliance = allianceOf(server, building->text("allianceId"));
        // A building whose alliance is not found is passed over, as level and abbreviation are the
        // alliance's.
        if (!alliance || building->integer("type") != int(AllianceFortress)) continue;
        listAt(*reply.params, alliance->text("uid") == allianceId ? "territoryPointId" : "seniorAllianceSimpleInfo")
            .add(recordOf({{"pointId", building->integer("pointId")},
                           {"level", alliance->integer("allianceLevel")},
                           {"abbr", alliance->text("abbr")}}));
    }
}

const Answers answers([](PracticeServer& server) {
    server.on("world.search.point", [&server](const Dictionary& request, Reply& reply) {
        reply.set("worldPoint", search(server, request.integer("type"), request.integer("level")));
    });
    server.on("world.flush.monster", [&server](const Dictionary&, Reply& reply) {
        reply.set("flushPoint", indexOfMonster(server, Monster::ordinary + 1));
    });
    server.on("monster.find", findMonsters);
    server.on("welfare.ls", findWelfareTowns);
    server.on("get.act.boss.point", findBoss);
    server.on("world.search.user", findLords);
    server.on("world.al.leader.pt", findAllies);
});

}  // namespace
