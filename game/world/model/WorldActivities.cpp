/*
 * Stores the times of the wars and works out from them, against the map's clock, which phase a war
 * is in. Callers that ask for a state get it computed afresh, and the stored `state` plays no part
 * in that. Only the check of the throne war uses the stored one, to notice a change and report it
 * once.
 */
#include "game/world/model/WorldActivities.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/models/State.h"
#include "game/world/model/WorldCityInfo.h"

using namespace engine;

namespace {

using StateRule = WorldActivityState (*)(const WarTimes&);

// Looks the war up without making an entry for it, so an unknown war is `None`. The type of `rule`
// picks the overload that takes a whole `WarTimes`.
template <class Key>
WorldActivityState stateOf(const std::map<Key, WorldActivityInfo>& wars, Key key, StateRule rule) {
    auto* war = findIn(wars, key);
    return war ? rule(*war) : WorldActivityState::None;
}

}  // namespace

/// Sets a war's times. It keeps the state that the player knows of: that it has changed is still news to him.
void WorldActivities::updateWorldActivityTime(WorldActivityType kind, double opening, double start, double end, int index) {
    // `war` refers to the `WarTimes` part alone, which is why the assignment spares `state`. It
    // does put `appointEnd` back to 0. A war that is not in the map yet is created here, with the
    // state `None`.
    WarTimes& war = kind == WorldActivityType::ZodiacWar ? zodiacActivities[index] : activities[kind];
    war = {opening * 1000, start * 1000, end * 1000};
}

void WorldActivities::updateWorldActivityTime(const Dictionary* data) {
    updateWorldActivityTime(data, WorldActivityType(data->integer("t")));
}

void WorldActivities::updateWorldActivityTime(const Dictionary* data, WorldActivityType kind) {
    updateWorldActivityTime(kind, data->number("opt"), data->number("st"), data->number("et"), data->integer("i"));
}

// The order of the tests matters, as the last line takes whatever is left, before the fight as
// well as after it. With an opening at 100, a fight from 200 to 300 and an `extraEnd` of 350, the
// state is `Closed` at 50, `Extended` at 150, `Fighting` at 250, `Extended` at 320 and `Open` at
// 400.
WorldActivityState WorldActivities::getKingActivityState(double opening, double start, double end, double extraEnd) {
    double time = mapTime();
    if (opening == 0) return WorldActivityState::None;
    if (time < opening) return WorldActivityState::Closed;
    if (time >= start && time <= end) return WorldActivityState::Fighting;
    return time <= extraEnd ? WorldActivityState::Extended : WorldActivityState::Open;
}

// The war is `None` until half an hour before its opening and `Closed` from then on. An opening of
// 0 passes this test and becomes `None` in the other method.
WorldActivityState WorldActivities::getZodiacActivityState(double opening, double start, double end, double extraEnd) {
    constexpr double halfAnHour = 1'800'000;
    return mapTime() < opening - halfAnHour ? WorldActivityState::None : getKingActivityState(opening, start, end, extraEnd);
}

WorldActivityState WorldActivities::getKingActivityState(const WarTimes& war) {
    return getKingActivityState(war.openTime, war.startTime, war.endTime, war.appointEnd);
}

WorldActivityState WorldActivities::getZodiacActivityState(const WarTimes& war) {
    return getZodiacActivityState(war.openTime, war.startTime, war.endTime, war.appointEnd);
}

WorldActivityState WorldActivities::getKingActivityStateByType(WorldActivityType kind) const {
    return stateOf(activities, kind, getKingActivityState);
}

WorldActivityState WorldActivities::getZodiacActivityStateByIndex(int index) const {
    return stateOf(zodiacActivities, index, getZodiacActivityState);
}

bool WorldActivities::isHeldByOwnSide(const WarBuildingInfo& building) {
    return isOwnSide(building.allianceId, building.occupierUid);
}

bool WorldActivities::isSelfThrone(const WorldCityInfo& tile) { return isHeldByOwnSide(tile.throne); }
bool WorldActivities::isSelfTrebuchet(const WorldCityInfo& tile) { return isHeldByOwnSide(tile.trebuchet); }
bool WorldActivities::isSelfZodiac(const WorldCityInfo& tile) { return isHeldByOwnSide(tile.zodiac); }

std::optional<WorldActivityState> WorldActivities::updateThroneWar() {
    auto* war = findIn(activities, WorldActivityType::ThroneWar);
    if (!war) return std::nullopt;
    // The new state is stored at once, so the next call compares with it and a change is reported
    // a single time.
    auto state = getKingActivityState(*war), before = std::exchange(war->state, state);
    bool isNews = before != state && before != WorldActivityState::None;  // what is found under way has begun long ago
    // An empty result means no news. It differs from a contained `None`, which comes when a known
    // war loses its opening time.
    return isNews ? std::optional(state) : std::nullopt;
}
