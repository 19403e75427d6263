#pragma once

#include "game/ui/popups/ViewOpening.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/TileDrawing.h"
#include "game/world/map/TilePanels.h"
#include "game/world/tiles/NewBaseTileInfo.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "tests/game/app/PlayedGame.h"

#include <stdexcept>

/// Looks at a tile of the world map and waits until all around it is drawn.
inline void lookAtTile(engine::Vec2 tile, int kingdom = ownKingdom()) {
    WorldMapView::instance()->gotoTilePoint(tile, kingdom);
    if (!PlayedGame::passUntil([=] { return world().hasFirstTiles && world().getisAsyEnd(); }))
        throw std::runtime_error("the tiles don't come");
}
inline void lookAtTile(int index, int kingdom = ownKingdom()) { lookAtTile(world().getPointByIndex(index), kingdom); }

/// The game's record of a tile, fetched if need be.
inline WorldCityInfo& fetchedTile(int index) {
    lookAtTile(index);
    return *world().findTile(index);
}

/// Looks at a tile, taps it, and waits for its menu or popup. Entries in the table of screens use it too:
///
///     {"ResourceTile", [] { tapTile(Tiles::wood); }, {.scene = SceneController::World, .close = closeTilePanels}},
inline void tapTile(engine::Vec2 tile, int kingdom = ownKingdom()) {
    lookAtTile(tile, kingdom);
    auto* view = WorldMapView::instance();
    PlayedGame::tap(view->getMap()->toWorld(view->getMap()->getViewPointByTilePoint(tile, kingdom)));
    PlayedGame::passUntil([=] { return isAnyViewOpen() || (view->panels().getMenu() && view->panels().getMenu()->isOpened()); },
                          1.5f);
}
inline void tapTile(int index, int kingdom = ownKingdom()) { tapTile(world().getPointByIndex(index), kingdom); }

/// Moves the map with a finger that comes to rest before it is lifted.
inline void dragMap(engine::Vec2 from, engine::Vec2 way) {
    auto& input = engine::EventDispatcher::shared();
    input.touchDown(0, from);
    for (float share : {0.f, 0.1f, 0.5f, 1.f, 1.f}) {
        input.touchMove(0, from + way * share);
        PlayedGame::pass(0.1f);
    }
    input.touchUp(0, from + way);
    PlayedGame::pass(0.1f);
}

inline void closeTilePanels() { WorldMapView::instance()->panels().closeAll(); }
