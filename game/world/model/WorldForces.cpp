/*
 * Works out how stamina and militia have grown since they were last counted. The two autoAdd
 * methods turn the time that has passed on the map's clock into whole steps, and store a changed
 * count through the reset methods, which also post the news. The pace comes from the world's
 * settings and the player's effects; for militia, those settings are first refreshed from the iron
 * building.
 */
#include "game/world/model/WorldForces.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/models/State.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/WorldCityInfo.h"
#include "game/world/News.h"

using namespace engine;

namespace {

WorldConfig& config() { return state().worldConfig; }

/// The seconds of one among so many steps of a period, sped up by an effect: at least 1, and a very long time where nothing
/// grows.
int secondsPerStep(int period, int steps, int effect) {
    constexpr double never = 1e9;
    // With a period of 300, one step and an effect of 50, the speed is 150 and a step takes 300 *
    // 100 / 150 = 200 seconds.
    double speed = steps * (100.0 + CCCommonUtils::getEffectValueByNum(effect));
    // The lower bound of 1 also keeps grown from dividing by zero.
    return int(speed > 0 && period > 0 ? std::clamp(period * 100.0 / speed, 1.0, never) : never);
}

// A count, and the moment in milliseconds from which its next step is measured.
struct Growth {
    int count;
    double time;
};

/// What has become of a count by all the steps that were due since its time.
Growth grown(Growth before, int perStep, int interval, int most) {
    // Only whole steps count, and a time that lies ahead of the clock takes nothing away.
    double now = mapTime(), steps = std::max(std::floor((now - before.time) / 1000 / interval), 0.0);
    double count = before.count + steps * std::max(perStep, 0);
    // Below the limit the time advances by whole steps only, so the rest is kept: after 700
    // seconds at an interval of 300, two steps are paid and 100 seconds count towards the third.
    return count >= most ? Growth{most, now} : Growth{int(count), before.time + steps * interval * 1000};
}

}  // namespace

void WorldForces::resetStaime(int count, double time) {
    // A negative count becomes 0, so a reset cannot bring back the -1 that stops the growth.
    stamina = std::max(count, 0);
    lastStaminaTime = time;
    post(News::staminaChanged);
}

// One step per period: the size of a gain is passed to grown separately, unlike with militia.
int WorldForces::getStatmineIntervalTime() { return secondsPerStep(config().monsterInterval, 1, Effect::StaminaGrowth); }

void WorldForces::autoAddStamine() {
    if (stamina == -1 || lastStaminaTime == -1) return;
    int most = config().monsterCount;
    if (stamina == most) {
        lastStaminaTime = mapTime();  // the next gain is counted from the moment that some is spent
        return;
    }
    auto [count, time] = grown({stamina, lastStaminaTime}, config().monsterIntervalAmount, getStatmineIntervalTime(), most);
    if (count != stamina) resetStaime(count, time);
}

bool WorldForces::canAttackMonster(const std::string& monsterId) const {
    // Without an id, or with a negative cost in the row, the general cost applies. A cost of 0
    // lets the player attack whatever his stamina.
    int cost = monsterId.empty() ? -1 : rowFor(monsterId)->integer("usePower");
    if (cost < 0) cost = config().monsterDecr;
    return cost < 1 || stamina >= cost;
}

int WorldForces::getMonsterUsePower(int index) {
    auto* tile = findTileAtHome(index);
    return tile && tile->cityType == WorldCityType::WildMonster ? rowFor(tile->monster.id)->integer("usePower") : 0;
}

void WorldForces::resetMilitiaMan(int count, double time) {
    kitchenMilitia = count;
    lastMilitiaTime = time;
    post(News::militiaChanged);
}

// Militia come one at a time, so the amount shortens the interval: 30 in 3600 seconds make one
// every 120, before any effect.
int WorldForces::getMilitiaManIntervalTime() {
    return secondsPerStep(config().militiaTime, config().militiaAmount, Effect::MilitiaGrowth);
}

void WorldForces::autoAddMilitiaMan() {
    if (kitchenMilitia == -1 || lastMilitiaTime == -1) return;
    auto& buildings = state().imperialInfo;
    // Finds the first building at or after this key; that may be one of another type, hence the
    // check that follows.
    auto found = buildings.lower_bound(FunBuildController::getBuildKey(BuildingType::Iron, 0));
    if (found == buildings.end() || found->second.type != BuildingType::Iron) return;

    auto& ironMine = found->second;
    // These must be set before getMilitiaManIntervalTime is called below, since it reads them.
    config().militiaMax = ironMine.para1;
    config().militiaAmount = ironMine.para2;
    config().militiaTime = ironMine.para3;
    // A count above the limit stays as it is; grown would cut it down.
    if (kitchenMilitia >= config().militiaMax) return;
    auto [count, time] = grown({kitchenMilitia, lastMilitiaTime}, 1, getMilitiaManIntervalTime(), config().militiaMax);
    if (count != kitchenMilitia) resetMilitiaMan(count, time);
}
