/*
 * Applies server messages about alliance buildings to the world model, the map view and the
 * alliance's figures. The handlers are thin: those for a building's state go to `update`, those
 * for a new building to `putUp`, those for a removed one to `takeDown`, and the building's kind is
 * what tells them apart. `update` changes a march and a tile and then posts news, while the other
 * two draw on the open map and, for strongholds, refresh the alliance's territory count. The
 * warehouse handlers near the end write straight into the player's state.
 */
#include "game/world/pushes/TerritoryPushes.h"

#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/texts/NameTexts.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/world/WorldNews.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/TileKinds.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

// Picks the drawing path in `putUp` and `takeDown`: towers and banners go through `pushAddTower`,
// other kinds through `doAllianceArea`.
bool isOneTile(WorldCityType kind) { return kind == AllianceTower || kind == AllianceBanner; }

// Ignores marches that are unknown or not the player's own. A march that isn't staying yet keeps
// its territory values, but for a stronghold it is still handed to the queues.
void updateMarch(WorldCityType kind, const Dictionary* params) {
    auto* march = world().findMarch(params->text("uuid"));
    if (!march || !march->isOwn()) return;
    bool isThere = march->stateType == MarchState::Staying;
    if (isThere) {
        readAll(params, {{"updateTime", march->territoryUpdateTime},
                         {"startTime", march->territoryStartTime},
                         {"stat", march->territoryStat}});
    }
    // Comes after the reading above, so that the march already holds the new times when the queues
    // are given its id.
    if (isThere || isStronghold(kind)) queues().addMarchQueueInfo(march->uuid);
}

/// Reads a rate: a push counts by the millisecond, a tile by the second.
void readRate(const Dictionary* params, double& rate) {
    // A push with 0.005 gives 5 a second. Without the key the rate isn't scaled, because
    // multiplying an old value again would make it a thousand times too large.
    if (params->readIfPresent("buildingSpd", rate)) rate *= 1000;
}

// Copies the push into the tile, then has the map redraw it. The refresh comes last because it
// passes on the building's state, which must be the new one by then.
void updateTile(WorldCityInfo& tile, WorldCityType kind, const Dictionary* params) {
    auto building = *tile.getAllianceBuilding(kind);
    readRate(params, building.rate);
    building.read(params);
    params->readIfPresent("startTime", building.startTime);
    if (isStronghold(kind)) tile.areaOwner.read(params);
    if (kind == AllianceBanner) params->readIfPresent("flag", tile.banner.tflag);
    if (kind == AllianceSuperMine) {
        readRate(params, tile.superMine.gatherRate);
        readPresent(params, {{"startTime", tile.superMine.gatherStartTime}, {"tq", tile.superMine.remaining}});
    }
    // A fortress and a super mine are refreshed by their main tile, whichever of their tiles the
    // push named; other kinds are refreshed by the index of the tile itself.
    bool isDrawnByMainTile = kind == AllianceFortress || kind == AllianceSuperMine;
    if (auto* view = WorldMapView::instance())
        view->onRefreshAAreaBuilding(isDrawnByMainTile ? tile.getMainIndex() : tile.cityIndex, building.state, kind);
}

// March and tile are handled independently: either may be missing without holding up the other,
// and the news goes out in any case.
void update(WorldCityType kind, const Dictionary* message) {
    auto* params = message->dictionary("params");
    updateMarch(kind, params);
    if (auto* tile = findTileAtHome(params->integer("pointId"))) updateTile(*tile, kind, params);
    post(News::territoryChanged, boxed(int(kind)));
}

// The message may concern another alliance's building. Then neither the count nor the listeners
// are touched.
void countStrongholds(const Dictionary* params) {
    auto& alliance = ownAlliance();
    if (params->text("uid") != alliance.uid) return;
    readAll(params, {{"tnum", alliance.territoryNum}});
    post(News::allianceGrew);
}

/// The open map, if the tile is one of it.
WorldMapView* viewOf(int index) { return world().isTileIndex(index) ? openMapOfHome() : nullptr; }

