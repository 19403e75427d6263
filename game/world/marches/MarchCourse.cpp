/*
 * Derives from a march's record and the world's state where the march walks and fights, and how
 * its line looks. `lineOf` gives the full line, and `wayOf` cuts it where the march stops or sets
 * off at an edge. On arrival `turnAtTarget` writes the fight and the way home into the record; the
 * functions that only describe a march leave it alone. Once a march returns, its start is the
 * former target, which several functions here rely on.
 */
#include "game/world/marches/MarchCourse.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/models/State.h"
#include "game/world/model/TileKinds.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldCityType;

namespace {

// An x of -1 is taken as no crossing, and the caller's own place is used instead.
Vec2 edgeOfTargetOr(const MarchInfo& march, Vec2 otherwise, float halfSize = -1) {
    Vec2 edge = MarchRoutes::getCrossPointAtCity(march, halfSize);
    return edge.x == -1 ? otherwise : edge;
}

bool bringsHelp(const MarchInfo& march) {
    return isAmong(march.marchType, {MethodResourceHelp, MethodReinforce, MethodWarehouse});
}

bool stopsAtEdge(const MarchInfo& march) {
    // The listed targets are walked into up to the middle, while an attack on a player's city
    // stops at its edge.
    return MarchCourse::comesToFight(march) &&
           !isAmong(march.targetType, {Ground, OccupiedTile, ResourcePoint, Relic, AllianceFortress, AllianceSuperMine,
                                       AllianceTower, AllianceWarehouse, AllianceBanner, Village});
}

/// Whether the war for a building is on, and others hold it.
bool isContested(const MarchInfo& march) {
    auto* tile = world().findTile(march.targetIndex);
    // A zodiac building has a war of its own, found by its tile; all other types go by the throne
    // war.
    auto war = march.targetType == ZodiacBuilding ? world().getZodiacActivityStateByIndex(march.targetIndex)
                                                  : world().getKingActivityStateByType(WorldActivityType::ThroneWar);
    if (!tile || war != WorldActivityState::Fighting) return false;
    return !WorldActivities::isHeldByOwnSide(tile->warBuilding());
}

bool meetsPlayersShield(const MarchInfo& march, double now) {
    auto* tile = world().findTile(march.targetIndex);
    return tile && tile->isOwn() && world().holderOf(player().name).protectEndTime - now >= 1000;
}

bool isHostile(const MarchInfo& march) {
    if (bringsHelp(march)) return false;
    int city = world().getOwnCityIndex();
    // After turning back, the start is the tile that the march went to, so one that comes away
    // from the player's city stays hostile.
    if (march.stateType == MarchState::Returning && march.startIndex == city) return true;
    bool isAtCity = march.stateType == MarchState::Outbound && march.targetIndex == city;
    bool isAtAlliance = isOwnAlliance(march.alliance);
    return march.marchType != MethodRallyJoin && (isAtCity || isAtAlliance);
}

}  // namespace

MarchInfo::Line MarchCourse::lineOf(const MarchInfo& march) {
    bool returns = march.stateType == MarchState::Returning, isLarge = WorldGeometry::isFourGrid(march.targetType);
    MarchInfo::Line line{world().getViewPointOfTile(march.startIndex, march.serverId),
                         world().getViewPointOfTile(march.targetIndex, march.serverId)};
    // The home end is moved to the middle of four tiles whatever the target. On the way to a
    // target of one tile the start alone is moved; on the way back, the end alone.
    if (!returns || (isLarge && march.marchType != MethodVillageCollect)) line.start += WorldGeometry::toMiddleOfFour;
    if (returns || isLarge) line.end += WorldGeometry::toMiddleOfFour;
    return line;
}

MarchInfo::Line MarchCourse::wayOf(const MarchInfo& march) {
    auto way = lineOf(march);
    if (march.stateType == MarchState::Returning && isWarBuilding(march.targetType)) way.start = edgeOfTargetOr(march, way.start);
    if (march.stateType == MarchState::Outbound && stopsAtEdge(march)) way.end = edgeOfTargetOr(march, way.end);
    return way;
}

bool MarchCourse::comesToFight(const MarchInfo& march) {
    return !bringsHelp(march) && !isAmong(march.marchType, {MethodScout, MethodRallyJoin, MethodVillageCollect});
}

int MarchCourse::battleTileOf(const MarchInfo& march) {
    return march.stateType == MarchState::Returning ? march.startIndex : march.targetIndex;
}

Vec2 MarchCourse::battlePlaceOf(const MarchInfo& march) {
    Vec2 tile = world().getViewPointOfTile(battleTileOf(march), march.serverId);
    return comesToFight(march) ? edgeOfTargetOr(march, tile) : tile;
}

Vec2 MarchCourse::defendersPlaceOf(const MarchInfo& march) {
    Vec2 tile = world().getViewPointOfTile(battleTileOf(march), march.serverId);
    if (march.targetType == Throne) return edgeOfTargetOr(march, tile, 1.1f);
    bool isTall = isAmong(march.targetType, {PlayerCity, ZodiacBuilding, AllianceFortress, AllianceBanner, Trebuchet});
    return isTall ? tile + WorldGeometry::toMiddleOfFour : tile;
}

Color3 MarchCourse::lineColourOf(const MarchInfo& march) {
    constexpr Color3 friendly{48, 255, 233}, hostile{250, 109, 115}, neutral{232, 241, 225};
    if (march.ownerType == Relation::Own || march.ownerType == Relation::Ally) return friendly;
    return isHostile(march) ? hostile : neutral;
}

float MarchCourse::lineSpeedOf(const MarchInfo& march) {
    constexpr float usual = 80;
    double duration = march.endTime - march.startTime;
    // A `marchTime` of 600000 over a duration of 300000 gives 160, twice the usual. If either is
    // zero or negative, the usual speed stands.
    return march.marchTime > 0 && duration > 0 ? float(march.marchTime * usual / duration) : usual;
}

void MarchCourse::letKnightsVanish(MarchInfo& march, double now) {
    constexpr double knightsTime = 8000;  // in milliseconds
    if (march.marchType == MethodType8) march.endTime = now + knightsTime;
}

bool MarchCourse::turnAtTarget(MarchInfo& march, double now) {
    if (march.stateType != MarchState::Outbound || march.marchType == MethodFishing || !stopsAtEdge(march)) return false;
    // False leaves the record as it was. A war building whose tile the map doesn't have ends here
    // too.
    if (isWarBuilding(march.targetType) && !isContested(march)) return false;

    // Has to look before the march turns back, while `targetIndex` still names the target. Under
    // the player's shield the march turns without a fight being shown.
    march.displayState = meetsPlayersShield(march, now) ? MarchDisplay::Moving : MarchDisplay::Fighting;
    double distance = world().getPointByIndex(march.startIndex).distance(world().getPointByIndex(march.targetIndex));
    march.turnBack(now, MarchRoutes::getMarchTime(distance, PlayerCity, MethodNormal));
    // Comes after the turn, so that the knights' own end time is the one that remains.
    letKnightsVanish(march, now);
    return true;
}
