/*
 * Runs what happens at villages: collecting the harvest, guarding, conquering, sacking, and the
 * feast that raises output. Nothing is added to a barn as time passes; `harvestOf` works the stock
 * out on demand from what was left there, the time since then and the bonuses. `leaveInBarn` then
 * writes down a new stock and restarts that time. Whoever changes the stock must therefore ask for
 * the harvest first and leave the rest afterwards.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/Bonuses.h"
#include "game/items/ItemId.h"
#include "game/models/city/BuildingInfo.h"
#include "game/texts/world/Marches.h"
#include "host/answers/city/Founding.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Occupying.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/world/Settlements.h"

using namespace engine;
using ServerTime::now;

namespace Refusal {
constexpr auto TooLittle = Text::villageStockTooSmall;
}

namespace {

constexpr auto feastEndKey = "villageAddOutPutEndTime";

/// The hours that a village has worked since its barn was last emptied. One that has lost its prosperity does nothing, and
/// during the feast all of them do more.
double hoursWorked(PracticeServer& server, const Dictionary& village) {
    if (village.integer("properDegree") < server.settings().dictionary("village_properDegree")->integer("k5")) return 0;
    // Keeping `end` from falling before `start` rules out negative hours and gives `std::clamp`
    // the ordered bounds that it requires.
    int64_t start = village.integer64("startOccupyTime"), end = std::max(now(), start);
    int64_t feastEnd = std::clamp(worldOf(server).integer64(feastEndKey), start, end);
    double more = rowFor(int(ItemId::VillageBoost))->number("para") / 100;
    // The feast is taken to have run from `start` until its end. With 10 hours of work, a feast
    // that ended after 4 of them and a "para" of 50, this gives 10 + 0.5 * 4 = 12 hours.
    return (double(end - start) + more * double(feastEnd - start)) / ServerTime::hour;
}

/// What lies in a village's barn.
int64_t harvestOf(PracticeServer& server, const Dictionary& village) {
    // Bonuses are percentages: 20 becomes a factor of 1.2.
    auto factor = [&](int effect) { return 1 + bonusOf(server, effect) / 100; };
    double made = figureOfPart(server, village, BuildingType::VillageFields) * factor(Effect::WoodOutput) *
                  hoursWorked(server, village);
    double room = figureOfPart(server, village, BuildingType::VillageBarn) * factor(Effect::StoreCapacity) *
                  factor(Effect::VillageCapacity);
    // The barn's room limits the old stock and the new output together: 300 left and 500 made give
    // 600 if there is room for 600. A village that does no work still keeps what was left in it.
    return int64_t(std::min(village.number("alreadyOwnRes") + made, room));
}

// Stock and starting time have to change together, or hours already paid out would count again at
// the next harvest.
void leaveInBarn(PracticeServer& server, Dictionary& village, int64_t amount) {
    update(village, *recordOf({{"alreadyOwnRes", amount}, {"startOccupyTime", now()}}));
    auto* news = copyOf(village, {"alreadyOwnRes", "startOccupyTime", "properDegree", "startFireTime", "stopFireTime"});
    news->set("villageId", village.integer("worldPointId"));
    server.push("push.village.res.change", news);
}

void loadCart(March& cart, const Dictionary& tile, const Dictionary&, Reply& reply) {
    auto* village = ownVillageOn(cart.server, tile.integer("i"));
    if (!village) return reply.refuse(Refusal::WrongTarget);
    int64_t harvest = harvestOf(cart.server, *village);
    if (harvest <= 0) return reply.refuse(Refusal::TooLittle);
    // The cart takes the whole harvest as soon as it is accepted, and the barn starts again from 0
    // at that moment.
    cart.carry(productOf(*village), harvest);
    leaveInBarn(cart.server, *village, 0);
    tellDeed(cart.server, {Deed::ResourceCollected, productOf(*village), harvest});
}

void acceptGuards(March& march, const Dictionary& tile, const Dictionary&, Reply& reply) {
    if (!ownVillageOn(march.server, tile.integer("i"))) reply.refuse(Refusal::WrongTarget);
}

void acceptAttack(March& march, const Dictionary& tile, const Dictionary&, Reply& reply) {
    auto& server = march.server;
    // Unheld ground only needs room for one more village. A village with a lord also means war and
    // uses up one of the day's attacks.
    if (tile.text("oid").empty()) {
        if (!mayFoundVillage(server)) reply.refuse(Refusal::NoMoreVillages);
    } else if (declareWar(march, tile, reply) && mayAttackToday(server, "attv", reply)) {
        // Counted after both checks have passed, so a refused attack does not shorten the day's
        // allowance.
        addTo(server.kept("attacks"), "attv", 1);
    }
}

void conquer(March& march, const Dictionary& tile) {
    auto& server = march.server;
    // Asked again on arrival, because another march may have taken the last permitted village in
    // the meantime.
    if (!mayFoundVillage(server)) return turnBackInVain(march);
    // The defenders depend on the village's level: one of level 3 is held by the army in row
    // `Monster::villages` + 3.
    Battle battle(march, tile, armyOf(rowFor(Monster::villages + tile.integer("l"))->text("arm")));
    if (!battle.isWon()) {
        battle.report();
        return battle.withdraw();
    }
    reportOccupation(march, tile);
    battle.withdraw(takeOverVillage(server, march.targetIndex(), tile.integer("l")));
    refreshMap(server);
}

/// Takes the harvest and sets fire to the rest. Returns what the push of the victory tells of that.
Dictionary* sack(const March& march, Dictionary& tile, Battle& battle) {
    auto& server = march.server;
    auto* fire = recordOf({{"startFireTime", now()}, {"stopFireTime", now() + fireLasts}});
    // The player's villages have a record with a barn, while others keep their stock in the tile
    // itself, as the amount "v" of resource "t1".
    if (auto* village = ownVillageOn(server, march.targetIndex())) {
        int64_t harvest = harvestOf(server, *village);
        // The fire must be noted before `leaveInBarn`, whose push copies both fire times from the
        // village.
        update(*village, *fire);
        // `plunder` tells how much of each resource was taken: of a harvest of 900 with 350 taken,
        // 550 stay in the barn.
        leaveInBarn(server, *village, harvest - battle.plunder({{productOf(*village), harvest}})[productOf(*village)]);
    } else {
        addTo(tile, "v", -battle.plunder({{tile.integer("t1"), tile.integer64("v")}})[tile.integer("t1")]);
        // The tile keeps the end of the fire in whole seconds, hence the division.
        tile.set("ft", fire->integer64("stopFireTime") / ServerTime::second);
        Realm(server).put(march.targetIndex(), tile);
    }
    fire->set("worldPointId", march.targetIndex());
    return fire;
}

void attack(March& march, Dictionary& tile) {
    auto& server = march.server;
    // Only the player conquers an unheld village; a march of someone else goes on to the checks
    // and the battle below.
    if (tile.text("oid").empty() && march.isOwn()) return conquer(march, tile);
    if (isProtected(server, tile) || isFriend(server, march.owner(), tile.text("oid"))) return turnBackUnfought(march);
    Battle battle(march, tile);
    // The sack comes before the report and the withdrawal, since it takes its plunder through the
    // same battle.
    auto* news = battle.isWon() ? sack(march, tile, battle) : nullptr;
    battle.report();
    battle.withdraw(news);
}

/// What the villages have made until now counts as it was made.
bool holdFeast(PracticeServer& server, ItemUse& use) {
    auto villages = villagesOf(*server.player());
    if (villages.empty()) return false;
    // Every barn is settled before the feast's end is moved. `hoursWorked` counts a feast from the
    // starting time on, so it would otherwise also raise the output of hours before the feast.
    for (auto& village : villages) leaveInBarn(server, *village, harvestOf(server, *village));
    auto& world = worldOf(server);
    // The last part of "para" is the length in seconds: "7;3600" would mean one hour for each
    // item.
    int64_t length = integerOf(CCCommonUtils::split(use.row.text("para"), ";").back()) * ServerTime::second;
    // A running feast is prolonged and a past one starts from now. With 2 hours left, two items of
    // one hour each make it 4 hours.
    world.set(feastEndKey, std::max(world.integer64(feastEndKey), now()) + length * use.count);
    use.effect.set(feastEndKey, world.integer64(feastEndKey));
    return true;
}

const Answers answers([](PracticeServer& server) {
    defineItemUse(server, {.id = ItemId::VillageBoost}, holdFeast);
    defineErrand(server, {WorldCityType::Village}, {.accept = acceptAttack, .arrive = attack});
    defineErrand(server, MethodType11, {.accept = acceptGuards, .arrive = [](March& march, Dictionary&) { march.stay(); }});
    // The harvest is loaded on acceptance and the cart sets out from the village, so it has only
    // the way home and needs no step for an arrival.
    defineErrand(server, MethodVillageCollect,
                 {.accept = loadCart, .depart = [](March& cart) { cart.setOutFromTarget(); }, .hasSoldiers = false});
});

}  // namespace
