/*
 * Moves cities and villages, and decides where they may stand. A move writes the new tile into the
 * player's records first, then restores his defence, then announces the move to the game and to
 * the `RealmSteps`. Whoever comes to a kingdom where his old ground may be taken gets a place
 * through `roomAgainAt`, which builds a new `Realm` each time and so sees what was placed just
 * before.
 */
#include "host/server/world/Moves.h"

#include "game/models/city/GridType.h"
#include "host/server/people/Lords.h"
#include "host/server/player/User.h"
#include "host/server/Players.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Territory.h"

#include <random>

using namespace engine;

namespace {

void announceMove(PracticeServer& server, WorldCityType type, int level, Place from, Place to) {
    // The game is told of tiles only for a move within one kingdom: first that the old tile is
    // ground, then what stands on the new one. The `vacated` steps run for every move.
    if (from.kingdom == to.kingdom) {
        server.push("push.world.mv",
                    recordOf({{"i", from.index()}, {"t", int(WorldCityType::Ground)}, {"o", ownLord(server).name}}));
        server.push("push.world.mv", recordOf({{"i", to.index()},
                                               {"op", from.index()},
                                               {"t", int(type)},
                                               {"o", ownLord(server).name},
                                               {"l", level},
                                               {"time", shieldEndOf(server, server.uid())}}));
    }
    for (auto& step : server.part<RealmSteps>().vacated) step(server, from, to);
}

void restoreDefence(PracticeServer& server) {
    update(worldOf(server), *recordOf({{"ft", 0}, {"lastCityDefTime", 0}, {"cityDefValue", mostDefence(server)}}));
}

}  // namespace

bool hasMarchesOut(PracticeServer& server) { return !worldOf(server).array("m")->empty(); }

bool maySettleOn(PracticeServer& server, const Realm& realm, Place place, int width, int leaving) {
    if (!realm.exists() || !realm.isFree(place, width, leaving)) return false;
    // Ground that nobody claims is open to all. Claimed ground is open only to the claimant's own
    // alliance.
    auto* claimant = Territory(server, place.kingdom).claimantOf(place);
    return !claimant || claimant->text("allianceId") == ownLord(server).allianceId;
}

std::optional<Place> randomPlaceForCity(PracticeServer& server) {
    constexpr int margin = 50;
    Realm realm(server);
    std::minstd_rand dice(uint32_t(ServerTime::now() % ServerTime::day) + uint32_t(realm.home().index()));
    // The centre keeps 50 tiles from each edge, and the search reaches just as far, so its squares
    // never leave the map.
    auto anywhere = [&] { return margin + int(dice() % (Place::side - 2 * margin)); };
    return findNear({realm.kingdom(), anywhere(), anywhere()}, margin, [&](Place place) {
        return place.ring() > WorldGeometry::relicGroundReach + 1 && maySettleOn(server, realm, place, 2);
    });
}

Dictionary* placesOfVillages(PracticeServer& server) {
    auto* places = Dictionary::create();
    for (auto& village : villagesOf(*server.player())) places->set(village->integer("pos"), village->integer("worldPointId"));
    return places;
}

Place roomAgainAt(PracticeServer& server, Place before, int width) {
    Realm realm(server, before.kingdom);
    // The old place needs only to be unbuilt; wild things there do not matter. The search for
    // another applies the stricter rules of `maySettleOn`. If it finds nothing, the old place is
    // returned although it is built on.
    if (realm.isUnbuilt(before, width)) return before;
    return findNear(before, Place::side, [&](Place near) { return maySettleOn(server, realm, near, width); }).value_or(before);
}

void settleApart(PracticeServer& server) {
    auto lords = playerRecords(server);
    // In falling order, lords without a kept "day" come first, and within each group the greater
    // uid. The last is thus the smallest uid among those who have been here. The list must hold at
    // least one lord.
    std::ranges::sort(lords, std::greater(), [&](auto& lord) {
        auto uid = lord->dictionary("user")->text("uid");
        return std::pair(server.players().keptOf(uid, "day").empty(), uid);  // who has never been here comes later than all
    });
    lords.pop_back();  // who was here first stays where he is
    // Each lord is settled before the next is looked at. Of two on the same tile the first gives
    // way, and the other then finds it free and stays.
    for (auto& lord : lords) {
        auto& world = recordAt(*lord, "world");
        auto home = Place::of(kingdomOf(*lord), world.integer("point"));
        world.set("point", 0);  // or his own city would stand in his way
        int point = roomAgainAt(server, home, 2).index();
        world.set("point", point);
        if (point != home.index()) world.set("srcServerPointId", point);
    }
}

void settleIn(PracticeServer& server, Place city, const Dictionary* villagesBefore) {
    // The old home has to be read before the next two lines overwrite it.
    Place from = Realm(server).home();
    worldOf(server).set("point", city.index());
    userOf(server).set("serverId", city.kingdom);
    if (from.kingdom == city.kingdom) return;
    auto villages = villagesOf(*server.player());
    // All are taken off the map before the first is placed again. An index of 0 means no tile.
    for (auto& village : villages) village->set("worldPointId", 0);  // or they would stand in each other's way
    for (auto& village : villages) {
        // "pos" is the key that `placesOfVillages` uses. A village without an earlier place there
        // is settled as near the city as possible.
        int before = villagesBefore ? villagesBefore->integer(village->integer("pos")) : 0;
        auto place = before > 0 ? Place::of(city.kingdom, before) : city;
        village->set("worldPointId", roomAgainAt(server, place, 1).index());
    }
}

void moveCity(PracticeServer& server, Place to) {
    // Taken before `settleIn`, or the announcement would name the new place as the old one too.
    Place from = Realm(server).home();
    int ground = to.ring() <= WorldGeometry::relicGroundReach ? GridType::NearThrone : GridType::FarFromThrone;
    settleIn(server, to);
    update(worldOf(server), *recordOf({{"srcServerPointId", to.index()}, {"gridType", ground}}));
    restoreDefence(server);
    announceMove(server, WorldCityType::PlayerCity, ownLord(server).castleLevel, from, to);
}

void moveVillage(PracticeServer& server, Place from, Place to) {
    auto* village = ownVillageOn(server, from.index());
    if (!village) return;
    village->set("worldPointId", to.index());
    // A fire that would burn on stops now; one that is already out keeps its earlier time.
    village->set("stopFireTime", std::min(village->integer64("stopFireTime"), ServerTime::now()));
    restoreDefence(server);  // the game does the same for whatever moves
    announceMove(server, WorldCityType::Village, village->integer("level"), from, to);
}
