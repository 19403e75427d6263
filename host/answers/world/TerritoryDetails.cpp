/*
 * Shows an alliance's territory, as an overview of its buildings or as one building in detail, and
 * lets a member's troops be sent home from one. Territory gives the buildings and March the
 * troops, and what describe() makes of a building is the entry to which the rest is added. The
 * detail also lists troops that are still on their way, while the overview counts only those that
 * stay there.
 */
#include "game/base/LocalController.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/March.h"
#include "host/answers/marches/Sightings.h"
#include "host/answers/marches/Warehouse.h"
#include "host/answers/world/Placing.h"
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/Refusal.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"

using namespace engine;
using enum WorldCityType;

namespace {

/// Whether troops work at their target or guard it, or are on their way to. Those of a rally are not until it has arrived.
bool isCrew(const March& march) { return !march.isReturning() && !march->has("team") && sizeOf(march.army()) > 0; }

/// Adds who of the player's side is at a building or on his way there, and how many soldiers of all sides are there.
void addCrew(PracticeServer& server, int index, Dictionary& detail) {
    auto& army = listAt(detail, "army");
    for (auto& march : March::where(server, [=](auto& march) { return march.targetIndex() == index && isCrew(march); })) {
        // Soldiers count once they have arrived, whoever they belong to; troops are listed on
        // their way, too, but only those of friends. A stranger's 500 in the building add 500 here
        // and no entry to "army".
        if (march.isStaying()) addTo(detail, "alreadySoldier", sizeOf(march.army()));
        if (isFriend(server, march.owner(), server.uid())) army.add(describeTroops(march));
    }
    detail.set("maxSoldier", Territory::garrisonSize);
}

/// A tower's record has its "victims": what each lord has lost of each type.
Array* listVictims(PracticeServer& server, const Dictionary& tower) {
    auto* list = Array::create();
    auto* victims = tower.dictionary("victims");
    for (auto& uid : victims->keys()) {
        auto lord = lordOf(server, uid);
        // Someone whom lordOf() does not find is left out, with his losses.
        if (!lord) continue;
        auto* entry = describeLord(server, *lord);
        entry->set("dead", copyOf(*victims->dictionary(uid)));
        list->add(entry);
    }
    return list;
}

void showBuilding(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Realm realm(server);
    Territory territory(server, realm.kingdom());
    int index = request.integer("point");
    auto* building = territory.on(index);
    if (!building) return reply.refuse(Refusal::NotFound);
    // Replaces the reply's parameters, so it has to come before everything that is added to them.
    reply.params = territory.describe(*building);
    addCrew(server, index, *reply.params);
    reply.set("active", int(territory.rangeOf(*building) > 0 && Territory::isFinished(*building)));
    // Not a refusal: who is of another alliance gets the answer as it is so far, without the
    // victims of a tower or the stores of a warehouse.
    if (building->text("allianceId") != ownLord(server).allianceId) return;
    if (building->integer("type") == int(AllianceTower)) reply.set("kill", listVictims(server, *building));
    if (building->integer("type") == int(AllianceWarehouse)) reply.set("resourceList", listStores(server, *building));
}

void sendMemberHome(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto march = March::find(server, request.text("uuid"));
    // A march that is unknown, on its way back, part of a rally or without soldiers leads to no
    // building, just like one whose target is none. All of these are refused as not found.
    auto* building = march && isCrew(*march) ? Territory(server, Realm(server).kingdom()).on(march->targetIndex()) : nullptr;
    if (!building) return reply.refuse(Refusal::NotFound);
    auto ours = alliance.text("uid");
    // Both have to belong to the alliance: the building, and the lord whose troops they are.
    if (building->text("allianceId") != ours || march->owner().allianceId != ours) return reply.refuse(Refusal::NotAllowed);
    march->turnBack();
}

/// A building as it is now, with the troops in it.
Dictionary* entryOf(PracticeServer& server, const Territory& territory, const Dictionary& building) {
    auto* entry = territory.describe(building);
    entry->set("curDef", Territory::durabilityNow(building));
    if (building.integer("type") == int(AllianceWarehouse)) entry->set("resourceList", listStores(server, building));
    // Sums up the troops of everybody who stays there. Without any, nothing is added to either
    // figure.
    for (auto& march : March::stayingAt(server, building.integer("pointId"))) {
        addTo(*entry, "troopNum", sizeOf(march.army()));
        addTo(*entry, "power", int64_t(sumOf(march.army(), "power")));
    }
    return entry;
}

/// Lists the fortresses or the towers by their numbers. One that is unlocked but does not stand has no tile.
void listNumbered(PracticeServer& server, const Territory& territory, const Dictionary& alliance, WorldCityType kind,
                  Array& list) {
    // Sorted by number, which gives the list its order. Two buildings with the same number are
    // both kept, which a plain map would not do.
    std::multimap<int, Dictionary*> byNumber;
    for (auto& building : territory.of(alliance.text("uid"), kind))
        byNumber.emplace(building->integer("count"), entryOf(server, territory, *building));
    // Fills the free numbers from 1 on until there are as many entries as are allowed. If 4 are
    // allowed and 1 and 3 stand, it adds 2 and 4. If as many or more stand already, it adds none.
    for (int number = 1, most = mostAllowed(server, alliance, kind); std::ssize(byNumber) < most; ++number) {
        if (byNumber.contains(number)) continue;
        // Made of alliance, kind and number, so the same gap has the same uid each time it is
        // listed.
        auto uid = fmt::format("{}_{}_{}", alliance.text("uid"), int(kind), number);
        byNumber.emplace(number, recordOf({{"uid", uid}, {"type", int(kind)}, {"count", number}, {"pointId", 0}}));
    }
    for (auto [number, entry] : byNumber) list.add(entry);
}

void showOverview(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply& reply) {
    // The kingdom is the alliance's, whereas showBuilding() looks in the player's own realm.
    Territory territory(server, kingdomOfAlliance(server, alliance));
    auto &buildings = listAt(*reply.params, "territory"), &flags = listAt(*reply.params, "territoryFlag");
    for (auto kind : {AllianceFortress, AllianceTower}) listNumbered(server, territory, alliance, kind, buildings);
    // These have no numbered places to fill, so only those that stand are listed.
    for (auto type : {AllianceSuperMine, AllianceWarehouse})
        for (auto& building : territory.of(alliance.text("uid"), type)) buildings.add(entryOf(server, territory, *building));
    // Banners go into a list of their own, and their "flag" is told as "banner".
    for (auto& banner : territory.of(alliance.text("uid"), AllianceBanner)) {
        auto* entry = entryOf(server, territory, *banner);
        entry->set("banner", banner->text("flag"));
        flags.add(entry);
    }
    reply.set("num", int(groupFor("territory")->size()));
    reply.set("castlePoint", ownLord(server).point);
    update(*reply.params, *describeLimits(server, alliance));
}

const Answers answers([](PracticeServer& server) {
    onAlliance(server, "territory.check", showOverview);
    server.on("territory.detail", showBuilding);
    onLedAlliance(server, "world.march.member.retreat", sendMemberHome);
});

}  // namespace
