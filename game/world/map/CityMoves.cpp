/*
 * Sends the player's orders to move or place something, leads him to where he can choose the spot,
 * and looks for free ground. Orders to the server go through one helper, which calls back after
 * the reply. When the map isn't open, a wish is left in the shared state of world and alliance,
 * and is taken up after the map has opened.
 */
#include "game/world/map/CityMoves.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/WindowSize.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/commands/PlacementCommands.h"
#include "game/world/placing/MoveCityPopUpView.h"
#include "game/world/tiles/OnlyAtHome.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

/// The key of the text that says why the city can't move at random now; null when it can.
const char* obstacleTo(const CityMoveOrder& order) {
    auto* randomMove = tools().findTool(ItemId::RandomMove);
    // Only the item for random moves can be held back here. Other items pass without a look at
    // marches or enemies.
    if (!randomMove || randomMove->uuid != order.goodsId) return nullptr;
    if (world().getCurrentMarchCount() > 0) return Text::troopsOutPreventMove;
    int alert = watchtower().alertLevel;
    return alert == EnemyInfo::Attack || alert == EnemyInfo::Rally ? Text::enemiesNearPreventMove : nullptr;
}

/// Lets the player choose a place on the world map; outside of that scene, as soon as the map has opened.
void offerPlacing(MoveCityType type, int itemId = 0) {
    if (tellIfAbroad()) return;
    if (WorldMapView::instance())
        return replaceAllViews([=] { openFullView(MoveCityPopUpView::create(type, itemId, windowMiddle())); });
    // The wish has to be stored before the map opens, since runFetchErrands reads these fields and
    // resets them. Without the tile's index it would not look at the others.
    int city = world().openTileIndex = world().getOwnCityIndex();
    world().itemToPlace = itemId;
    if (type == MoveCityType::AllianceBoss) alliances().worldJumpType = WorldJump::Boss;
    openWorld(city);
}

void place(CommandBase* command, const CityMoves::Then& then) {
    command->waitOver();
    // The callback is copied into the closure, because the reference may be gone by the time the
    // reply comes.
    sendAndThen(command, [then](Dictionary*) { then(); });
}

}  // namespace

void CityMoves::afterCityMove(const CityMoveOrder& order, Then then) {
    // Nothing is sent in this case, and `then` is not called.
    if (auto* obstacle = obstacleTo(order)) return CCCommonUtils::flyWarning(textFor(obstacle));
    auto* command = new WorldCityMoveCommand(order.point, order.goodsId, order.village);
    command->addMailUid(order.mailUid);
    // Only these two reasons are passed on by type. An invitation is known by its mail's uid
    // instead.
    if (order.alMoveType == WorldJump::ToLeader || order.alMoveType == WorldJump::ToTerritory)
        command->setAlMovType(order.alMoveType);
    place(command, then);
}

void CityMoves::afterCrossCityMove(const CityMoveOrder& order, Then then) {
    if (auto* view = WorldMapView::instance()) view->beginCrossCityMove();
    place(new WorldCrossCityMoveCommand(order.point, order.goodsId, player().currentServerId), then);
}

void CityMoves::offerMoveTo(int index, int jump, const std::string& invitationUid) {
    alliances().worldJumpType = jump;
    // Written even when there is no invitation, so that the uid of an earlier one can't be used
    // for this move.
    alliances().worldJumpMailUid = invitationUid;
    world().openTileIndex = index;
    enterWorldAt(index);
}

void CityMoves::gotoAddWorldItems(int itemId) { offerPlacing(MoveCityType::Item, itemId); }
void CityMoves::gotoAddWorldBoss() { offerPlacing(MoveCityType::AllianceBoss); }

void CityMoves::afterAddWorldItems(const CityMoveOrder& order, Then then) {
    place(new WorldAddItemCommand(order.point, order.goodsId), then);
}

bool CityMoves::isCanRelocationTile(int index) { return world().findTile(index) && world().isCityCanSettle(index, 1); }

bool CityMoves::isFourTileCanRelocate(int index) {
    auto further = world().furtherTilesOf(WorldCityType::PlayerCity, index);
    // The count matters: all_of is true for an empty list, and a list that is too short would pass
    // as free ground.
    return isCanRelocationTile(index) && further.size() == 3 && std::ranges::all_of(further, isCanRelocationTile);
}

// Searches square rings around the tile, up to six tiles away. Each ring is tried from the middles
// of its sides towards its corners, so with ring 2 the point (2, 0) comes before (2, 1) and (2,
// 2). The first that has room wins.
int CityMoves::getBestLocIndex(int index) {
    constexpr float lastRing = 6;
    if (!world().findTile(index) || isFourTileCanRelocate(index)) return index;
    Vec2 centre = world().getPointByIndex(index);
    for (float ring = 1; ring <= lastRing; ++ring) {
        for (float along = 0; along <= ring; ++along) {
            for (Vec2 step : {Vec2{ring, along},
                              {ring, -along},
                              {-ring, -along},
                              {-ring, along},
                              {along, ring},
                              {-along, ring},
                              {along, -ring},
                              {-along, -ring}}) {
                if (int candidate = world().getIndexByPoint(centre + step); isFourTileCanRelocate(candidate)) return candidate;
            }
        }
    }
    // The caller can't tell from the index alone whether room was found, as an occupied tile comes
    // back unchanged too.
    return index;
}
