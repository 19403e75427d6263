/*
 * Works out from the lords' records what stands on a kingdom's map and who holds it.
 * `settlementsOf` gathers the tiles with the holder's "oid", and `nameHolder` looks up that "oid"
 * to add his name, alliance, shield and fire. A shield can be noted in `world("lords")` or among
 * the statuses of a player's record, and `shieldEndOf` merges the two for the tiles and for
 * `dropShield`. Records hold times in the units of `ServerTime`, while tiles get them divided by
 * `ServerTime::second`.
 */
#include "host/server/world/Settlements.h"

#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/VillageYield.h"
#include "game/buildings/status/CityShield.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Territory.h"

using namespace engine;
using enum WorldCityType;

namespace {

Dictionary* tileOfVillage(const Dictionary& village, const std::string& holder) {
    auto* tile = newVillage(productOf(village), village.integer("level"));
    tile->set("oid", holder);
    tile->set("v", village.integer("alreadyOwnRes"));
    // A fire that has burnt out adds no "ft" here, whereas `describeCity` sets the key in any
    // case.
    if (int64_t ends = village.integer64("stopFireTime"); ends > ServerTime::now()) tile->set("ft", ends / ServerTime::second);
    return tile;
}

const Dictionary& changesIfAny(PracticeServer& server, const std::string& uid) { return *server.world("lords").dictionary(uid); }

void describeCity(PracticeServer& server, const Lord& lord, Dictionary& tile) {
    auto* player = playerRecordOf(server, lord.uid);
    // The same moment has two names: "ft" under "world" in a player's record, "fireEnds" in the
    // changes of a lord without such a record.
    int64_t fireEnds = player ? player->dictionary("world")->integer64("ft")
                              : changesIfAny(server, lord.uid).integer64("fireEnds");
    tile.set("l", lord.castleLevel);
    tile.set("pt", shieldEndOf(server, lord.uid) / ServerTime::second);
    tile.set("ft", fireEnds / ServerTime::second);
    update(tile, *titlesOf(server, lord.uid));
    // Picks out the one key, so that the other fields of the "user" record do not end up in a
    // tile.
    update(tile, *copyOf(player ? *player->dictionary("user") : changesIfAny(server, lord.uid), {"autograph"}));
}

}  // namespace

int kingdomOf(const Dictionary& player) { return player.dictionary("user")->integer("serverId"); }

// Zero or less means that he is not away: with "serverId" 7, a source of 3 gives 3, and a source
// of 0 gives 7.
int nativeKingdomOf(const Dictionary& player) {
    int left = player.dictionary("user")->integer("crossFightSrcServerId");
    return left > 0 ? left : kingdomOf(player);
}

Dictionary* ownVillageOn(PracticeServer& server, int index) { return findRecord(buildingsOf(server), "worldPointId", index); }

int posOfPart(const Dictionary& village, int partType) {
    return FunBuildController::posOfKey(FunBuildController::keyOfVillagePart(partType, village.integer("pos")));
}

// Takes "para4" of the castle as a percentage of the part's own "para1": 200 and 150 give 300. The
// result is 0 while the part or the castle is missing.
double figureOfPart(PracticeServer& server, const Dictionary& village, int partType) {
    auto* castle = ServerCity(server).bestBuilding(BuildingType::Main);
    // The type alone is not enough, as several villages can have the same part; the "pos" ties it
    // to this one.
    auto* part = findRecord(buildingsOf(server), [&](const Dictionary& building) {
        return building.integer("itemId") == partType && building.integer("pos") == posOfPart(village, partType);
    });
    return part && castle ? part->number("para1") * castle->number("para4") / 100 : 0;
}

// Whatever is neither food nor iron counts as wood, so there is a product for any "starNum".
int productOf(const Dictionary& village) {
    switch (village.integer("starNum")) {
        case VillageFood: return Resource::Food;
        case VillageIron: return Resource::Iron;
        default: return Resource::Wood;
    }
}

