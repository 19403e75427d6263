#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/Bonuses.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/ToolInfo.h"
#include "host/answers/marches/March.h"
#include "host/answers/marches/Warehouse.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"

using namespace engine;
using enum WorldCityType;

namespace Refusal {
constexpr auto WrongGround = "world_wrong_ground";
constexpr auto NoAlliancePoints = "world_no_alliance_points";
constexpr auto BannersUnfinished = "territory_banners_unfinished";
}  // namespace Refusal

namespace {

constexpr int priceOfBoss = 5000, bossesADay = 2;

struct PlacedKind {
    WorldCityType type;
    const char* commands;
};

constexpr PlacedKind fortresses{AllianceFortress, "territory."}, towers{AllianceTower, "territory.turret."};
constexpr PlacedKind banners{AllianceBanner, "territory.flag."};
constexpr PlacedKind kinds[] = {
    fortresses, towers, {AllianceSuperMine, "territory.resource."}, {AllianceWarehouse, "territory.warehouse."}, banners};

/// What a list of the settings' "alliance_level" says for this alliance; its last entry holds for all higher levels.
int64_t ruleFor(PracticeServer& server, const Dictionary& alliance, const char* list) {
    auto values = CCCommonUtils::splitString(server.settings().dictionary("alliance_level")->text(list), ";");
    return integerOf(values.at(size_t(std::clamp(alliance.integer("allianceLevel"), 1, int(values.size())) - 1)));
}

/// The rows of the table whose conditions the alliance meets: each unlocks a fortress and some towers.
auto unlockedRows(PracticeServer& server, const Dictionary& alliance) {
    auto* size = describeAlliance(server, alliance);
    int research = 0;
    for (auto& science : recordsIn(*alliance.dictionary("science"))) research += science->integer("level");
    auto rows = recordsIn(*groupFor("territory"));
    std::erase_if(rows, [&](auto& row) {
        return size->integer("curMember") < row->integer("condition1") ||
               size->integer64("fightpower") < row->integer64("condition2") || research < row->integer("condition3");
    });
    return rows;
}

int mostOf(PracticeServer& server, const Dictionary& alliance, const PlacedKind& kind) {
    constexpr int bannersOfALevel = 30;
    if (kind.type == AllianceBanner) return bannersOfALevel * alliance.integer("allianceLevel");
    if (kind.type != AllianceFortress && kind.type != AllianceTower) return 1;
    int most = 0;
    for (auto& row : unlockedRows(server, alliance)) most += kind.type == AllianceTower ? row->integer("towermunber_add") : 1;
    return most;
}

int bossOf(const Dictionary& alliance) {
    constexpr int highestLevel = 3;
    return Monster::ofAlliances + std::clamp(alliance.integer("allianceLevel"), 1, highestLevel);
}

/// The "count" of the bosses that an alliance has called today, and the "pointId" of the latest.
Dictionary& summonsOf(Dictionary& alliance) {
    auto& summons = recordAt(alliance, "summons");
    int64_t today = ServerTime::now() / ServerTime::day;
    if (summons.integer64("day") != today) update(summons, *recordOf({{"day", today}, {"count", 0}}));
    return summons;
}

int64_t countUnfinished(const std::vector<Territory::Building>& buildings) {
    return std::ranges::count_if(buildings, [](auto& building) { return !Territory::isFinished(*building); });
}

/// The player's alliance when he may build for it; else it refuses. The reply names the point under both its keys.
Dictionary* buildersAlliance(PracticeServer& server, const Dictionary& request, Reply& reply) {
    for (auto* key : {"point", "pointId"}) reply.set(key, request.integer("point"));
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance || ownLord(server).rank >= AllianceRank::Officer) return alliance;
    reply.refuse(Refusal::NotAllowed);
    return nullptr;
}

/// A fortress needs free ground, a banner free ground near its alliance's, and the others the alliance's own.
bool isRightGround(const Territory& territory, const Dictionary& building, Place place) {
    auto isOwn = [&](Place near) { return territory.isGroundOf(building.text("allianceId"), near); };
    if (place.ring() <= WorldGeometry::relicGroundReach) return false;
    if (territory.rangeOf(building) == 0) return isOwn(place);
    if (territory.claimantOf(place)) return false;
    return building.integer("type") == int(AllianceFortress) || findNear(place, territory.rangeOf(building) / 2 + 1, isOwn);
}

