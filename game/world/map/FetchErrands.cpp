/*
 * Carries out what was asked for before the tiles of a place had come: opening a tile or a view
 * for placing, showing troops, playing an effect and marking the target of a search. The wishes
 * lie in the shared state of world and alliance. Each is swapped for its empty value as it is
 * read, so that it runs once and not again with the next fetch.
 */
#include "game/world/map/FetchErrands.h"

#include "engine/scene/Actions.h"
#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/WindowSize.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/drawing/MapEffects.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/CityMoves.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/TilePanels.h"
#include "game/world/placing/MoveCityPopUpView.h"
#include "game/world/placing/TerritoryPlacementViews.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// The thing to be placed begins in the middle of the window, where the tile is.
MoveCityPopUpView* makePlacing(MoveCityType type, int itemId = 0) {
    return MoveCityPopUpView::create(type, itemId, windowMiddle());
}

void offerMove(WorldMapView& view, int index, int kind, const std::string& mailUid) {
    MoveCityPopUpView* placing = nullptr;
    if (kind == WorldJump::Invited) {
        alliances().worldJumpBusy = true;  // the tiles have just come: they need not be fetched again
        // The map moves before the view is made, because placing begins in the middle of the
        // window. That way the city starts where there is room for it, if there is such a place
        // nearby.
        view.gotoTilePoint(world().getPointByIndex(CityMoves::getBestLocIndex(index)));
        alliances().worldJumpBusy = false;
        placing = makePlacing(MoveCityType::City);
        if (placing) placing->addMailUid(mailUid);
    } else if (kind == WorldJump::ToLeader || kind == WorldJump::ToTerritory) {
        // The map stays where it is for these kinds. The reason is handed to the view, so that it
        // can go along with the order to move.
        placing = makePlacing(MoveCityType::City);
        if (placing) placing->setAlMoveType(kind);
    } else if (kind == WorldJump::Boss) {
        placing = makePlacing(MoveCityType::AllianceBoss);
    }
    openFullView(placing);
}

void offerPlacement(const TerritoryPlacement& building) {
    using enum WorldCityType;
    switch (building.kind) {
        case AllianceFortress: return openFullView(AllianceAreaPopupView::create(building.uid, building.index));
        case AllianceSuperMine: return openFullView(SuperMinePopupView::create(building.resource, building.index));
        case AllianceTower: return openFullView(QoAddTowerPopup::create(building.uid, building.index));
        case AllianceWarehouse: return openFullView(WareHousePopupView::create(building.index));
        case AllianceBanner: return openFullView(TerritoryBannerPopupView::create(building.index, building.flag));
        default: return;
    }
}

void openTile(WorldMapView& view, int index) {
    // All four wishes are taken before the check below. If the player has moved on, they are
    // dropped, and can't come up later at some other tile.
    int jump = std::exchange(alliances().worldJumpType, WorldJump::Nothing);
    auto mailUid = std::exchange(alliances().worldJumpMailUid, {});
    auto placement = std::exchange(world().placement, {});
    int item = std::exchange(world().itemToPlace, 0);
    bool isThere = view.getMap()->fillsWindow(world().getPointByIndex(index), shownKingdom());
    if (!isThere) return;  // the player has gone on to another place
    view.panels().onCloseTilePopup();
    if (jump != WorldJump::Nothing) offerMove(view, index, jump, mailUid);
    if (placement) offerPlacement(*placement);
    if (item != 0) openFullView(makePlacing(MoveCityType::Item, item));
    // The tile's own panel opens only when nothing is to be placed, or it would compete with the
    // view for placing.
    if (jump == WorldJump::Nothing && !placement && item == 0) view.openTilePanel(index);
}

}  // namespace

void runFetchErrands(WorldMapView& view) {
    // An index of -1 means that there is no wish. It is reset before openTile runs, which may
    // itself move the map.
    if (int index = std::exchange(world().openTileIndex, -1); index != -1) openTile(view, index);
    view.showTroopInfo(std::exchange(world().troopInfoUuid, {}));
    if (int index = std::exchange(world().freshResourceIndex, -1); index != -1) view.effects().playFreshResAni(index);
    // The result isn't used: a target whose tile isn't known is forgotten, as its index has
    // already been cleared.
    markSearchTarget(view, std::exchange(world().searchTargetIndex, -1));
}

// Lets a mark hop above the tile, and tells whether the tile was known. Height, duration and
// number of hops come from the data table.
bool markSearchTarget(WorldMapView& view, int index) {
    auto* tile = world().findTile(index);
    if (!tile) return false;
    auto* rules = rowFor("search_target");
    auto* mark = CCLoadSprite::createSprite("search_target.png");
    mark->setPosition(viewPointOf(*tile) + Vec2{0, float(rules->number("initHeight"))});
    // The jump has no sideways offset, so the mark lands where it began. It then removes itself,
    // and nobody has to keep track of it.
    mark->runAction(actions::sequence(
        {actions::jumpBy(float(rules->number("duration")), {}, float(rules->number("jumpHeight")), rules->integer("jumpTimes")),
         actions::removeSelf()}));
    // The tile's index is the tag, so a repeated search replaces the mark on that tile and leaves
    // those on other tiles to finish.
    view.layers().m_searchMarkNode->removeChildByTag(index);
    view.layers().m_searchMarkNode->addChild(mark, 0, index);
    return true;
}
