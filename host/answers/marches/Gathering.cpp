/*
 * Lets marches fill their loads from a stock: at resource fields here and, through the functions
 * after the namespace, for other errands as well. A stay is worked out once, on arrival, as an
 * amount that the march claims, a speed and an end. Nothing is booked while it lasts: what has
 * been gathered follows from the time gone by. The stock shrinks when a march leaves, so the
 * claims of those still there are taken off before another gets a share. Loot and report travel
 * home in the march's record.
 */
#include "host/answers/marches/Gathering.h"

#include "game/common/Bonuses.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/mail/MailTypes.h"
#include "host/answers/marches/Cargo.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Sightings.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/world/Territory.h"

using namespace engine;

namespace {

/// How much faster a march gathers, in percent. Fields on the alliance's own ground bring more.
double bonusOfGatherers(const March& march) {
    if (!march.isOwn()) return 0;
    auto& server = march.server;
    Realm realm(server);
    auto* alliance = ownAlliance(server);
    bool isOwnGround = alliance &&
                       Territory(server, realm.kingdom()).isGroundOf(alliance->text("uid"), realm.place(march.targetIndex()));
    return bonusOf(server, Effect::GatheringOnTerritory) +
           (isOwnGround ? groundBonusOf(*alliance, Effect::GatheringOnTerritory) : 0);
}

// The claim "q" caps the result: at 2 a second, 30 seconds give 60, but with a claim of 50 they
// give 50.
int64_t gatheredBy(const March& march) {
    double seconds = double(ServerTime::now() - march->integer64("sdt")) / ServerTime::second;
    return std::min(int64_t(seconds * march->number("spd")), march->integer64("q"));
}

void accept(March& march, const Dictionary& tile, const Dictionary&, Reply& reply) {
    // This claims nothing yet. Others may take the rest while the march is on its way, so arrive
    // plans anew and can still turn it back.
    if (unclaimedOf(march, tile.integer64("v")) <= 0) reply.refuse(Refusal::TargetTaken);
}

void beginReport(March& march) {
    march->set("report", recordOf({{"type", +MailType::ResourceFolder}, {"pointId", march.targetIndex()}, {"reason", "normal"}}));
}

void arrive(March& march, Dictionary& tile) {
    if (auto* work = planGathering(march, tile.integer("t1"), tile.integer64("v"), tile.integer("l"))) return march.stay(work);
    beginReport(march);
    march.turnBack(March::lost);
}

void finish(March& march) {
    auto* tile = march.target();
    // Has to be settled before turnBack, which runs leave and thereby lowers "v" or removes the
    // field.
    bool isExhausted = !tile || tile->integer64("v") <= march->integer64("q");
    march.turnBack(March::changed, isExhausted ? recordOf({{"empty", 1}}) : nullptr);
}

void leave(March& march) {
    auto* tile = march.target();
    if (!tile) return beginReport(march);
    Realm realm(march.server);
    // The negative amount lowers the stock, and the new stock decides what becomes of the field:
    // 1000 less 300 puts it back with 700, while 0 or less removes it.
    int64_t left = addTo(*tile, "v", -endGathering(march, tile->integer("t1"), tile->integer("l")));
    if (left > 0) realm.put(march.targetIndex(), *tile);
    else realm.remove(march.targetIndex());
}

void showOwnGathering(const March& march, Dictionary& detail) {
    // The speed is kept per second but shown per hour: 2.5 becomes 9000.
    update(detail, *recordOf({{"hasMyMarch", true},
                              {"collectSpd", int64_t(march->number("spd") * ServerTime::hour / ServerTime::second)},
                              {"soldierCount", sizeOf(march.army())},
                              {"collectResNum", gatheredBy(march)},
                              {"myMarchArmyObj", describeTroops(march)}}));
}

void showGatherers(PracticeServer& server, const Dictionary& tile, Dictionary& detail) {
    for (auto& march : March::stayingAt(server, tile.integer("i"))) {
        if (!march->has("q")) continue;
        auto* lord = describeLord(server, march.owner());
        detail.set("eachMarchInfo" + std::to_string(addTo(detail, "marchNum", 1)),
                   recordOf({{"ownerName", lord->text("name")},
                             {"allianceName", lord->text("abbr")},
                             {"userPicture", lord->text("pic")},
                             {"soldierCount", sizeOf(march.army())}}));
        if (march.isOwn()) showOwnGathering(march, detail);
        addTo(detail, "collectResTotal", gatheredBy(march));
        detail.set("collectSpdTotal", detail.number("collectSpdTotal") + march->number("spd"));
    }
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, {WorldCityType::ResourcePoint},
                 {.accept = accept, .arrive = arrive, .miss = beginReport, .work = finish, .leave = leave});
    server.part<RealmSteps>().detail.push_back(showGatherers);
});

}  // namespace

int64_t unclaimedOf(const March& march, int64_t stock) {
    // The march itself is not among its comrades, so its own claim is not taken off.
    for (auto& other : march.comrades()) stock -= other->integer64("q");
    return stock;
}

Dictionary* planGathering(const March& march, int resource, int64_t stock, int level) {
    constexpr double loadPerSecond = 4;  // and one more for each level
    int weight = weightOf(march.server, resource);
    // A load counts in whole units of the resource: a load of 1000 at a weight of 6 holds 166. A
    // load smaller than one unit gives 0 and so no stay.
    int64_t amount = std::min(unclaimedOf(march, stock), march.load() / weight);
    if (amount <= 0) return nullptr;
    // At level 6, weight 5 and a bonus of 50 percent this is 10 / 5 * 1.5 = 3 a second. The floor
    // of 0.1 keeps a large negative bonus from stopping the work or making the duration below
    // negative.
    double speed = (loadPerSecond + level) / weight * std::max(1 + bonusOfGatherers(march) / 100, 0.1);
    // The extra millisecond makes up for the cut fraction: 100 at 3 a second take 33333.3 ms.
    // After 33333 ms gatheredBy would give 99, after 33334 it gives the full 100.
    auto duration = int64_t(double(amount) / speed * ServerTime::second) + 1;
    return recordOf({{"q", amount}, {"spd", speed}, {"sdt", ServerTime::now()}, {"due", ServerTime::now() + duration}});
}

int64_t endGathering(March& march, int resource, std::optional<int> level) {
    constexpr int ofAlliance = -1;  // in place of a level
    int64_t amount = gatheredBy(march);
    if (amount <= 0) return 0;
    march.carry(resource, amount);
    beginReport(march);
    // beginReport has to come first, since it creates the "report" that is filled in here.
    update(*march->dictionary("report"), *recordOf({{"level", level.value_or(ofAlliance)},
                                                    {"isResource", resource == Resource::Silver},
                                                    {"reward", listResources({{resource, amount}})}}));
    if (march.isOwn()) tellDeed(march.server, {Deed::ResourceGathered, resource, amount});
    return amount;
}
