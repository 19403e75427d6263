#include "game/world/map/MapPart.h"

#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

MapPart::MapPart(WorldMapView& view) : m_view(view), m_layers(view.layers()) {}

engine::Vec2 MapPart::viewPointOf(const WorldCityInfo& tile) { return world().getViewPoint(tile.cityPos, tile.serverId); }