bool payFromFunds(PracticeServer& server, Dictionary& alliance, int64_t price, Reply& reply) {
    if (alliance.integer64("alliancepoint") < price) reply.refuse(Refusal::NoAlliancePoints);
    else addAlliancePoints(server, alliance, -price);
    return !reply.isRefusal();
}

bool payForBanner(PracticeServer& server, Dictionary& alliance, bool withGold, Reply& reply) {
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
    update(*building, *recordOf({{"type", int(kind.type)}, {"pointId", place.index()}, {"allianceId", alliance->text("uid")}}));

    auto standing = territory.of(alliance->text("uid"), kind.type);
    if (std::ranges::any_of(standing, [&](auto& other) { return other->text("uid") == building->text("uid"); }))
        return reply.refuse(Refusal::AlreadyDone);
    if (std::ssize(standing) >= mostOf(server, *alliance, kind)) return reply.refuse(Refusal::LimitReached);
    if (!realm.isFree(place, widthOf(kind.type))) return reply.refuse(Refusal::PlaceTaken);
    if (!isRightGround(territory, *building, place)) return reply.refuse(Refusal::WrongGround);
    if (kind.type == AllianceBanner && countUnfinished(standing) >= ruleFor(server, *alliance, "k7"))
        return reply.refuse(Refusal::BannersUnfinished);
    if (kind.type == AllianceFortress && !payFromFunds(server, *alliance, ruleFor(server, *alliance, "k9"), reply)) return;
    if (kind.type == AllianceBanner && !payForBanner(server, *alliance, request.flag("gold"), reply)) return;
    territory.found(*building);
}

void withdraw(PracticeServer& server, const PlacedKind& kind, const Dictionary& request, Reply& reply) {
    auto* alliance = buildersAlliance(server, request, reply);
    if (!alliance) return;
    Territory territory(server, Realm(server).kingdom());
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

/// A building as it is now, with the troops in it.
Dictionary* entryOf(PracticeServer& server, const Territory& territory, const Dictionary& building) {
    auto* entry = territory.describe(building);
    entry->set("curDef", Territory::durabilityNow(building));
    if (building.integer("type") == int(AllianceWarehouse)) entry->set("resourceList", listStores(server, building));
    for (auto& march : March::stayingAt(server, building.integer("pointId"))) {
        addTo(*entry, "troopNum", sizeOf(march.army()));
        addTo(*entry, "power", int64_t(sumOf(march.army(), "power")));
    }
    return entry;
}

/// The fortresses or the towers by their numbers. One that is unlocked but does not stand has no tile.
void listNumbered(PracticeServer& server, const Territory& territory, const Dictionary& alliance, const PlacedKind& kind,
                  Array& list) {
    std::multimap<int, Dictionary*> byNumber;
    for (auto& building : territory.of(alliance.text("uid"), kind.type))
        byNumber.emplace(building->integer("count"), entryOf(server, territory, *building));
    for (int number = 1, most = mostOf(server, alliance, kind); std::ssize(byNumber) < most; ++number) {
        if (byNumber.contains(number)) continue;
        auto uid = fmt::format("{}_{}_{}", alliance.text("uid"), int(kind.type), number);
        byNumber.emplace(number, recordOf({{"uid", uid}, {"type", int(kind.type)}, {"count", number}, {"pointId", 0}}));
    }
    for (auto [number, entry] : byNumber) list.add(entry);
}

void showOverview(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance) return;
    Territory territory(server, Realm(server).kingdom());
    auto &buildings = listAt(*reply.params, "territory"), &flags = listAt(*reply.params, "territoryFlag");
    for (auto& kind : {fortresses, towers}) listNumbered(server, territory, *alliance, kind, buildings);
    for (auto type : {AllianceSuperMine, AllianceWarehouse})
        for (auto& building : territory.of(alliance->text("uid"), type)) buildings.add(entryOf(server, territory, *building));
    auto raised = territory.of(alliance->text("uid"), AllianceBanner);
    for (auto& banner : raised) {
        auto* entry = entryOf(server, territory, *banner);
        entry->set("banner", banner->text("flag"));
        flags.add(entry);
    }
    auto& summons = summonsOf(*alliance);
    update(*reply.params, *recordOf({{"num", int(groupFor("territory")->size())},
                                     {"castlePoint", ownLord(server).point},
                                     {"flagnum", int(raised.size())},
                                     {"flagBuildAllMax", mostOf(server, *alliance, banners)},
                                     {"flagBuildCount", countUnfinished(raised)},
                                     {"flagBuildMax", ruleFor(server, *alliance, "k7")},
                                     {"bossId", bossOf(*alliance)},
                                     {"itemUUid", bossOf(*alliance)},
                                     {"bossPrice", priceOfBoss},
                                     {"bossPointId", summons.integer("pointId")},
                                     {"boosPutCount", summons.integer("count")},
                                     {"bossPutMax", bossesADay}}));
}

