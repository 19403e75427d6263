/*
 * Runs two kinds of stay that bring findings at five even steps: exploring a relic and fishing in
 * a pond. Accepting checks the limits and takes the price, arrival notes the start and the first
 * "due", and each piece of work adds one finding and sets the next. After the fifth the march
 * turns back. What is found goes into the march's loot at once, so that the report made on leaving
 * can be drawn from it even when the stay is cut short.
 */
#include "game/base/LocalController.h"
#include "game/items/ItemId.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/mail/MailTypes.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Cargo.h"
#include "host/answers/marches/Errand.h"
#include "host/server/Luck.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/ServerCity.h"

using namespace engine;
using enum WorldCityType;

// Relics and ponds: a stay brings five findings, one after the other. They stand in the march's "findings".

namespace Refusal {
constexpr auto ShallowFirst = "march_shallow_first";
}

namespace {

// These numbers go to the game as "t" of a finding, so they cannot be renumbered freely.
enum Finding { Fight = 0, Item = 1, Resources = 3, Fish = 4, Nothing = 7 };

constexpr int findings = 5, deepestLevel = 4;
constexpr int64_t fishingTime = 10 * ServerTime::minute;
constexpr std::array smallItems = {200201, 200211, 200401, 200431};

// Gives 0 to choices - 1, as long as the lot stays below 1.
int draw(PracticeServer& server, int choices) { return int(drawLot(server) * choices); }

Dictionary* findItem(March& march) {
    int id = drawAnyOf(march.server, smallItems);
    march.carry(Resource::Item, 1, id);
    return recordOf({{"t", int(Item)}, {"itemId", std::to_string(id)}});
}

/// Notes and pushes a finding. False when it was the last.
bool addFinding(March& march, Dictionary* finding, const char* push, int64_t start, int64_t duration) {
    auto& found = listAt(*march, "findings");
    // The time is set before the copy is pushed, so the push and the kept finding agree.
    finding->set("time", ServerTime::now() / ServerTime::second);
    found.add(finding);
    march.server.push(push, copyOf(*finding));
    // Counted from the start and not from now, so that a late step does not delay those after it.
    // Ten minutes of fishing bring findings after 2, 4, 6, 8 and 10 minutes. After the last one
    // this lies beyond the stay, and the caller has to turn the march back.
    march->set("due", start + duration * int64_t(found.size() + 1) / findings);
    return found.size() < findings;
}

void describeStay(const March& march, const char* startKey, const char* durationKey, Dictionary& told) {
    told.set("erp", march->array("findings")->clone());
    told.set("st", march->integer64(startKey));
    told.set("et", march->integer64(startKey) + march->integer64(durationKey));
}

// Marches on their way out count as well as those that stay, while one that is returning no longer
// blocks the next.
bool hasAnotherLike(const March& march) {
    auto isSame = [&](auto& other) { return other.isOwn() && !other.isReturning() && other.targetType() == march.targetType(); };
    return !March::where(march.server, isSame).empty();
}

// Relics

void acceptExplorers(March& march, const Dictionary& relic, const Dictionary& request, Reply& reply) {
    auto& attacks = march.server.kept("attacks");
    int level = std::clamp(request.integer("ept"), 1, deepestLevel);
    if (relic.has("oid")) return reply.refuse(Refusal::TargetTaken);
    if (hasAnotherLike(march)) return reply.refuse(Refusal::LimitReached);
    // Who has beaten the guards at depth 2 may try 3 but not 4; at the start only depth 1 is open.
    if (level > attacks.integer("attruinslev") + 1) return reply.refuse(Refusal::ShallowFirst);
    if (!mayAttackToday(march.server, "attruins", reply)) return;
    // Counted after the last refusal, so that a rejected order does not use up an attempt.
    addTo(attacks, "attruins", 1);
    march->set("depth", level);
}

// The depth picks the duration in the settings, in seconds: depth 3 reads "k3". The first finding
// is due after a fifth of it.
void enterRelic(March& march, Dictionary&) {
    auto* times = march.server.settings().dictionary("worldmap_time");
    int64_t duration = times->integer64(fmt::format("k{}", march->integer("depth"))) * ServerTime::second;
    march.stay(recordOf(
        {{"exploreSt", ServerTime::now()}, {"exploreTime", duration}, {"due", ServerTime::now() + duration / findings}}));
}

Dictionary* findSupplies(March& march) {
    int type = draw(march.server, 2) == 0 ? Resource::Wood : Resource::Food, amount = 1000 * march->integer("depth");
    march.carry(type, amount);
    return recordOf({{"t", int(Resources)}, {"resType", std::to_string(type)}, {"resValue", std::to_string(amount)}});
}

/// Fights the goblins who guard the last chamber. Who beats them may go deeper next time, and the relic is spent.
Dictionary* fightGuardians(March& march) {
    auto& server = march.server;
    // The depth picks every second row: 1 gives the first after `Monster::goblins`, 2 the third
    // and 4 the seventh.
    int depth = march->integer("depth"), goblins = Monster::goblins + 2 * depth - 1;
    // The battle is over once it is made; what follows only reads its outcome. It is fought on a
    // new tile of the relic's type, not on the one in the realm.
    Battle battle(march, *newTile(Relic), armyOf(rowFor(goblins)->text("arm")));
    auto& explorers = battle.attackers().front();
    // The losses stay with the march, because `reportExploration` runs later and has no battle to
    // ask.
    auto& losses = recordAt(*march, "trap");
    for (auto [id, count] : explorers.soldiers)
        if (explorers.fallen(id) > 0) losses.set(id, explorers.fallen(id));
    if (battle.isWon()) {
        auto& attacks = server.kept("attacks");
        // The maximum keeps a victory in a shallower chamber from taking back what was reached
        // before.
        attacks.set("attruinslev", std::max(attacks.integer("attruinslev"), depth));
        march.carry(Resource::Silver, 2000 * depth);
        march->set("fightResult", 1);
        Realm(server).remove(march.targetIndex());
        server.push("push.world.relic.finish");
    }
    // Counts as explored even if the guards have won. In that case the relic stays where it is.
    tellDeed(server, {Deed::RelicExplored});
    return recordOf({{"t", int(Fight)}, {"fr", int(battle.isWon())}, {"npcId", std::to_string(goblins)}, {"exp", 0}});
}

void explore(March& march) {
    size_t found = march->array("findings")->size();
    // With none found yet come supplies, then an item, supplies and an item again, and with four
    // found the guards.
    auto* finding = found + 1 == findings ? fightGuardians(march) : found % 2 == 0 ? findSupplies(march) : findItem(march);
    if (!addFinding(march, finding, "push.world.explore", march->integer64("exploreSt"), march->integer64("exploreTime")))
        march.turnBack(March::changed);
}

// Runs when the march leaves, even if early, so the time is what has really passed and not the
// planned duration.
void reportExploration(March& march) {
    auto* detail = copyOf(*march, {"fightResult", "trap"});
    detail->set("point", march.targetIndex());
    detail->set("exploredTime", (ServerTime::now() - march->integer64("exploreSt")) / ServerTime::second);
    for (auto& promise : recordsIn(*march->array("loot"))) {
        // An item's "value" is a record with its id and number, that of a resource a plain amount;
        // the report puts both into one form.
        auto* item = promise->as<Dictionary>("value");
        listAt(*detail, "reward")
            .add(recordOf({{"type", promise->integer("type")},
                           {"itemId", item ? item->integer("id") : 0},
                           {"value", item ? item->integer64("num") : promise->integer64("value")}}));
    }
    march->set("report", recordOf({{"type", +MailType::Exploration}, {"detail", detail}}));
}

void showExploration(PracticeServer& server, const Dictionary& tile, Dictionary& detail) {
    // Other marches may stay at a tile, too; "exploreSt" tells the explorers from them.
    for (auto& march : March::stayingAt(server, tile.integer("i")))
        if (march->has("exploreSt")) describeStay(march, "exploreSt", "exploreTime", detail);
}

// Ponds

/// Takes bait for the fishermen, or its price in gold where the player has none.
void acceptFishermen(March& march, const Dictionary& pond, const Dictionary&, Reply& reply) {
    auto& server = march.server;
    ServerCity city(server);
    // Fishing is entered by kind of march and not by target, so the target has to be checked here.
    if (typeOf(pond) != FishingGround) return reply.refuse(Refusal::WrongTarget);
    if (hasAnotherLike(march)) return reply.refuse(Refusal::LimitReached);
    // Bait goes first, and gold is touched only where there is none. Both limits are tested
    // before, so a refused order costs nothing.
    if (auto* bait = city.spendItem(ItemId::Bait)) return pushItem(server, *bait);
    if (!city.takeGold(rowFor(+ItemId::Bait)->integer64("price"))) return reply.refuse(Refusal::NoGold);
    pushGold(server);
}

void castNets(March& march, Dictionary&) {
    march.stay(recordOf(
        {{"fishSt", ServerTime::now()}, {"fishTime", fishingTime}, {"due", ServerTime::now() + fishingTime / findings}}));
}

Dictionary* haulIn(March& march) {
    constexpr int foodPerFish = 200, mostFish = 9;
    // Of ten parts, six are fish, two an item and two nothing.
    switch (drawOneOf(march.server, {6, 2, 2})) {
        case 0: {
            // From 1 to 9 fish: a draw of 3 makes 4 fish and 800 food.
            int fish = 1 + draw(march.server, mostFish);
            march.carry(Resource::Food, fish * foodPerFish);
            return recordOf({{"t", int(Fish)}, {"count", fish}});
        }
        case 1: return findItem(march);
        default: return recordOf({{"t", int(Nothing)}});
    }
}

// An empty haul is a finding, too, and uses up one of the five.
void fish(March& march) {
    if (!addFinding(march, haulIn(march), "push.world.fish", march->integer64("fishSt"), fishingTime))
        march.turnBack(March::changed);
}

// The mail lists the loot, so hauls of fish appear as one sum of food.
void reportCatch(March& march) { march->set("report", noticeOfLoot(march, "mail_fishermen_home")); }

void showCatch(PracticeServer& server, const Dictionary&, Reply& reply) {
    for (auto& march : March::all(server))
        if (march.isStaying() && march->has("fishSt")) describeStay(march, "fishSt", "fishTime", *reply.params);
}

// Relics are entered by target, so that an ordinary march sent to one explores it. Fishing has a
// kind of its own and takes no soldiers.
const Answers answers([](PracticeServer& server) {
    defineErrand(server, {Relic}, {.accept = acceptExplorers, .arrive = enterRelic, .work = explore, .leave = reportExploration});
    defineErrand(server, MethodFishing,
                 {.accept = acceptFishermen, .arrive = castNets, .work = fish, .leave = reportCatch, .hasSoldiers = false});
    server.part<RealmSteps>().detail.push_back(showExploration);
    server.on("world.fish", showCatch);
});

}  // namespace
