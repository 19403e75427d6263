/*
 * Places and removes what an alliance puts on the map: its five kinds of buildings and the boss
 * that it summons. Each entry of the table of kinds gets a pair of commands, and build and
 * withdraw serve them all. They and summonBoss first ask buildersAlliance whether the player may
 * act. The checks come before the payment, and the world changes only after it, so a refusal costs
 * nothing. The functions at the end tell the limits by the same rules that build and summonBoss
 * enforce.
 */
#include "host/answers/world/Placing.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/world/Realm.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Abroad.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"

using namespace engine;
using enum WorldCityType;

namespace Refusal {
constexpr auto WrongGround = "world_wrong_ground";
constexpr auto NoAlliancePoints = Text::notEnoughAlliancePoints;
constexpr auto BannersUnfinished = Text::finishBannersFirst;
}  // namespace Refusal

namespace {

constexpr int priceOfBoss = 5000, bossesADay = 2;

struct PlacedKind {
    WorldCityType type;
    const char* commands;  // what their names begin with
};

constexpr PlacedKind kinds[] = {{AllianceFortress, "territory."},
                                {AllianceTower, "territory.turret."},
                                {AllianceSuperMine, "territory.resource."},
                                {AllianceWarehouse, "territory.warehouse."},
                                {AllianceBanner, "territory.flag."}};

/// What a list of the settings' "alliance_level" says for this alliance; its last entry holds for all higher levels.
int64_t ruleFor(PracticeServer& server, const Dictionary& alliance, const char* list) {
    auto values = server.settings().dictionary("alliance_level")->text(list);
    // A list of "10;20;30" gives 30 at level 3 and still 30 at level 9.
    return numberForLevel<int64_t>(values, ";", alliance.integer("allianceLevel"));
}

/// The rows of the table whose conditions the alliance meets: each unlocks a fortress and some towers.
auto unlockedRows(PracticeServer& server, const Dictionary& alliance) {
    auto* size = describeAlliance(server, alliance);
    int research = researchLevelsOf(alliance);
    auto rows = recordsIn(*groupFor("territory"));
    // A row has to meet all three conditions, on members, fighting power and research; failing one
    // removes it. Only this list of rows is thinned, not the table.
    std::erase_if(rows, [&](auto& row) {
        return size->integer("curMember") < row->integer("condition1") ||
               size->integer64("fightpower") < row->integer64("condition2") || research < row->integer("condition3");
    });
    return rows;
}

/// The "count" of the bosses that an alliance has called today, and the "pointId" of the latest.
Dictionary& summonsOf(Dictionary& alliance) {
    auto& summons = recordAt(alliance, "summons");
    int64_t today = beginningOf(Span::Today);
    // The count goes back to 0 at the first look on a new day, so it should be read only through
    // here. The "pointId" of the last boss outlives the day.
    if (summons.integer64("day") != today) update(summons, *recordOf({{"day", today}, {"count", 0}}));
    return summons;
}

int64_t countUnfinished(const std::vector<Territory::Building>& buildings) {
    return std::ranges::count_if(buildings, [](auto& building) { return !Territory::isFinished(*building); });
}

/// The player's alliance when he may build for it, which he does at home; else it refuses. The reply names the point under both
/// its keys.
Dictionary* buildersAlliance(PracticeServer& server, const Dictionary& request, Reply& reply) {
    for (auto* key : {"point", "pointId"}) reply.set(key, request.integer("point"));
    auto* alliance = ledAlliance(server, reply);
    // A null alliance is passed on as it is, so callers need only test the result and return.
    return alliance && isAbroad(server) ? reply.refuse<Dictionary*>(Refusal::NotAbroad) : alliance;
}

/// A fortress needs free ground, a banner free ground near its alliance's, and the others the alliance's own.
bool isRightGround(const Territory& territory, const Dictionary& building, Place place) {
    auto isOwn = [&](Place near) { return territory.isGroundOf(building.text("allianceId"), near); };
    if (place.ring() <= WorldGeometry::relicGroundReach) return false;
    // A range of 0 means that the building claims no ground itself, so it has to stand on what the
    // alliance already has.
    if (territory.rangeOf(building) == 0) return isOwn(place);
    // From here on it is a fortress or a banner, which would claim ground: a place that is already
    // claimed is out, even if the claim is the alliance's own.
    if (territory.claimantOf(place)) return false;
    // With a range of 5 the search goes 5 / 2 + 1 = 3 tiles out, and a banner with none of its
    // alliance's ground that near is refused. A fortress skips the search, since it may start new
    // ground.
    return building.integer("type") == int(AllianceFortress) || findNear(place, territory.rangeOf(building) / 2 + 1, isOwn);
}

bool payFromFunds(PracticeServer& server, Dictionary& alliance, int64_t price, Reply& reply) {
    if (alliance.integer64("alliancepoint") < price) reply.refuse(Refusal::NoAlliancePoints);
    else addAlliancePoints(server, alliance, -price);
    // Success is read off the reply, so it must not hold a refusal before the call.
    return !reply.isRefusal();
}

bool payForBanner(PracticeServer& server, Dictionary& alliance, bool withGold, Reply& reply) {
    // The price in gold and the price in alliance points come from two separate lists, "k6" and
    // "k1".
    int64_t price = ruleFor(server, alliance, withGold ? "k6" : "k1");
    if (!withGold) return payFromFunds(server, alliance, price, reply);
    ServerCity city(server);
    if (city.takeGold(price)) reply.set("remainGold", city.gold());
    else reply.refuse(Refusal::NoGold);
    return !reply.isRefusal();
}

void build(PracticeServer& server, const PlacedKind& kind, const Dictionary& request, Reply& reply) {
    auto* alliance = buildersAlliance(server, request, reply);
    if (!alliance) return;
    Realm realm(server);
    Territory territory(server, realm.kingdom());
    Place place = realm.place(request.integer("point"));
    auto* building = copyOf(request, {"uid", "resType", "flag"});
    // These are set after the copy from the request, so type, place and alliance are the server's
    // own.
    update(*building, *recordOf({{"type", int(kind.type)}, {"pointId", place.index()}, {"allianceId", alliance->text("uid")}}));

    auto standing = territory.of(alliance->text("uid"), kind.type);
    // The uid comes from the request, so a building of this kind that already has it is taken for
    // the same order sent twice.
    if (std::ranges::any_of(standing, [&](auto& other) { return other->text("uid") == building->text("uid"); }))
        return reply.refuse(Refusal::AlreadyDone);
    if (std::ssize(standing) >= mostAllowed(server, *alliance, kind.type)) return reply.refuse(Refusal::LimitReached);
    if (!realm.isFree(place, widthOf(kind.type))) return reply.refuse(Refusal::PlaceTaken);
    if (!isRightGround(territory, *building, place)) return reply.refuse(Refusal::WrongGround);
    if (kind.type == AllianceBanner && countUnfinished(standing) >= ruleFor(server, *alliance, "k7"))
        return reply.refuse(Refusal::BannersUnfinished);
    // Only fortresses and banners have a price. Paying is the last step that can refuse; after it
    // the building is founded.
    if (kind.type == AllianceFortress && !payFromFunds(server, *alliance, ruleFor(server, *alliance, "k9"), reply)) return;
    if (kind.type == AllianceBanner && !payForBanner(server, *alliance, request.flag("gold"), reply)) return;
    territory.found(*building);
}

void withdraw(PracticeServer& server, const PlacedKind& kind, const Dictionary& request, Reply& reply) {
    auto* alliance = buildersAlliance(server, request, reply);
    if (!alliance) return;
    Territory territory(server, Realm(server).kingdom());
    // Only the command's own kind is searched: the point of a tower sent with the command for
    // banners ends in NotFound.
    for (auto& building : territory.of(alliance->text("uid"), kind.type))
        if (building->integer("pointId") == request.integer("point")) return territory.demolish(*building);
    reply.refuse(Refusal::NotFound);
}

void summonBoss(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = buildersAlliance(server, request, reply);
    if (!alliance) return;
    Realm realm(server);
    Place place = realm.place(request.integer("point"));
    if (!maySettleOn(server, realm, place, widthOf(ActivityBoss))) return reply.refuse(Refusal::PlaceTaken);
    auto& summons = summonsOf(*alliance);
    if (summons.integer("count") >= bossesADay) return reply.refuse(Refusal::LimitReached);
    if (!payFromFunds(server, *alliance, priceOfBoss, reply)) return;
    addTo(summons, "count", 1);
    summons.set("pointId", place.index());
    realm.put(place.index(), *newMonster(bossOf(*alliance), ActivityBoss));
    reply.set("alliancepoint", alliance->integer64("alliancepoint"));
}

const Answers answers([](PracticeServer& server) {
    for (auto& kind : kinds) {
        // The handlers keep references to the server and to the entry of the table. The entry
        // lasts as long as the program, and the server has to outlive its handlers.
        server.on(std::string(kind.commands) + "create",
                  [&server, &kind](const Dictionary& request, Reply& reply) { build(server, kind, request, reply); });
        server.on(std::string(kind.commands) + "cancel",
                  [&server, &kind](const Dictionary& request, Reply& reply) { withdraw(server, kind, request, reply); });
    }
    server.on("boss.put", summonBoss);
});

}  // namespace