/// What an item puts on the map; null for one that is not for the world.
Dictionary* tileFrom(const Dictionary& kind) {
    constexpr int worldItems = 11, lastOfVillages = 2, ofFields = 3;
    if (kind.integer("type") == ToolType::AllianceMonster) return newMonster(kind.integer("para1"));
    if (kind.integer("type") != worldItems) return nullptr;
    int sort = kind.integer("type2"), level = std::max(kind.integer("para1"), 1);
    if (sort <= lastOfVillages) return newVillage(Resource::Food, level);
    return newResourcePoint(sort == ofFields ? Resource::Food : Resource::Silver, level);
}

void placeItem(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    Realm realm(server);
    Place place = realm.place(request.integer("point"));
    reply.set("pointId", request.integer("point"));
    auto* item = city.itemCalled(request.text("itemUUid"));
    auto* tile = item ? tileFrom(*itemFor(item->integer("itemId"))) : nullptr;
    if (!maySettleOn(server, realm, place, 1)) return reply.refuse(Refusal::PlaceTaken);
    if (!tile || !city.takeItem(*item, 1)) return reply.refuse(Refusal::NoItems);
    realm.put(place.index(), *tile);
    tellDeed(server, {Deed::ItemUsed, item->integer("itemId")});
    reply.set("itemid", item->integer("itemId"));
}

/// Tells the player when his city has come to stand on his alliance's ground, and when it no longer does.
void followGround(PracticeServer& server) {
    constexpr auto key = "territory_positive_effect";
    Realm realm(server);
    int isOnGround = Territory(server, realm.kingdom()).isGroundOf(ownLord(server).allianceId, realm.home());
    if (isOnGround == server.player()->integer(key)) return;
    server.player()->set(key, isOnGround);
    server.push("push.territory.effect", recordOf({{key, isOnGround}}));
}

/// What the alliance's ground brings to a member who lives on it. For gathering it counts where the field lies.
double bonusOfTerritory(PracticeServer& server, int effect) {
    bool livesOnIt = server.player()->integer("territory_positive_effect") > 0 && effect != Effect::GatheringOnTerritory;
    auto* alliance = livesOnIt ? ownAlliance(server) : nullptr;
    return alliance ? groundBonusOf(*alliance, effect) : 0;
}

const Answers answers([](PracticeServer& server) {
    for (auto& kind : kinds) {
        server.on(std::string(kind.commands) + "create",
                  [&server, &kind](const Dictionary& request, Reply& reply) { build(server, kind, request, reply); });
        server.on(std::string(kind.commands) + "cancel",
                  [&server, &kind](const Dictionary& request, Reply& reply) { withdraw(server, kind, request, reply); });
    }
    server.on("territory.check", showOverview);
    server.on("boss.put", summonBoss);
    server.on("world.use", placeItem);
    server.onTime(Territory::finishWork);
    server.onTime(followGround);
    addBonusSource(server, bonusOfTerritory);
});

}  // namespace