// The tile's index comes under `tid` here, but under `pointId` in `takeDown` and `update`.
void putUp(WorldCityType kind, const Dictionary* message) {
    auto* params = message->dictionary("params");
    int index = params->integer("tid");
    if (auto* view = viewOf(index)) {
        auto alliance = params->text("aaid");
        // A tower or banner needs its count and flag to be drawn, an area its resource type
        // instead.
        if (isOneTile(kind)) view->pushAddTower(true, index, kind, alliance, params->integer("ttcount"), params->text("tflag"));
        else view->doAllianceArea(true, index, kind, alliance, WorldResourceTypeLord(params->integer("type")));
    }
    // Stands outside the check for a view, so the alliance's count stays right even while no map
    // is open.
    if (isStronghold(kind)) countStrongholds(params);
}

// Mirrors `putUp`: the same choice of drawing call, with false for removal and without the
// alliance's details.
void takeDown(WorldCityType kind, const Dictionary* message) {
    auto* params = message->dictionary("params");
    int index = params->integer("pointId");
    if (auto* view = viewOf(index)) {
        // The area's extent is taken from the message and reset before the building itself is
        // removed from the view.
        if (isStronghold(kind)) view->resetAAreaInfo(index, params->integer("range"));
        if (isOneTile(kind)) view->pushAddTower(false, index, kind);
        else view->doAllianceArea(false, index, kind);
        // A tower also has a range on the map, which is switched off separately; banners share the
        // drawing call above but skip this step.
        if (kind == AllianceTower) view->initTowerRange(index, false);
    }
    if (isStronghold(kind)) countStrongholds(params);
}

}  // namespace

void TerritoryInformationPush::handleResponse(Dictionary* message) { update(AllianceFortress, message); }
void TerritoryResourcePush::handleResponse(Dictionary* message) { update(AllianceSuperMine, message); }
void TerritoryTowerPush::handleResponse(Dictionary* message) { update(AllianceTower, message); }
void TerritoryWarehousePush::handleResponse(Dictionary* message) { update(AllianceWarehouse, message); }
void TerritoryBannerPush::handleResponse(Dictionary* message) { update(AllianceBanner, message); }

void WorldAllianceAreaPush::handleResponse(Dictionary* message) { putUp(AllianceFortress, message); }
void WolrdSuperMinePush::handleResponse(Dictionary* message) { putUp(AllianceSuperMine, message); }
void WolrdTowerBuildPush::handleResponse(Dictionary* message) { putUp(AllianceTower, message); }
void WolrdWareHousePush::handleResponse(Dictionary* message) { putUp(AllianceWarehouse, message); }
void WolrdBannerBuildPush::handleResponse(Dictionary* message) { putUp(AllianceBanner, message); }

void WorldAllianceAreaCancelPush::handleResponse(Dictionary* message) { takeDown(AllianceFortress, message); }
void WolrdSuperMineCancelPush::handleResponse(Dictionary* message) { takeDown(AllianceSuperMine, message); }
void WolrdTowerBuildCancelPush::handleResponse(Dictionary* message) { takeDown(AllianceTower, message); }
void WolrdWareHouseCancelPush::handleResponse(Dictionary* message) { takeDown(AllianceWarehouse, message); }
void WolrdBannerBuildCancelPush::handleResponse(Dictionary* message) { takeDown(AllianceBanner, message); }

void WolrdBannerBuildCrachPush::handleResponse(Dictionary* message) {
    constexpr int untilOld = 59;
    auto* params = message->dictionary("params");
    // The order matters to the text below: the alliance that lost the banner fills its first
    // place, the one that tore it down the second.
    auto defender = nameInNews(params->text("defAlliance")), attacker = nameInNews(params->text("atkAlliance"));
    announce(textFor(Text::bannerTornDownBy, defender, attacker), FlyHintType::Tip, untilOld);
}

// Takes both the stored amount and the total from the reply; the handler for fetching goods below
// reads just the total.
void WorldWareHouseStorePush::handleResponse(Dictionary* message) {
    readPresent(message->dictionary("params"),
                {{"storage", state().territoryStorage}, {"storageTotal", state().territoryStorageTotal}});
}

void WorldWareHouseRetrievePush::handleResponse(Dictionary* message) {
    readPresent(message->dictionary("params"), {{"storageTotal", state().territoryStorageTotal}});
}

void TerritoryWarehouseStoragePush::handleResponse(Dictionary* message) {
    readPresent(message->dictionary("params"), {{"territoryStorage", state().territoryStorage}});
}
