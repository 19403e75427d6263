#pragma once

#include "game/world/DynamicTiledMap.h"
#include "game/world/map/TileDrawing.h"
#include "game/world/map/TilePanels.h"
#include "game/world/tiles/NewBaseTileInfo.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "tests/game/app/Story.h"

/// Looks at a tile of the world map and waits until all around it is drawn.
inline void lookAtTile(engine::Vec2 tile, int kingdom = -1) {
    WorldMapView::instance()->gotoTilePoint(tile, kingdom);
    auto* world = WorldController::getInstance();
    EXPECT_TRUE(PlayedGame::passUntil([=] { return world->hasFirstTiles && world->getisAsyEnd(); })) << "the tiles don't come";
}

/// Looks at a tile, taps it, and waits for its menu or popup. Entries in the table of screens use it too:
///
///     {"ResourceTile", [] { tapTile({563, 639}); }, {.scene = SceneController::World, .close = closeTilePanels}},
inline void tapTile(engine::Vec2 tile) {
    lookAtTile(tile);
    auto* view = WorldMapView::instance();
    PlayedGame::tap(view->getMap()->toWorld(view->getMap()->getViewPointByTilePoint(tile)));
    PlayedGame::passUntil(
        [=] { return view->isMiniMapModel() || (view->panels().getMenu() && view->panels().getMenu()->isOpened()); }, 1.5f);
}

inline void closeTilePanels() { WorldMapView::instance()->panels().closeAll(); }

/// A player on the world map, with the tiles around his city drawn. Rowena's stands at (560, 640).
class MapGame : public Story {
protected:
    explicit MapGame(std::string_view player = rowena) : Story(player, SceneController::World) {
        lookAtTile(world().ownCityPoint);
    }

    static WorldController& world() { return *WorldController::getInstance(); }
    static WorldMapView& view() { return *WorldMapView::instance(); }
    static DynamicTiledMap& map() { return *view().getMap(); }
    static int indexOf(engine::Vec2 tile) { return world().getIndexByPoint(tile); }
    /// The menu of a tile that is open, or null.
    static NewBaseTileInfo* menu() { return view().panels().getMenu(); }
    /// Taps a button of that menu.
    static void tapButton(TileButtonState state) {
        auto* button = menu() ? menu()->getButtonByState(state) : nullptr;
        ASSERT_TRUE(button) << "no menu offers the button " << int(state);
        tap(button);
    }
};
