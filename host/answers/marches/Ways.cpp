/*
 * Works out how long a march needs for each leg between the waypoints of its way. Scouts have a
 * single leg with a time of their own; for others `paceOf` gives the seconds for one tile, from
 * the soldiers and the player's bonuses, and `legsOf` applies that to length and ground.
 */
#include "host/answers/marches/Ways.h"

#include "game/base/LocalController.h"
#include "game/common/Bonuses.h"
#include "game/world/model/MarchRoutes.h"
#include "host/answers/marches/March.h"
#include "host/server/player/Strength.h"
#include "host/server/world/Scouts.h"

using namespace engine;

namespace {

constexpr double leisure = 4;  // made-up lords take so many times as long, which leaves the player time to act

double speedOfSlowest(const Army& army) {
    // An empty army would leave this infinite, so `paceOf` deals with that case before it asks.
    // The lower bound of 1 keeps the later division from a speed of 0.
    double speed = INFINITY;
    for (auto [id, count] : army) speed = std::min(speed, rowFor(id)->number("speed"));
    return std::max(speed, 1.0);
}

/// The seconds for a way of one tile: "k4" without soldiers, "k2" with those of speed 1.
double paceOf(const March& march, const Dictionary& rules) {
    auto bonus = [&](int effect) { return march.isOwn() ? bonusOf(march.server, effect) : 0; };
    // 25 percent gives 1.25. The lower bound keeps a penalty of 100 percent or more from making
    // the factor zero or negative.
    auto factor = [](double percent) { return std::max(1 + percent / 100, 0.01); };
    if (march.army().empty()) return rules.number("k4") / factor(bonus(Effect::CaravanSpeed));

    bool hunts = march.targetType() == WorldCityType::WildMonster;
    // Marching and hunting bonuses are added before they become a factor: 20 and 30 give 1.5.
    // Those for joining and reinforcing multiply the result instead.
    double speed = speedOfSlowest(march.army()) *
                   factor(bonus(Effect::MarchingSpeed) + (hunts ? bonus(Effect::HuntingSpeed) : 0));
    if (march.kind() == MethodRallyJoin) speed *= factor(bonus(Effect::JoiningSpeed));
    if (march.kind() == MethodReinforce) speed *= factor(bonus(Effect::ReinforcingSpeed));
    return rules.number("k2") / speed;
}

}  // namespace

std::vector<int64_t> legsOf(const March& march, Place city, Place target) {
    if (march.kind() == MethodScout) return {scoutingTime(city, target)};

    auto& rules = *march.server.settings().dictionary("world_marchtime");
    double pace = paceOf(march, rules) * ServerTime::second * (march.isOwn() ? 1 : leisure);
    double lengthExponent = rules.number("k1"), factorOnRelicGround = rules.number("k3");
    auto points = MarchRoutes::getWaypoints(city.point(), target.point());
    std::vector<int64_t> legs;
    for (size_t leg = 1; leg < points.size(); ++leg) {
        Vec2 from = points[leg - 1], to = points[leg];
        // Only the outer ends have a real size: the first leg starts from a city of two by two
        // tiles and the last ends at the target's width. Waypoints in between count as single
        // tiles.
        auto size = leg + 1 == points.size() ? Footprint(widthOf(march.targetType())) : Footprint::Single;
        double tiles = MarchRoutes::getDistance(from, leg == 1 ? Footprint::TwoByTwo : Footprint::Single, to, size);
        // The middle of the leg decides for its whole length.
        double ground = WorldGeometry::isOnRelicGround((from + to) / 2) ? factorOnRelicGround : 1;
        // With 16 tiles, an exponent of 0.5 and a pace of 2000, a leg takes 4 * 2000 = 8000
        // milliseconds. Even the shortest takes 1.
        legs.push_back(std::max<int64_t>(int64_t(std::pow(tiles, lengthExponent) * pace * ground), 1));
    }
    return legs;
}
