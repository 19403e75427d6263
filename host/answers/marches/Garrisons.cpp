#include "game/world/model/TileKinds.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Gathering.h"
#include "host/answers/marches/Occupying.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Territory.h"

using namespace engine;
using enum WorldCityType;

// Marches to the alliances' buildings: they build, mend and guard their own, empty its mine, and tear down those of others.

namespace {

constexpr double pointsPerSoldier = 0.02;  // in a second
constexpr int levelOfMine = 10;

Territory territoryOf(const March& march) { return {march.server, kingdomOf(*march.server.player())}; }

/// The state that a building is in with these troops at it; nothing where there is no work for them.
std::optional<Territory::State> stateWith(const March& march, const Dictionary& building) {
    if (building.text("allianceId") != march.owner().allianceId)
        return isStronghold(march.targetType()) ? std::optional(Territory::Falling) : std::nullopt;
    if (!Territory::isFinished(building)) return Territory::Rising;
    if (march.targetType() == AllianceSuperMine) return Territory::Falling;  // it is being emptied
    if (!isStronghold(march.targetType())) return {};
    return building.integer("stat") >= Territory::Damaged ? Territory::Mending : Territory::Manned;
}

Territory::State stateWithoutTroops(const March& march, const Dictionary& building) {
    if (!Territory::isFinished(building)) return Territory::Unfinished;
    return isStronghold(march.targetType()) && building.integer("stat") >= Territory::Damaged ? Territory::Damaged
                                                                                              : Territory::Empty;
}

bool isMining(const March& march, Territory::State state) {
    return march.targetType() == AllianceSuperMine && state == Territory::Falling;
}

/// Goes on with the work at the speed of these marches, and notes in them when it ends.
void setToWork(Dictionary& building, Territory::State state, const std::vector<March>& crew) {
    double speed = 0;
    for (auto& march : crew)
        speed += isMining(march, state) ? march->number("spd") : double(sizeOf(march.army())) * pointsPerSoldier;
    auto& first = crew.front();
    if (isStronghold(first.targetType())) building.set("oid", first->text("ouid"));
    territoryOf(first).setState(building, state, ServerTime::now(), speed, first.uuid());
    for (auto& march : crew) {
        update(*march, *recordOf({{"territoryStat", int(state)},
                                  {"territoryStartTime", building.integer64("startTime")},
                                  {"territoryUpdateTime", building.integer64("updateTime")}}));
        if (building.integer64("updateTime") > 0) march->set("due", building.integer64("updateTime"));
        if (march.isStaying()) march.tell("push.world.march.add");
    }
}

void accept(March& march, const Dictionary& tile, const Dictionary&, Reply& reply) {
    auto* building = territoryOf(march).on(march.targetIndex());
    auto state = stateWith(march, *building);
    if (!state) return reply.refuse(Refusal::WrongTarget);
    if (isMining(march, *state) && unclaimedOf(march, building->integer64("tq")) <= 0) return reply.refuse(Refusal::TargetTaken);
    if (!isFriend(march.server, march.owner(), tile.text("oid"))) declareWar(march, tile, reply);
}

void arrive(March& march, Dictionary& tile) {
    auto* building = territoryOf(march).on(march.targetIndex());
    auto* news = forceEntry(march, tile);
    if (!news) return;
    auto state = stateWith(march, *building);
    auto* work = Dictionary::create();
    if (state && isMining(march, *state))
        work = planGathering(march, building->integer("resType"), building->integer64("tq"), levelOfMine);
    if (!state || !work) return turnBackInVain(march);

    update(*march, *work);
    update(*march, *copyOf(*building, {"resType"}));  // a mine may be gone before those who gather there
    auto crew = march.comrades();
    crew.push_back(march);
    setToWork(*building, *state, crew);
    march.stay(nullptr, news);
}

/// Ends the work on a building. Those who have built or mended a stronghold stay to guard it.
void finish(March& march) {
    Territory::finishWork(march.server);
    if (march.isReturning()) return;
    if (!isStronghold(march.targetType()) || !march.target()) return march.turnBack();
    march->set("territoryStat", int(Territory::Manned));
    march.tell("push.world.march.add");
}

/// Leaves a building to the work of those who stay, or to nobody. Who has gathered in a mine brings home what he has, also when
/// it is removed. If he was away then, another building may stand there now.
void leave(March& march) {
    auto territory = territoryOf(march);
    auto* building = march.target() ? territory.on(march.targetIndex()) : nullptr;
    auto& mine = building ? *building : *march;
    int64_t gathered = march->has("q") ? endGathering(march, mine.integer("resType")) : 0;
    if (!building) return;
    if (gathered > 0) addTo(*building, "tq", -gathered);
    auto crew = march.comrades();
    if (!crew.empty()) return setToWork(*building, Territory::State(building->integer("stat")), crew);
    building->remove("oid");
    territory.setState(*building, stateWithoutTroops(march, *building), ServerTime::now());
}

void countGarrison(PracticeServer& server, const Dictionary& tile, Dictionary& detail) {
    if (!tile.has("taid")) return;
    for (auto& march : March::stayingAt(server, tile.integer("i"))) addTo(detail, "alreadySoldier", sizeOf(march.army()));
}

const Answers answers([](PracticeServer& server) {
    Errand errand{.accept = accept, .arrive = arrive, .work = finish, .leave = leave};
    defineErrand(server, {AllianceSuperMine, AllianceTower, AllianceWarehouse}, errand);
    errand.takesRallies = true;
    defineErrand(server, {AllianceFortress, AllianceBanner}, errand);
    server.part<RealmSteps>().detail.push_back(countGarrison);
});

}  // namespace
