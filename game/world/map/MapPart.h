#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"

class WorldMapView;
struct MapLayers;
struct WorldCityInfo;

/// One subject of the world map's view, which owns it. It is of no use without the view: what waits for a reply or a dialog
/// asks for `WorldMapView::instance()` when that comes, instead of keeping a part.
class MapPart : public engine::Object {
public:
    explicit MapPart(WorldMapView& view);

protected:
    WorldMapView& m_view;
    MapLayers& m_layers;
};
