/*
 * Carries the news of marches over to the stored tiles and redraws those that change. `changeTile`
 * picks `occupy` or `leave` by the march's `displayState`, so it must run before that is reset.
 * Flags are kept nowhere but as children of `m_markLineNode`, under the tags of their marches;
 * looking for such a child is how the code knows whether a flag is up.
 */
#include "game/world/marches/Occupations.h"

#include "game/world/drawing/MapPieces.h"
#include "game/world/map/MapLayers.h"
#include "game/world/MapUpdates.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

bool isGatheredFrom(WorldCityType type) { return type == ResourcePoint || type == Village; }

/// Whether a tile takes the flag of a march. Many gather in a super mine: only the player's own flag stands there.
bool takesFlag(const WorldCityInfo& tile, const MarchInfo& march) {
    // Tile and march must both be of a gathering kind, but not of the same one.
    if (tile.cityType != AllianceSuperMine) return isGatheredFrom(tile.cityType) && isGatheredFrom(march.targetType);
    return march.targetType == AllianceSuperMine && march.isOwn() && tile.superMine.trstat == AllianceBuildingRef::Falling;
}

/// Whether another march still holds the tile that one leaves: several armies of one lord may stay together.
bool isStillHeld(const WorldCityInfo& tile, const MarchInfo& leaver) {
    return std::ranges::any_of(world().marches, [&](auto& entry) {
        auto& [uuid, march] = entry;
        return uuid != leaver.uuid && march.stateType == MarchState::Staying && march.serverId == leaver.serverId &&
               march.targetIndex == tile.cityIndex;
    });
}

void makeBare(WorldCityInfo& tile) {
    tile.setInfo(tile.cityIndex, tile.serverId);
    // `occupy` keeps the uuid of the camping march here, which a bare tile must not go on naming.
    tile.resourceText.clear();
}

}  // namespace

void Occupations::changeTile(const MarchInfo& march) {
    if (march.displayState == MarchDisplay::Occupies) occupy(march);
    if (march.displayState == MarchDisplay::Leaves || march.displayState == MarchDisplay::Exhausts) leave(march);
}

void Occupations::occupy(const MarchInfo& march) {
    auto* tile = world().findTile(march.targetIndex);
    if (!tile) return;
    // A camp turns the tile into one whatever the map held there, but a fishing ground is taken
    // only while the tile still is one. Neither takes a flag, so `showFlag` does nothing for them
    // below.
    if (march.targetType == OccupiedTile || (march.targetType == FishingGround && tile->cityType == FishingGround)) {
        tile->cityType = march.targetType;
        tile->kindCode = TileKindCode::Camp;
        tile->resourceText = march.uuid;
    } else if (!takesFlag(*tile, march)) {
        return;
    } else if (march.isOwn()) {
        world().marchAtTile[march.targetIndex] = march.uuid;
    }
    m_view.createCity(*tile);
    showFlag(march);
}

void Occupations::leave(const MarchInfo& march) {
    // A march that leaves sets out from the tile, which is therefore its start and no longer its
    // target.
    auto* tile = world().findTile(march.startIndex);
    auto target = march.targetType;
    if (!tile) return;
    // An exhausted resource point or village becomes bare, while one that is merely left keeps its
    // data and is just redrawn. Kinds that are not named here return early, without a redraw.
    if (march.displayState == MarchDisplay::Exhausts) {
        if (!isGatheredFrom(target)) return;
        makeBare(*tile);
    } else if (target == OccupiedTile || target == FishingGround) {
        if (!isStillHeld(*tile, march)) makeBare(*tile);
    } else if (target == Relic || target == AllianceSuperMine) {
        tile->playerName.clear();
    } else if (!isGatheredFrom(target)) {
        return;
    }
    m_view.createCity(*tile);
}

void Occupations::showFlag(const MarchInfo& march) {
    auto* flags = m_view.layers().m_markLineNode;
    // A flag that is up already makes `tile` null, so the next test ends both cases.
    auto* tile = flags->getChildByTag(march.marchTag) ? nullptr : world().findTile(march.targetIndex);
    if (!tile || !takesFlag(*tile, march)) return;
    auto* picture = march.ownerType == Relation::Own    ? "world_occupy_self.png"
                    : march.ownerType == Relation::Ally ? "world_occupy_alliance.png"
                                                        : "world_occupy_other.png";
    float height = march.targetType == Village ? 90 : march.targetType == AllianceSuperMine ? 121 : 25;
    Vec2 place = world().getViewPoint(tile->cityPos, march.serverId) + Vec2{0, height};
    flags->addChild(MapPieces::picture(picture, place, 0.8f, {0.5f, 0}), 0, march.marchTag);
}

void Occupations::removeFlag(int marchTag) { m_view.layers().m_markLineNode->removeChildByTag(marchTag); }

void Occupations::clear() { m_view.layers().m_markLineNode->removeAllChildren(); }

void Occupations::endAt(int index) {
    // The flag is part of the search: a march that is still on its way to this tile has none, and
    // must not be ended.
    auto holder = std::ranges::find_if(world().marches, [&](auto& entry) {
        return entry.second.targetIndex == index && m_view.layers().m_markLineNode->getChildByTag(entry.second.marchTag);
    });
    if (holder == world().marches.end()) return;
    removeFlag(holder->second.marchTag);
    holder->second.stateType = MarchState::Returning;  // and at home: it ends, with its queue, as all marches do
    // News that still waits would be handled before the end, so it is dropped. With `endTime` at 0
    // and no figure left from its stay, the march then falls through `updateMarchTarget` to
    // `removeMarchNode`.
    holder->second.displayState = MarchDisplay::Moving;
    holder->second.endTime = 0;
    refetchMap();
}
