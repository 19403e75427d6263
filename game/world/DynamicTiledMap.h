#pragma once

#include "engine/map/TileMap.h"

/// The ground of the world map, fetched as the player moves over it.
class DynamicTiledMap : public engine::TileMap {
public:
    /// Where a tile lies in the map's view. Kingdom -1 is the present one.
    engine::Vec2 getViewPointByTilePoint(engine::Vec2 tile, int kingdom = -1) const;
    /// Fetches the area around a tile anew, or all of it for (-1, -1).
    void updateDynamicMap(engine::Vec2 tile);
};
