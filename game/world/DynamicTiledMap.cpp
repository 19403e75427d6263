#include "game/world/DynamicTiledMap.h"

#include "game/base/NotBuilt.h"

engine::Vec2 DynamicTiledMap::getViewPointByTilePoint(engine::Vec2, int) const { return notBuilt("place a tile on the world map"); }
void DynamicTiledMap::updateDynamicMap(engine::Vec2) { notBuilt("fetch part of the world map anew"); }
