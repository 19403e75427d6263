#include "game/base/LocalController.h"
#include "game/base/Strings.h"
#include "game/models/ResourceInfo.h"
#include "game/models/ToolInfo.h"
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
}  // namespace Refusal

namespace {

constexpr int lowestBuildingRank = 4;

struct Kind {
    WorldCityType type;
    const char* commands;
    int mostOfALevel;  // of the alliance
};

constexpr Kind kinds[] = {{AllianceFortress, "territory.", 1},
                          {AllianceTower, "territory.turret.", 2},
                          {AllianceSuperMine, "territory.resource.", 1},
                          {AllianceWarehouse, "territory.warehouse.", 1},
                          {AllianceBanner, "territory.flag.", 30}};

/// The player's alliance when he may build for it; else it refuses. The reply names the point under both its keys.
Dictionary* buildersAlliance(PracticeServer& server, const Dictionary& request, Reply& reply) {
    for (auto* key : {"point", "pointId"}) reply.set(key, request.integer("point"));
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance || ownLord(server).rank >= lowestBuildingRank) return alliance;
    reply.refuse(Refusal::NotAllowed);
    return nullptr;
}

/// A fortress needs free ground, a banner free ground near its alliance's, and the others the alliance's own.
bool isRightGround(const Territory& territory, const Dictionary& building, Place place) {
    auto isOwn = [&](Place near) {
        auto* claimant = territory.claimantOf(near);
        return claimant && Territory::isFinished(*claimant) && claimant->text("allianceId") == building.text("allianceId");
    };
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
    auto prices = CCCommonUtils::splitString(server.settings().dictionary("alliance_level")->text(withGold ? "k6" : "k1"), ";");
    int64_t price = integerOf(prices.at(size_t(std::clamp(alliance.integer("allianceLevel"), 1, int(prices.size())) - 1)));
    if (!withGold) return payFromFunds(server, alliance, price, reply);
    ServerCity city(server);
    if (city.takeGold(price)) reply.set("remainGold", city.gold());
    else reply.refuse(Refusal::NoGold);
    return !reply.isRefusal();
}

void build(PracticeServer& server, const Kind& kind, const Dictionary& request, Reply& reply) {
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
    if (std::ssize(standing) >= kind.mostOfALevel * alliance->integer("allianceLevel"))
        return reply.refuse(Refusal::LimitReached);
    if (!realm.isFree(place, widthOf(kind.type))) return reply.refuse(Refusal::PlaceTaken);
    if (!isRightGround(territory, *building, place)) return reply.refuse(Refusal::WrongGround);
    if (kind.type == AllianceBanner && !payForBanner(server, *alliance, request.flag("gold"), reply)) return;
    territory.found(*building);
}

void withdraw(PracticeServer& server, const Kind& kind, const Dictionary& request, Reply& reply) {
    auto* alliance = buildersAlliance(server, request, reply);
    if (!alliance) return;
    Territory territory(server, Realm(server).kingdom());
    for (auto& building : territory.of(alliance->text("uid"), kind.type))
        if (building->integer("pointId") == request.integer("point")) return territory.demolish(*building);
    reply.refuse(Refusal::NotFound);
}

void summonBoss(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int price = 5000, highestLevel = 3;
    auto* alliance = buildersAlliance(server, request, reply);
    if (!alliance) return;
    Realm realm(server);
    Place place = realm.place(request.integer("point"));
    if (!maySettleOn(server, realm, place, widthOf(ActivityBoss))) return reply.refuse(Refusal::PlaceTaken);
    if (!payFromFunds(server, *alliance, price, reply)) return;
    int level = std::clamp(alliance->integer("allianceLevel"), 1, highestLevel);
    realm.put(place.index(), *newMonster(Monster::ofAlliances + level, ActivityBoss));
    reply.set("alliancepoint", alliance->integer64("alliancepoint"));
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

/// What the alliance's ground brings to a member who lives on it, by the alliance's level.
double bonusOfTerritory(PracticeServer& server, int effect) {
    auto* alliance = server.player()->integer("territory_positive_effect") > 0 ? ownAlliance(server) : nullptr;
    if (!alliance) return 0;
    for (auto& row : recordsIn(*groupFor("territory_effect"))) {
        if (std::ranges::count(CCCommonUtils::split(row->text("k1"), ";"), std::to_string(effect)) == 0) continue;
        auto values = CCCommonUtils::split(row->text("k2"), ";");
        return numberOf(values[size_t(std::clamp(alliance->integer("allianceLevel"), 1, int(values.size())) - 1)]);
    }
    return 0;
}

const Answers answers([](PracticeServer& server) {
    for (auto& kind : kinds) {
        server.on(std::string(kind.commands) + "create",
                  [&server, &kind](const Dictionary& request, Reply& reply) { build(server, kind, request, reply); });
        server.on(std::string(kind.commands) + "cancel",
                  [&server, &kind](const Dictionary& request, Reply& reply) { withdraw(server, kind, request, reply); });
    }
    server.on("boss.put", summonBoss);
    server.on("world.use", placeItem);
    server.onTime(Territory::finishWork);
    addBonusSource(server, bonusOfTerritory);
});

}  // namespace
