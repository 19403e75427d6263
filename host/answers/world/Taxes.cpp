/*
 * Levies taxes in silver and tells what they pay and when. A levy first passes the checks of the
 * lord's level and the day's count, then uses up a levy that has become ready or is paid for with
 * gold or a decree, and only then is counted and granted. The record from worldOf() holds the
 * count and the times that these steps share, and each new day starts the count again.
 */
#include "game/buildings/income/Taxes.h"
#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"

using namespace engine;
using ServerTime::now;
using Taxes::decreeItem;

namespace {

// Limits takeReadyLevy() and is told to the player as "accMaxCount", so that both agree.
constexpr int mostPiledUp = 3;

/// What castle, villages and alliance pay in silver, and when.
Dictionary* describeTaxes(PracticeServer& server) {
    constexpr int ofAllianceLevel = 30;
    int ofVillages = 0;
    for (auto& village : villagesOf(*server.player())) ofVillages += village->integer("para1");
    auto *castle = ServerCity(server).bestBuilding(BuildingType::Main), *alliance = ownAlliance(server);
    auto* figures = copyOf(worldOf(server), {"imposeCount", "lastImposeTime", "imposeTimeInterval"});
    update(*figures, *recordOf({{"castleImposeNum", castle ? castle->integer("para1") : 0},
                                {"villageImposeNum", ofVillages},
                                {"allianceImposeNum", alliance ? ofAllianceLevel * alliance->integer("allianceLevel") : 0},
                                {"accMaxCount", mostPiledUp},
                                {"needGold", rowFor(decreeItem)->integer("price")}}));
    return figures;
}

/// Uses up one of the levies that have become ready. False when there is none.
bool takeReadyLevy(Dictionary& treasury) {
    constexpr int64_t lag = 5 * ServerTime::second;  // of the player's clock, by which the other levies stay ready, too
    int64_t interval = treasury.integer64("imposeTimeInterval") * ServerTime::second;
    // However long ago the last levy was, no more than three are ready. With an interval of an
    // hour and ten hours gone, this starts 3 hours and 5 seconds ago; three levies move it on to 5
    // seconds ago, and the fourth has to wait.
    int64_t since = std::max(treasury.integer64("lastImposeTime"), now() - mostPiledUp * interval - lag);
    if (since + interval > now()) return false;
    // Moves on by one interval, not to the present, so that time already waited counts for the
    // next levy.
    treasury.set("lastImposeTime", since + interval);
    return true;
}

// Tells success by the reply: a refusal set here means that the levy must not go on.
bool payForEarlyLevy(PracticeServer& server, bool withGold, Reply& reply) {
    ServerCity city(server);
    if (withGold) {
        if (!city.takeGold(rowFor(decreeItem)->integer64("price"))) reply.refuse(Refusal::NoGold);
    } else if (auto* decree = city.spendItem(decreeItem)) {
        server.push("push.item.del", copyOf(*decree));
    } else {
        reply.refuse(Refusal::NotYet);
    }
    return !reply.isRefusal();
}

void levy(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto& treasury = worldOf(server);
    if (ownLord(server).level < server.settings().dictionary("lv_restrict")->integer("k1")) return reply.refuse(Refusal::NotYet);
    if (treasury.integer("imposeCount") >= treasury.integer("canImposeCount")) return reply.refuse(Refusal::LimitReached);
    // Last of the checks, because both calls use something up. He pays only if no levy is ready,
    // and paying leaves "lastImposeTime" as it is.
    if (!takeReadyLevy(treasury) && !payForEarlyLevy(server, request.flag("useGold"), reply)) return;

    addTo(treasury, "imposeCount", 1);
    // Replaces all parameters of the reply, so whatever else is told has to be set after it. The
    // shares summed below are the very figures that the player sees.
    reply.params = describeTaxes(server);
    int64_t silver = 0;
    for (auto* share : {"castleImposeNum", "villageImposeNum", "allianceImposeNum"}) silver += reply.params->integer64(share);
    reply.set("reward", grant(server, *listOf({rewardOf(Resource::Silver, silver)})));
    update(*reply.params, *city.resources());
    reply.set("gold", city.gold());
    tellDeed(server, {Deed::TaxesLevied});
}

/// Begins the day's count at 0. On his very first day the player keeps the count that he begins with.
void beginTaxDay(PracticeServer& server) {
    auto& taxes = server.kept("taxes");
    if (taxes.flag("begun")) worldOf(server).set("imposeCount", 0);
    taxes.set("begun", true);
}

const Answers answers([](PracticeServer& server) {
    server.on("world.impose.query", [&server](const Dictionary&, Reply& reply) { reply.params = describeTaxes(server); });
    server.on("world.impose", levy);
    server.onNewDay(beginTaxDay);
});

}  // namespace
