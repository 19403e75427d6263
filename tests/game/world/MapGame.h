#pragma once

#include "tests/game/app/Story.h"
#include "tests/game/world/TileTaps.h"

/// A player on the world map, with the tiles around his city drawn. Rowena's stands at (560, 640).
class MapGame : public Story {
protected:
    explicit MapGame(std::string_view player = rowena) : Story(player, SceneController::World) {
        lookAtTile(world().ownCityPoint);
    }

    static WorldMapView& view() { return *WorldMapView::instance(); }
    static DynamicTiledMap& map() { return *view().getMap(); }
    static int indexOf(engine::Vec2 tile) { return world().getIndexByPoint(tile); }
    /// The menu of a tile that is open, or null.
    static NewBaseTileInfo* menu() { return view().panels().getMenu(); }
    /// Taps a button of that menu, late enough to be no second tap on the tile.
    static void tapButton(TileButtonState state) {
        pass(0.5f);
        auto* button = menu() ? menu()->getButtonByState(state) : nullptr;
        ASSERT_TRUE(button) << "no menu offers the button " << int(state);
        tap(button);
    }
};
