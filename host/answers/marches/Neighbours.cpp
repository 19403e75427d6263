#include "host/answers/marches/Neighbours.h"

#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "host/answers/marches/Cargo.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Sightings.h"
#include "host/server/Luck.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Territory.h"

using namespace engine;
using enum WorldCityType;
using ServerTime::minute;
using ServerTime::now;

// What the made-up lords do of their own accord. They begin it only while the player is there to see it.

namespace {

constexpr int64_t betweenOutings = 40 * ServerTime::second, betweenVisits = 23 * minute;
constexpr double shareOnMarch = 0.4;

/// The made-up lords who fit, those first who live nearest to a place.
template <class Fits>
std::vector<Lord> lordsNear(PracticeServer& server, Place place, size_t count, Fits fits) {
    auto lords = allLords(server);
    std::erase_if(lords, [&](auto& lord) { return !lord.isMadeUp || place.kingdom != homeKingdom || !fits(lord); });
    std::ranges::stable_sort(lords, {}, [&](auto& lord) { return place.tilesTo(Place::of(place.kingdom, lord.point)); });
    lords.resize(std::min(lords.size(), count));
    return lords;
}

/// Whether the time at a key has just come. It moves on either way.
bool hasJustCome(Dictionary& times, const char* key, int64_t interval) {
    int64_t due = times.integer64(key);
    if (due > now()) return false;
    times.set(key, now() + interval);
    return now() - due < minute;
}

/// The first thing that fits on the way out from a place. What lies at the player's door is left to him.
template <class Fits>
Dictionary* wildNear(const Realm& realm, Place centre, Fits fits) {
    constexpr int reach = 12, doorstep = 6;
    auto place = findNear(centre, reach, [&](Place tile) {
        auto* thing = tile.tilesTo(realm.home()) > doorstep ? realm.standingOn(tile) : nullptr;
        return thing && fits(*thing);
    });
    return place ? realm.standingOn(*place) : nullptr;
}

void noteWindow(PracticeServer& server, Place centre, const Dictionary&, Array&) {
    if (centre.kingdom == homeKingdom)
        update(server.kept("neighbours"), *recordOf({{"watched", centre.index()}, {"watchedAt", now()}}));
}

/// Sends out a lord who lives near to what the player looks at, to gather or to hunt.
void goOut(PracticeServer& server, Place watched) {
    constexpr size_t mostOut = 6, candidates = 8;
    constexpr int farthest = 40;
    auto lords = lordsNear(server, watched, candidates,
                           [&](auto& lord) { return watched.tilesTo(Place::of(watched.kingdom, lord.point)) < farthest; });
    if (lords.empty() || March::where(server, [](auto& march) { return !march.isOwn(); }).size() >= mostOut) return;
    auto& lord = drawAnyOf(server, lords);
    auto wanted = drawLot(server) < 0.5 ? ResourcePoint : WildMonster;
    auto* tile = wildNear(Realm(server), watched.moved(int(drawLot(server) * 16) - 8, int(drawLot(server) * 16) - 8),
                          [&](auto& thing) {
                              return typeOf(thing) == wanted && thing.integer("t1") < Monster::goblins &&
                                     March::stayingAt(server, thing.integer("i")).empty();
                          });
    if (tile) marchOf(server, lord, wanted == WildMonster ? MethodMonster : MethodNormal, *tile).setOut();
}

void sendToPlayer(March march) {
    march.setOut();
    announce(march);
}

/// Sends a stranger of about the player's strength against something of his. Beginners are left in peace.
void threaten(PracticeServer& server, MarchMethodType kind, int index) {
    constexpr int lowestCastle = 5, levelsApart = 3;
    auto player = ownLord(server);
    Realm realm(server);
    auto* tile = realm.at(index);
    auto foes = lordsNear(server, realm.home(), 1, [&](auto& lord) {
        return !isFriend(server, lord, player.uid) && std::abs(lord.castleLevel - player.castleLevel) <= levelsApart;
    });
    if (!tile || foes.empty() || player.castleLevel < lowestCastle || isProtected(server, *tile)) return;
    auto march = marchOf(server, foes.front(), kind, *tile);
    march->set("foe", player.uid);
    sendToPlayer(march);
}

March marchToCity(PracticeServer& server, const Lord& ally, MarchMethodType kind) {
    return marchOf(server, ally, kind, *Realm(server).at(ownLord(server).point));
}

void reinforce(PracticeServer& server, const Lord& ally) {
    auto march = marchToCity(server, ally, MethodReinforce);
    march.setArmy(fitted(march.army(), roomForHelp(server, ownLord(server))));
    if (sizeOf(march.army()) > 0) sendToPlayer(march);
}

void sendGift(PracticeServer& server, const Lord& ally) {
    auto caravan = marchToCity(server, ally, MethodResourceHelp);
    int amount = 500 * ally.castleLevel;
    caravan->set("res", listResources({{Resource::Wood, amount}, {Resource::Food, amount}}));
    sendToPlayer(caravan);
}

/// Calls against a monster that the ally could beat alone: whoever joins him is not led to his death.
void callRally(PracticeServer& server, const Lord& ally) {
    Realm realm(server);
    double power = sumOf(armyOf(ally, shareOnMarch), "power");
    auto* monster = wildNear(realm, realm.place(ally.point), [&](const Dictionary& thing) {
        return typeOf(thing) == WildMonster && sumOf(armyOf(rowFor(thing.integer("t1"))->text("arm")), "power") < power;
    });
    if (!monster) return;
    auto rally = marchOf(server, ally, MethodRallyStart, *monster);
    rally->set("wait", 10 * minute);
    rally->set("monsterId", monster->integer("t1"));
    errandOf(rally).depart(rally);
}

/// Goes to a building that is not finished, or else to guard the fortress.
void helpOnTerritory(PracticeServer& server, const Lord& ally) {
    auto sites = Territory(server, homeKingdom).all();
    std::erase_if(sites, [&](auto& site) {
        bool needsTroops = !Territory::isFinished(*site) || site->integer("type") == int(AllianceFortress);
        return site->text("allianceId") != ally.allianceId || !needsTroops ||
               !March::stayingAt(server, site->integer("pointId")).empty();
    });
    auto site = std::ranges::min_element(sites, {}, [](auto& site) { return Territory::isFinished(*site); });
    if (site != sites.end()) marchOf(server, ally, MethodNormal, *Realm(server).at((*site)->integer("pointId"))).setOut();
}

/// Has the nearest of the player's allies do something, if there is one.
void haveAlly(PracticeServer& server, void (*act)(PracticeServer&, const Lord& ally)) {
    if (auto allies = nearestAllies(server, 1); !allies.empty()) act(server, allies.front());
}

/// Sends the next visitor: the kinds take turns.
void visit(PracticeServer& server) {
    enum { Scouts, Raid, Gift, Rally, RaidOnVillage, Garrison, Kinds };
    int city = ownLord(server).point;
    switch ((addTo(server.kept("neighbours"), "visits", 1) - 1) % Kinds) {
        case Scouts: return threaten(server, MethodScout, city);
        case Raid: threaten(server, MethodNormal, city); return haveAlly(server, reinforce);
        case Gift: return haveAlly(server, sendGift);
        case Rally: return haveAlly(server, callRally);
        case Garrison: return haveAlly(server, helpOnTerritory);
        case RaidOnVillage:
            if (auto villages = villagesOf(*server.player()); !villages.empty())
                threaten(server, MethodNormal, villages.front()->integer("worldPointId"));
    }
}

void stir(PracticeServer& server) {
    constexpr int64_t attentionLasts = 5 * minute;
    auto& times = server.kept("neighbours");
    if (kingdomOf(*server.player()) != homeKingdom) return;
    if (hasJustCome(times, "nextVisit", betweenVisits)) visit(server);
    if (now() < times.integer64("watchedAt") + attentionLasts && hasJustCome(times, "nextOuting", betweenOutings))
        goOut(server, Place::of(homeKingdom, times.integer("watched")));
}

const Answers answers([](PracticeServer& server) {
    server.onTime(stir);
    server.part<RealmSteps>().window.push_back(noteWindow);
});

}  // namespace

std::vector<Lord> nearestAllies(PracticeServer& server, size_t count) {
    auto alliance = ownLord(server).allianceId;
    return lordsNear(server, Realm(server).home(), count,
                     [&](auto& lord) { return !alliance.empty() && lord.allianceId == alliance; });
}

March marchOf(PracticeServer& server, const Lord& lord, MarchMethodType kind, const Dictionary& tile) {
    March march(server, lord, kind, tile, {});
    if (errandOf(march).hasSoldiers) march.setArmy(armyOf(lord, shareOnMarch));
    return march;
}