// Filters and sorts a list of its own, so the player's "building" array keeps its order.
std::vector<Ref<Dictionary>> villagesOf(const Dictionary& player) {
    auto villages = recordsIn(*player.array("building"));
    std::erase_if(villages, [](auto& building) { return building->integer("itemId") != BuildingType::Village; });
    std::ranges::sort(villages, {}, [](auto& village) { return village->integer("pos"); });
    return villages;
}

// The latest end counts, and one that has passed reads as none: ends of 1000 and 5000 give 5000 at
// the time 3000, but 0 at 6000.
int64_t shieldEndOf(PracticeServer& server, const std::string& uid) {
    int64_t ends = changesIfAny(server, uid).integer64("shieldEnds");
    if (auto* player = playerRecordOf(server, uid)) {
        auto* statuses = player->dictionary("effectState");
        for (auto& [id, end] : *statuses)
            if (isCityShield(intOf(id))) ends = std::max(ends, statuses->integer64(id));
    }
    return ends > ServerTime::now() ? ends : 0;
}

bool dropShield(PracticeServer& server) {
    if (shieldEndOf(server, server.uid()) == 0) return false;
    auto& statuses = statusEndsOf(server);
    // Goes through the keys rather than the entries, because entries are removed on the way.
    for (auto& id : statuses.keys())
        if (isCityShield(intOf(id))) statuses.remove(id);
    return true;
}

// The better of wall and hall counts, not their sum: 3000 and 5000 with a bonus of 200 make 5200.
// Without either building the bonus is all there is, and fractions are cut off.
int64_t mostDefence(PracticeServer& server) {
    double built = 0;
    for (int type : {BuildingType::Wall, BuildingType::AllianceHall})
        if (auto* building = ServerCity(server).bestBuilding(type)) built = std::max(built, building->number("para2"));
    return int64_t(built + bonusOf(server, Effect::CityDefence));
}

// `emplace` keeps what is already on a point, so the order decides if two things share one: what
// an earlier lord has comes first, and alliances' buildings come last.
std::unordered_map<int, Ref<Dictionary>> settlementsOf(PracticeServer& server, int kingdom) {
    std::unordered_map<int, Ref<Dictionary>> tiles;
    for (auto& lord : allLords(server)) {
        if (lord.kingdom != kingdom) continue;
        tiles.emplace(lord.point, recordOf({{"t", int(PlayerCity)}, {"oid", lord.uid}}));
        // Made-up lords have no player record to look up, so they add a city but no villages.
        auto* player = lord.isMadeUp ? nullptr : playerRecordOf(server, lord.uid);
        if (!player) continue;
        for (auto& village : villagesOf(*player))
            tiles.emplace(village->integer("worldPointId"), tileOfVillage(*village, lord.uid));
    }
    for (auto& building : Territory(server, kingdom).all())
        tiles.emplace(building->integer("pointId"), Territory::tileOf(*building));
    return tiles;
}

// Leaves the tile as it is when it has no "oid" or when no lord answers to it.
void nameHolder(PracticeServer& server, Dictionary& tile) {
    auto lord = tile.has("oid") ? lordOf(server, tile.text("oid")) : std::nullopt;
    if (!lord) return;
    // "asn" starts out empty so that the key is there for a lord without an alliance too; the next
    // step overwrites it for the others.
    update(tile, *recordOf({{"o", lord->name}, {"pic", lord->pic}, {"ai", lord->allianceId}, {"asn", ""}}));
    if (auto* alliance = allianceOf(server, lord->allianceId)) {
        tile.set("asn", alliance->text("abbr"));
        tile.set("afn", alliance->text("alliancename"));
        tile.set("aic", alliance->text("icon"));
    }
    if (typeOf(tile) == PlayerCity) describeCity(server, *lord, tile);
    if (typeOf(tile) == Village) tile.set("pt_resource", shieldEndOf(server, lord->uid) / ServerTime::second);
}