int bossOf(const Dictionary& alliance) {
    constexpr int highestLevel = 3;
    // Level 0 counts as 1, and level 7 gets the same monster as level 3.
    return Monster::ofAlliances + std::clamp(alliance.integer("allianceLevel"), 1, highestLevel);
}

int mostAllowed(PracticeServer& server, const Dictionary& alliance, WorldCityType kind) {
    constexpr int bannersOfALevel = 30;
    // An alliance of level 2 may have 60 banners.
    if (kind == AllianceBanner) return bannersOfALevel * alliance.integer("allianceLevel");
    if (kind != AllianceFortress && kind != AllianceTower) return 1;
    int most = 0;
    // Each unlocked row brings one fortress and its own number of towers: three rows with 2 towers
    // each allow 3 fortresses and 6 towers. With no row unlocked, neither may be built.
    for (auto& row : unlockedRows(server, alliance)) most += kind == AllianceTower ? row->integer("towermunber_add") : 1;
    return most;
}

Dictionary* describeLimits(PracticeServer& server, Dictionary& alliance) {
    // This looks in the alliance's kingdom and not in the player's, as he may be abroad when he
    // asks.
    auto banners = Territory(server, kingdomOfAlliance(server, alliance)).of(alliance.text("uid"), AllianceBanner);
    // More than a look: it may reset the count for a new day, which is why the alliance is not
    // const.
    auto& summons = summonsOf(alliance);
    return recordOf({{"flagnum", int(banners.size())},
                     {"flagBuildAllMax", mostAllowed(server, alliance, AllianceBanner)},
                     {"flagBuildCount", countUnfinished(banners)},
                     {"flagBuildMax", ruleFor(server, alliance, "k7")},
                     {"bossId", bossOf(alliance)},
                     {"itemUUid", bossOf(alliance)},
                     {"bossPrice", priceOfBoss},
                     {"bossPointId", summons.integer("pointId")},
                     {"boosPutCount", summons.integer("count")},
                     {"bossPutMax", bossesADay}});
}
